// The banner of a card set that has reached a level, in the reward window.
#pragma once

#include "data/RewardShowing.h"
#include "ui/rewards/RewardPanel.h"

class MonsterCardSetElement;
struct MonsterCardSetSpecData;

struct CardSetGain {
    const MonsterCardSetSpecData* set = nullptr;
    int level = 0;
};

class MonsterCardSetRewardUI : public RewardPanelOf<CardSetGain> {
public:
    static RewardExtra PanelOf(const MonsterCardSetSpecData& set, int level) {
        return {"cards/SetReward", CardSetGain{&set, level}};
    }
    void Show(const CardSetGain& gain) override;

private:
    MonsterCardSetElement* cardSetElement{};
    SCENE(Component, cardSetElement)
};
