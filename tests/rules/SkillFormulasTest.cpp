/*
 * Checks the damage, cooldown, critical and swap formulas of skills. The larger tests run tables
 * of cases, one bonus at a time, over all 32 skill types, so that a bonus that reaches a wrong
 * skill is noticed as well as one that misses its own. Skills come in blocks of four for each
 * weapon class, and the card variant of a skill lies 16 types above it. Changes to the spec tables
 * and to the first weapon are made before the cases that depend on them.
 */
#include "data/spec/SkillType.h"
#include "growth/model/TitleStatSystem.h"
#include "rules/RulesTest.h"
#include "rules/SkillFormulas.h"

using namespace Utils;

// Every skill of the test tables deals 200 %, 10 % more for each level, every 10 s.
using SkillFormulas = RulesTest;

namespace {

// One bonus with the result it must give. An empty set of types stands for every skill, not for
// none.
struct Case {
    const char* what;
    BonusNumbers bonuses;
    std::set<int> types;  // that it changes
    float result;
};

// Types 0 to 15 are the skills themselves and 16 to 31 their card variants, so type 5 and type 21
// belong together and both are bow skills.
const std::set<int> kSwordSkills = {0, 1, 2, 3, 16, 17, 18, 19}, kBowSkills = {4, 5, 6, 7, 20, 21, 22, 23},
                    kDaggerSkills = {8, 9, 10, 11, 24, 25, 26, 27}, kStaffSkills = {12, 13, 14, 15, 28, 29, 30, 31};

// Builds a new BonusTable for each case, so that no bonus runs on into the next one; the plain
// result expected of the other skills would show it. The formula is a bare function pointer, so a
// lambda given here must not capture anything.
void ExpectForAllSkills(const std::vector<Case>& cases, float plain, float (*formula)(int type)) {
    for (const auto& [what, numbers, types, result] : cases) {
        const BonusTable bonuses(numbers);
        for (int type = 0; type < 32; type++)
            EXPECT_FLOAT_EQ(formula(type), types.empty() || types.contains(type) ? result : plain)
                << what << ", skill " << type;
    }
}

}  // namespace

// Skill 5 is kept under id 6, one more than its type. Levels 0 and 1 both give the bare 120 %, and
// each further level adds 10, so level 3 gives 140 %.
TEST_F(SkillFormulas, DamageGrowsWithTheLevel) {
    const std::pair<int, float> levels[] = {{0, 1.2f}, {1, 1.2f}, {3, 1.4f}};
    for (const auto& [level, damage] : levels) {
        Player::GetSkill(6)->level = level;
        EXPECT_FLOAT_EQ(GetSkillDamagePer(5, 120, -1, false), damage) << level;
    }
    // The second and third arguments replace the table's damage and its rise per level, and −1
    // keeps the table's own. Level 3 is still set from the loop: 200 + 2 × 50 = 300 %.
    EXPECT_FLOAT_EQ(GetSkillDamagePer(5, -1, 50, false), 3);
    EXPECT_FLOAT_EQ(GetSkillDamagePer(21, -1, -1, false), 2.2f);  // a card variant has the level of its skill
}

TEST_F(SkillFormulas, EachDamageBonusReachesItsSkillsOnly) {
    // The relic by weapon level counts this three times: 3 × 50 = 150 %, which turns 2 into 5.
    Player::Weapon1()->SetLevel(3);
    // Sets the price apart from the rune's own second number: the case of rune 10 carries 99 but
    // must lose the 30 % of this row, 2 × 0.7 = 1.4. The other haste runes lose their own 25 %.
    TestTables::Change([](GameSpec& spec) { spec.spec_rune[8].value_2 = 30; });
    ExpectForAllSkills(
        {
            {"stat", {.cached = {.skill_damage = 50}}, {}, 3},
            {"class stat", {.cached = {.dagger_skill_damage_increase = 50}}, kDaggerSkills, 3},
            {"class relic", {.relics = {{Relic::GreatswordSkillDamage, 50}}}, kSwordSkills, 3},
            {"relic by weapon level", {.relics = {{Relic::StaffSkillsPerWeaponLevel, 50}}}, kStaffSkills, 5},
            {"class skin", {.skinSkills = {{SkinSkill::BowSkillDamage, 50}}}, kBowSkills, 3},
            {"skin 66", {.skinSkills = {{SkinSkill::SwiftShotDamage, 50}}}, {4, 20}, 3},
            {"skin 67", {.skinSkills = {{SkinSkill::VolleyDamage, 50}}}, {5, 21}, 3},
            {"skin 69", {.skinSkills = {{SkinSkill::StarRainDamage, 50}}}, {23}, 3},
            {"skin 77", {.skinSkills = {{SkinSkill::NightshadeDamage, 50}}}, {11, 27}, 3},
            {"rune 10, priced by row 9", {.runes = {{RuneEffect::MaelstromHaste, {1, 99}}}}, {2, 18}, 1.4f},
            {"rune 18", {.runes = {{RuneEffect::SwiftShotHaste, {1, 25}}}}, {4, 20}, 1.5f},
            {"rune 21", {.runes = {{RuneEffect::VolleyHaste, {1, 25}}}}, {5, 21}, 1.5f},
            {"rune 52", {.runes = {{RuneEffect::FrostStepHaste, {1, 25}}}}, {12, 28}, 1.5f},
        },
        2, [](int type) { return GetSkillDamagePer(type, -1, -1, false); });

    // This bonus goes by the weapon in hand and not by the class of the skill: bow skill 4 gains
    // nothing while the hero holds a greatsword.
    TitleStatSystem::skillDamageDic[size_t(eWeaponClass::Bow)] = 50;
    EXPECT_FLOAT_EQ(GetSkillDamagePer(4, -1, -1, false), 2);
    hero.weaponClass = eWeaponClass::Bow;
    EXPECT_FLOAT_EQ(GetSkillDamagePer(4, -1, -1, false), 3);
}

// Haste divides the time, so 100 % makes 10 s into 5, while bonuses in seconds are subtracted
// after that: 10 / 2 − 2 = 3, where the other order would give 4. A rune's first number is the one
// that counts here; its second, 9, must leave no trace.
TEST_F(SkillFormulas, EachCooldownBonusReachesItsSkillsOnly) {
    const auto cooldown = [](int type) { return GetSkillCoolTime(type, false); };
    Player::Weapon1()->SetGrade(3);
    ExpectForAllSkills(
        {
            {"stat", {.cached = {.skill_cooltime_reduce = 100}}, {}, 5},
            {"class stat", {.cached = {.bow_skill_cooltime_reduce = 100}}, kBowSkills, 5},
            {"speed before seconds",
             {.relics = {{Relic::SkillCooldownSeconds, 2}}, .cached = {.skill_cooltime_reduce = 100}},
             {},
             3},
            {"never below a second", {.relics = {{Relic::SkillCooldownSeconds, 9.5f}}}, {}, 1},
            {"class relic, weapon too poor", {.relics = {{Relic::FineDaggerHaste, 100}}}, {}, 10},
            {"skin 25", {.skinSkills = {{SkinSkill::NightshadeCooldown, 2}}}, {11, 27}, 8},
            {"skin 26", {.skinSkills = {{SkinSkill::FrostStepHaste, 100}}}, {12, 28}, 5},
            {"rune 32", {.runes = {{RuneEffect::ArrowStormCooldown, {2, 9}}}}, {7, 23}, 8},
            {"rune 10", {.runes = {{RuneEffect::MaelstromHaste, {100, 9}}}}, {2, 18}, 5},
            {"rune 18", {.runes = {{RuneEffect::SwiftShotHaste, {100, 9}}}}, {4, 20}, 5},
            {"rune 21", {.runes = {{RuneEffect::VolleyHaste, {100, 9}}}}, {5, 21}, 5},
            {"rune 52", {.runes = {{RuneEffect::FrostStepHaste, {100, 9}}}}, {12, 28}, 5},
        },
        10, cooldown);
    // One grade more and the relic works. The grade is that of the first weapon, which is a sword
    // here, while the skills that gain are those of the dagger.
    Player::Weapon1()->SetGrade(4);
    ExpectForAllSkills({{"class relic", {.relics = {{Relic::FineDaggerHaste, 100}}}, kDaggerSkills, 5}}, 10, cooldown);
}

TEST_F(SkillFormulas, CardsTurnASkillIntoItsVariantAndAddLevels) {
    // The variant gets numbers of its own, as the equal rows of the test tables could not show
    // which of the two skills was read.
    TestTables::Change([](GameSpec& spec) {
        spec.spec_skill[21].damage = 500;
        spec.spec_skill[21].cool_time = 4;
    });
    // The getter hands out a const row, so the cast is needed to change it. The 5 comes back below
    // as five more levels: 500 + 5 × 10 = 550 %.
    const_cast<MonsterCardOptionSpecData*>(SpecDataManager::GetMonsterCardSynergySpecData(27))->val_4 = "5";
    Player::GetSkill(6)->level = 1;
    // Three bow cards are one too few for the variant, so skill 5 keeps its 200 %.
    BonusTable bonuses({.synergies = {{eSynergy::bow, 3}}});
    EXPECT_FLOAT_EQ(GetSkillDamagePer(5, -1, -1, true), 2);
    bonuses.synergies[eSynergy::bow] = 4;
    EXPECT_FLOAT_EQ(GetSkillDamagePer(5, -1, -1, true), 5);
    // A variant that is asked for directly stays itself and is not moved up by another 16.
    EXPECT_FLOAT_EQ(GetSkillDamagePer(21, -1, -1, true), 5);
    EXPECT_FLOAT_EQ(GetSkillCoolTime(5, true), 4);
    // With false as the last argument the cards are left out, and the skill answers from its own
    // row.
    EXPECT_FLOAT_EQ(GetSkillCoolTime(5, false), 10);
    bonuses.synergies[eSynergy::area_7] = 2;
    EXPECT_FLOAT_EQ(GetSkillDamagePer(5, -1, -1, true), 5.5f);
}

TEST_F(SkillFormulas, CriticalHitsAndSwapsTakeRelicsAndMastery) {
    EXPECT_EQ(GetSwapCoolTime(), 12);
    Player::Weapon1()->SetLevel(3);
    const BonusTable bonuses(
        {.relics = {{Relic::CriticalDamagePerWeaponLevel, 2},
                    {Relic::SkillCriticalDamage, 50},
                    {Relic::SkillCriticalRate, 1.9f},
                    {Relic::SwapCooldown, 25}},
         .mastery = {
             {Mastery::SkillCriticalDamage, 25}, {Mastery::SkillCriticalRate, 2.9f}, {Mastery::SwapCooldown, 1.5f}}});
    // The relic by weapon level gives 2 × 3 = 6, and the 50 % and 25 % add 0.75.
    EXPECT_FLOAT_EQ(GetSkillCriticalDamage(), 6.75f);
    // 1.9 and 2.9 are cut one by one to 1 and 2; cut as a sum they would make 4.
    EXPECT_EQ(GetSkillCriticalRate(), 3);
    // The relic takes 25 % off first and the mastery its seconds afterwards: 12 × 0.75 − 1.5 =
    // 7.5. The other order would give 7.875.
    EXPECT_FLOAT_EQ(GetSwapCoolTime(), 7.5f);
}

// A slot number names a weapon slot, and −1 the one in hand. An empty slot falls back on the
// weapon in hand, so callers get a usable number. With no weapon at all the level is 1 and the
// grade 0.
TEST_F(SkillFormulas, AnEmptyWeaponSlotAnswersForTheWeaponInHand) {
    Player::Weapon1()->SetLevel(3);
    EXPECT_EQ(GetEqWeaponLevel(1), 3);
    Wear(kBow, 4, 1)->SetLevel(7);
    EXPECT_EQ(GetEqWeaponLevel(1), 7);
    EXPECT_EQ(GetEqWeaponGrade(-1), 1);
    Player::SetWeaponIndex(1);
    EXPECT_EQ(GetEqWeaponGrade(-1), 4);
    EXPECT_EQ(GetEqWeaponGrade(0), 1);
    Inventory().EmptySlots();
    EXPECT_EQ(GetEqWeaponLevel(0), 1);
    EXPECT_EQ(GetEqWeaponGrade(0), 0);
    // Types just outside 0 to 31 answer with the greatsword instead of reading past the skills.
    for (const int unknown : {-1, 32}) EXPECT_EQ(GetSkillToWeaponType(unknown), eWeaponClass::Greatsword);
}
