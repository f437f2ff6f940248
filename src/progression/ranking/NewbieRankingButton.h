// The HUD's button of the newcomers' ranking: the player's place, and the time until it is worked out anew.
#pragma once

#include "engine/canvas/Widgets.h"

struct RankingDataContainer;

class NewbieRankingButton : public Component {
public:
    static bool ShowIcon();  // false: the player is a newcomer no more
    void TemplateFilled() override { ins = this; }

private:
    void UpdateRank();
    void ShowRank(const RankingDataContainer& data);
    void Tick();

    Text *rankText{}, *caption{};
    SCENE(Component, rankText, caption)

    inline static Ref<NewbieRankingButton> ins;
    int32_t shownRank = 0;
    bool removed = false;
};
