// Units as small puppets: parts made of pictures, moved by clips. Clip lengths and events are game data and run without
// a screen. The puppets stand in assets/puppets/*.xml.
#pragma once

#include "engine/Visual.h"

struct PuppetData;

class Puppet : public Visual {
public:
    // Replaces the parts and clips; nothing plays and nothing is dressed afterwards. An unknown name throws.
    void SetData(std::string_view name);
    const std::string& DataName() const;

    void Play(std::string_view clip, bool loop);  // from its start; an unknown clip ends at once
    void Stop();
    const std::string& Clip() const { return clip; }
    bool Looping() const { return loop; }
    double Length(std::string_view clip) const;  // seconds; 0: no such clip
    double speed = 1;

    void SetSkins(std::vector<std::string> skins);  // later ones cover earlier ones; unknown ones are logged once
    const std::vector<std::string>& Skins() const { return skins; }

    Notice<const std::string&> onEvent;     // "Attack_Hit"
    Notice<const std::string&> onComplete;  // at the end of every pass, also of a looping clip

    Color flash{255, 255, 255, 0};  // a hit: its alpha is the share of the white (or coloured) picture
    double size = 1;                // of the whole puppet: 1 is one unit of the world, or one canvas unit a pixel

    void Created() override;
    void EveryFrame() override;  // game time; on a canvas real time
    void Draw(Painter& painter) override;
    SCENE(Visual, puppet, skin, size, speed)

private:
    std::string puppet, skin;  // from the template
    const PuppetData* data = nullptr;
    std::string clip;
    std::vector<std::string> skins;
    bool loop = false;
    double at = 0;
    int pass = 0;  // raised by Play: a listener may start another clip
};
