// Units as small puppets: parts made of pictures, moved by clips. Clip lengths and events are game data and run without
// a screen. In space a puppet's feet stand at its node; on a canvas it is as high as its rectangle and stands in it.
#pragma once

#include "engine/world/PuppetData.h"
#include "engine/world/Visual.h"

class Puppet : public Visual {
public:
    // Replaces the parts and clips; nothing plays and nothing is dressed afterwards. An unknown name throws.
    void SetData(std::string_view name);
    const std::string& DataName() const { return puppet; }
    double Height() const;  // in the units of its node

    void Play(std::string_view clip, bool loop);  // from its start; an unknown clip completes once, in the next frame
    void SkipToEnd();                             // of the clip, which completes in the next frame
    void Stop();                                  // back to its rest
    const std::string& Clip() const { return clip; }  // also after its end, where its last pose is held
    bool Looping() const { return loop; }
    double Length(std::string_view clip) const;  // seconds; 0: no such clip
    double speed = 1;
    double aim = 0;  // degrees by which the part "aim" is turned, on top of the clip

    void SetSkins(std::vector<std::string> skins);  // later ones cover earlier ones; unknown ones are logged once
    const std::vector<std::string>& Skins() const { return skins; }
    bool HasSkin(std::string_view name) const;
    void SetPartColor(std::string_view part, Color tint);  // until it is dressed again

    Notice<const std::string&> onEvent;     // "Attack_Hit"
    Notice<const std::string&> onComplete;  // at the end of every pass, also of a looping clip

    Color flash{255, 255, 255, 0};  // a hit: its alpha is the share of the white (or coloured) picture
    Look look = Look::Normal;

    void Created() override;
    void Shown() override;
    void EveryFrame() override;  // game time; on a canvas real time
    void Draw(Painter& painter) override;
    SCENE(Visual, puppet, skin, play, loop, speed, look)

private:
    struct Playhead {
        const PuppetClip* clip = nullptr;
        double at = 0;  // seconds
    };
    void DressFromTemplate();
    const PuppetClip* FindClip(std::string_view name) const;
    bool FinishPass(int ownPass);
    Transform Stand() const;
    std::vector<PartPose> Poses(Playhead head) const;
    std::vector<PartPose> BlendedPoses() const;

    std::string puppet;
    std::vector<std::string> skin;  // from the template
    std::string play;               // from the template: begins whenever the puppet is shown
    const PuppetData* data = nullptr;
    std::vector<std::string> skins;
    std::vector<PartLook> looks;

    std::string clip;
    Playhead now, before;  // a new clip begins at the pose in which the one before it was left
    double sinceChange = 0;
    size_t nextEvent = 0;
    bool loop = false, running = false;
    int pass = 0;  // raised by Play: a listener may start another clip
};
