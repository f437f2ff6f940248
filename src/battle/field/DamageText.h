// The number that a hit shows over its target: it hops aside, or in the colour of a wound it swells and shrinks.
#pragma once

#include <cstdint>
#include <string_view>

#include "engine/scene/Scene.h"

class Group;
class Label;
class Picture;
class Tween;

class DamageText : public Component {
public:
    static constexpr Color kHurt{255, 0, 0};

    // `damageStr` stands before the number; "CRIT" and "KILL" have looks of their own. A `text` replaces both.
    // `direction`: -1 to the left, 1 to the right, 0 either way. A colour of all zeros is the template's.
    static DamageText* CreateDamageText(int64_t amount, Color color, std::string_view damageStr, int fontSize,
                                        std::string_view text, int direction);
    // Only a few numbers stand in front of the units, clear of each other and of the hero. The rest of a crowd's are
    // small and faint, and lie behind the units and the warnings on the ground.
    void SetPosition(Vec3 position);
    bool InFront() const;

    Color txtColor;
    double usualHeight = 0.5, hurtHeight = 0.5;  // of a line at the usual font size
    double faintAlpha = 0.5, faintScale = 0.7;   // of one that lies behind
    Group* whole{};
    Group* root{};  // moves, scales and fades
    Label* txtMesh{};
    Picture* sprCritical{};
    SCENE(Component, txtColor, usualHeight, hurtHeight, faintAlpha, faintScale, whole, root, txtMesh, sprCritical)

private:
    void Write(int64_t amount, Color color, std::string_view damageStr, int fontSize, std::string_view text);
    bool HasRoomInFront() const;
    void StandInFront(bool inFront);
    Tween& Swell();
    Tween& Hop(int direction);
    Tween& Fade();

    double shownAt = 0;  // game time
    Vec2 origin;         // where it was placed
};
