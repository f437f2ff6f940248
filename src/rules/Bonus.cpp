#include "rules/Bonus.h"

#include "core/Lists.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "rules/HeroStatSystem.h"
#include "rules/SkillFormulas.h"
#include "skills/model/SkillSpecs.h"

namespace {

constexpr int kFirstCardRune = 65;
constexpr int kFirstAreaRow = 17;  // of the synergy rows: each area has one for two cards, and one for four

class PlayerBonuses final : public BonusSource {
public:
    Bonus Of(Relic effect) const override {
        const RelicStatData* sum = record ? record->relicsDataSet.GetRelicStatData(int(effect)) : nullptr;
        return sum ? Bonus{true, sum->relicValue} : Bonus{};
    }

    Bonus Of(Mastery node) const override {
        const MasteryData* data = record ? record->masteryDataSet.GetMasteryData(int(node)) : nullptr;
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
        const HeroStatSystem* stats = HeroStatSystem::Instance.Get();
        return stats ? stats->CachedValue : Stat::zero;
    }

    int SynergyCount(eSynergy synergy) const override { return MonsterCardSystem::GetSynergyCount(synergy); }

private:
    static constexpr const auto& record = PlayerDataManager::playerData;
};

constexpr PlayerBonuses kPlayerBonuses;

}  // namespace

const BonusSource* BonusSource::current = &kPlayerBonuses;

Bonus Bonus::RelicOfFineWeapon(Relic effect) {
    constexpr int kGradeS = 4;
    const Bonus relic = Of(effect);
    return relic && Utils::GetEqWeaponGrade(-1) >= kGradeS ? relic : Bonus{};
}

// The four skills of a class take two, four, six and eight cards of its synergy.
bool Bonus::HasCardVariant(int skillType) {
    if (skillType < 0 || skillType >= 2 * Utils::kCardVariantOffset) return false;
    const auto synergy = eSynergy(Utils::GetSkillToWeaponType(skillType));
    return BonusSource::current->SynergyCount(synergy) >= 2 * (skillType % 4 + 1);
}

Bonus Bonus::CardArea(eSynergy area) {
    if (area < eSynergy::area_2 || area > eSynergy::area_7) return {};
    const int cards = BonusSource::current->SynergyCount(area);
    if (cards < 2) return {};
    const int id = kFirstAreaRow + 2 * (int(area) - int(eSynergy::area_2)) + (cards < 4 ? 0 : 1);
    const MonsterCardOptionSpecData* row = SpecDataManager::GetMonsterCardSynergySpecData(id);
    if (!row) return {};
    Bonus bonus{true};
    Parse(row->val_4, bonus.value);
    if (area == eSynergy::area_3) Parse(row->val_5, bonus.value2);
    return bonus;
}
