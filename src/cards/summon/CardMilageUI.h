// The bonus for summoning: its gauge with the next reward, and the list of all its levels.
#pragma once

#include "ui/widgets/MilageUI.h"
#include "ui/widgets/PopInPanel.h"

class CellReward;

class MonsterCardMileageRewardElement : public Component {
public:
    void SetData(int level);  // hidden when the level has no rewards

private:
    Text* mileageLevelText{};
    Node *checkedRect{}, *cellRewardRandom{};
    CellReward* cellReward{};
    Image *lowestGrade{}, *highestGrade{};
    SCENE(Component, mileageLevelText, checkedRect, cellRewardRandom, cellReward, lowestGrade, highestGrade)
};

class MonsterCardMileageRewardUI : public PopInPanel {
    void Shown() override;

    Text* monsterCardMileageDesc{};
    MonsterCardMileageRewardElement* element{};  // the others are its clones
    SCENE(PopInPanel, monsterCardMileageDesc, element)
};

class CardMilageUI : public MilageUI {
    void Created() override;
    void Shown() override;
    void UpdateView() override;
    void ShowAlert() override {}

    float Current() const override;
    float Target() const override;
    bool IsRewardable() const override;
    void ProcessReward() override;
    std::string alertOnRewardable() const override { return "ui_milage_monster_card_summon_enabled"; }

    MonsterCardMileageRewardElement* mileageRewardElement{};
    Button* mileageInfoButton{};
    Text* mileageLevelText{};
    Node* goMaxReward{};
    MonsterCardMileageRewardUI* rewardUI{};
    SCENE(MilageUI, mileageRewardElement, mileageInfoButton, mileageLevelText, goMaxReward, rewardUI)
};
