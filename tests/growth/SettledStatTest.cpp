// Some stat sources scale by what others give, and each is computed only when it is told of a change. Neither the order
// in which that happens nor a forgotten notice must show: the hero fights with what the record holds.
#include "StageTest.h"
#include "cards/model/CardDeck.h"
#include "cards/model/CardUpgrade.h"
#include "data/spec/SpecDataManager.h"
#include "equipment/model/Forging.h"
#include "equipment/model/Smithy.h"
#include "equipment/model/Transcendence.h"
#include "equipment/model/Wearing.h"
#include "growth/model/Clovers.h"
#include "growth/model/Costumes.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/MasteryTree.h"
#include "growth/model/RelicRules.h"
#include "growth/model/TitleSystem.h"
#include "pets/model/PetTeam.h"
#include "pets/model/PetUpgrade.h"
#include "rules/HeroStatSystem.h"

// Compares the stats the game arrived at by its own notices with those of a full recalculation. A
// difference means that some source kept an old value.
class SettledStat : public StageTest {
protected:
    static HeroStatSystem& Stats() { return *HeroStatSystem::Instance.Get(); }

    // Leaves the stats recalculated, so whatever is to be checked about the game's own update has
    // to be read before this call.
    static void ExpectSettled() {
        HeroStatSystem& stats = Stats();
        // These must be copies, since the calls below overwrite the values they came from.
        const Stat cached = stats.CachedValue, shown = stats.HeroForceValue();
        // The sources come first and the sum last: UpdateCachedValue gathers what the others have
        // computed.
        stats.UpdateSystem();
        stats.petStatSystem.UpdateValue();
        stats.UpdateCachedValue(true);
        // Going field by field lets a failure name the stat that was out of date.
        for (const Field& stat : RecordOf<Stat>().fields) {
            EXPECT_EQ(NumberOf(cached, stat.name), NumberOf(stats.CachedValue, stat.name)) << stat.name;
            EXPECT_EQ(NumberOf(shown, stat.name), NumberOf(stats.HeroForceValue(), stat.name)) << stat.name;
        }
    }
};

// The sword carries a factor that scales what the relics give, so the relic source depends on the
// equipment source. The test checks that pair at the boot and again after a change in play.
TEST_F(SettledStat, AFactorCountsAtOnceAndAlreadyAtTheBoot) {
    TestTables::Change([](GameSpec& spec) {
        spec.spec_equipment[0].stat_key_1 = "relic_attack_damage_per_multiplier";  // the first sword
    });
    // Put into the save before the boot, so no event announces the relic; the boot itself has to
    // count it, together with the sword's factor.
    Saved().relicsDataSet.CreateRandomRelic();  // a tenth more attack
    Boot();
    EXPECT_GT(Stats().CachedValue.relic_attack_damage_per_multiplier, 1);
    ExpectSettled();

    Stats().DebugStat.relic_attack_damage_per_multiplier = 3;
    // This one call must reach the relic source too. That is checked before ExpectSettled, which
    // would refresh the source anyway.
    Stats().UpdateCachedValue(true);
    EXPECT_FLOAT_EQ(Stats().relicStatSystem.value.attack_damage_per,
                    0.1f * Stats().CachedValue.relic_attack_damage_per_multiplier);
    ExpectSettled();
}

// Runs one long session in which each action builds on those before it: a piece is worn before it
// is levelled, and levelled before its reset. Moving an entry can make a later one fail.
TEST_F(SettledStat, FollowsWhateverThePlayerChanges) {
    using enum CurrencyType;
    TestTables::Change([](GameSpec& spec) {
        // The pet actions below must visibly change the hero, and these rows decide how much an
        // ability gives.
        for (PetAbilitySpecData& row : spec.spec_pet_ability) row.stats_1 = 1000;
    });
    Saved().obscuredlevel = 30;
    BootAt(12, 1000);
    for (const CurrencyType currency : {GOLD, GEM, EQUIPMENT_STONE, REINFORCE_STONE, TRANSCENDENCE_DICE})
        Player::SetCurrency(currency, 1'000'000);
    // Returns the same object that went into the inventory, so the actions below work on what the
    // player owns and not on a copy.
    const auto gain = [](int series, int grade, int star = 0) {
        const auto item = std::make_shared<EquipmentItem>(series, grade, star);
        Player::GetEquipmentInventory().AddEquipment(item, "test", "gift");
        return item;
    };
    constexpr int kSword = 1, kHelmet = 13, kRing = 25;
    const auto sword = gain(kSword, 2), ring = gain(kRing, EquipmentItem::MAX_GRADE, 4);
    // With the first sword this makes four alike; the three spare ones are there for the merge.
    for (int i = 0; i < 3; i++) gain(kSword, 2);
    // The helmets are not worn. They are there for the smithy's bonus, which is released for a
    // whole type of equipment.
    for (int series = 0; series < 3; series++) gain(kHelmet + series, EquipmentItem::MAX_GRADE)->SetLevel(10);
    // Worn in advance, so that changing its lines and taking it off both show on the hero.
    Equipment::Wear(ring, 0);
    std::vector<std::shared_ptr<MonsterCard>> cards;
    std::vector<std::shared_ptr<Pet>> pets;
    // Only the first card and the first pet are ever put on; the three others of each kind are
    // there for the upgrades.
    for (int i = 0; i < 4; i++) {
        Player::AddMonsterCard(cards.emplace_back(std::make_shared<MonsterCard>(1, 2, 1)), "", "");
        Player::AddPet(pets.emplace_back(std::make_shared<Pet>(3, 3, 0)), "", "");
    }

    // An action reports whether it took place. Calls whose result is not used are followed by ",
    // true", so for them only the change in the stats counts.
    const struct {
        const char* what;
        std::function<bool()> act;
    } actions[] = {
        {"a piece is put on", [&] { return Equipment::Wear(sword, 0); }},
        {"its level", [&] { return Equipment::LevelUp(*sword); }},
        {"its merge", [&] { return Equipment::Merge(sword, Equipment::ChooseMaterials(*sword)); }},
        {"its reset", [&] { return Equipment::ResetLevel(*sword); }},
        {"its lines", [&] { return Equipment::ChangeStat(*ring); }},
        {"it is taken off", [&] { return Equipment::TakeOff(ring); }},
        {"the smithy's bonus", [] { return Equipment::ReleaseStat({eEquipType::Helmet}) != 0; }},
        {"another preset", [] { return Equipment::SwitchPreset(2), true; }},
        {"a card is put on", [&] { return Player::TryEquipMonsterCard(*cards[0], 2, 1); }},
        {"its stars", [&] { return Cards::Upgrade(cards[0]); }},
        {"another deck", [] { return Cards::ChangePreset(2), true; }},
        {"the first one again", [] { return Cards::ChangePreset(1), true; }},
        {"it is taken off", [&] { return Player::TryUnequipMonsterCard(*cards[0], 1); }},
        {"a pet is put on", [&] { return Pets::Equip(*pets[0], 1, 1); }},
        {"its grade", [&] { return Pets::Upgrade(pets[0]); }},
        {"another team", [] { return Pets::ChangePreset(2), true; }},
        {"the first one again", [] { return Pets::ChangePreset(1), true; }},
        {"it is taken off", [&] { return Pets::UnEquip(*pets[0], 1), true; }},
        {"a relic", [] { return RelicRules::Draw() != nullptr; }},
        {"its level", [] { return RelicRules::LevelUp(*Record().relicsDataSet.relicDatas[0]); }},
        {"the relics' reset", RelicRules::ResetLevel},
        {"a mastery", [] { return MasteryTree::LevelUp(*MasteryTree::NodesOf(1)[0]); }},
        {"the masteries' reset", MasteryTree::Reset},
        {"training", [] { return Player::TryLevelUpReinforceData("attack_damage", GOLD); }},
        {"lasting training", [] { return Player::TryRebirthLevelUpReinforceData("hp", REINFORCE_STONE); }},
        {"its reset", [] { return Record().reinforceDataSet.TryReset(); }},
        {"a costume", [] { return Costumes::Buy(*SpecDataManager::GetSkinSpecData(2), false); }},
        {"a title", [] { return TitleSystem::TryAddTitle(3); }},
        {"a proficiency",
         [] {
             // Level 4 with all the experience it needs: the single AddExp must carry it to 5, and
             // a rise in level is what changes the stats.
             WeaponProficiency& sword = Player::GetWeaponProficiency(eWeaponClass::Greatsword);
             sword.level = 4;
             sword.exp = sword.GetNeedExp();
             sword.AddExp();
             return sword.level == 5;
         }},
        {"a clover", [] { return Clovers::ActivateBuff(0), true; }},
        {"a VIP level", [] { return Record().vipInfo.AddPoint(100'000, "", "", false), Player::GetVipLevel() > 0; }},
    };
    for (const auto& [what, act] : actions) {
        SCOPED_TRACE(what);
        // Both values are kept because an action may show in only one of them; a change in either
        // is enough below.
        const Stat before = Stats().CachedValue, shown = Stats().HeroForceValue();
        EXPECT_TRUE(act());
        Wait(2);  // the host and the HUD look each second
        // Without this an action that did nothing would pass, as unchanged stats are settled too.
        // It stands before ExpectSettled so that only the game's own update can satisfy it.
        EXPECT_TRUE(Stats().CachedValue != before || Stats().HeroForceValue() != shown) << "the hero is as before";
        ExpectSettled();
    }
}
