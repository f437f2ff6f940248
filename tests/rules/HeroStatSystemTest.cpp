/*
 * Tests how HeroStatSystem turns many small stat systems into three results: the cached stat used
 * in the fight, the power number, and the preview for a weapon. A test changes a source, tells the
 * system concerned, and reads the cache through Rebuilt, which recalculates only when a change is
 * pending. Power and preview are worked out from sources of their own, so a change may reach one
 * result and not another. The last tests watch when the power display is told to refresh and
 * whether everything follows a new or reloaded record.
 */
#include "core/Timer.h"
#include "growth/model/Clovers.h"
#include "rules/HeroStatSystem.h"
#include "rules/RulesTest.h"

class HeroStats : public RulesTest {
protected:
    // The forced update fills the cache, so a test starts with no change pending.
    HeroStats() {
        stats.UpdateSystem();
        stats.UpdateCachedValue(true);
    }
    // Doesn't force a rebuild, so tests can see when one is skipped. The reference shows the live
    // cache: copy the Stat to compare it after a later update.
    const Stat& Rebuilt() {
        stats.UpdateCachedValue(false);
        return Bonus::Cached();
    }
    // Five pieces but no weapon; the set needs one as well.
    void WearArmor(int grade) {
        for (const int series : {kHelmet, kArmor, kShoes, kNecklace, kRing}) Wear(series, grade);
    }

    HeroStatSystem stats;
};

TEST_F(HeroStats, ABareHeroHasTheBaseStat) {
    // A new hero already carries a weapon worth 20 attack, which would hide the base of 50.
    Inventory().EmptySlots();
    Inventory().UpdateEquipments();
    EXPECT_EQ(Rebuilt(), (Stat{.attack_damage = 50,
                               .attack_speed = 30,
                               .hp = 1000,
                               .hp_recover_rate = 5,
                               .critical_rate = 1,
                               .critical_power = 125,
                               .move_speed = 5}));
    EXPECT_EQ(stats.GetHeroForce(), 542);
    EXPECT_EQ(HeroStatSystem::LastHeroForce, 542);
}

TEST_F(HeroStats, PowerWeighsEveryFightingStat) {
    // Chosen so that the totals come out round. Attack is 50 + 20 from the weapon + 930 = 1000, or
    // 1500 with attack_damage_per; hp is 1000 + 9000 = 10,000, or 12,500 with hp_per.
    stats.titleStatSystem.value = {.attack_damage = 930,
                                   .attack_speed = 270,
                                   .defense = 1500,
                                   .hp = 9000,
                                   .hp_recover_rate = 4995,
                                   .hp_recover_rate_per = 1,
                                   .skill_damage = 50,
                                   .critical_rate = 24,
                                   .critical_power = 75,
                                   .skill_cooltime_reduce = 75,
                                   .attack_damage_per = 0.5f,
                                   .defense_per = 0.5f,
                                   .hp_per = 0.25f};
    // 12500 * 2 * 1.1 / 10 for defence, 1.5 * 1500 * 2 * 2 * 1.5 for offence
    EXPECT_EQ(stats.GetHeroForce(), 3.5 * (2750 + 13'500));
}

TEST_F(HeroStats, EachSumHasItsOwnSources) {
    // Says which sums each source enters, one letter for each sum. A source added to
    // HeroStatSystem needs a row here.
    const struct {
        const char* name;
        Stat& value;
        std::string_view sums;  // Final, Independent, pOwer, preView
    } sources[] = {
        {"mastery", stats.masteryStatSystem.value, "FIOV"},
        {"relic", stats.relicStatSystem.value, "FI"},  // the other two compute it for their weapon: below
        {"skin", stats.skinStatSystem.value, "FIOV"},
        {"training", stats.reinforceStatSystem.value, "FIOV"},
        {"vip", stats.vipStatSystem.value, "FIOV"},
        {"dungeon", stats.dungeonStatSystem.value, "FOV"},
        {"proficiency", stats.weaponProficiencyStatSystem.value, "FOV"},
        {"set", stats.equipmentBuffSystem.value, "FOV"},
        {"cards", stats.monsterCardSystem.value, "FOV"},
        {"clover", stats.cloverStatSystem.value, "FOV"},
        {"title", stats.titleStatSystem.value, "FO"},
        {"buff", stats.buffStatSystem.value, "FV"},
        {"pet", stats.petStatSystem.value, "OV"},
        {"paid", stats.paidStatSystem.value, "F"},
        {"debug", stats.DebugStat, "F"},
    };
    for (const auto& [name, value, sums] : sources) {
        // Nothing else gives defence here, so a sum shows 1 if it includes the source and 0 if
        // not. A source counted twice would print its letter twice.
        value.defense = 1;
        const auto mark = [](const Stat& sum, char letter) { return std::string(size_t(sum.defense), letter); };
        EXPECT_EQ(mark(stats.Value(), 'F') + mark(stats.IndependentStat(), 'I') + mark(stats.HeroForceValue(), 'O') +
                      mark(stats.GetStatPreview(0), 'V'),
                  sums)
            << name;
        // Back to zero, or the next row would show this source too.
        value.defense = 0;
    }
    // Power and preview take the relic from the bonus lookup, not from relicStatSystem.value, so
    // it is given to them that way.
    const BonusTable bonuses({.relics = {{Relic::Defense, 1}}});
    EXPECT_EQ(stats.HeroForceValue().defense, 1);
    EXPECT_EQ(stats.GetStatPreview(0).defense, 1);
}

TEST_F(HeroStats, ItemsShowInStatPowerAndPreviewAndLookingChangesNothing) {
    Wear(kBow, 3, 1);
    Wear(kHelmet, 2);
    EXPECT_EQ(Bonus::Cached().hp, 1000);  // until the next rebuild
    const Stat fighting = Rebuilt();
    EXPECT_EQ(fighting.attack_damage, 50 + 20);
    EXPECT_EQ(fighting.hp, 1400);

    stats.selectedWeaponIndex = 1;
    EXPECT_EQ(stats.GetStatPreview(1).attack_damage, 50 + 60);
    // The weapon in slot 0 is in hand, so its preview must equal the stat of the fight.
    EXPECT_EQ(stats.GetStatPreview(0), fighting);
    EXPECT_EQ(stats.GetHeroForce(), 3.5 * (140 + 144));  // with both weapons
    EXPECT_THROW(stats.GetStatPreview(2), std::out_of_range);
    // A forced rebuild after all the looking: a preview that left something behind in the sources
    // would show here.
    stats.UpdateCachedValue(true);
    EXPECT_EQ(stats.CachedValue, fighting);

    Player::SetWeaponIndex(1);
    // The new weapon reaches the cache only after the equipment sum has been made again.
    stats.UpdateEquipmentStatSystem();
    EXPECT_EQ(Rebuilt().attack_damage, 50 + 60);
}

TEST_F(HeroStats, TheCacheIsRebuiltOnceForAChangeHoweverOftenItIsTold) {
    // DebugStat is written without telling anyone, so its value enters the cache only when
    // something else causes a rebuild.
    stats.DebugStat.defense = 7;  // tells whether it was rebuilt
    Inventory().UpdateEquipments();
    stats.petStatSystem.value.hp = 1;
    stats.petStatSystem.StatSystem::UpdateValue();
    // Neither of the two calls above led to a rebuild: the 7 is still missing.
    EXPECT_EQ(Rebuilt().defense, 0);

    Player::Weapon1()->LevelUp();
    Inventory().UpdateEquipments();
    stats.UpdateEquipmentStatSystem();
    // The level adds 2 to the attack of 70, and this rebuild takes in the 7 as well.
    EXPECT_EQ(Rebuilt().attack_damage, 72);
    stats.DebugStat.defense = 8;
    // Told twice, but the first rebuild used up the change, so the 8 stays out.
    EXPECT_EQ(Rebuilt().defense, 7);
}

TEST_F(HeroStats, TopItemsAndTheSmithyAddToTheEquipment) {
    const BonusTable bonuses({.relics = {{Relic::AttackPerTopEquipment, 5}}});
    // Set before the items are worn, because wearing them is what makes the equipment sum anew.
    Record().smithyDataSet.SmithyStat.defense = 100;
    Wear(kBow, 6, 1);
    Wear(kHelmet, 5);
    Wear(kNecklace, 5);
    Wear(kShoes, 4);
    // Three items at 5 percent: the bow of grade 6 in the second slot, the helmet and the
    // necklace. The shoes of grade 4 don't count.
    EXPECT_FLOAT_EQ(stats.equipmentStatSystem.value.attack_damage_per, 0.15f);
    EXPECT_EQ(stats.equipmentStatSystem.value.defense, 100);
}

TEST_F(HeroStats, TheSetHasTheLowestGradeOfTheBetterWeaponAndTheArmor) {
    const EquipmentBuffSystem& set = stats.equipmentBuffSystem;
    WearArmor(6);
    // The armor is grade 6, but the weapon in hand is grade 1, and the lowest decides.
    EXPECT_EQ(set.Grade, 1);
    EXPECT_EQ(Rebuilt().critical_rate, 1);

    Wear(kBow, 6, 1);  // not in hand, so nothing but the set changes
    EXPECT_EQ(set.Grade, 6);
    // The percentage is written as a sum of two products because the comparison is exact; 0.7f
    // might differ in the last bit.
    EXPECT_EQ(set.value, (Stat{.skill_damage = 10,
                               .critical_rate = 3,
                               .critical_power = 50,
                               .attack_damage_per = 20 * 0.01f + 50 * 0.01f}));
    EXPECT_EQ(Rebuilt().critical_rate, 4);

    Wear(kArmor, 5);
    EXPECT_EQ(set.Grade, 5);
    Inventory().TryUnEquipItem(eEquipType::Rings, 0);
    // One empty place ends the set, whatever the other pieces are.
    EXPECT_EQ(set.Grade, 0);
    EXPECT_EQ(set.value, Stat::zero);
    Inventory().EmptySlots();
    WearArmor(6);
    // A full set of armor without any weapon is no set either.
    EXPECT_EQ(set.Grade, 0);
}

TEST_F(HeroStats, BuffsChangeTheFightButNotThePower) {
    const int64_t power = stats.GetHeroForce();
    stats.CachedValue.buff_cnt_damage_per = 25;
    hero.buffs = {.buffCnt = 2, .damagePerNesting = 0.125f, .damagePerBuff = 0.25f, .atkSpeedNesting = 0.5f};
    using enum eCCType;
    hero.carried = {GimmickAtk, GimmickAtkSpd, GimmickCool, GimmickCriPer, GimmickSkillDmg, Stun};
    BuffStatSystem::OnUpdateBuffStats();
    EXPECT_EQ(stats.buffStatSystem.value, (Stat{.attack_speed = 100,
                                                .skill_damage = 30,
                                                .critical_rate = 20,
                                                .skill_cooltime_reduce = 50,
                                                .attack_damage_per = 1.875f}));
    EXPECT_EQ(Rebuilt().attack_speed, 130);
    // Attack speed rose from 30 to 130 in the fight, but the power sum leaves buffs out.
    EXPECT_EQ(stats.GetHeroForce(), power);

    hero.buffs = {};
    hero.carried = {};
    BuffStatSystem::OnUpdateBuffStats();
    EXPECT_EQ(Rebuilt().attack_speed, 30);
}

TEST_F(HeroStats, AScrollFloorBuffsItsTwoWeaponClasses) {
    std::vector<bool> locks;
    DungeonStatSystem::OnBuffsLocked.Add(&stats, [&](bool locked) { locks.push_back(locked); });
    const EnhanceDungeonData floor{.buff1 = 9, .buff2 = 9, .buff3 = 1, .weapon1 = 2, .weapon2 = 4};
    hero.floor = &floor;
    DungeonStatSystem::OnUpdateDungeonStats();
    // The weapon in hand is of neither class, so the floor's buffs are locked and give nothing.
    EXPECT_EQ(stats.dungeonStatSystem.value, Stat::zero);

    hero.weaponClass = eWeaponClass::Staff;
    DungeonStatSystem::OnUpdateDungeonStats();
    EXPECT_EQ(stats.dungeonStatSystem.value, (Stat{.hp = 6000, .attack_damage_per = 0.5f}));
    EXPECT_EQ(Rebuilt().hp, 7000);

    // The hero holds a pointer to the local floor, so leaving means clearing it.
    hero.floor = nullptr;
    DungeonStatSystem::OnUpdateDungeonStats();
    EXPECT_EQ(Rebuilt().hp, 1000);
    // Locked with the first weapon, unlocked with the staff; leaving the floor reports nothing
    // more.
    EXPECT_EQ(locks, std::vector({true, false}));
}

TEST_F(HeroStats, PackagesCountFromTheirPurchaseToTheirEnd) {
    GamePlayData& play = Record().gamePlayData;
    play.SetGrowUpPackageTime(Timer::Time().AddSeconds(60).Text());
    EXPECT_EQ(Rebuilt().stage_gold_add_per, 100);
    Clock::Sleep(61);
    // Ends the package once its time is over; the rebuild after it drops the bonus.
    play.CheckGrowUpPackageTime();
    EXPECT_EQ(Rebuilt().stage_gold_add_per, 0);

    Record().shopProduct.AddFreeAdsTime(60);
    EXPECT_EQ(Rebuilt().ad_remove, 1);
    // ad_remove is added to the cache alone and is no part of the sum.
    EXPECT_EQ(stats.Value().ad_remove, 0);
    Clock::Sleep(61);
    // No check is called this time: the update itself notices that the time has run out.
    EXPECT_EQ(Rebuilt().ad_remove, 0);
}

TEST_F(HeroStats, ABurstOfChangesEndsInOneLaterRefresh) {
    int refreshes = 0;
    HeroStatSystem::OnUpdatePowerUI.Add(&stats, [&] { refreshes++; });
    // Lets refreshes left over from the setup pass before counting.
    Run(1);
    WearArmor(1);
    // Five pieces were put on. The first change refreshes at once, and the other four wait and
    // share a single refresh.
    EXPECT_EQ(refreshes, 1);
    Run(1);
    EXPECT_EQ(refreshes, 2);
}

TEST_F(HeroStats, ThePowerDisplayFollowsTheWeaponThatIsNotInHand) {
    Run(1);
    int refreshes = 0;
    HeroStatSystem::OnUpdatePowerUI.Add(&stats, [&] { refreshes++; });
    Wear(kBow, 3, 1);
    Run(1);
    // Power counts both weapons, so the display has to follow the second slot too. How many
    // refreshes it takes is left open.
    EXPECT_GT(refreshes, 0);
}

TEST_F(HeroStats, ThePowerDisplayFollowsCloversAndScrollFloors) {
    Run(1);
    int refreshes = 0;
    HeroStatSystem::OnUpdatePowerUI.Add(&stats, [&] { refreshes++; });
    CloverStatSystem::OnUpdateCloverStats();
    // Told without a change, so the display is left alone.
    EXPECT_EQ(refreshes, 0);
    Clovers::ActivateBuff(0);
    CloverStatSystem::OnUpdateCloverStats();
    EXPECT_EQ(refreshes, 1);
    // Lets the pause after a refresh pass, or the next one would come late and miss the count
    // below.
    Run(1);
    stats.dungeonStatSystem.OnBuff(9);
    stats.dungeonStatSystem.StatSystem::UpdateValue();
    EXPECT_EQ(refreshes, 2);
}

TEST_F(HeroStats, FollowsARecordThatIsLoadedOrMadeLater) {
    WearArmor(2);
    Wear(kSword, 2);
    Inventory().SavePresets();
    const Stat saved = Rebuilt();
    Player::Save();

    Player::CreateNewPlayerData();
    // The systems still hold what they read from the old record; this makes them read the new one.
    stats.UpdateSystem();
    EXPECT_EQ(Rebuilt().attack_damage, 70);
    EXPECT_EQ(stats.equipmentBuffSystem.Grade, 0);

    Restart();
    stats.UpdateSystem();
    // The saved items come back with the record, and with them the same stat to the last field.
    EXPECT_EQ(Rebuilt(), saved);
}
