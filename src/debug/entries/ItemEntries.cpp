/*
 * Gives currencies, equipment and hero levels from the debug console. Single pieces, random ones
 * and whole sets all pass through AddEquipment, which makes a piece only if the table knows its
 * series and grade. GetFullSpec builds a strong hero in one press by pressing other rows by name
 * and adding equipment, VIP points and pets. Those names are the link between rows, here and in
 * the other families, so renaming a row means changing the places that press it.
 */
#include "core/NumberText.h"
#include "debug/entries/Entries.h"
#include "engine/base/Random.h"
#include "rules/GameConfiguration.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/TopBar.h"

namespace Debug {
namespace {

void CurrencyCheat() {
    PlayerDataManager::AddGold(1'000'000'000, kCheat, kCheat);
    PlayerDataManager::AddGem(100'000, kCheat, kCheat);
    PlayerDataManager::AddReinforceStone(100'000, kCheat, kCheat);
    PlayerDataManager::AddEquipmentStone(100'000, kCheat, kCheat);
    PlayerDataManager::AddSkillStone(100'000, kCheat, kCheat);
}

// Raises the stored level directly, with no cost taken. The amount is unsigned, so it can only
// add.
void AddTrainingAttack(uint64_t levels) { Player().reinforceDataSet.attack_damage.obscuredLevel += levels; }

void AddEquipment(int series, int grade, int star) {
    // Callers may pass any pair of series and grade; one without a row yields nothing.
    if (!SpecDataManager::GetEquipmentSpecData(series, grade)) return;
    Player().equipmentInventory.AddEquipment(std::make_shared<EquipmentItem>(series, grade, star), kCheat, kCheat);
}

// A piece for each row of the table that is wanted.
void AddEquipmentRows(bool (*wanted)(const EquipmentSpecData&), int star) {
    // Each piece gets the star passed in, not the row's own. A group and grade listed with several
    // stars would give a piece per row, unless the filter picks one star, as SSGetItem's does.
    for (const EquipmentSpecData& row : SpecDataManager::GetEquipmentSpecDatas())
        if (wanted(row)) AddEquipment(row.group, row.grade, star);
}

void GetRandomEquipment(int count) {
    // A drawn series without a first grade gives no piece, so fewer than count may arrive.
    for (int i = 0; i < count; i++) AddEquipment(Random::Below(1, GameConfiguration::EQUIPMNET_SERIES), 1, 0);
}

void AllItemMaxLevelUp() {
    for (const auto& item : Player().equipmentInventory.itemList) {
        // The limit is looked up by a name built from the grade: grade 5 reads
        // GRADE_5_EQUIPMENT_MAX_LEVEL.
        const int ofGrade = SpecDataManager::GetOptionValue(Format("GRADE_{0}_EQUIPMENT_MAX_LEVEL", item->grade));
        // Stars raise the limit. With a base of 100 and 10 levels per star, a piece of 3 stars
        // would go to 130.
        item->SetLevel(ofGrade + EquipmentItem::LevelsPerStar() * item->star);
    }
}

void SetLevel(int32_t level) {
    PlayerDataManager::SetLevel(level);
    // Follows the change, so that the bar shows the new level.
    TopBar::RefreshExp();
}

// Stops one short of the highest level, which leaves the last step to be taken.
void MaxLevelUp() { SetLevel(KZ::PlayerData::MaxHeroLevel() - 1); }

void GetFullSpec() {
    // Presses only builds the action; the second pair of brackets runs it. The order counts, as
    // AllRelics creates the relics that AllRelicsMaxLv then raises.
    Presses({"MaxLevelUp", "GetAllSKin", "AllRelics", "AllRelicsMaxLv"})();
    Player().vipInfo.AddPoint(1'000'000, kCheat, kCheat, true);
    AddEquipmentRows([](const auto& row) { return row.grade == kGradeSSS; }, EquipmentItem::MAX_TRANSCENDENCE);
    // Has to come after the new pieces are in the inventory. It raises those the player already
    // had as well.
    AllItemMaxLevelUp();
    AddPets(kPetSpecies, kGradeSS);
}

// The transcendence window takes no wishes for its lines, so these entries change nothing.
void AddTranscendenceEntries(Entries& entries) {
    // The first text of each pair ends the row's name, the second ends its label.
    const std::pair<std::string, std::string> kStats[] = {
        {"Attack", "공격력"},
        {"AttackPercent", "공격력_퍼센트"},
        {"CriticalDamage", "치명타_데미지"},
        {"CriticalRate", "치명타_확률"},
        {"Hp", "체력"},
        {"HpPercent", "체력_퍼센트"},
        {"HpRecovery", "체력_회복량"},
        {"HpRecoveryPercent", "체력_회복량_퍼센트"},
        {"Defense", "방어력"},
        {"DefensePercent", "방어력_퍼센트"},
        {"StageGold", "스테이지_골드_획득"},
        {"SkillLevelCost", "스킬_레벨업_비용_감소"},
        {"AttackSpeed", "공격속도"},
        {"SkillDamage", "스킬데미지"},
        {"MoveSpeed", "이동속도"},
        {"SkillCooldown", "스킬_쿨타임_감소"},
    };
    // Attack becomes TranscendAllSssAttack, the very name that TranscendAttackMax presses.
    // AttackPercent is tied to its row in the same way.
    for (const auto& [name, label] : kStats)
        entries.push_back({"TranscendAllSss" + name, "초월 능력 치트", Nothing, "현재장비_초월능력_모두_SSS_" + label});
}

}  // namespace

Entries ItemEntries() {
    Entries entries = {
        {"CurrencyCheat", "CURRENCY", CurrencyCheat},
        {"CurrencyReset", "CURRENCY", Nothing},
        {"GetManyCurrencies", "Full Spec", CurrencyCheat, "재화_대량_획득"},
        {"GetFullSpec", "Full Spec", GetFullSpec, "최종_아이템_모두_획득"},
        {"AddTrainingAttack1000", "Full Spec", With(AddTrainingAttack, 1000u), "공훈_1000_증가"},
        {"AddTrainingAttack10000", "Full Spec", With(AddTrainingAttack, 10000u), "공훈_10000_증가"},
        {"TranscendAttackMax", "Full Spec", Presses({"TranscendAllSssAttack"}), "현재장비_초월옵션_공격력_맥스"},
        {"TranscendAttackPercentMax", "Full Spec", Presses({"TranscendAllSssAttackPercent"}),
         "현재장비_초월옵션_공격력_퍼센트_맥스"},
        {"AllItemRemove", "AllItem", [] { Player().equipmentInventory.RemoveAll(); }},
        {"AllItem", "AllItem", [] { AddEquipmentRows([](const auto& row) { return row.grade < kGradeSSS; }, 0); }},
        {"SSGetItem", "AllItem",
         [] { AddEquipmentRows([](const auto& row) { return row.grade == kGradeSS && row.star == 0; }, 0); }},
        {"AllItemMaxLevelUp", "AllItem", AllItemMaxLevelUp},
        {"SendNewItemEvent", "EVENT_DEBUG", With(GetRandomEquipment, 10)},
        {"SendNewItemEventOneTime", "EVENT_DEBUG", With(GetRandomEquipment, 1)},
        {"AddTranscendenceDice10", "SSS Equip Debug",
         [] { PlayerDataManager::AddTranscendenceDice(10, kCheat, kCheat); }, "초월_주사위_10개_추가"},
        {"MaxLevelUp", "LevelUp", MaxLevelUp},
        {"EXP100", "LevelUp", [] { ZTGame::ins->AddExp(100); }},
        {"EXP10000", "LevelUp", [] { ZTGame::ins->AddExp(10000); }},
        {"ResetLevel", "ResetLevel", With(SetLevel, 1)},
    };
    // Appended after the fixed rows, so these come last in the list.
    AddTranscendenceEntries(entries);
    return entries;
}

}  // namespace Debug
