// The window of the monster cards: summoning, the inventory and the sets; before they open, a guide.
#pragma once

#include "ui/stack/PopupModel.h"

class MonsterCardInventoryUI;
class MonsterCardSetUI;
class MonsterCardSummonUI;
class PopInPanel;
class SelectGroup;

class PopupMonsterCard : public PopupModel {
public:
    void UpdateView();
    bool MayClose() const override;  // not while a summon plays

private:
    enum Tab { kSummon = 1, kInventory, kSets };
    void Created() override;
    void OnOpened() override;
    void OnClosed() override;
    bool ShowGuideWhileLocked();
    void OpenGuide();

    Node *screens{}, *guideUI{};
    Text* textCondition{};
    SelectGroup* selectGroup{};
    MonsterCardSummonUI* monsterCardSummonUI{};
    MonsterCardInventoryUI* monsterCardInventoryUI{};
    MonsterCardSetUI* monsterCardSetUI{};
    Button* guideInfoButton{};
    std::vector<PopInPanel*> guides;  // the help of the inventory, and of the sets
    SCENE(PopupModel, screens, guideUI, textCondition, selectGroup, monsterCardSummonUI, monsterCardInventoryUI,
          monsterCardSetUI, guideInfoButton, guides)

    int ViewIndex = kSummon;
};
