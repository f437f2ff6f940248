/*
 * Shows one card in one of two modes: a held card with its actions, or a sample with a row of
 * stars. Both go through Show, which stores the card and preset that the buttons use later.
 * Changes to a held card are made elsewhere, by the player data or the upgrade window, and
 * onUpdateEquip then tells the owner to refresh.
 */
#include "cards/screens/PopupMonsterCardDetail.h"

#include "cards/model/CardRecords.h"
#include "cards/screens/PopupMonsterUpgrade.h"
#include "cards/widgets/CardParts.h"
#include "cards/widgets/MonsterCardCell.h"
#include "cards/widgets/SynergyInfoRect.h"
#include "data/player/PlayerDataManager.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PopupMonsterCardDetail)

void PopupMonsterCardDetail::Created() {
    PopInPanel::Created();
    equipButton->onClick += [this] { onStartEquip(card); };
    unEquipButton->onClick += [this] { OnClickUnequip(); };
    upgradeButton->onClick += [this] { OnClickUpgrade(); };
    starChoice->OnEventChangeIndex += [this] { OnClickStar(starChoice->CurrentSelectedTabIndex); };
}

void PopupMonsterCardDetail::Open(Cards::CardPtr held, int inPreset) { Show(std::move(held), inPreset, true); }

// The row of stars shows the card at each of its levels, so it changes a copy and not the sample itself.
void PopupMonsterCardDetail::OpenSample(const MonsterCard& sample, int inPreset) {
    Show(std::make_shared<MonsterCard>(sample), inPreset, false);
    // Needs the card that Show has just stored, because choosing a star writes into it.
    starChoice->ForceMove(MonsterCard::MAX_STAR);
}

void PopupMonsterCardDetail::Show(Cards::CardPtr shown, int inPreset, bool isHeld) {
    // Ends the display of an earlier card before its data is replaced. The new card and preset
    // must be in place before UpdateView, which reads them without a null check.
    Close();
    card = std::move(shown);
    presetId = inPreset;
    actions->SetActive(isHeld);
    starChoice->node->SetActive(!isHeld);
    PopInPanel::Open();
    UpdateView();
}

void PopupMonsterCardDetail::UpdateView() {
    const bool equipped = card->IsEquipped(presetId);
    equipButton->node->SetActive(!equipped);
    unEquipButton->node->SetActive(equipped);
    upgradeButton->node->SetActive(!card->IsMaxValue());
    cell->SetData(card);
    cell->MarkEquipped(equipped);
    nameText->text = card->Name();
    BindCells(synergy, card->Synergies(), [this](SynergyIcon& icon, const Synergy& trait) {
        icon.UpdateView(trait.Id);
        icon.onClick.Set([this](int id) { synergyInfoRect->Open(id, presetId); });
    });
    // A stat's position in the list is the line it shows, starting at 0. Whether the card sits in
    // the leader slot of this preset is passed along too.
    for (int line = 0; MonsterCardStatRect * stat : stats)
        stat->Show(*card, line++, card->IsEquippedInLeaderCardSlot(presetId));
}

void PopupMonsterCardDetail::OnClickUnequip() {
    PlayerDataManager::TryUnequipMonsterCard(*card, presetId);
    Close();
    onUpdateEquip();
}

void PopupMonsterCardDetail::OnClickUpgrade() {
    // A blocked card gets the caution here, before the upgrade window is opened at all.
    if (WarnOfSSSCard()) return;
    // The target goes in before the window opens, since opening draws it. The callback runs when
    // that window closes, whether or not anything was upgraded.
    PopupManager::GetPopup<PopupMonsterUpgrade>(PopupType::MonsterCardUpgrade)
        ->SetUpgradeTarget(card, presetId, ForThisLife(this, [this] {
                               UpdateView();
                               onUpdateEquip();
                               if (IsOpen()) WarnOfSSSCard();  // its third star has closed the window
                           }));
    PopupManager::Open(PopupType::MonsterCardUpgrade);
}

// A monster has one SSS card at most.
bool PopupMonsterCardDetail::WarnOfSSSCard() {
    // Null means that nothing blocks the card; otherwise the caution shows the very card in the
    // way.
    const Cards::CardPtr blocking = card->BlockingSSSCard();
    if (!blocking) return false;
    cautionCell->SetData(blocking);
    cautionPopup->Open();
    return true;
}

void PopupMonsterCardDetail::OnClickStar(int star) {
    // The tab number is the star count itself, so tab 2 shows the card with two stars.
    card->star = star;
    UpdateView();
}
