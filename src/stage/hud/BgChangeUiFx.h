// The banner that names the region which the hero has entered. It hides itself again.
#pragma once

#include "engine/canvas/Widgets.h"

class BgChangeUiFx : public Component {
public:
    static bool RegionsFlyBy();  // so fast that their banner cannot wait until no window is open
    static bool IsShown() { return shown && shown->node->Active(); }
    static bool WasRead();  // before a window took its place

    void Created() override;
    void Shown() override;
    void AfterFrame() override;

private:
    inline static Ref<BgChangeUiFx> shown;
    inline static double secondsShown = 0;

    std::vector<Color> bgColors;  // by region
    std::vector<Sprite> spriteBg;
    Image* imgBg{};
    Text* txtBgName{};
    Group* cg{};
    SCENE(Component, bgColors, spriteBg, imgBg, txtBgName, cg)
};
