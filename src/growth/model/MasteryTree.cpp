/*
 * Holds the shape of the mastery tree and the rules for spending its points and taking them back.
 * A table row gives a node's tab and position, PlacesOf() says where it stands and which nodes it
 * needs, and the saved levels are the only record of points spent. Free points are therefore
 * worked out anew on each request. LevelUp() and Reset() finish through LevelsChanged(), which
 * updates the red dot and sends the stat notice.
 */
#include "growth/model/MasteryTree.h"

#include <algorithm>

#include "analytics/AppEventButton.h"
#include "analytics/NewAppEvent.h"
#include "core/NumberText.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/MasteryRecords.h"
#include "growth/model/MasteryStatSystem.h"
#include "rules/Price.h"
#include "rules/TimingFormulas.h"

namespace {

MasteryDataSet& Levels() { return PlayerDataManager::GetMasteryDataSet(); }

void LevelsChanged() {
    MasteryTree::RefreshRedDot();
    MasteryStatSystem::OnUpdateEquipInfo();
}

}  // namespace

// ---- The shape

int MasteryTree::TabOf(const Row& row) { return std::clamp(row.id / 100, 0, kTabs); }

// The index of an entry is the row's pos; the entry holds the column, the lane and the positions
// it needs. In the first tab, position 9 is {3, -1, {5}}: last column, lane -1, after position 5.
// Inserting an entry in the middle would shift the positions that later entries and the table
// refer to.
std::span<const MasteryTree::Place> MasteryTree::PlacesOf(int tab) {
    // clang-format off
    static const std::vector<Place> kShapes[kTabs] = {
        {{0, 0},
         {1, 1, {0}}, {2, 1, {1}}, {3, 1, {2}},    // attack
         {1, -1, {0}}, {2, -1, {4}},               // defence
         {1, 0, {0}}, {2, 0, {6}}, {3, 0, {7}},    // thrift
         {3, -1, {5}}},
        {{0, 0},
         {2, 0.7f, {2}}, {1, 0.7f, {0}},           // critical skills
         {1, -0.7f, {0}}, {3, 0.7f, {1}},
         {2, -0.7f, {3}}, {3, -0.7f, {5}}},        // quick skills
        {{0, 0},
         {1, 0.7f, {0}}, {2, 1, {1}}, {2, 0, {1, 4}},
         {1, -0.7f, {0}}, {2, -1, {4}}, {3, -1, {5}},
         {3, 0, {3}}, {3, 1, {2}}},
        {{0, 0},
         {1, 0.7f, {0}}, {1, -0.7f, {0}}, {2, -1, {2}},
         {2, 1, {1}}, {2, 0, {1, 2}}, {3, 0, {3, 4, 5}}}};
    // clang-format on
    if (tab < 1 || tab > kTabs) return {};
    // Tabs count from 1, shapes from 0. The shapes are static, so the span and pointers into it
    // stay valid.
    return kShapes[tab - 1];
}

const MasteryTree::Place* MasteryTree::PlaceOf(const Row& row) {
    const std::span places = PlacesOf(TabOf(row));
    // A negative pos becomes a huge number as size_t, so this one comparison guards both ends.
    return size_t(row.pos) < places.size() ? &places[size_t(row.pos)] : nullptr;
}

std::vector<const MasteryTree::Row*> MasteryTree::NodesOf(int tab) {
    std::vector<const Row*> nodes;
    for (const Row& row : SpecDataManager::GetMasteryArray())
        if (TabOf(row) == tab && PlaceOf(row)) nodes.push_back(&row);
    // The order by pos puts the tab's starting node first, which the screen selects when the tab
    // changes.
    std::ranges::sort(nodes, {}, &Row::pos);
    return nodes;
}

std::vector<const MasteryTree::Row*> MasteryTree::NeededBy(const Row& row) {
    std::vector<const Row*> needed = NodesOf(TabOf(row));
    const Place* place = PlaceOf(row);
    // A row without a place ends up with an empty list, which looks the same as needing nothing;
    // LevelUp() therefore checks the place itself.
    std::erase_if(needed, [&](const Row* other) { return !place || !std::ranges::count(place->needs, other->pos); });
    return needed;
}

int MasteryTree::UnlockLevel(int tab) { return SpecDataManager::GetOptionValue(Format("MASTERY_UNLOCK_LV_{0}", tab)); }

bool MasteryTree::IsLocked(int tab) { return PlayerDataManager::GetLevel() < UnlockLevel(tab); }

// ---- Points

int MasteryTree::LevelOf(const Row& row) {
    const MasteryData* data = Levels().GetMasteryData(row.id);
    return data ? data->lv : 0;
}

int MasteryTree::UsedPoints() {
    int points = 0;
    for (const MasteryData& data : Levels()._marsteryData) points += data.lv;
    return points;
}

int MasteryTree::FreePoints() { return Utils::GetMasteryPoint() - UsedPoints(); }

static constexpr std::string_view kRedDot = "hero/mastery";

void MasteryTree::RefreshRedDot() { GameHost::SetNotification(kRedDot, FreePoints() > 0); }
void GameHost::OnLevelUp() { SetNotification(kRedDot, true); }

// ---- Raising a node

MasteryTree::State MasteryTree::StateOf(const Row& row) {
    // The order picks the answer when several apply: a full node is MaxLevel even without points,
    // and a lack of points is told before unmet needs.
    if (LevelOf(row) >= kMaxLevel) return State::MaxLevel;
    if (FreePoints() < 1) return State::NoPoints;
    return IsLevelUpCheck(row) ? State::Raisable : State::NeedsOthers;
}

bool MasteryTree::IsLevelUpCheck(const Row& row) {
    // With no needs this is true, so a starting node can be raised at once. Position 3 of the
    // third tab needs 1 and 4, and both must be at the highest level.
    return std::ranges::all_of(NeededBy(row), [](const Row* needed) { return LevelOf(*needed) >= kMaxLevel; });
}

bool MasteryTree::LevelUp(const Row& row) {
    MasteryData* data = Levels().GetMasteryData(row.id);
    // StateOf() does not look at locked tabs, missing records or missing places, so these are
    // tested here before anything changes.
    if (!data || !PlaceOf(row) || IsLocked(TabOf(row)) || StateOf(row) != State::Raisable) return false;
    // Raising the level is what spends the point, because FreePoints() subtracts the sum of all
    // levels.
    data->lv++;
    LevelsChanged();
    AppEventDataContainer::LogButtonInteractionDetail("mastery_level_up", "hero", "mastery");
    NewAppEvent::MasteryLevelUp(data->lv, Format("type_{0}", TabOf(row)), row.id);
    return true;
}

// ---- Taking all points back

bool MasteryTree::CheckReset() {
    if (UsedPoints() == 0) Announce::Alert(TextKey::kNoMasteryToReset);
    return UsedPoints() > 0;
}

uint64_t MasteryTree::ResetPrice() { return uint64_t(SpecDataManager::GetOptionValue("MASTERY_RESET_PRICE")); }

bool MasteryTree::Reset() {
    const auto reset = [] {
        // Setting the levels to 0 is the whole refund, since no separate count of spent points
        // exists.
        for (MasteryData& data : Levels()._marsteryData) data.lv = 0;
        LevelsChanged();
    };
    // The check comes first so that && stops before the payment when there is nothing to take
    // back.
    return CheckReset() &&
           Pay({CurrencyType::GEM, ResetPrice(), "popup_hero", "reset_mastery_point", TextKey::kCannotAfford}, reset);
}
