// The small parts that the screens of the cards share. Their templates are in cards/CardParts.xml.
#pragma once

#include "cards/model/CardDeck.h"
#include "engine/canvas/Widgets.h"

struct Synergy;

// A synergy that explains itself when it is tapped.
class SynergyIcon : public Component {
public:
    void UpdateView(int synergyId);
    void ShowCount(Synergy& synergy);  // of a preset; a rise pulses once
    void ShowState(bool isNew, bool isLocked);

    int Current = 0;
    ControlNotice<int> onClick;

private:
    void TemplateFilled() override;

    Image* icon{};
    Panel* textBoxRoot{};
    Text* count{};
    Node *newTag{}, *locker{}, *particleRoot{};
    SCENE(Component, icon, textBoxRoot, count, newTag, locker, particleRoot)
};

// One of a card's three lines of stats. The third of a leader is its leader effect.
class MonsterCardStatRect : public Component {
public:
    void Show(const MonsterCard& card, int line, bool inLeaderSlot);  // lines count from 0; a missing one is hidden
    void ShowUpgrade(const MonsterCard& card, const MonsterCard& next, int line);

private:
    Text *desc{}, *before{};
    Node *beforeRoot{}, *newTag{};
    Group* leaderEffectTag{};
    Color activeColor, inactiveColor;
    SCENE(Component, desc, before, beforeRoot, newTag, leaderEffectTag, activeColor, inactiveColor)
};

// The choice of a weapon and of a land.
class CardFilterBar : public Component {
public:
    void Show(Cards::Filter filter);
    ControlNotice<Cards::Filter> onChange;

private:
    void TemplateFilled() override;

    DropDown *dropdownWeapons{}, *dropdownAreas{};
    SCENE(Component, dropdownWeapons, dropdownAreas)
};
