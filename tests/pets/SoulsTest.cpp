// The companions in battle: each species and each element against three dummies.
#include "battle/field/ColliderAttack.h"
#include "core/GameEventManager.h"
#include "core/NumberText.h"
#include "data/GameHost.h"
#include "pets/companions/SoulEntity.h"
#include "skills/CastTest.h"

namespace {

using Bus = GameEventManager;
using enum ePetElemType;

// Fixture for the pet tests: a test changes the tables, calls Summon, sends the wave event with
// StartWave, lets time run and then reads `blows`, which is keyed by the unit that was struck. The
// three dummies are the targets that it looks at there.
class Souls : public CastTest {
protected:
    // The hero deals 100. A pet acts at each wave's start with 50 %, and each further row says 2.
    Souls() {
        // Writes over the trigger and the strength of each row, so that the expected damages below
        // do not depend on the shipped balance. A test that needs another strength changes the
        // table once more on top of this.
        TestTables::Change([](GameSpec& spec) {
            for (PetAbilitySpecData& row : spec.spec_pet_ability) {
                row.condition = 2;
                row.condition_value = 2;
                row.n_value_1 = row.grade == 1 ? 50 : 2;
            }
        });
        // An event manager that already exists is used further; only without one is a new one
        // made.
        if (!Bus::Initialized()) Make<Bus>();
        // Static, so it outlives the fixture; the destructor takes it back for the next test.
        GameHost::Initialized = true;
        // They stand at x = 3, 3.3 and 3.6, close enough together for one area to cover them all.
        for (int i = 0; i < 3; i++) dummies.push_back(Noting({3 + 0.3 * i, 0}));
        hero->_updateLock = true;
        hero->_target = dummies[0];
    }
    ~Souls() override { GameHost::Initialized = false; }

    // Builds the pet from the resource of its number, so species 3 comes from "pets/Soul3". Grade,
    // element and slot are filled in before the node is activated, so that they are known to
    // whatever starts with the activation. Pets that are summoned together share slot 0.
    SoulEntity& Summon(int species, int grade, ePetElemType element = None) {
        SoulEntity& soul = *Resources::Build(Format("pets/Soul{0}", species), root)->Get<SoulEntity>();
        soul._petGrade = grade;
        soul._elementType = int(element);
        soul._tsTarget = hero->petSlot[0];
        soul.node->SetActive(true);
        return soul;
    }
    static void StartWave() { Bus::SendEvent(Bus::WaveEvent::WaveStart, 0); }
    // The largest single blow on any unit since `blows` was last cleared, or 0 if nobody was
    // struck. It tells nothing about how many blows there were.
    int64_t HardestBlow() const {
        int64_t hardest = 0;
        for (const auto& [unit, taken] : blows)
            for (const Blow& blow : taken) hardest = std::max(hardest, blow.damage);
        return hardest;
    }

    std::vector<Entity*> dummies;
};

// A damage of 0 means that the species must not strike at all, and an empty `leaves` that no
// effect is looked for.
struct Species {
    int id;
    int64_t damage;                 // at grade SS
    std::optional<eCCType> leaves;  // on the hero or on the first dummy
};

// GoogleTest finds this by the type of its argument when it names a failing row, so it has to stay
// in the namespace of the type.
void PrintTo(const Species& row, std::ostream* out) { *out << row.id; }

class EverySpecies : public Souls, public testing::WithParamInterface<Species> {};

// The same pet goes through two waves. In the first it is inactive and must neither strike nor
// leave an effect; in the second, active again, it must do what its row says.
TEST_P(EverySpecies, ActsOnlyWhileItIsEquipped) {
    const auto [id, damage, leaves] = GetParam();
    // Adds up the hero's and the first dummy's count, since it depends on the species which of
    // them carries the effect. For a species without one this is false in both waves.
    const auto left = [this, kind = leaves] { return kind && hero->GetCnt(*kind) + dummies[0]->GetCnt(*kind) > 0; };
    SoulEntity& soul = Summon(id, 5);
    soul.node->SetActive(false);
    StartWave();
    Run(1);
    EXPECT_EQ(HardestBlow(), 0);
    EXPECT_FALSE(left());

    soul.node->SetActive(true);
    StartWave();
    Run(1);
    // The effect is looked for one second after the start, the damage only after four more, which
    // gives slow strikes time to land.
    EXPECT_EQ(left(), leaves.has_value());
    Run(4);
    // A difference of 1 is allowed for rounding.
    EXPECT_NEAR(double(HardestBlow()), double(damage), 1);
    EXPECT_EQ(hero->GetMaxHp(), 1000);
}

// 50 is the 50 % of the hero's 100. The rows with damage 0 are recognised by their effect alone,
// and species 6 has to show both.
INSTANTIATE_TEST_SUITE_P(Souls, EverySpecies,
                         testing::ValuesIn(std::vector<Species>{{1, 50, {}},
                                                                {2, 0, eCCType::Shield},
                                                                {3, 52, {}},
                                                                {4, 0, eCCType::DeathBoom},
                                                                {5, 0, eCCType::PetAtkSpeedNesting},
                                                                {6, 52, eCCType::PoisonDot},
                                                                {7, 52, {}},
                                                                {8, 50, {}},
                                                                {9, 50, {}},
                                                                {10, 0, eCCType::PetHp},
                                                                {11, 52, {}},
                                                                {12, 52, {}},
                                                                {13, 52, {}},
                                                                {14, 152, {}},
                                                                {15, 0, eCCType::PetCriticalDmg}}));

// Only their ring grows.
TEST_F(Souls, AStrikeAroundTheHeroReachesEquallyFarAtEachGrade) {
    // Raises the third grade's value from 2 to 100. A pet of grade 5 includes that row, so a reach
    // that followed the value would grow far enough to be noticed.
    TestTables::Change([](GameSpec& spec) {
        for (PetAbilitySpecData& row : spec.spec_pet_ability)
            if (row.grade == 3) row.n_value_1 = 100;
    });
    // Twice as far from the origin as the first dummy.
    const Entity* beyond = Noting({6, 0});
    for (const int species : {3, 13}) Summon(species, 5);
    StartWave();
    Run(1);
    // Shows that there was a strike; without it, the untouched unit beyond would prove nothing.
    EXPECT_FALSE(blows[dummies[0]].empty());
    EXPECT_TRUE(blows[beyond].empty());
}

// `dummiesHit` is a lower bound: chance may lead an element to more of them.
struct Element {
    ePetElemType type;
    const char* target;
    size_t dummiesHit;
};

void PrintTo(const Element& row, std::ostream* out) { *out << NameOf(row.type); }

class EveryElement : public Souls, public testing::WithParamInterface<Element> {};

TEST_P(EveryElement, StrikesAtItsOwnPercentage) {
    TestTables::Change([](GameSpec& spec) {
        // Each row gets the same values, whichever of them belongs to the element under test. Its
        // own type is kept, and 300 % of the hero's 100 makes the expected 300.
        for (PetElementSpecData& row : spec.spec_pet_element)
            row = {row.id,
                   row.element_type,
                   "AT_FIRST",
                   0,
                   GetParam().target,
                   1,
                   300,
                   GetParam().type == VOIDNESS ? 100 : 1,
                   1,  // the energy's bounces could lead it past the dummies
                   8};
    });
    if (GetParam().type == VISION) hero->_stats.hp_recover_rate = 100;
    // Species 2 deals no damage of its own, as the table of species shows, so the blows come from
    // the element.
    Summon(2, 6, GetParam().type);
    StartWave();
    Run(3);
    // Counts the units that were struck, not the blows.
    EXPECT_GE(blows.size(), GetParam().dummiesHit);
    EXPECT_EQ(HardestBlow(), 300);
}

INSTANTIATE_TEST_SUITE_P(Souls, EveryElement,
                         testing::ValuesIn(std::vector<Element>{{DARKNESS, "RANDOM_TARGET", 1},
                                                                {LIGHTNESS, "RANDOM_RANGE", 3},
                                                                {THUNDER, "RANDOM_TARGET", 3},
                                                                {FLAME, "MOST_HP_TARGET", 1},
                                                                {ACID, "RANDOM_TARGET_RANGE", 3},
                                                                {ENERGY, "RANDOM_DIRECTION", 1},
                                                                {VOIDNESS, "RANDOM_RANGE", 3},
                                                                {VISION, "RANDOM_DIRECTION", 3},
                                                                {WINDY, "RANDOM_DIRECTION", 3},
                                                                {EARTH, "RANDOM_RANGE", 3}}));

// The light's area slows the dummies, and its slow has to end with it. Then many ordinary areas
// are created, so that objects from the pool are used again; a slow that was still attached to one
// of them would show up in the dummies' count.
TEST_F(Souls, TheLightsSlowDoesNotStayOnThePooledArea) {
    TestTables::Change([](GameSpec& spec) {
        spec.spec_pet_element[1] = {2, "LIGHTNESS", "AT_FIRST", 0, "AROUND_PLAYER", 6, 100, 1, 30, 0};
    });
    Summon(2, 6, LIGHTNESS);
    StartWave();
    Run(0.2);
    EXPECT_GT(dummies[0]->GetCnt(eCCType::PetMoveSpeedNesting), 0);
    Run(2);
    for (int i = 0; i < 50; i++) ColliderAttack::CreateCollider(hero, Hit(1), {.collSize = 6});
    Run(0.2);
    EXPECT_EQ(dummies[0]->GetCnt(eCCType::PetMoveSpeedNesting), 0);
}

// Each trigger has to bring exactly two casts in the same seven steps of 0.8 s. For the weapon
// change, the counter lets only the third and the sixth step change the weapon, which makes two
// changes and so two casts.
TEST_F(Souls, AnElementIsCastByItsOwnTriggerOnly) {
    const struct {
        const char* condition;
        float value;
        std::function<void()> event;  // comes seven times in 5.6 s
    } kCases[] = {{"COOLTIME", 2, [] {}},
                  {"NORMAL_ATTACK", 2, [] { Bus::SendEvent(Bus::HeroActionEvent::Attack, 0); }},
                  {"WEAPON_CHANGE", 1, [count = 0]() mutable {
                       if (++count % 3 == 0) HeroEntity::OnWeaponChanged();
                   }}};
    for (const auto& [condition, value, event] : kCases) {
        TestTables::Change([&](GameSpec& spec) {
            spec.spec_pet_element[0] = {1, "DARKNESS", condition, value, "RANDOM_TARGET", 1, 100, 0, 0, 0};
        });
        SoulEntity& soul = Summon(2, 6, DARKNESS);
        // The cases share one fixture, so the blows of the case before must not be counted again.
        blows.clear();
        for (int i = 0; i < 7; i++) {
            event();
            Run(0.8);
        }
        // This row strikes one target per cast, so the blows on all units together are the casts.
        size_t casts = 0;
        for (const auto& [unit, taken] : blows) casts += taken.size();
        EXPECT_EQ(casts, 2u) << condition;
        // Otherwise this pet would go on casting beside the next case's one.
        soul.node->Destroy();
        Frame();
    }
}

// The hit comes after 2 s. Nothing may be cast up to 4.8 s, and by 5.2 s each dummy must have been
// struck once, so the cast falls 2.8 to 3.2 s after the hit. Had the wait run on from the
// summoning, it would have been over before the first check.
TEST_F(Souls, AHitOnTheHeroPostponesAnElementThatWaitsForCalm) {
    TestTables::Change([](GameSpec& spec) {
        spec.spec_pet_element[0] = {1, "DARKNESS", "NOT_DAMAGED_SEC", 2, "RANDOM_TARGET", 5, 100, 0, 0, 1};
    });
    Summon(2, 6, DARKNESS);
    Run(2);
    Bus::SendEvent(Bus::HeroActionEvent::Hit, 0);
    Run(2.8);
    EXPECT_TRUE(blows.empty());
    Run(0.4);
    for (const Entity* dummy : dummies) EXPECT_EQ(blows[dummy].size(), 1u);
}

}  // namespace
