// Every rune, costume skill, relic effect, pet ability and card set of the shipped tables, one at a time: the same
// hero, in the same few seconds and with the same luck, must fare otherwise with it than without.
#include <algorithm>
#include <set>

#include "cards/model/MonsterCardSystem.h"
#include "core/GameEventManager.h"
#include "core/NumberText.h"
#include "data/GameHost.h"
#include "data/spec/ContentFolder.h"
#include "growth/model/GrowthSpecs.h"
#include "pets/companions/SoulEntity.h"
#include "rules/CostFormulas.h"
#include "rules/HeroStatSystem.h"
#include "rules/RewardFormulas.h"
#include "rules/RushFormulas.h"
#include "rules/SkillFormulas.h"
#include "rules/TimingFormulas.h"
#include "skills/CastTest.h"
#include "stage/loop/Ladder.h"

namespace {

using Bus = GameEventManager;
using enum eSkillType;
using enum eWeaponClass;

// What no lone fight can show.
const std::set<std::string> kElsewhere = {
    // They act on the stage: its clock, its waves, its rush and the swap of weapons.
    "EmberDashBossTime", "SwiftShotBossTime", "ViperStepBossTime", "FrostStepBossTime", "BossTimePickup",
    "SkinSkill::BossesSlower", "DamageAtWaveStart", "AutomaticRush", "SwapDamageChance", "SwapDamageBonus", "SwapStun",
    "SwapPull", "MeteorEcho",
    // They act in a dungeon.
    "ResistsRushStun", "EscapesBearTrap", "GemStoneHealth", "ScrollMonstersFrailer", "ScrollMonstersWeaker",
    "DungeonDamage", "master_1_2_timer_up", "master_3_4_timer_up",
    // They act on what takes hours: clovers and expeditions.
    "FirstCloverExp", "SecondCloverExp", "ThirdCloverExp", "FourthCloverExp", "ExpeditionTime",
    // It changes what RedCrescent brings.
    "RedCrescentStun",
    // It counts for the shown power only, and says so.
    "AttackPerTopPet"};

// Builds one strong hero on the shipped tables and measures him as a list of numbers under a given
// BonusNumbers. Fight and Outing play a short battle and sum up the samples taken by Note, while
// Life reads formulas without a battle. The Counts methods run the same scene with and without a
// bonus and look for a difference. The comparison is exact, even for doubles, so both runs must
// begin from the same seed, clock and state.
class EveryBonus : public CastTest {
protected:
    using Figures = std::vector<double>;

    EveryBonus() {
        SpecDataManager::SetSpecData(ContentFolder::ReadTables(ContentFolder::Shipped()));
        Player::CreateNewPlayerData();
        Record().relicsDataSet.CreateAllRelics();
        for (Skill& skill : Record().skillDataSet.activeSkillList) skill.level = 50;
        for (WeaponProficiency& proficiency : Record().skillDataSet.weaponProficiencies) proficiency.level = 20;
        Record().reinforceDataSet.attack_damage.obscuredRebirthLevel = 1000;
        Player::SetStage(5000);
        Player::AddPet(std::make_shared<Pet>(1, Pet::MAX_GRADE, 0), "", "");
        const auto card = std::make_shared<MonsterCard>(1, 5, 1);
        Player::AddMonsterCard(card, "", "");
        Player::TryEquipMonsterCard(*card, 2, Player::GetCurrentMonsterCardPresetId());
        // Each match replaces the whole list, so of several costumes of grade 5 only the last one
        // in the table stays in it.
        for (const SkinSpecData& skin : SpecDataManager::GetAllSkins())
            if (skin.grad == 5) Player::GetSkinDataSet()._skinDataList = {skin.id};
        for (int slot = 0; slot < 2; slot++) Equip(1 + 3 * slot, slot);
        for (const auto& weapon : {Player::Weapon1(), Player::Weapon2()}) weapon->grade = 5, weapon->level = 50;
        if (!Bus::Initialized()) Make<Bus>();
        GameHost::Initialized = true;
    }
    ~EveryBonus() override { GameHost::Initialized = false; }

    // The assignment swaps the BonusNumbers part as a whole, so a bonus from the run before cannot
    // linger. The systems are updated between that and SumUp, which copies their total.
    void Give(const BonusNumbers& with) {
        static_cast<BonusNumbers&>(bonuses) = with;
        stats.UpdateSystem();
        SumUp();
    }
    // Starts from the fresh total by assignment and only then adds the hero's base values. Calling
    // it at every sample therefore does not pile up the million of attack and health.
    void SumUp() {
        bonuses.cached = stats.Value();
        bonuses.cached += Stat{.attack_damage = 1'000'000, .hp = 1'000'000, .critical_rate = 49};
    }

    // Enemies who outlast it all: two and a boss come near, and others stand around at all distances. These shift with
    // the luck, or a slightly wider reach would end between two of them.
    void Meet(int luck, eWeaponClass weapon, const BonusNumbers& with) {
        EnterField();
        TimeScale::Set(1);  // the last fight may have ended in slow motion
        Clock::game = 0;    // or sums of times would be rounded otherwise
        // Seeded after the field is entered and before a monster is made, so two runs with the
        // same luck draw the same numbers from here on, whatever was drawn before.
        Random::Seed(uint64_t(luck));
        hero->RefreshWeaponType(weapon);
        Give(with);
        hero->_updateLock = false;
        // Set after Give, because the maximum depends on the bonus. Half health leaves room both
        // for healing, which full health would hide, and for blows.
        hero->_hp = hero->GetMaxHp() / 2;
        HeroOnField::IsAllSkillCoolTime = true;
        foes.clear();
        // The size before each push sets the distance: the boss stands at x = 2, the two enemies
        // at 3.5 and 5.
        for (const char* name : {"Boss1", "Enemy1", "Enemy2"})
            foes.push_back(Utils::CreateMonster(name, kEndless, 10'000, {2 + 1.5 * double(foes.size()), 0}));
        for (int i = 0; i < 20; i++) {
            // Neighbours stand 0.5 apart and the row moves by a twelfth per luck: it runs from
            // about -0.08 to 9.42 with luck 1 and from -1 to 8.5 with luck 12.
            foes.push_back(Utils::CreateMonster("Enemy4", kEndless, 10'000, {0.5 * i - luck / 12.0, 0.3}));
            foes.back()->_stats.move_speed = foes.back()->_stats.attack_speed = 0;
        }
        for (Entity* foe : foes) foe->_stats.defense = 1000;
        Run(0.1);
    }

    // Three fall at a touch.
    void SendTheWeak() {
        // They have 1 health and are not put into foes, whose members Note dereferences, since a
        // fallen monster may be gone by the next sample.
        for (const double y : {-0.5, 0.0, 0.5})
            Utils::CreateMonster("Enemy3", 1, 10, hero->GetPosition() + Vec3(1.5, y));
        Run(0.1);
    }

    // Adds one sample to running sums, so that a short-lived effect still leaves its mark even
    // when both runs look alike at the end.
    void Note(Figures& sums) {
        SumUp();  // with the buffs of this moment
        const Figures now = {double(hero->_hp),
                             double(hero->GetMaxHp()),
                             double(hero->GetDefense()),
                             double(hero->GetDamage(false)),
                             double(hero->GetCriticalDamage(*hero->GetHitInfo(false, false))),
                             hero->GetAttackSpeed(),
                             hero->GetHpSpd(),
                             double(hero->_ccEntity->_dodgePerNesting),
                             double(hero->_ccEntity->_maxShieldHp),
                             double(ZTEntity::ins->_enemyTeamList.size())};
        // With the 23 foes of Meet this makes 10 + 5 * 23 + 16 = 141 sums. The first call fills
        // them with zeros; later ones find the size unchanged and keep what was added, so foes
        // must not change during a run.
        sums.resize(now.size() + 5 * foes.size() + 16);
        size_t at = 0;
        for (const double figure : now) sums[at++] += figure;
        for (const Entity* foe : foes)
            for (const double figure : {double(Lost(foe)), foe->GetPosition().x, double(foe->GetMoveSpeed()),
                                        double(foe->GetCnt(eCCType::Stun) + foe->GetCnt(eCCType::Freeze)),
                                        double(foe->GetCnt(eCCType::Poison) + foe->GetCnt(eCCType::Fire))})
                sums[at++] += figure;
        for (int type = 0; type < 16; type++) sums[at++] += Cooldown(eSkillType(type));
    }

    // The hero casts a skill while the others of its class are cooling, strikes, and is struck himself.
    Figures Fight(int luck, eSkillType skill, const BonusNumbers& with) {
        Meet(luck, Utils::GetSkillToWeaponType(int(skill)), with);
        SendTheWeak();
        // Bonuses against poisoned, frozen or burning foes need such foes. Freeze goes to the near
        // enemy at index 1 and to index 5, the third of the standing row; the others burn.
        for (Entity* foe : foes) {
            foe->_ccEntity->PushCnt(eCCType::Poison, 100);
            foe->_ccEntity->PushCnt(foe == foes[1] || foe == foes[5] ? eCCType::Freeze : eCCType::Fire, 3);
        }
        // Rounds down to the first of the four skills of the class: skill 6 gives 4, so 4 to 7 are
        // put on cooldown. The reset of the tested skill has to follow, or the loop would undo it.
        const int first = int(skill) / 4 * 4;
        for (int other = first; other < first + 4; other++) caster().CoolTimeFillMax(eSkillType(other));
        SkillEntity::ResetCoolTime(skill, -1);
        Cast(skill, {}, luck % 2 == 1 ? 0.5f : 5);  // charged in part, or in full
        Figures sums;
        const int halves = int(skill) % 4 == 3 ? 28 : 10;  // an ultimate lasts
        for (int half = 0; half < halves; half++) {
            if (half % 2 == 1) hero->BeHit(*foes[0]->GetHitInfo(true, false));
            Run(0.5);
            Note(sums);
        }
        return sums;
    }

    // What casts cost a boss who outlasts them.
    double DamageOf(eSkillType skill, const BonusNumbers& with) {
        constexpr int kCasts = 6;
        constexpr double kLongest = 20;
        double dealt = 0;
        for (int luck = 1; luck <= kCasts; luck++) {
            Meet(luck, Utils::GetSkillToWeaponType(int(skill)), with);
            // Clears away the crowd that Meet has set up, so that the new boss alone takes the
            // damage. The pointers in foes must not be used after this.
            ZTEntity::ins->EnemyAllKill();
            Monster("Boss1", {2, 0}, kEndless);
            Entity::OnHurt.Add(hero, [&](const HitInfo& hit, int64_t loss) {
                // A hit carries its skill's number counted from 1 in _power, while the enum counts
                // from 0, so skill 4 is matched by 5. Hits with another number stay out of the
                // sum.
                if (hit._power == int(skill) + 1) dealt += double(loss);
            });
            for (int other = 0; other < 16; other++) caster().CoolTimeFillMax(eSkillType(other));
            SkillEntity::ResetCoolTime(skill, -1);
            Cast(skill);
            Run(kLongest);
        }
        return dealt;
    }

    // Two waves beside a pet, with attacks, skills, blows and a swap of weapons.
    Figures Outing(int luck, int species, int grade, ePetElemType element, const BonusNumbers& with = {}) {
        Meet(luck, Greatsword, with);
        SoulEntity* soul = nullptr;
        // Grade 0 stands for no pet at all: soul stays null, which EveryPet uses as its starting
        // point for comparison.
        if (grade > 0) {
            soul = Resources::Build(Format("pets/Soul{0}", species), root)->Get<SoulEntity>();
            soul->_petGrade = grade;
            soul->_elementType = int(element);
            soul->_tsTarget = hero->petSlot[0];
            soul->node->SetActive(true);
        }
        Figures sums;
        for (int wave = 0; wave < 2; wave++) {
            Bus::SendEvent(Bus::WaveEvent::WaveStart, 0);
            // A wave of 24 halves lasts 12 seconds. The weak come at 0, 8 and 16, a skill event is
            // sent at 0, 4 and so on up to 20, the hero is struck at 2, 6 and so on up to 22, and
            // the weapons change at 12.
            for (int half = 0; half < 24; half++) {
                if (half % 8 == 0) SendTheWeak();
                if (half % 4 == 0) Bus::SendEvent(Bus::HeroActionEvent::Skill, 0);
                if (half % 4 == 2) hero->BeHit(*foes[0]->GetHitInfo(true, false));
                if (half == 12) HeroEntity::OnWeaponChanged();
                for (Entity* foe : foes)
                    if (half == 14 && foe->GetCnt(eCCType::DeathBoom) > 0) foe->BeHit(*Hit(kEndless * 100));
                Run(0.5);
                Note(sums);
            }
            Bus::SendEvent(Bus::WaveEvent::WaveEnd, 0);
        }
        if (soul) soul->node->Destroy();
        return sums;
    }

    // What the hero is, earns and pays, and for what he waits.
    Figures Life(eWeaponClass weapon, const BonusNumbers& with) {
        hero->RefreshWeaponType(weapon);
        Random::Seed(1);
        Give(with);
        Figures figures;
        const auto add = [&](auto... each) { (figures.push_back(double(each)), ...); };
        for (const Field& stat : RecordOf<Stat>().fields) add(NumberOf(bonuses.cached, stat.name));
        for (const uint64_t stage : {125, 10'000}) add(Utils::GetWaveGold(stage), Utils::GetRebirthStone(stage));
        add(Utils::GetSkillPoint(1), Utils::GetDungeonGold(1000), Utils::GetStoneDungeonReward(1),
            Utils::GetEnhanceScroll(10), Ladder::SkippedStageGold(100, 2));
        const auto climbed = MonsterCardSystem::OnUpdateNowBest(0, 20'000, true);
        for (const uint64_t keys : climbed->GetKeys()) add(keys);
        WeaponProficiency learner;
        learner.AddExp();
        add(learner.exp);

        add(Utils::GetNeedUpgradeGold(100), Utils::GetSkillLevelUpCost(50),
            Record().reinforceDataSet.attack_damage.GetRebirthLevelUpCost(CurrencyType::REINFORCE_STONE));
        for (const char* dungeon : {"GOLD", "JEWEL", "EQUIPMENT", "SCROLL"})
            add(Utils::GetDungeonTime(Format("{0}_DUNGEON_TOKEN_INTERVAL_SEC", dungeon)));
        add(Utils::GetBossMaxTime(), Utils::GetOfflineStageSec(), Utils::GetSwapCoolTime(), Utils::GetRushCoolTime(),
            Utils::GetRushStageCnt(), Utils::RebirthStartStage());
        for (int type = 0; type < 16; type++)
            add(Utils::GetSkillCoolTime(type, true), Utils::GetSkillDamagePer(type, -1, -1, true));
        for (int stage = 0; stage < 100; stage++) add(Ladder::Advance(1, 100));
        // Card bonuses may depend on which two weapons are carried, so the six possible pairs of
        // different classes are tried. The record's classes are overwritten for this and must be
        // put back afterwards, since later runs read them.
        const auto hands = std::pair(Player::Weapon1()->weaponClass, Player::Weapon2()->weaponClass);
        for (const auto& [first, second] : {std::pair{Greatsword, Bow},
                                            {Greatsword, Dagger},
                                            {Greatsword, Staff},
                                            {Bow, Dagger},
                                            {Bow, Staff},
                                            {Dagger, Staff}}) {
            Player::Weapon1()->weaponClass = first;
            Player::Weapon2()->weaponClass = second;
            stats.UpdateMonsterCardSystem();
            add(stats.monsterCardSystem.value.attack_damage_per);
        }
        std::tie(Player::Weapon1()->weaponClass, Player::Weapon2()->weaponClass) = hands;
        return figures;
    }

    // A name may be exempt by itself or only together with its kind. BossesSlower is listed as
    // SkinSkill::BossesSlower, so a relic with that name would still be tested.
    static bool IsElsewhere(std::string_view kind, std::string_view name) {
        return kElsewhere.contains(std::string(name)) || kElsewhere.contains(Format("{0}::{1}", kind, name));
    }

    // Luck may not come at once.
    bool CountsInFight(const std::vector<eSkillType>& skills, const BonusNumbers& without, const BonusNumbers& with) {
        // Stops at the first difference, so a bonus that counts is found early, while one that
        // does not costs 12 fights per skill and the plain ones besides.
        for (int luck = 1; luck <= 12; luck++)
            for (const eSkillType skill : skills) {
                // The key tells plain runs apart only by whether they have synergies. Within one
                // test, callers must therefore pass no more than two kinds of without: none, or
                // one fixed set of cards.
                Figures& plain = fights[{skill, luck, !without.synergies.empty()}];
                if (plain.empty()) plain = Fight(luck, skill, without);
                if (Fight(luck, skill, with) != plain) return true;
            }
        return false;
    }
    // Needs a class numbered from 1: class 1 gives skills 0 to 3, class 3 gives 8 to 11.
    static std::vector<eSkillType> SkillsOf(eWeaponClass weapon) {
        const int first = 4 * (int(weapon) - 1);
        return {eSkillType(first), eSkillType(first + 1), eSkillType(first + 2), eSkillType(first + 3)};
    }
    bool CountsBesideAPet(const BonusNumbers& with) {
        using enum ePetElemType;
        static constexpr std::pair<int, ePetElemType> kPets[] = {
            {1, FLAME}, {6, LIGHTNESS}, {11, DARKNESS}, {1, THUNDER}};  // of all three regions
        for (int luck = 1; luck <= 8; luck++)
            for (const auto& [species, element] : kPets)
                if (Outing(luck, species, Pet::MAX_GRADE, element, with) !=
                    Outing(luck, species, Pet::MAX_GRADE, element))
                    return true;
        return false;
    }
    bool CountsInLife(eWeaponClass weapon, const BonusNumbers& with) { return Life(weapon, with) != Life(weapon, {}); }

    // This is 2^50, still below 2^53, so a loss of health converted to double in Note stays exact.
    static constexpr int64_t kEndless = 1LL << 50;
    HeroStatSystem stats;
    std::vector<Entity*> foes;
    std::map<std::tuple<eSkillType, int, bool>, Figures> fights;  // without the bonus
};

class EveryBonusOf : public EveryBonus, public testing::WithParamInterface<eWeaponClass> {
protected:
    const eWeaponClass weapon = GetParam();
    const BonusNumbers cards{.synergies = {{eSynergy(int(GetParam())), 8}}};  // for all four variants
};

// The other tests take any difference as the work of a bonus. If equal runs did not end equal,
// they would pass for nothing, so this one has to hold first.
TEST_P(EveryBonusOf, TheSameFightEndsAlike) {
    for (const eSkillType skill : SkillsOf(weapon))
        EXPECT_EQ(Fight(1, skill, cards), Fight(1, skill, cards)) << NameOf(skill);
    EXPECT_EQ(Life(weapon, cards), Life(weapon, cards));
}

TEST_P(EveryBonusOf, ARuneCountsWithTheCardVariantsAndAnEarlyOneWithoutThem) {
    constexpr int kFirstOfCards = 65;
    for (const RuneSpecData& row : SpecDataManager::Spec().spec_rune) {
        if (Utils::GetSkillToWeaponType(row.skill_id - 1) != weapon) continue;
        if (IsElsewhere("RuneEffect", NameOf(RuneEffect(row.id)))) continue;
        for (const BonusNumbers& without : {BonusNumbers{}, cards}) {
            // Runes from 65 on are tried with the cards only, earlier ones both without and with
            // them: rune 64 gets two comparisons, rune 65 one.
            if (row.id >= kFirstOfCards && without.synergies.empty()) continue;
            BonusNumbers with = without;
            with.runes[RuneEffect(row.id)] = {row.value_1, row.value_2};
            EXPECT_TRUE(CountsInFight({eSkillType(row.skill_id - 1)}, without, with))
                << row.id << " " << NameOf(RuneEffect(row.id)) << (without.synergies.empty() ? "" : " with cards");
        }
    }
}

// Who gives places of his deck for a variant must not lose by it.
TEST_P(EveryBonusOf, ACardVariantDealsMoreThanTheSkillInWhosePlaceItComes) {
    for (const eSkillType skill : SkillsOf(weapon))
        EXPECT_GT(DamageOf(skill, cards) / DamageOf(skill, {}), 1.15) << NameOf(skill);
}

TEST_P(EveryBonusOf, ACostumesSkillCounts) {
    std::set<std::string> seen;
    for (const SkinSpecData& row : SpecDataManager::Spec().spec_skin) {
        if (row.weapon_type != int(weapon)) continue;
        for (const auto& [key, value] : {std::pair(row.stat_key_1, row.stat_value_1),
                                         {row.stat_key_2, row.stat_value_2},
                                         {row.stat_key_3, row.stat_value_3}}) {
            // The insertion stands last in the condition, so only keys that are costume skills are
            // remembered. A key found in several rows is tried once, with the value of the first.
            if (!key.starts_with("skill_") || Stat::IsStatValue(key) || !seen.insert(key).second) continue;
            const auto skill = SkinSkill(std::stoi(key.substr(6)));
            if (IsElsewhere("SkinSkill", NameOf(skill))) continue;
            const BonusNumbers alone{.skinSkills = {{skill, value}}};
            BonusNumbers withCards = cards;
            withCards.skinSkills = alone.skinSkills;
            // The cheap look at Life comes first. The fights then try the skill with the cards and
            // without them, each time against a plain run of the same kind.
            EXPECT_TRUE(CountsInLife(weapon, alone) || CountsInFight(SkillsOf(weapon), cards, withCards) ||
                        CountsInFight(SkillsOf(weapon), {}, alone))
                << key << " " << NameOf(skill);
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Content, EveryBonusOf, testing::Values(Greatsword, Bow, Dagger, Staff));

TEST_F(EveryBonus, ARelicsEffectCounts) {
    std::set<int> seen;
    for (const RelicsSpecData& row : SpecDataManager::Spec().spec_relics)
        for (const RelicEffect& effect : EffectsAt(row, row.max_level)) {
            // An id of 0 is passed over. An effect that several relics share is tried once, with
            // the value that the first of them has at its highest level.
            if (effect.id == 0 || !seen.insert(effect.id).second) continue;
            if (IsElsewhere("Relic", NameOf(Relic(effect.id)))) continue;
            const BonusNumbers with{.relics = {{Relic(effect.id), effect.value}}};
            EXPECT_TRUE(CountsInLife(Greatsword, with) ||
                        CountsInFight({Skill_4, AroundShot, PoisonExplo, NovaFreeze}, {}, with) ||
                        CountsBesideAPet(with))
                << effect.id << " " << NameOf(Relic(effect.id));
        }
}

TEST_F(EveryBonus, ACardSetCounts) {
    const BonusNumbers cards{.synergies = {{eSynergy::bow, 8}}};
    for (const MonsterCardSetSpecData& set : SpecDataManager::Spec().spec_monster_card_set) {
        if (IsElsewhere("", set.star_1_stat_key)) continue;
        const BonusNumbers with{
            .cardSets = {{set.StatBuff1(), {float(set.star_1_stat_value_1), float(set.star_1_stat_value_2)}}}};
        BonusNumbers withCards = with;
        withCards.synergies = cards.synergies;
        EXPECT_TRUE(CountsInLife(Greatsword, with) || CountsInFight(SkillsOf(Bow), cards, withCards) ||
                    CountsBesideAPet(with))
            << set.star_1_stat_key;
    }
}

class EveryPet : public EveryBonus, public testing::WithParamInterface<int> {};

// Some of its grades bring a line for the shown power only.
TEST_P(EveryPet, FightsBetterWithEachAbility) {
    // Starts without a pet, so the first tested grade is measured against a hero on his own.
    Figures before = Outing(1, GetParam(), 0, ePetElemType::None);
    for (const PetAbilitySpecData* row : SpecDataManager::GetPetAbilitySpecData(GetParam())) {
        // A row passed over leaves before untouched: if grade 3 is skipped, grade 4 is compared
        // with grade 2.
        if (row->stats_1 != 0) continue;
        Figures now = Outing(1, GetParam(), row->grade, ePetElemType::None);
        EXPECT_NE(now, before) << "at grade " << row->grade;
        before = std::move(now);
    }
}

INSTANTIATE_TEST_SUITE_P(Content, EveryPet, testing::Range(1, 16));

}  // namespace
