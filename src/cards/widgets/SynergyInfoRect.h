// What a synergy gives at each number of cards, and how far a preset has come: the template cards/SynergyInfo.
#pragma once

#include "ui/widgets/PopInPanel.h"

struct MonsterCardSynergyInfo;

class SynergyStep : public Component {
public:
    void Show(const MonsterCardSynergyInfo& step, bool ofWeapon, bool reached);

private:
    Text *need{}, *effect{};
    Image* skillIcon{};
    Node *check{}, *lock{};
    Color reachedColor, missingColor;
    SCENE(Component, need, effect, skillIcon, check, lock, reachedColor, missingColor)
};

class SynergyInfoRect : public PopInPanel {
public:
    void Open(int synergyId, int presetId);

private:
    Image* synergyIcon{};
    Text *synergyTitleText{}, *synergyDescText{}, *countText{};
    SynergyStep* step{};  // the others are its clones
    SCENE(PopInPanel, synergyIcon, synergyTitleText, synergyDescText, countText, step)
};
