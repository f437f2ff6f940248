// The window that raises one card by hand, a step at a time.
#pragma once

#include "cards/model/CardDeck.h"
#include "ui/stack/PopupModel.h"

class MonsterCardCell;
class MonsterCardStatRect;
class SynergyIcon;
class SynergyInfoRect;

class PopupMonsterUpgrade : public PopupModel {
public:
    void SetUpgradeTarget(Cards::CardPtr card, int inPreset, std::function<void()> afterClosing = {});  // then open it
    bool MayClose() const override;  // not during the effect

private:
    void Created() override;
    void OnOpened() override;
    void OnClosed() override;
    void UpdateView();
    void ShowSynergies(const MonsterCard& next);
    void ShowMaterials();
    void OnClickUpgrade();
    void PlayFXGradeup();
    void SetAnimating(bool on);

    MonsterCardCell *currentCell{}, *nextCell{};
    Text *monsterCardNameText{}, *materialCountText{};
    SynergyIcon* synergy{};  // the others are its clones, as with materialRoot
    Node* materialRoot{};
    std::vector<MonsterCardStatRect*> stats;
    Button* upgradeButton{};
    std::vector<Node*> particles;
    SynergyInfoRect* synergyInfoRect{};
    SCENE(PopupModel, currentCell, nextCell, monsterCardNameText, materialCountText, synergy, materialRoot, stats,
          upgradeButton, particles, synergyInfoRect)

    Cards::CardPtr target;
    int presetId = 0;
    std::function<void()> closed;
    bool animating = false;
};
