/*
 * Draws the selected tab of the mastery tree and turns the player's presses into level-ups and
 * resets. What changes the tab, the selection or the levels ends in Refresh(), which reads points,
 * nodes, links and locks anew from MasteryTree. The screen itself keeps little state: the tab
 * lives in _sg, the chosen node in selectedId. Created() sets ins, through which the static
 * RefreshPointUI() reaches the screen.
 */
#include "growth/mastery/MasterySettings.h"

#include <cmath>
#include <numbers>

#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "growth/mastery/CellMastery.h"
#include "growth/mastery/MasteryDetail.h"
#include "growth/mastery/MasteryMiniPopup.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/MasteryTree.h"
#include "rules/TimingFormulas.h"
#include "ui/frame/GameUIManager.h"
#include "ui/widgets/PaidAction.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/UIExtensions.h"
#include "ui/windows/PopupAsk.h"

COMPONENT(MasterySettings)

// From the middle of the tree, which has four columns.
static Vec2 SpotOf(const MarsterySpecData& row, Vec2 step) {
    const MasteryTree::Place& place = *MasteryTree::PlaceOf(row);
    // Columns run from 0 to 3 with their middle at 1.5, so column 0 lands 1.5 steps to one side
    // and column 3 as far to the other.
    return {(place.column - 1.5) * step.x, place.lane * step.y};
}

// Centres the line on the midpoint, turns it by the angle in degrees and makes it as wide as the
// distance. From (0, 0) to (30, 40) the centre is (15, 20), the turn about 53.1 degrees and the
// width 50.
static void Stretch(Node& line, Vec2 from, Vec2 to) {
    const double across = to.x - from.x, up = to.y - from.y;
    line.position = {from.x + across / 2, from.y + up / 2};
    line.turn = std::atan2(up, across) * 180 / std::numbers::pi;
    line.SetWidth(std::hypot(across, up));
}

void MasterySettings::Created() {
    ins = this;
    _sg->IsLocked = MasteryTree::IsLocked;
    _sg->OnSelectLocked += [](int tab) { GameUIManager::ShowUnlockLevelAlert(MasteryTree::UnlockLevel(tab)); };
    _sg->OnEventChangeIndex += [this] { OnTabChanged(); };
    _masteryDetail->_goLevelUpBtn->onLongPress += [this] { OnClickLevelUp(); };
    buttonSummary->onClick += [this] { miniPopup->Toggle(); };
    buttonReset->onClick += [this] { OnClickShowResetUI(); };
}

void MasterySettings::Shown() { _sg->ForceMove(1); }

// ---- What the tab shows

void MasterySettings::RefreshPointUI() {
    // Does nothing before the screen has been created or while it is not active.
    if (ins && ins->Active()) ins->Refresh();
}

void MasterySettings::OnTabChanged() {
    const auto nodes = MasteryTree::NodesOf(_sg->CurrentSelectedTabIndex);
    // A tab without nodes leaves 0 selected, and Refresh() hides the detail panel when no row has
    // that id.
    selectedId = nodes.empty() ? 0 : nodes.front()->id;
    Refresh();
}

void MasterySettings::Refresh() {
    RefreshPoints();
    RefreshTree();
    // The tab number starts at 1 and grows with each lock, so _goLock must be in the order of the
    // tabs.
    for (int tab = 1; Node * lock : _goLock) lock->SetActive(MasteryTree::IsLocked(tab++));
    const Row* selected = SpecDataManager::GetMarsterySpecData(selectedId);
    _masteryDetail->node->SetActive(selected != nullptr);
    if (selected) _masteryDetail->Init(*selected);
}

void MasterySettings::RefreshPoints() {
    constexpr int kPointsOfFirstTab = 50;  // a translation may show it
    _txtPoint->text = NumberText(MasteryTree::FreePoints(), ",");
    _txtResetPoint->text = NumberText(Utils::GetMasteryPoint(), ",");
    _txtUsePoint->text =
        Format(ToLocalizedString(TextKey::kMasteryPointsSpent), MasteryTree::UsedPoints(), kPointsOfFirstTab);
    _txtResetPrice->text = NumberText(MasteryTree::ResetPrice(), ",");
}

void MasterySettings::RefreshTree() {
    const auto nodes = MasteryTree::NodesOf(_sg->CurrentSelectedTabIndex);
    BindCells(treeCell, nodes, [this](CellMastery& cell, const Row* row) {
        const Vec2 spot = SpotOf(*row, treeStep);
        cell.node->position = {spot.x, spot.y};
        cell.RefreshCell(*row);
        cell.Select(row->id == selectedId);
        // Set instead of the += of Created(): this runs at each refresh, and added handlers would
        // pile up on a cell that is used again.
        cell._btn->onClick.Set([this, row] { OnClickCell(*row); });
    });
    RefreshLinks(nodes);
}

// A link lights up when the node at its beginning is complete.
void MasterySettings::RefreshLinks(const std::vector<const Row*>& nodes) {
    // The needed node comes first in each pair; its level decides the sprite, and the line starts
    // from it.
    std::vector<std::pair<const Row*, const Row*>> links;
    for (const Row* row : nodes)
        for (const Row* needed : MasteryTree::NeededBy(*row)) links.emplace_back(needed, row);
    BindCells(treeLink, links, [this](Image& line, const auto& link) {
        const bool lit = MasteryTree::LevelOf(*link.first) >= MasteryTree::kMaxLevel;
        line.sprite = lit ? Sprite("mastery_link_on") : Sprite("mastery_link");
        Stretch(*line.node, SpotOf(*link.first, treeStep), SpotOf(*link.second, treeStep));
    });
}

// ---- What the player does

void MasterySettings::OnClickCell(const Row& row) {
    selectedId = row.id;
    Refresh();
}

void MasterySettings::OnClickLevelUp() {
    const Row* selected = SpecDataManager::GetMarsterySpecData(selectedId);
    // A selectedId without a row makes the action report false instead of reaching LevelUp().
    PaidAction(
        this, "sfx_etc_levelup", [&] { return selected && MasteryTree::LevelUp(*selected); }, [this] { Refresh(); });
}

void MasterySettings::OnClickShowResetUI() {
    // CheckReset() alerts the player itself when no points are spent, so the question is not asked
    // then.
    if (!MasteryTree::CheckReset()) return;
    const auto reset = [this] {
        if (!MasteryTree::Reset()) return false;
        // Also moves the selection back to the first node of the tab, besides redrawing the
        // emptied tree.
        OnTabChanged();
        return true;
    };
    PopupAsk::AskFor({.title = ToLocalizedString(TextKey::kResetMastery),
                      .content = ToLocalizedString(TextKey::kResetMasteryQuestion),
                      .gems = MasteryTree::ResetPrice(),
                      .refundLabel = ToLocalizedString(TextKey::kYouGetBack),
                      .refundIcon = _askSprite,
                      .refund = uint64_t(MasteryTree::UsedPoints()),
                      .reset = reset});
}
