#include "skills/model/SkillGrowth.h"

#include "data/Announce.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "rules/Price.h"
#include "skills/model/SkillRecords.h"

using Player = PlayerDataManager;

bool SkillGrowth::LevelUp(Skill& skill) {
    if (skill.level == 0 || skill.IsMaxLevel() || skill.NeedsCardVariant()) return false;
    bool raised = false;
    const auto settle = [&](bool paid) {
        if (paid) raised = skill.TryLevelUpSkill();
        else Announce::Alert("local_128");
    };
    // A held button buys many levels a second, so the hero's window asks for the save as it closes.
    Player::UseCurrencyWithoutSave(CurrencyType::SKILL_STONE, skill.GetLevelUpCost(), settle, "popup_hero",
                                   "skill_level_up");
    return raised;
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

uint64_t SkillGrowth::ResetPrice() { return uint64_t(SpecDataManager::GetOptionValue("NEED_JEWEL_FOR_RESET_SKILL")); }

bool SkillGrowth::ResetAll() {
    SkillDataSet& skills = Player::GetSkillDataSet();
    const uint64_t stones = skills.SpentStones();
    if (stones == 0) return false;
    return Pay({CurrencyType::GEM, ResetPrice(), "popup_hero", "reset_skill_point"}, [&] {
        for (Skill& skill : skills.activeSkillList) skill.Reset();
        skills.accUsedSkillStone = 0;
        Player::AddSkillStone(stones, "popup_hero", "reset_skill");
        Announce::Alert("popup_skill_reset_success");
    });
}
