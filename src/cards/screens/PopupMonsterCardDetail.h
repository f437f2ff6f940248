// One card with all that it does: the template cards/Detail. The inventory's offers to equip and upgrade it, the book's
// to look at its stars.
#pragma once

#include "cards/model/CardDeck.h"
#include "engine/canvas/Widgets.h"
#include "ui/widgets/PopInPanel.h"

class MonsterCardCell;
class MonsterCardStatRect;
class SelectGroup;
class SynergyIcon;
class SynergyInfoRect;

class PopupMonsterCardDetail : public PopInPanel {
public:
    void Open(Cards::CardPtr held, int inPreset);
    void OpenSample(const MonsterCard& sample, int inPreset);

    ControlNotice<Cards::CardPtr> onStartEquip;
    ControlNotice<> onUpdateEquip;  // the card was taken off, or the upgrade window has closed

private:
    void Created() override;
    void Show(Cards::CardPtr shown, int inPreset, bool isHeld);
    void UpdateView();
    void OnClickUnequip();
    void OnClickUpgrade();
    bool WarnOfSSSCard();  // true: the player holds one that keeps this card from rising
    void OnClickStar(int star);

    MonsterCardCell *cell{}, *cautionCell{};
    Text* nameText{};
    SynergyIcon* synergy{};  // the others are its clones
    std::vector<MonsterCardStatRect*> stats;
    Node* actions{};
    Button *equipButton{}, *unEquipButton{}, *upgradeButton{};
    SelectGroup* starChoice{};
    SynergyInfoRect* synergyInfoRect{};
    PopInPanel* cautionPopup{};
    SCENE(PopInPanel, cell, cautionCell, nameText, synergy, stats, actions, equipButton, unEquipButton, upgradeButton,
          starChoice, synergyInfoRect, cautionPopup)

    Cards::CardPtr card;
    int presetId = 0;
};
