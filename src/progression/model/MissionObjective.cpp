/*
 * Turns a row of the mission table into a number to count and into a path of control names that
 * leads the player there. MissionCounter::Begin picks a builder by objective, which supplies a
 * getter, a target, the notice of a change if there is one, and the arguments of the mission's
 * text. GetNavigateionKeyList and IsOutOfReach hold the same row against what the player owns and
 * wears now, so their answers can change while the mission runs. The two object_param columns swap
 * roles between objectives.
 */
#include "progression/model/MissionObjective.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

#include "core/PlayerPrefEx.h"
#include "data/TextKeys.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "equipment/model/EquipmentRecords.h"
#include "equipment/model/EquipmentSpecs.h"
#include "equipment/model/Wearing.h"
#include "growth/model/RelicRecords.h"
#include "growth/model/RelicRules.h"
#include "growth/model/TrainingRecords.h"
#include "progression/model/Rebirth.h"
#include "progression/model/TutorialProgress.h"
#include "rules/HeroOnField.h"
#include "rules/HeroStatSystem.h"
#include "skills/model/SkillRecords.h"

namespace {

using Player = PlayerDataManager;
using Row = MissionSpecData;

constexpr int32_t kSticks = 4;

// Read as 64 bits and clamped, so 3000000000 becomes 2147483647 instead of wrapping to a negative
// target, and a negative number becomes 0.
int32_t Number(const std::string& text) {
    int64_t number = 0;
    Parse(text, number);
    return int32_t(std::clamp<int64_t>(number, 0, INT32_MAX));
}

// A number above INT32_MAX stays at that maximum, which still meets whatever target Number can
// yield.
int32_t Narrowed(uint64_t value) { return int32_t(std::min<uint64_t>(value, INT32_MAX)); }

MissionCounter Kills(const Row& row, bool first) {
    const int32_t target = Number(row.object_param_1);
    int32_t id = 0;
    // from_chars leaves id at 0 for an empty or unreadable parameter, which then selects the total
    // kill count.
    std::from_chars(row.object_param_2.data(), row.object_param_2.data() + row.object_param_2.size(), id);
    if (first) Player::ResetKillCount();
    if (id == 0) return {Player::GetTotalKillCount, target, &GamePlayData::OnUpdateTotalKillCount};

    auto kills = Player::GetKillCount(id);
    if (!kills) {
        // The record is made before the first such kill, because the counter needs its notice to
        // subscribe to.
        kills = Player::GetGamePlayData().killCountList.emplace_back(std::make_shared<KillCount>());
        kills->id = id;
    }
    // The getter's shared pointer keeps the record alive, and with it the notice, which is handed
    // out as a bare pointer.
    return {[kills] { return kills->value; }, target, &kills->OnUpdateKillCount};
}

MissionCounter Training(const Row& row) {
    const std::string& stat = row.object_param_2;
    // The parameter picks a member of the data set; a name that is none of the three throws, so
    // Begin fails rather than counting the wrong stat.
    const auto training = stat == "attack_damage"     ? &ReinforceDataSet::attack_damage
                          : stat == "hp"              ? &ReinforceDataSet::hp
                          : stat == "hp_recover_rate" ? &ReinforceDataSet::hp_recover_rate
                                                      : throw std::invalid_argument("undefined access");
    const auto level = [training] { return (Player::GetReinforceDataSet().*training).GetLevelInt(); };
    return {level, Number(row.object_param_1), nullptr, {{stat, true}}};
}

MissionCounter Proficiency(const Row& row) {
    const auto weapon = eWeaponClass(Number(row.object_param_2));
    return {[weapon] { return Player::GetWeaponProficiency(weapon).level; },
            Number(row.object_param_1),
            &Player::GetWeaponProficiency(weapon).OnChangeWeaponProficiency,
            {{"weapon_" + row.object_param_2, true}}};
}

// Throws for one that does not exist.
const Skill& SkillOf(const Row& row) { return *Player::GetSkill(Number(row.object_param_2)); }

MissionCounter SkillUses(const Row& row, bool first) {
    SkillOf(row);  // nobody could use an unknown one
    // The count lives in PlayerPrefEx under the skill's id, so a mission resumed with first false
    // goes on from the stored number.
    const std::string uses = "skill_use_count_temp_" + std::to_string(Number(row.object_param_2));
    if (first) PlayerPrefEx::setInt(uses, 0);
    return {[uses] { return PlayerPrefEx::getInt(uses); },
            Number(row.object_param_1),
            nullptr,
            {{"skill_" + row.object_param_2, true}}};
}

MissionCounter DungeonClears(const Row& row) {
    // Unlike in the builders above, object_param_1 is the kind here and object_param_2 the target.
    const auto counter = [&](int32_t (*clears)(), const char* name) {
        return MissionCounter{clears, Number(row.object_param_2), nullptr, {{name, true}, {row.object_param_2, false}}};
    };
    const int32_t type = Number(row.object_param_1);
    if (type == 1) return counter(Player::GetRepeatableGoldDungeonCount, TextKey::kGoldDungeon);
    if (type == 2) return counter(Player::GetRepeatableJewelDungeonCount, TextKey::kJewelDungeon);
    if (type == 4) return counter(Player::GetRepeatableScrollDungeonCount, TextKey::kScrollDungeon);
    if (type == 6) return counter(Player::GetRepeatableEquipmentDungeonCount, TextKey::kEquipmentDungeon);
    throw std::invalid_argument("no dungeon has the type " + row.object_param_1);
}

MissionCounter Equipped(const Row& row) {
    // A throwaway item carries the wanted id into the comparison, and the getter's shared pointer
    // keeps it alive as long as the counter is read.
    const auto sample = std::make_shared<EquipmentItem>(Number(row.object_param_1), 1, 0);
    const auto worn = [sample] { return int32_t(Player::GetEquipmentInventory().CheckSameIDEquipped(sample.get())); };
    return {worn, 1, nullptr, {{"eq_" + row.object_param_1, true}}};
}

MissionCounter SkillLevel(const Row& row) {
    const int32_t id = Number(row.object_param_2);
    return {[id] { return Player::GetSkill(id)->level; },
            Number(row.object_param_1),
            &Player::GetSkill(id)->OnChangeSkillLevel,
            {{"skill_" + row.object_param_2, true}, {row.object_param_1, false}}};
}

using Way = std::vector<std::string>;

// A weapon takes the place of the weaker one, whichever the hero's window shows.
Way WayToEquip(int32_t series) {
    const EquipmentSpecData* piece = SpecDataManager::GetEquipmentSpecData(series, 1);
    if (!piece) return {};
    Way way = {"tab_hero"};
    if (eEquipType(piece->eq_type) == eEquipType::Weapon) {
        const int slot = Equipment::SlotForWeapon(eWeaponClass(piece->eq_class));
        // The step that turns to the right weapon is left out when the window already shows it.
        // Without a HeroStatSystem it is put in.
        const bool shown = HeroStatSystem::Instance && HeroStatSystem::Instance->selectedWeaponIndex == slot;
        // Slots count from 0 and the controls from 1, so slot 1 is "eq_weapon_2".
        if (!shown) way.push_back("eq_weapon_" + std::to_string(slot + 1));
    }
    way.push_back("eq_slot_" + std::to_string(piece->eq_type));
    way.push_back("eq_detail_tab_" + std::to_string(piece->eq_class));
    way.push_back("eq_find_" + std::to_string(piece->group));
    way.push_back("eq_detail_equip");
    return way;
}

bool IsAnyOwned(eWeaponClass weapon) { return !Equipment::Owned({eEquipType::Weapon, weapon}).empty(); }

// Only the weapon in hand gains proficiency, and casts its skills.
Way WayToHold(eWeaponClass weapon) {
    // Empty for two different reasons: the weapon is in hand already, or the player owns none of
    // its class. Whoever must tell them apart asks IsAnyOwned, as IsOutOfReach does.
    if (HeroOnField::CurrentWeaponClass() == weapon || !IsAnyOwned(weapon)) return {};
    if (Equipment::WornWeapon(weapon)) return {"main_swap"};
    // front() relies on the IsAnyOwned check above, since on an empty list it would be undefined.
    return WayToEquip(Equipment::Arranged({eEquipType::Weapon, weapon}, false).front()->id);
}

Way WayToSwap() {
    if (Player::Weapon1() && Player::Weapon2()) return {"main_swap"};
    // With a hand still free, the way leads to the first weapon in the arranged order whose class
    // is not worn yet. If there is none the way is empty, which IsOutOfReach takes as out of
    // reach.
    for (const Equipment::Item& weapon : Equipment::Arranged({eEquipType::Weapon}, false))
        if (!Equipment::WornWeapon(weapon->weaponClass)) return WayToEquip(weapon->id);
    return {};
}

Way WayToRebirth() { return Rebirth::IsKnown() ? Way{"main_rebirth"} : Way(); }

bool MayDrawRelic() {
    return RelicRules::IsUnlocked() && Player::GetCurrency(CurrencyType::REINFORCE_STONE) >= RelicRules::DrawPrice();
}

}  // namespace

std::optional<Objective> ObjectiveOf(const MissionSpecData& row) {
    constexpr std::string_view kPrefix = "mission_";
    // The rest of the key is matched by name, so "mission_rush" gives Objective::rush, and the
    // enum must keep the table's spelling, "acheive_gold" included. A key without the prefix gives
    // nothing.
    if (!row.object_key.starts_with(kPrefix)) return {};
    return FromName<Objective>(row.object_key.substr(kPrefix.size()));
}

// The cases that use first set their number to 0 before the counter is returned. Others, such as
// reach_stage or hero_level, read a standing number of the player's, so they may be met the moment
// the mission begins.
MissionCounter MissionCounter::Begin(Objective objective, const MissionSpecData& row, bool first) {
    const auto target = [&] { return Number(row.object_param_1); };
    switch (objective) {
        case Objective::enemy_kill:
            return Kills(row, first);
        case Objective::reach_stage:
            return {[] { return Narrowed(Player::GetStage()); }, target(), &Player::OnEventAddStage};
        case Objective::reinforce:
            return Training(row);
        case Objective::returning_count:
            if (first) Player::GetGamePlayData().repeatableReturningCount = 0;
            return {Player::GetRepeatableReturningCount, target()};
        case Objective::skill_proficiency:
            return Proficiency(row);
        case Objective::rush:
            return {[] { return Player::GetGamePlayData().rushCount; }, target()};
        case Objective::use_skill:
            return SkillUses(row, first);
        case Objective::complete_dungeon:
            return DungeonClears(row);
        case Objective::acheive_gold:
            return {[] { return Narrowed(Player::GetCurrency(CurrencyType::GOLD)); }, target(), &Player::OnUpdateGold};
        case Objective::swap_count:
            if (first) Player::ResetSwapCount();
            return {Player::GetWeaponSwapCount, target()};
        case Objective::equip_equipment:
            return Equipped(row);
        case Objective::skill_level:
            return SkillLevel(row);
        case Objective::gather_relics:
            return {[] { return Player::GetRelicsDataSet().GetRelicCnt(); },
                    target(),
                    &RelicsDataSet::OnUpdateRelics,
                    {{row.object_param_1, true}}};
        case Objective::hero_level:
            return {Player::GetLevel, target()};
        case Objective::activate_auto_play:
            return {[] { return int32_t(Dialogue::IsLearned(Dialogue::kAuto)); }, 1};
    }
    throw std::invalid_argument("no such objective");
}

bool IsOutOfReach(const MissionSpecData& row) {
    const EquipmentInventory& bag = Player::GetEquipmentInventory();
    // A row without a known objective falls back to enemy_kill, which lands in the default and so
    // is never out of reach.
    switch (ObjectiveOf(row).value_or(Objective::enemy_kill)) {
        case Objective::equip_equipment:
            return std::ranges::count(bag.itemList, Number(row.object_param_1), &EquipmentItem::id) == 0;
        case Objective::skill_proficiency:
            return !IsAnyOwned(eWeaponClass(Number(row.object_param_2)));
        case Objective::use_skill:
            return !IsAnyOwned(SkillOf(row).WeaponClass());
        case Objective::skill_level:
            // The weapon matters only while the skill is at level 0; above that, the way leads
            // through the skill window instead.
            return SkillOf(row).level == 0 && !IsAnyOwned(SkillOf(row).WeaponClass());
        case Objective::swap_count:
            return WayToSwap().empty();
        default:
            return false;
    }
}

std::vector<std::string> WayToRush() {
    // When IsCurMaxStage holds, rebirth stands in for the rush button, and the way is empty if
    // rebirth is not known yet.
    return Player::GetPlayerData().IsCurMaxStage() ? WayToRebirth() : Way{"main_rush"};
}

std::vector<std::string> GetNavigateionKeyList(const MissionSpecData& row) {
    switch (ObjectiveOf(row).value_or(Objective::enemy_kill)) {
        case Objective::reinforce:
            return {"tab_reinforce", "reinforce_" + row.object_param_2};
        case Objective::skill_proficiency:
            return WayToHold(eWeaponClass(Number(row.object_param_2)));
        case Objective::rush:
            return WayToRush();
        case Objective::use_skill:
            if (Way way = WayToHold(SkillOf(row).WeaponClass()); !way.empty()) return way;
            // Skill ids go round the four sticks: id 4 gives (4 + 3) % 4 + 1 = 4, and id 5 gives
            // (5 + 3) % 4 + 1 = 1. Adding kSticks - 1 instead of subtracting 1 keeps id 0 from a
            // negative remainder.
            return {"joystick_" + std::to_string((Number(row.object_param_2) + kSticks - 1) % kSticks + 1)};
        case Objective::complete_dungeon:
            return {"tab_dungeon", "dungeon_" + row.object_param_1};
        case Objective::swap_count:
            return WayToSwap();
        case Objective::equip_equipment:
            return WayToEquip(Number(row.object_param_1));
        case Objective::skill_level:
            if (SkillOf(row).level == 0) return WayToHold(SkillOf(row).WeaponClass());
            return {"tab_hero", "hero_skill", "skill_find_" + row.object_param_2, "skill_level_up"};
        case Objective::gather_relics:
            // While relics are locked or the stones do not cover a draw, the player is led to
            // rebirth instead.
            return MayDrawRelic() ? Way{"tab_hero", "hero_relic", "relics_draw"} : WayToRebirth();
        case Objective::activate_auto_play:
            return {"main_auto_play"};
        default:
            return {};
    }
}
