/*
 * Rebuilds the costume bonuses from nothing: a share for each owned costume, the effects of single
 * costumes and bundles, and a share for those of the SS grade. An effect's key decides where it
 * goes, into the hero's stats or into the shared table of skin skills. Skin skills that belong to
 * a set are granted by the number of its pieces owned.
 */
#include "growth/model/SkinStatSystem.h"

#include <algorithm>
#include <charconv>
#include <set>

#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/Costumes.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/SkinRecords.h"
#include "rules/Bonus.h"
#include "rules/HeroStatSystem.h"
#include "rules/Relic.h"

namespace {

constexpr int kGradeSS = 5;

// 113 for "skill_113"; 0 for any other kind of key.
int SkillOf(std::string_view key) {
    constexpr std::string_view kPrefix = "skill_";
    int skill = 0;
    // When no digits follow the prefix, `skill` keeps its 0.
    if (key.starts_with(kPrefix)) std::from_chars(key.data() + kPrefix.size(), key.data() + key.size(), skill);
    return skill;
}

}  // namespace

void SkinStatSystem::UpdateValue() {
    value = Stat::zero;
    skinSkillDic.clear();
    // Before the hero's stat system exists, this share counts as 0.
    const float perCostume = HeroStatSystem::Instance ? HeroStatSystem::Instance->Value().skin_cnt_damage_per : 0;
    // At 3 percent per costume, 20 costumes add 3 * 0.01 * 20 = 0.6.
    value.attack_damage_per += perCostume * 0.01f * float(PlayerDataManager::GetSkinDataSet()._skinDataList.size());

    const auto owned = Costumes::Owned();
    std::set<int> bundles;  // of each only the first costume counts
    for (const SkinSpecData* skin : owned) {
        // The insert fails for a bundle already met, and the costume is passed over. Group 0 is no
        // bundle, so its costumes count one by one.
        if (skin->group != 0 && !bundles.insert(skin->group).second) continue;
        AddEffect(skin->stat_key_1, skin->stat_value_1);
        AddEffect(skin->stat_key_2, skin->stat_value_2);
        // A plain stat counts even for a costume of a set. A skill of a set is left to
        // AddSetBonuses, and once the skill is in the table the other pieces need not start it
        // again.
        if (skin->stat_3_set_id == 0 || Stat::IsStatValue(skin->stat_key_3))
            AddEffect(skin->stat_key_3, skin->stat_value_3);
        else if (!skin->stat_key_3.empty() && !skinSkillDic.contains(SkillOf(skin->stat_key_3)))
            AddSetBonuses(skin->stat_3_set_id);
    }

    // This counts all owned costumes, also those passed over above as part of a bundle.
    const auto fine = std::ranges::count(owned, kGradeSS, &SkinSpecData::grad);
    value.attack_damage_per += Bonus::Of(Relic::DamageAfterDefeat).Share() * float(fine);
    StatSystem::UpdateValue();
}

void SkinStatSystem::AddEffect(std::string_view key, float amount) {
    // A key that is neither a stat nor a skill is dropped.
    if (Stat::IsStatValue(key)) value.AddValueByKey(key, amount);
    else if (const int skill = SkillOf(key)) skinSkillDic[skill] += amount;
}

// Any n pieces of a set give the bonuses that its first n parts carry. They add to nothing that is there already.
void SkinStatSystem::AddSetBonuses(int setId) {
    for (int part = 1, pieces = Costumes::OwnedOfSet(setId); part <= pieces; part++) {
        const SkinSpecData* carrier = SpecDataManager::GetSkinSpecData(setId, part);
        // A part without a row or without a skill is skipped, and the loop goes on to the next.
        if (const int skill = carrier ? SkillOf(carrier->stat_key_3) : 0)
            skinSkillDic.emplace(skill, carrier->stat_value_3);
    }
}
