/*
 * Lets the player choose a kind of grand reward and starts a new board with it. Each choice goes
 * through ChangeItemButtonClick, which draws the item into grand, rebinds the kind buttons and
 * shows only the kind. ResetButtonClick hands that draw to Billboard::ResetBillboard, at once if
 * the board is full and after an advertisement otherwise. The board page hears of the new board
 * through Billboard::OnResetDone.
 */
#include "events/biweekly/PopupBiweeklyEventGameBillboardReset.h"

#include "ads/BuyForAd.h"
#include "cards/model/CardRecords.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/spec/SpecDataManager.h"
#include "equipment/model/EquipmentSpecs.h"
#include "events/model/Billboard.h"
#include "events/model/BiweeklyEvent.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(GrandKindButton)
COMPONENT(PopupBiweeklyEventGameBillboardReset)

namespace {

using GrandRewards::Kind;
using Pictures = GameResourceManager;

// A kind of equipment is pictured by its first piece.
int32_t FirstGroup(Kind kind) {
    // The kind must have at least one candidate with equipment data: at(0) throws on an empty
    // list.
    return SpecDataManager::GetEquipmentSpecData(GrandRewards::CandidatesOf(kind).at(0))->group;
}

std::pair<Sprite, std::string> PictureAndNameKey(Kind kind) {
    const GrandRewards::Terms terms = GrandRewards::TermsOf(kind);
    const auto landOrWeapon = [](std::string_view synergy) {
        return Format("synergy_name_{0}", Synergy::GetSynergyId(synergy));
    };
    if (terms.theme == eBiweeklyThemeType::Fossil)
        return {Pictures::GetMonsterCardSynergyIcon(Synergy::GetSynergyId(terms.synergy)), landOrWeapon(terms.synergy)};
    // Regions count from 0 and the name keys from 1, so region 1 is named by area_2.
    if (terms.theme == eBiweeklyThemeType::Firefly)  // the first land has no pets
        return {Pictures::GetRegionIcon(terms.region), landOrWeapon(Format("area_{0}", terms.region + 1))};
    return {
        Pictures::GetEquipmentIcon(FirstGroup(kind), GrandRewards::kGrade),
        terms.weaponClass > 0 ? Format("weapon_{0}", terms.weaponClass) : Format("package_eq_type_{0}", terms.eqType)};
}

}  // namespace

void PopupBiweeklyEventGameBillboardReset::Created() {
    // Both buttons share one handler, which asks again whether the reset is free instead of
    // relying on which button was visible.
    for (Button* button : {buttonResetAd, buttonResetFree}) button->onClick += [this] { ResetButtonClick(); };
}

void PopupBiweeklyEventGameBillboardReset::Open() {
    const auto kinds = GrandRewards::KindsOf(Biweekly::Event().curEventThemeType);
    if (Billboard::isPlaying || kinds.empty()) return;
    node->SetActive(true);
    const bool isFullBoard = Billboard::IsResetFree();
    buttonResetAd->node->SetActive(!isFullBoard);
    warning->SetActive(!isFullBoard);
    buttonResetFree->node->SetActive(isFullBoard);
    // Selecting the first kind also makes the first draw, so grand is filled before a reset button
    // can be used.
    ChangeItemButtonClick(kinds.front());
    ZTSound::PlaySound("sfx_popup");
}

void PopupBiweeklyEventGameBillboardReset::ChangeItemButtonClick(Kind chosen) {
    // Each click draws afresh, even on the kind already selected; the earlier draw is dropped.
    grand = GrandRewards::Draw(chosen);
    BindCells(kind, GrandRewards::KindsOf(Biweekly::Event().curEventThemeType),
              [&](GrandKindButton& cell, Kind offered) {
                  const auto [picture, nameKey] = PictureAndNameKey(offered);
                  cell.picture->sprite = picture;
                  cell.label->text = ToLocalizedString(nameKey);
                  cell.selected->SetActive(offered == chosen);
                  cell.button->onClick.Set([this, offered] { ChangeItemButtonClick(offered); });
              });
    ShowGrand(chosen);
}

// Only the kind shows. Which item was drawn is seen on the new board.
void PopupBiweeklyEventGameBillboardReset::ShowGrand(Kind chosen) {
    const GrandRewards::Terms terms = GrandRewards::TermsOf(chosen);
    const bool isCard = terms.theme == eBiweeklyThemeType::Fossil;
    grandCard->SetActive(isCard);
    grandCell->node->SetActive(!isCard);
    // The cell pictures the kind's first candidate, which need not be the item held in grand. A
    // region above 0 marks a pet kind.
    if (isCard) cardSynergy->sprite = PictureAndNameKey(chosen).first;
    else if (terms.region > 0) grandCell->Init({eItemType::RandomPet, -1, terms.region, GrandRewards::kGrade});
    else grandCell->Init({eItemType::Eq, -1, FirstGroup(chosen), GrandRewards::kGrade});
}

void PopupBiweeklyEventGameBillboardReset::ResetButtonClick() {
    if (!grand) return;
    // The advertisement may end after the panel is gone or another kind was chosen. The closure
    // therefore owns a copy of the draw and tests its reference to the panel; the board is reset
    // either way.
    const auto reset = [panel = Ref<PopupBiweeklyEventGameBillboardReset>(this), drawn = *grand] {
        Billboard::ResetBillboard(drawn.type, drawn.id);
        if (panel) panel->Close();
        ZTSound::PlaySound("sfx_popup");
    };
    if (Billboard::IsResetFree()) return reset();
    BuyForAd("BiweeklyEvent_Billboard",
             {.available = Biweekly::StillRunning(), .grant = reset, .unavailableAlert = "biweekly_event_over"});
}
