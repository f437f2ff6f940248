#include "skills/model/SkillRecords.h"

#include <algorithm>

#include "core/GameEventManager.h"
#include "core/Lists.h"
#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "skills/model/SkillSpecs.h"

namespace {

constexpr int32_t kSkills = 16;
constexpr int32_t kMaxLevelWithoutCard = 50;

struct ProficiencyBonus {
    eWeaponClass weaponClass;
    std::string_view stat;
    float step;  // percent for every five levels

    float At(int32_t level) const { return step * float(level / 5); }
};
constexpr std::array<ProficiencyBonus, 4> kProficiencyBonuses = {{
    {eWeaponClass::Greatsword, "attack_damage", 8},
    {eWeaponClass::Bow, "critical_rate", 0.5f},
    {eWeaponClass::Dagger, "attack_speed", 1.5f},
    {eWeaponClass::Staff, "critical_power", 2.5f},
}};

const ProficiencyBonus* BonusOf(eWeaponClass weaponClass) {
    return FindBy(kProficiencyBonuses, &ProficiencyBonus::weaponClass, weaponClass);
}

std::string White(float value) { return Format("<color=white>{0:,}</color>", value); }

}  // namespace

// ---- Runes

void Rune::UnLock() {
    locked = false;
    GameEventManager::SendEvent(GameEventManager::PlayerEvent::RuneUnlocked, this);
    dirtyFlag = true;
}

void Rune::OnLock() {
    enabled = false;
    locked = true;
}

std::string Rune::Name() const { return ToLocalizedString(Format("rune_{0}", id)); }

std::string Rune::Desc() const {
    const std::string text = ToLocalizedString(Format("rune_desc_{0}", id));
    const RuneSpecData* row = SpecDataManager::GetRuneSpecdata(id);
    if (!row || text.find("{0}") == text.npos) return text;
    if (row->value_2 == 0) return Format(text, White(row->value_1));
    return text.find("{1}") == text.npos ? text : Format(text, White(row->value_1), White(row->value_2));
}

// ---- Skills

bool Skill::NeedsCardVariant() const { return level >= kMaxLevelWithoutCard && !HasCardVariant(); }

int32_t Skill::MaxLevel() { return SpecDataManager::GetOptionValue("SKILL_MAX_LEVEL"); }

bool Skill::IsMaxLevel() const { return level >= MaxLevel(); }

void Skill::Reset() {
    for (Rune& rune : runes) rune.OnLock();
    level = 1;
}

int32_t Skill::EquippedRunes() const { return int32_t(std::ranges::count(runes, true, &Rune::enabled)); }

bool Skill::TryEquipRune(Rune& rune) {
    if (!Owns(rune) || EquippedRunes() >= runeSlotCapacity) return false;
    rune.enabled = true;
    return true;
}

bool Skill::TryUnEquipRune(Rune& rune) {
    if (!Owns(rune)) return false;
    rune.enabled = false;
    return true;
}

void Skill::TryRuneReset(Rune& rune) {
    if (Owns(rune)) rune.OnLock();
}

const SkillSpecData* Skill::Spec() const { return SpecDataManager::GetSkillSpecData(id); }

int32_t Skill::NeedLevel() const { return Spec() ? Spec()->need_level : 0; }

eWeaponClass Skill::WeaponClass() const { return Spec() ? eWeaponClass(Spec()->weapon_class) : eWeaponClass::None; }

std::string Skill::Name() const { return Spec() ? ToLocalizedString(Spec()->key) : ""; }

std::string Skill::Desc() const {
    const SkillSpecData* row = SpecDataManager::GetSkillSpecData(IdInForce());
    return row ? ToLocalizedString(row->key + "_desc") : "";
}

int32_t Skill::IdInForce() const { return HasCardVariant() ? id + kSkills : id; }

bool Skill::Owns(const Rune& rune) const { return FindBy(runes, &Rune::id, rune.id) == &rune; }

// ---- Weapon proficiencies

int32_t WeaponProficiency::MaxLevel() { return SpecDataManager::GetOptionValue("MAX_WEAPON_PROFICIENCY_LEVEL"); }

float WeaponProficiency::GetStatValue() const {
    const ProficiencyBonus* bonus = BonusOf(weaponClass);
    return bonus ? bonus->At(level) : 0;
}

std::string WeaponProficiency::GetWeaponProficiencyBonus(eWeaponClass weaponClass, int32_t level) {
    if (level / 5 == 0) return "";
    const ProficiencyBonus* bonus = BonusOf(weaponClass);
    return bonus ? Format("{0} {1:,}%", ToLocalizedString(bonus->stat), bonus->At(level)) : "undefined weapon type";
}

// ---- The set

static bool IsInOrder(const std::vector<Skill>& skills) {
    int32_t id = 0;
    return skills.size() == kSkills &&
           std::ranges::all_of(skills, [&id](const Skill& skill) { return skill.id == ++id; });
}

// A new list is empty, and a damaged one may hold a skill twice, or under a number that is none. What is in order stays
// where it is, since others point at it.
void SkillDataSet::Init() {
    if (IsInOrder(activeSkillList)) return;
    const auto isNumber = [](int32_t id) { return id >= 1 && id <= kSkills; };
    std::vector<Skill> listed = std::exchange(activeSkillList, std::vector<Skill>(kSkills));
    listed.resize(std::max(listed.size(), activeSkillList.size()));
    for (int32_t id = 1; id <= kSkills; id++) {
        Skill* skill = FindBy(listed, &Skill::id, id);
        if (Skill& inPlace = listed[size_t(id - 1)]; !skill && !isNumber(inPlace.id)) skill = &inPlace;
        if (skill) GetSkill(id) = std::move(*skill);
        GetSkill(id).id = id;
    }
}

void SkillDataSet::InitializeDataSet() {
    Init();
    InitializeRunes();
    for (const ProficiencyBonus& bonus : kProficiencyBonuses)
        if (!GetWeaponProficiency(bonus.weaponClass))
            weaponProficiencies.emplace_back().weaponClass = bonus.weaponClass;
}

// Adds those that the record lacks, and unlocks all that their skill's level has reached.
void SkillDataSet::InitializeRunes() {
    for (Skill& skill : activeSkillList) {
        for (const RuneSpecData* row : SpecDataManager::GetRuneSpecdatas(skill.id))
            if (!FindBy(skill.runes, &Rune::id, row->id)) skill.runes.emplace_back().id = row->id;
        for (size_t i = 0; i < std::min(skill.runes.size(), Rune::UnlockLevels.size()); i++)
            if (Rune& rune = skill.runes[i]; rune.locked && skill.level >= Rune::UnlockLevels[i]) rune.UnLock();
    }
}

void SkillDataSet::InitAccUsedStone() { accUsedSkillStone = SpentStones(); }

uint64_t SkillDataSet::SpentStones() const {
    if (accUsedSkillStone != 0) return accUsedSkillStone;
    uint64_t stones = 0;  // a record from before the total was kept
    for (const Skill& skill : activeSkillList) stones += skill.GetUsedSkillPoint();
    return stones;
}

std::vector<Skill*> SkillDataSet::GetActiveSkillList(eWeaponClass weaponClass) {
    std::vector<Skill*> skills;
    for (Skill& skill : activeSkillList)
        if (skill.WeaponClass() == weaponClass) skills.push_back(&skill);
    return skills;
}

WeaponProficiency* SkillDataSet::GetWeaponProficiency(eWeaponClass weaponClass) {
    return FindBy(weaponProficiencies, &WeaponProficiency::weaponClass, weaponClass);
}

Rune* SkillDataSet::GetRune(int32_t id) {
    for (Skill& skill : activeSkillList)
        if (Rune* rune = FindBy(skill.runes, &Rune::id, id)) return rune;
    return nullptr;
}

void SkillDataSet::SkillMaxLevelUp() {
    for (Skill& skill : activeSkillList) {
        for (Rune& rune : skill.runes) rune.UnLock();
        skill.level = Skill::MaxLevel();
    }
}
