/*
 * Holds the rules for entering a dungeon: what is unlocked, which levels are open, cleared or fit
 * for a sweep, and what an entry costs and records. A table with one row for each kind feeds most
 * of the answers, and progress comes from the player's data. `CheckEntry` only decides and alerts;
 * `UseToken` then takes the price and `ReportEntry` books the entry, so a caller has to keep them
 * apart and in step.
 */
#include "dungeons/model/DungeonEntry.h"

#include <algorithm>
#include <climits>

#include "analytics/AppEventManager.h"
#include "analytics/NewAppEvent.h"
#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "core/NumberText.h"
#include "data/Announce.h"
#include "data/GameSession.h"
#include "data/Stat.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/FixedTables.h"
#include "data/time/PeriodicItem.h"
#include "dungeons/model/DungeonRecords.h"
#include "growth/model/GrowthSpecs.h"
#include "progression/model/Deeds.h"
#include "rules/Bonus.h"
#include "rules/Price.h"
#include "rules/TimingFormulas.h"
#include "shop/model/SeasonPass.h"

namespace {

using Player = PlayerDataManager;

// The defaults stand for what a kind lacks: a null `sweep` has no sweep bonus, an empty
// `neededForce` no force to show.
struct Kind {
    eStageType stageType;
    std::string_view tokenKey, purpose, titleKey;
    int levels;
    int32_t Stat::*sweep = nullptr;
    std::span<const uint64_t> neededForce{};
};

const Kind& KindOf(eDungeon dungeon) {
    using namespace Utils;
    using namespace TextKey;
    // Rows are found by the enum's number, so they must stay in the order of `eDungeon`; `at`
    // throws for a value beyond them.
    static constexpr std::array<Kind, 5> kKinds{{
        {eStageType::Gold, "GOLD_DUNGEON", "gold_dungeon", kGoldDungeon, GOLD_DUNGEON_SIZE, &Stat::gold_dungeon_skip,
         DUNGEON_1_HERO_FORCE},
        {eStageType::Stone, "JEWEL_DUNGEON", "gem_dungeon", kJewelDungeon, GEM_DUNGEON_SIZE, &Stat::jewel_dungeon_skip,
         DUNGEON_2_HERO_FORCE},
        {eStageType::Eq, "EQUIPMENT_DUNGEON", "eq_dungeon", kEquipmentDungeon, EQ_DUNGEON_SIZE,
         &Stat::equipment_dungeon_skip, DUNGEON_3_HERO_FORCE},
        {eStageType::Relics, "SCROLL_DUNGEON", "scroll_dungeon", kScrollDungeon, INT_MAX, &Stat::scroll_dungeon_skip},
        {eStageType::Master, "", "master_dungeon", kMasterDungeon, MasterDungeonData::kLevels},
    }};
    return kKinds.at(size_t(dungeon));
}

// Rests on the order of the enum: the kinds before `Scroll` are climbed level by level, while
// scroll and master are not.
bool HasLadder(eDungeon dungeon) { return dungeon < eDungeon::Scroll; }

// Returns false so that it can stand behind `||`: the alert comes up only when the condition
// before it fails.
bool Refuse(std::string_view alert) {
    Announce::Alert(alert);
    return false;
}

}  // namespace

// ---- A dungeon

eStageType Dungeons::GetStageType(eDungeon dungeon) { return KindOf(dungeon).stageType; }
std::string_view Dungeons::GetTitleKey(eDungeon dungeon) { return KindOf(dungeon).titleKey; }
int Dungeons::GetDungeonMaxLevel(eDungeon dungeon) { return KindOf(dungeon).levels; }

int Dungeons::GetUnlockLevel(eDungeon dungeon) {
    return dungeon == eDungeon::Master ? 999 : Utils::GetDungeonUnLockLevel(int(dungeon));
}

bool Dungeons::IsUnlocked(eDungeon dungeon) { return Player::GetLevel() >= GetUnlockLevel(dungeon); }
bool Dungeons::CheckUnlocked(eDungeon dungeon) { return IsUnlocked(dungeon) || Refuse(TextKey::kHeroLevelTooLow); }

// Null means that entering costs no token, and the callers here read it that way.
PeriodicItem* Dungeons::GetToken(eDungeon dungeon) {
    return dungeon == eDungeon::Master ? nullptr : Player::GetDungeonToken(KindOf(dungeon).tokenKey);
}

bool Dungeons::NeedsAd(eDungeon dungeon) {
    const PeriodicItem* token = GetToken(dungeon);
    // An ad is called for only once the tokens are used up. With 0 tokens and 2 ad entries this is
    // true; with 1 token it is false.
    return token && token->Count() == 0 && token->adFreeCount > 0;
}

bool Dungeons::HasEntry(eDungeon dungeon) {
    const PeriodicItem* token = GetToken(dungeon);
    return !token || token->Count() > 0 || NeedsAd(dungeon);
}

// ---- A level

bool Dungeons::IsCleared(eDungeon dungeon, int level) {
    if (dungeon == eDungeon::Scroll) return level <= Player::GetEnhanceStage();
    // Levels count from 0. With a clear count of 3, levels 0 to 2 are cleared, level 3 is open but
    // not cleared, and level 4 is closed. The scroll dungeon compares inclusively, as its stage
    // names a cleared floor.
    return HasLadder(dungeon) && level < Player::GetClearDiff(int(dungeon));
}

bool Dungeons::IsOpen(eDungeon dungeon, int level) {
    return !HasLadder(dungeon) || level <= Player::GetClearDiff(int(dungeon));
}

bool Dungeons::CanSweep(eDungeon dungeon, int level) {
    // The order matters: the master dungeon has no `sweep` member, and `IsCleared`, being false
    // for it, keeps the null pointer from being used.
    return IsCleared(dungeon, level) && Bonus::Cached().*KindOf(dungeon).sweep > 0;
}

int Dungeons::GetCurrentLevel(eDungeon dungeon) {
    // Once the whole ladder is cleared the count is one past the last level: 30 of 30 gives level
    // 29.
    return std::clamp(Player::GetClearDiff(int(dungeon)), 0, GetDungeonMaxLevel(dungeon) - 1);
}

void Dungeons::ChooseLevel(eDungeon dungeon, int level) {
    if (IsOpen(dungeon, level)) Player::SetDiff(int(dungeon), level);
}

uint64_t Dungeons::GetNeededForce(eDungeon dungeon, int level) {
    const auto forces = KindOf(dungeon).neededForce;
    // The cast turns a negative level into a huge one, so it too ends up at 0, like a level beyond
    // the list.
    return size_t(level) < forces.size() ? forces[size_t(level)] : 0;
}

// ---- The scroll dungeon's floors

int Dungeons::GetFirstListedFloor() { return std::max(Player::GetEnhanceStage(), 0); }

EnhanceDungeonData& Dungeons::GetFloor(int floor) {
    return *Player::GetEnhanceDungeonDataSet().GetEnhanceDungeonData(floor);
}

EnhanceDungeonData& Dungeons::ChooseFloor(int floor) {
    EnhanceDungeonData& chosen = GetFloor(floor);
    // Changes the stored floor itself, since `GetFloor` hands out a reference.
    if (Bonus::Cached().scroll_dungeon_buff_activate > 0) chosen.SetMyWeapon();
    return chosen;
}

bool Dungeons::RedrawFloor(int floor) {
    return Pay({CurrencyType::GEM, kRedrawGems, "popup_dungeon", "reset_enhance_dungeon_stat"},
               [floor] { GetFloor(floor).ResetData(); });
}

// ---- Entering

bool Dungeons::CheckEntry(const DungeonEntry& entry) {
    // A sweep needs a cleared level, an ordinary entry merely an open one, and each refusal has
    // its own alert. The master dungeon refuses sweeps and is otherwise open at any level.
    if (entry.IsSweep() && !IsCleared(entry.dungeon, entry.level)) return Refuse("ui_alert_failed_to_sweep");
    return IsOpen(entry.dungeon, entry.level) || Refuse(TextKey::kClearTheLevelBefore);
}

// `isFreeEnter` means without an ad: true spends a token, false one of the ad entries. The stock
// isn't checked here, so `HasEntry` and `NeedsAd` have to be asked first. The session's flag is
// set even where there is no token.
void Dungeons::UseToken(eDungeon dungeon, bool isFreeEnter) {
    GameSession::_isCurrentDungeonEnterFree = isFreeEnter;
    PeriodicItem* token = GetToken(dungeon);
    if (!token) return;
    if (isFreeEnter) token->Use();
    else token->adFreeCount--;
}

void Dungeons::ReportEntry(const DungeonEntry& entry, bool isFreeEnter) {
    const Kind& kind = KindOf(entry.dungeon);
    QuarixAnalyticsManagerWrapper::LogDungeonStart(kind.purpose);
    AppEventManager::EnterDungeon(kind.stageType, entry.level);
    // This event counts levels from 1, so level 0 goes out as 1; the call above passes it
    // unchanged.
    NewAppEvent::DungeonStart(kind.stageType, entry.level + 1, isFreeEnter ? "NO" : "YES");
    if (entry.dungeon != eDungeon::Master) {
        Player::EnterDiff(int(entry.dungeon), entry.level);
        Utils::AddSeasonPoint(eSeasonQuestType::Dungeon, 1, int(kind.stageType));
    } else if (IsFirstEnterMasterLevel()) {
        Utils::AddSeasonPoint(eSeasonQuestType::Dungeon, 1, int(eStageType::Wave));
    }
    Deeds::Count(Deed::dungeon_enter_count);
}

// Asking also records: with a highest level of 3, entering 5 stores 5 and returns true, after
// which 5 or 4 return false. Call it once per entry, or the season point is lost. The record is
// kept apart for each weapon class.
bool Dungeons::IsFirstEnterMasterLevel() {
    const TitleSpecData* title = GameSession::_sellectedMasterDungeonTitleSpec;
    if (!title) return false;
    int32_t& highest =
        Player::GetMasterDungeonDataSet().GetDungeonDataByWeaponClass(title->weapon_class).lastEnteredHighLevel;
    if (highest >= GameSession::_masterDungeonLevel) return false;
    highest = GameSession::_masterDungeonLevel;
    return true;
}
