/*
 * Runs the costume tab: a filtered list of cells beside a hero who tries costumes on. The weapon
 * tab, part tab, grade filter and order button choose what UpdateView lists, and each cell's
 * buttons lead back to methods here. The shared state is triedOn, the costume ids on the preview
 * hero by part, which starts as a copy of what is worn and changes freely until a reset. Wearing
 * and buying both end in ShowWorn, which reloads that copy, rebinds the list and refreshes the
 * hero in battle.
 */
#include "growth/skins/PopupSkin.h"

#include <algorithm>

#include "battle/units/HeroEntity.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/Layout.h"
#include "events/model/SeasonEventSystem.h"
#include "events/model/SeasonSpecs.h"
#include "events/season/PopupSeasonEvent.h"
#include "growth/model/Costumes.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/SkinRecords.h"
#include "growth/skins/CellCostume.h"
#include "growth/skins/CostumeBuyDetail.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/HeroPreview.h"
#include "ui/widgets/PaidAction.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PopupSkin)

namespace {

constexpr int kGradeFilters = 5;

SkinDataSet& Skins() { return PlayerDataManager::GetSkinDataSet(); }

// The stage is checked first, so a player who is too early gets the alert and stays in the hero
// window. Past that check the window closes even when no season event is running; only the
// exchange then stays shut.
void GoToEvent(const SkinSpecData& costume) {
    const uint64_t stage = SeasonEventSystem::UnlockStage();
    if (PlayerDataManager::GetBestStage() < stage) return GameUIManager::ShowUnlockStageAlert(int64_t(stage));
    PopupManager::Close(PopupType::Hero);
    if (SpecDataManager::GetCurSeasonEventId() != 0) PopupSeasonEvent::OpenExchange(costume.weapon_type, costume.type);
}

}  // namespace

void PopupSkin::Created() {
    // The tabs are moved before the handlers are subscribed, so setting the starting tabs does not
    // run them.
    weaponTabs->ForceMove(weaponType);
    partTabs->ForceMove(part);
    // Used where the choice of costumes or their order changes, since the old scroll position
    // means nothing there. Wearing a costume calls UpdateView directly and so asks for no jump.
    const auto listAnew = [this] {
        UpdateView();
        scroll->SetPosition({0, 1});
    };
    weaponTabs->OnEventChangeIndex += [this, listAnew] {
        weaponType = weaponTabs->CurrentSelectedTabIndex;
        // This has to precede the listing: BindCell marks cells from triedOn, which would
        // otherwise still hold the costumes of the previous weapon class.
        RefreshSkin(true);
        listAnew();
    };
    partTabs->OnEventChangeIndex += [this, listAnew] {
        part = partTabs->CurrentSelectedTabIndex;
        listAnew();
    };
    gradeFilter->onChange += [listAnew](int) { listAnew(); };
    buttonOrder->onClick += [this, listAnew] {
        isAscend = !isAscend;
        listAnew();
    };
    buttonAttack->onClick += [this] { preview->Play("Attack", false); };
    buttonReset->onClick += [this] { RefreshSkin(true); };
    detail->onBuy += [this](const SkinSpecData& costume, bool discounted) { Buy(costume, discounted); };
    // Attack hands over to Idle when it completes, so the hero does not stop on the last frame of
    // the blow.
    preview->onComplete.Add(this, [this](const std::string& clip) {
        if (clip == "Attack") preview->Play("Idle", true);
    });
}

void PopupSkin::Shown() {
    isAscend = true;
    FillGradeFilter();
    RefreshSkin(true);
}

// Both tabs are pressed before the scroll, because a change of tab sends the list back to its
// start. The forced layout comes in between, so that the scroll works on the new cells.
void PopupSkin::CostumeTabMove(const SkinSpecData& costume) {
    weaponTabs->OnPressTabButton(costume.weapon_type);
    partTabs->OnPressTabButton(costume.type);
    LayoutNow(*scroll->node);
    scroll->SetPosition({0, 0.01}, 0.25);  // an event's costumes are of the best grades
}

// ---- The list

void PopupSkin::FillGradeFilter() {
    // filterGrades runs parallel to the options of the drop-down, and hidden grades are left out
    // of both. If the grade of filter 2 is not shown, option 2 stands for the grade of filter 3,
    // so an option's index must be translated through this list. Add to both or to neither.
    filterGrades = {0};
    gradeFilter->options = {{ToLocalizedString("ui_custom_grade_all"), {}}};
    for (int filter = 1; filter <= kGradeFilters; filter++) {
        const int grade = Utils::ChangeFilterToInt(filter);
        if (!Costumes::IsGradeShown(grade)) continue;
        filterGrades.push_back(grade);
        gradeFilter->options.push_back(
            {ToLocalizedString(Format("ui_custom_grade_{0}", grade)), GameResourceManager::GetGradeAlfabatIcon(grade)});
    }
    gradeFilter->SetIndex(0);
}

void PopupSkin::UpdateView() {
    // The list of grades is empty until the first showing has filled it; until then no grade is
    // filtered out.
    const int grade = filterGrades.empty() ? 0 : filterGrades.at(size_t(gradeFilter->Index()));
    cells = BindCells(cell, Costumes::Listed(weaponType, part, grade, isAscend),
                      [this](CellCostume& view, const SkinSpecData* costume) { BindCell(view, *costume); });
    emptyNote->SetActive(cells.empty());
    buttonOrder->icon = GameResourceManager::GetSprite(isAscend ? "arrow_up" : "arrow_down");
    RefreshCounts();
}

// The handlers hold a reference to the spec row, not a copy, so the row must live as long as the
// cell can be pressed.
void PopupSkin::BindCell(CellCostume& view, const SkinSpecData& costume) {
    view.Init(costume);
    view.RefreshPreview(triedOn.at(size_t(part)));
    view.btnCell->onClick.Set([this, &costume] { TryOn(costume); });
    view.btnEq->onClick.Set([this, &costume] { Wear(costume, true); });
    view.btnUnEq->onClick.Set([this, &costume] { Wear(costume, false); });
    view.btnBuy->onClick.Set([this, &costume] { detail->Init(costume); });
    view.btnGoToEvent->onClick.Set([&costume] { GoToEvent(costume); });
    view.btnHowToGet->onClick.Set([this, &costume] { ShowHowToGet(costume); });
}

// The labels stand for parts 1, 2 and so on, in order. The grade filter plays no role here: with 3
// of 12 known costumes owned a label reads 3/12, whatever grade is listed.
void PopupSkin::RefreshCounts() {
    for (int counted = 1; Text * label : partCounts) {
        const auto rows = Costumes::Known(weaponType, counted++);
        const auto owned = std::ranges::count_if(rows, [](const auto* row) { return Skins().IsHaveSkin(row->id); });
        label->text = Format("{0}/{1}", owned, rows.size());
    }
}

// ---- The hero who tries things on

void PopupSkin::RefreshSkin(bool reset) {
    if (!GameHost::Initialized) return;
    // A reset drops the costumes tried on and takes up the worn ones of the chosen weapon class;
    // without it the present mix stays.
    if (reset) triedOn = Skins().GetEqSkinIdxList(weaponType);
    for (CellCostume* shown : cells) shown->RefreshPreview(triedOn.at(size_t(part)));
    preview->ShowDressed(eWeaponClass(weaponType), triedOn);
    preview->Play("Attack", false);
}

void PopupSkin::TryOn(const SkinSpecData& costume) {
    // Only the slot of the current part changes, so a costume tried on for another part stays on
    // and the player sees the two together.
    triedOn.at(size_t(part)) = costume.id;
    RefreshSkin(false);
}

// ---- What a cell offers

void PopupSkin::Wear(const SkinSpecData& costume, bool on) {
    // Id 0 empties the slot. The slot is named by the costume's own weapon class and type, not by
    // the open tabs.
    Skins().SetEqSkinIdxList(costume.weapon_type, costume.type, on ? costume.id : 0);
    if (on) ShowNewLook();
    else ShowWorn();
}

// The reset comes first because UpdateView binds the cells against triedOn, which must already
// match what is worn.
void PopupSkin::ShowWorn() {
    RefreshSkin(true);
    UpdateView();
    HeroEntity::RefreshSkinForce();
}

void PopupSkin::ShowNewLook() {
    ShowWorn();
    changeEffect->Play();
    ZTSound::PlaySound("sfx_costume_equip");
}

void PopupSkin::Buy(const SkinSpecData& costume, bool discounted) {
    // The lambda captures the arguments by reference, so it must run before Buy returns. The panel
    // closes only when PaidAction returns true, and otherwise stays open with the offer.
    const auto buy = [&] { return Costumes::Buy(costume, discounted); };
    if (PaidAction(this, "sfx_item_buy", buy, [this] { ShowNewLook(); })) detail->Close();
}

void PopupSkin::ShowHowToGet(const SkinSpecData& costume) {
    // Looks a text up under the last season event that had this costume. Without a row for that
    // event the key itself is localized, which gives the general wording.
    const auto ofItsEvent = [event = SpecDataManager::GetLastSeasonEventIdBySkinId(costume.id)](std::string_view key) {
        const SeasonLocalizingSpecData* row = SpecDataManager::GetSeasonLocalizingSpecData(event, key);
        return ToLocalizedString(row ? row->call_localizing : key);
    };
    howToGetTitle->text = ofItsEvent("skin_popup_title");
    howToGetTop->text = ofItsEvent("skin_popup_top_index");
    howToGetBottom->text = ofItsEvent("skin_popup_bottom_index");
    howToGet->Open();
}
