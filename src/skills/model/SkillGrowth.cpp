#include "skills/model/SkillGrowth.h"

#include <algorithm>

#include "analytics/NewAppEvent.h"
#include "core/GameEventManager.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Stat.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/TitleStatSystem.h"
#include "rules/Bonus.h"
#include "rules/CostFormulas.h"
#include "rules/Price.h"
#include "rules/Relic.h"
#include "skills/model/SkillRecords.h"

using Player = PlayerDataManager;

static constexpr int32_t kMaxLevelOfVersion235 = 100;

int32_t SkillGrowth::UnlockStage() { return SpecDataManager::GetOptionValue("HERO_SKILL_TAB_UNLOCK_STAGE"); }

bool SkillGrowth::LevelUp(Skill& skill) {
    if (skill.level == 0 || skill.IsMaxLevel() || skill.NeedsCardVariant()) return false;
    bool raised = false;
    const auto settle = [&](bool paid) {
        if (paid) raised = skill.TryLevelUpSkill();
        else Announce::Alert(TextKey::kNotEnoughSkillStones);
    };
    // A held button buys many levels a second, so the hero's window asks for the save as it closes.
    Player::UseCurrencyWithoutSave(CurrencyType::SKILL_STONE, skill.GetLevelUpCost(), settle, "popup_hero",
                                   "skill_level_up");
    if (raised) RefreshRedDots();
    return raised;
}

std::vector<SkillGrowth::RunePlace> SkillGrowth::RunePlaces(const Skill& skill) {
    using enum RunePlace;
    int32_t freeSlots = skill.runeSlotCapacity - skill.EquippedRunes();
    std::vector<RunePlace> places;
    for (const Rune& rune : skill.runes)
        if (rune.enabled) places.push_back(Equipped);
        else if (rune.Locked()) places.push_back(RuneLocked);
        else places.push_back(freeSlots-- > 0 ? Free : NoSlot);
    return places;
}

uint64_t SkillGrowth::RuneSlotPrice(const Skill& skill) {
    constexpr int32_t kCheapSlots = 4;
    return skill.runeSlotCapacity < kCheapSlots ? 100 : 1000;
}

bool SkillGrowth::BuyRuneSlot(Skill& skill, Rune& rune) {
    if (skill.runeSlotCapacity >= Skill::MAX_RUNE_SLOT_COUNT || rune.Locked()) return false;
    return Pay({CurrencyType::GEM, RuneSlotPrice(skill), "popup_rune", "buy_rune_slot"}, [&] {
        skill.runeSlotCapacity++;
        skill.TryEquipRune(rune);
    });
}

void SkillGrowth::RefreshRedDots() {
    const auto waits = [](const Rune& rune) { return !rune.locked && !rune.enabled; };
    for (const Skill& skill : Player::GetSkillDataSet().activeSkillList) {
        const bool hasFreeSlot = skill.EquippedRunes() < skill.runeSlotCapacity;
        GameHost::SetNotification(Format("hero/skill/{0}", skill.id),
                                  hasFreeSlot && std::ranges::any_of(skill.runes, waits));
    }
}

uint64_t SkillGrowth::ResetPrice() { return uint64_t(SpecDataManager::GetOptionValue("NEED_JEWEL_FOR_RESET_SKILL")); }

bool SkillGrowth::ResetAll() {
    SkillDataSet& skills = Player::GetSkillDataSet();
    const uint64_t stones = skills.SpentStones();
    if (stones == 0) return false;
    return Pay({CurrencyType::GEM, ResetPrice(), "popup_hero", "reset_skill_point"}, [&] {
        for (Skill& skill : skills.activeSkillList) skill.Reset();
        RefreshRedDots();
        skills.accUsedSkillStone = 0;
        Player::AddSkillStone(stones, "popup_hero", "reset_skill");
        Announce::Alert("popup_skill_reset_success");
    });
}

// ---- A skill's levels and their price

bool Skill::TryLevelUpSkill() {
    if (IsMaxLevel() || NeedsCardVariant()) return false;
    SkillDataSet& skills = PlayerDataManager::GetSkillDataSet();
    skills.accUsedSkillStone += GetLevelUpCost();
    level++;
    skills.InitializeRunes();
    GameEventManager::SendEvent(GameEventManager::PlayerEvent::SkillLevelUp, this);
    dirtyFlag = true;
    OnChangeSkillLevel();
    return true;
}

uint64_t Skill::GetLevelUpCost() const { return Utils::GetSkillLevelUpCost(level); }

uint64_t Skill::GetUsedSkillPoint() const {
    uint64_t stones = 0;
    for (int32_t from = 1; from < level; from++) stones += Utils::GetSkillLevelUpCost(from);
    return stones;
}

uint64_t Skill::GetUsedSkillPointForVersion235() const {
    const float factor =
        std::max(1 - Bonus::Of(Relic::SkillLevelCost).value / 100 - Bonus::Cached().skill_level_price_per / 100, 0.1f);
    uint64_t stones = 0;
    for (int32_t from = kMaxLevelOfVersion235; from < level; from++)
        stones += Truncate<uint64_t>(factor * float(3 * from + 30 * (from / 5) + 60 * (from / 11)));
    return stones;
}

bool Skill::HasCardVariant() const { return Bonus::HasCardVariant(id - 1); }

// ---- Weapon proficiency

void WeaponProficiency::AddExp() {
    if (const int32_t cap = MaxLevel(); level >= cap) {
        level = cap;
        exp = 0;
        return;
    }
    exp += Truncate<int32_t>(10 * (1 + Bonus::Of(Relic::ProficiencyExp).value / 100));
    if (exp < GetNeedExp()) return;
    level++;
    exp = 0;
    OnChangeWeaponProficiency();
    GameEventManager::SendEvent(GameEventManager::TriggerEvent::WeaponProficiencyLevelUp, weaponClass, level);
    OnUpdateEquipInfo();
    TitleStatSystem::OnUpdateTitleStats();
    NewAppEvent::ProficiencyLevelUp(NameOf(weaponClass), level);
}

int32_t WeaponProficiency::GetNeedExp() const { return Utils::GetWeaponNeedExp(level, weaponClass); }

// ---- Older records

void SkillDataSet::PayBackSkillStoneForVersion235(bool isNeedResetSkillForVersion235) {
    if (!isNeedResetSkillForVersion235 || isSkillResetForVersion235 == 1) return;
    isSkillResetForVersion235 = 1;
    uint64_t stones = 0;
    for (Skill& skill : activeSkillList) {
        stones += skill.GetUsedSkillPointForVersion235();
        skill.level = std::min(skill.level, kMaxLevelOfVersion235);
    }
    if (stones != 0) PlayerDataManager::AddSkillStone(stones, "payback_skill_point", "payback_skill_point");
}
