// The banner that counts the hero's power up after a change for the better: the template ui/PowerText. A screen calls
// UpdateLatestHeroForce before the change and Show after it.
#pragma once

#include "engine/canvas/Widgets.h"

class PowerTextUI : public Component {
public:
    inline static Ref<PowerTextUI> Instance;
    inline static int64_t LastValue = 0;  // the power from which the next gain is counted

    static void UpdateLatestHeroForce();
    static void Show();  // nothing happens without a gain

    static bool IsCounting();

    void TemplateFilled() override { Instance = this; }
    void Created() override;
    SCENE(Component, canvasGroup, currentForce, diffForce, goFx)

private:
    void CountUpTo(int64_t power);
    void End();

    Group* canvasGroup{};
    Text *currentForce{}, *diffForce{};
    Node* goFx{};
};
