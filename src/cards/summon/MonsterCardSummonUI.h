// Summoning cards with one of the three keys: the template cards/Summon, in the cards' window and in the shop.
#pragma once

#include "engine/canvas/Widgets.h"
#include "shop/screens/ShopSection.h"

class ChanceTable;
class CurrencyButton;
class PopInPanel;
class SelectGroup;

// The buttons for 1, 5 and 20 cards of the chosen key. The reward window has them too, to summon again.
class MonsterCardSummonButtons : public Component {
public:
    void UpdateView();

private:
    void Created() override;
    void Shown() override { UpdateView(); }
    void OnClickSummonButton(int summonType);

    std::vector<CurrencyButton*> summon;  // by summon type
    bool again = false;                   // the largest takes the place of the smallest while the keys suffice for it
    SCENE(Component, summon, again)
};

class MonsterCardSummonUI : public ShopSection {
public:
    inline static int SelectedSummonTabIndex = 1;  // the key, from 1; one choice for all places
    static bool Animating();

    void UpdateView() override;
    void StartAnimation(std::function<void()> then);

private:
    void Created() override;
    void Shown() override { UpdateView(); }
    void Hidden() override;
    void OnClickSummonTab();
    void OnClickKeyInfo();
    void OpenProbability();

    SelectGroup* keyTabs{};
    MonsterCardSummonButtons* buttons{};
    std::vector<Node*> groups;  // the picture of each key's pack
    Node* altar{};              // holds them
    std::vector<Node*> fxSummons;
    Button *oddsButton{}, *keyInfoButton{};
    PopInPanel *probInfoRectRoot{}, *keyInfoRectRoot{};
    ChanceTable* gradeProbs{};
    Node* starProb{};                 // the others are its clones
    std::vector<Text*> keyInfoTexts;  // one for each key
    SCENE(Component, keyTabs, buttons, groups, altar, fxSummons, oddsButton, keyInfoButton, probInfoRectRoot,
          keyInfoRectRoot, gradeProbs, starProb, keyInfoTexts)
};
