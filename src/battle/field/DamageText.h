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
    void SetPosition(Vec3 position) { node->SetWorldPosition(position); }

    Color txtColor;
    double usualHeight = 0.5, hurtHeight = 0.5;  // of a line at the usual font size
    Group* root{};                               // moves, scales and fades
    Label* txtMesh{};
    Picture* sprCritical{};
    SCENE(Component, txtColor, usualHeight, hurtHeight, root, txtMesh, sprCritical)

private:
    void Write(int64_t amount, Color color, std::string_view damageStr, int fontSize, std::string_view text);
    Tween& Swell();
    Tween& Hop(int direction);
    Tween& Fade();
};
