// Where the bonuses come from in the game: the player's relics, mastery, costumes, cards and runes.
#include "core/Lists.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "rules/Bonus.h"
#include "rules/HeroStatSystem.h"
#include "skills/model/SkillSpecs.h"

namespace {

// Runes with an id of 65 or more count only if `HasCardVariant` accepts the row's `skill_id` minus
// 1. Lower ids skip that test.
constexpr int kFirstCardRune = 65;

// Keeps no copies: each answer is read from the current tables and record, so a change shows at
// the next question. An empty `Bonus` stands for whatever the player lacks.
class PlayerBonuses final : public BonusSource {
public:
    Bonus Of(Relic effect) const override {
        const RelicStatData* sum = record ? record->relicsDataSet.GetRelicStatData(int(effect)) : nullptr;
        return sum ? Bonus{true, sum->relicValue} : Bonus{};
    }

    Bonus Of(Mastery node) const override {
        const MasteryData* data = record ? record->masteryDataSet.GetMasteryData(int(node)) : nullptr;
        // A node can be in the record at level 0. That counts as not having it.
        return data && data->lv != 0 ? Bonus{true, data->GetValue()} : Bonus{};
    }

    Bonus Of(SkinSkill skill) const override {
        const auto found = SkinStatSystem::skinSkillDic.find(int(skill));
        return found != SkinStatSystem::skinSkillDic.end() ? Bonus{true, found->second} : Bonus{};
    }

    Bonus CardSet(eMonsterCardSetBuff buff) const override {
        const auto* set = FindBy(MonsterCardSystem::listAppliedCardSetBuff, &MonsterCardSetBuffStore::buffType, buff);
        return set ? Bonus{true, float(set->value1), float(set->value2)} : Bonus{};
    }

    Bonus Of(RuneEffect rune) const override {
        const int id = int(rune);
        const RuneSpecData* row = record ? SpecDataManager::GetRuneSpecdata(id) : nullptr;
        if (!row || !PlayerDataManager::IsRuneEnabled(id)) return {};
        if (id >= kFirstCardRune && !Bonus::HasCardVariant(row->skill_id - 1)) return {};
        return {true, row->value_1, row->value_2};
    }

    const Stat& Cached() const override {
        // Before the stat system exists the answer is `Stat::zero`, so formulas can read its
        // fields without a null check.
        const HeroStatSystem* stats = HeroStatSystem::Instance.Get();
        return stats ? stats->CachedValue : Stat::zero;
    }

    int SynergyCount(eSynergy synergy) const override { return MonsterCardSystem::GetSynergyCount(synergy); }

private:
    // A reference to the manager's own pointer, not a copy, so the null tests above see a record
    // that is loaded later.
    static constexpr const auto& record = PlayerDataManager::playerData;
};

constexpr PlayerBonuses kPlayerBonuses;

}  // namespace

// The address of a constexpr object is a constant, so this is set before any dynamic initializer
// runs.
const BonusSource* BonusSource::current = &kPlayerBonuses;
