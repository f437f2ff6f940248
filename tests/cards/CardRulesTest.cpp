/*
 * Tries the rules of the cards on a real player record: equipping, synergies, keys from stages,
 * summons, mileage, slots and upgrades by hand or in bulk. The tests gain cards, call Cards,
 * Player or MonsterCardSystem, and compare the held cards, the currencies, the alerts and the
 * totals in `stats`. Expected attack follows the tests' tables, ten times the grade plus the star.
 * A few tests at the end go through the card window by taps, to see that it keeps up with the same
 * rules.
 */
#include <gmock/gmock.h>

#include "BonusTable.h"
#include "WindowTest.h"
#include "cards/model/CardSummon.h"
#include "cards/model/CardUpgrade.h"
#include "data/Announce.h"
#include "rules/HeroStatSystem.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using testing::UnorderedElementsAre;

namespace {

// A card type whose third line the tests rewrite; that line works only from slot 1.
constexpr int kLeader = 10;

class CardRules : public PlayerTest {
protected:
    CardRules() {
        Announce::OnAlert.Add(&stats, [this](std::string_view key, bool, float) { alerts.emplace_back(key); });
        // Alerts pile up over a test, while `shown` keeps just the last showing.
        Announce::OnReward.Add(&stats, [this](const RewardShowing& showing) { shown = showing.rewards; });
    }

    // Answers the last of them.
    static Cards::CardPtr Gain(int type, int grade, int star, int count = 1) {
        for (int i = 0; i < count; i++)
            Player::AddMonsterCard(std::make_shared<MonsterCard>(type, grade, star), "", "");
        return Player::GetMonsterCards().back();
    }
    static void Equip(const Cards::CardPtr& card, int slot, int preset = 1) {
        ASSERT_TRUE(Player::TryEquipMonsterCard(*card, slot, preset));
    }
    static std::vector<std::string> Held() {
        std::vector<std::string> keys;
        for (const auto& card : Player::GetMonsterCards()) keys.push_back(card->DicId());
        return keys;
    }
    static void SetThirdLine(int type, const char* key, float value) {
        TestTables::Change([&](GameSpec& spec) {
            // Changes the rows of each grade and star of the type, so the line holds after an
            // upgrade as well.
            for (auto& row : spec.spec_monster_card)
                if (row.monster_type == type) std::tie(row.stat_key_3, row.stat_value_3) = std::pair(key, value);
        });
    }
    const Stat& Total() const { return stats.monsterCardSystem.value; }

    HeroStatSystem stats;
    std::vector<std::string> alerts;
    std::vector<RewardData> shown;
};

TEST_F(CardRules, ALeadersThirdLineCountsOnlyInItsSlot) {
    SetThirdLine(kLeader, "relic_attack_damage_per_multiplier", 1.5f);
    const auto leader = Gain(kLeader, 1, 1);
    Equip(leader, 2);
    EXPECT_EQ(Total().attack_damage, 11);
    EXPECT_EQ(Total().relic_attack_damage_per_multiplier, 0);
    // Moves the card instead of adding it a second time: attack stays at 11 and does not become
    // 22.
    Equip(leader, 1);
    EXPECT_EQ(Total().attack_damage, 11);
    EXPECT_EQ(Total().relic_attack_damage_per_multiplier, 1.5f);
}

TEST_F(CardRules, SynergiesOfTheActivePresetAwakenSkillsAndAreas) {
    SetThirdLine(kLeader, "bonus_synergy_area_2", 1);
    Equip(Gain(1, 5, 1), 2);  // the greatsword twice, and the first area
    EXPECT_TRUE(Bonus::HasCardVariant(0));
    EXPECT_FALSE(Bonus::HasCardVariant(1));
    EXPECT_FALSE(Bonus::CardArea(eSynergy::area_2));
    Equip(Gain(5, 5, 1), 3);
    // The leader's third line lends the one count that the second area still lacks.
    Equip(Gain(kLeader, 1, 1), 1);
    EXPECT_TRUE(Bonus::HasCardVariant(1));
    EXPECT_EQ(Bonus::CardArea(eSynergy::area_2).value, 5);

    // Preset 2 is empty, so bonuses and totals fall away, while the counts of preset 1 can still
    // be asked for: two cards with the greatsword twice each make 4.
    Cards::ChangePreset(2);
    EXPECT_FALSE(Bonus::HasCardVariant(0));
    EXPECT_EQ(Total().attack_damage, 0);
    EXPECT_EQ(MonsterCardSystem::GetMonsterCardSynergyCount(int(eSynergy::sword), 1), 4);

    // A fresh system has no earlier count to compare with. LastCount must start at 4, or the start
    // of the game would look like a rise from 0 to 4.
    MonsterCardSystem justStarted;
    justStarted.UpdateSynergies(1);
    EXPECT_EQ(justStarted.GetSynergyDic(1)[int(eSynergy::sword)].LastCount, 4) << "the first count is no rise";
}

TEST_F(CardRules, RelicsSetsAndAreasAddAttackForWhatTheyCount) {
    BonusTable bonuses;
    for (const int grade : {3, 4, 5}) Equip(Gain(grade, grade, 1), grade);
    bonuses.relics[Relic::AttackPerTopCard] = 2;
    bonuses.cardSets[eMonsterCardSetBuff::pet_sss_amount_dmg_up] = {3, 5};
    bonuses.cardSets[eMonsterCardSetBuff::weapon_synergy_bow_staff_dmg_up] = {50, 0};  // neither is carried
    bonuses.synergies[eSynergy::area_4] = 4;                                           // none of the pets fights
    // The table of bonuses was changed directly, which sets off no new count; the pets below do
    // that by being added.
    MonsterCardSystem::Recompute();
    EXPECT_NEAR(Total().attack_damage_per, 0.04, 1e-6);
    // Seven pets at 3 percent would give 0.21, but the 5 beside the 3 caps the count, so 0.15
    // comes on top.
    for (int pet = 0; pet < 7; pet++) Player::AddPet(std::make_shared<Pet>(1, Pet::MAX_GRADE, 1), "", "");
    EXPECT_NEAR(Total().attack_damage_per, 0.04 + 0.15, 1e-6) << "each counts from the moment it is given";
}

TEST_F(CardRules, StagesPayKeysOnceAndBeyondTheTableEveryHundred) {
    using Keys = std::array<uint64_t, 3>;
    // The stage left behind does not pay again, the one reached does: 40 to 120 passes 50 and 100,
    // while 50 to 100 pays for 100 alone. Past the table, 260 to 450 meets 350 and 450 at 30 keys
    // each, and 250 to 349 meets none.
    for (const auto& [from, to, keys] : {std::tuple(40u, 120u, Keys{30, 30, 0}),
                                         {50, 100, {0, 30, 0}},
                                         {140, 260, {0, 0, 60}},
                                         {250, 349, {0, 0, 0}},
                                         {260, 450, {0, 0, 60}}})
        EXPECT_EQ(MonsterCardSystem::OnUpdateNowBest(from, to, false)->GetKeys(), keys) << from;
    // With false as the last argument the keys are only worked out, so none of the calls above has
    // paid.
    EXPECT_EQ(Player::GetCurrency(CurrencyType::CARD_POINT_1), 0u);

    BonusTable bonuses;
    bonuses.relics[Relic::CardPoints1] = 100;
    bonuses.skinSkills[SkinSkill::KeysOfFirstLands] = 50;
    // The skin's 50 percent turns 30 into 45; the relic is left out until the keys are paid.
    EXPECT_EQ(MonsterCardSystem::OnUpdateNowBest(49, 50, false)->GetKeys()[0], 45u) << "luck only adds to a preview";
    MonsterCardSystem::OnUpdateNowBest(49, 50, true);
    // Now the relic's 100 percent counts too: 30 + 15 + 30 = 75.
    EXPECT_EQ(Player::GetCurrency(CurrencyType::CARD_POINT_1), 75u);
}

TEST_F(CardRules, ASummonTakesKeysOnlyWithItsCards) {
    // A copy, since its probability is spoilt further down.
    MonsterCardPack pack = CardOptions::Packs().at(2);
    Player::AddCardPoint3(249);
    // Twenty cards cost 200 of the 249 keys. The 49 left are too few for the next summon, which
    // has to end in an alert and not in cards.
    EXPECT_THAT(Cards::SummonMonsterCard(pack, 2), SizeIs(20));
    for (const auto& card : Player::GetMonsterCards()) EXPECT_THAT(card->grade, testing::AnyOf(3, 4));
    EXPECT_THAT(Cards::SummonMonsterCard(pack, 1), IsEmpty());
    EXPECT_THAT(alerts, ElementsAre("moster_card_temporary_029"));
    // No odds are found for 99, so no cards come, and the 49 keys must still be there afterwards.
    pack.probability = 99;
    EXPECT_THAT(Cards::SummonMonsterCard(pack, 0), IsEmpty());

    EXPECT_THAT(Held(), SizeIs(20));
    EXPECT_EQ(Player::GetCurrency(CurrencyType::CARD_POINT_3), 49u);
    EXPECT_EQ(Player::GetMonsterCardMileage(), 200);
}

TEST_F(CardRules, MileagePaysLevelByLevelAndRepeatsTheLast) {
    // The levels cost 10, 20 and 30, and the last price repeats. That pays for four claims, and
    // the 29 left are one short of a fifth.
    Player::AddMonsterCardMileage(10 + 20 + 30 + 30 + 29);
    const uint64_t gems = Player::GetCurrency(CurrencyType::GEM);
    for (int claim = 0; claim < 4; claim++) EXPECT_TRUE(Cards::ClaimMileage());
    EXPECT_FALSE(Cards::ClaimMileage());
    EXPECT_EQ(Player::GetMonsterCardMileage(), 29);
    EXPECT_EQ(Player::GetMonsterCardMileageLevel(), 3);
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GEM), gems + 100);
    EXPECT_THAT(Held(), ElementsAre("1_5_1", testing::HasSubstr("_4_"), testing::HasSubstr("_4_")));
}

TEST_F(CardRules, SlotsAreBoughtInTheirOrderAndStayOpen) {
    Player::SetCurrency(CurrencyType::GEM, 1400);
    EXPECT_FALSE(Cards::PurchaseSlot(4));
    EXPECT_TRUE(Cards::PurchaseSlot(3));
    // Buying an open slot again succeeds without a price: 1400 - 500 = 900 is still there at the
    // end. That is too little for slot 4, hence the second alert.
    EXPECT_TRUE(Cards::PurchaseSlot(3));
    EXPECT_FALSE(Cards::PurchaseSlot(4));
    EXPECT_THAT(alerts, ElementsAre("need_to_unlock_previous_slot", "alert_4"));
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GEM), 900u);
    EXPECT_FALSE(Cards::Slot(3).Locked());
}

TEST_F(CardRules, ASlotOpensAtItsStage) {
    for (const auto& [stage, locked] : {std::pair(299u, true), {300u, false}}) {
        Player::SetStageCheat(stage);
        Cards::CheckMonsterCardSlots();
        EXPECT_EQ(Cards::Slot(5).Locked(), locked) << stage;
    }
}

TEST_F(CardRules, AnUpgradeByHandTakesItsMaterialsOutOfEveryPreset) {
    // Two cards with the same key; one material is too few, and the first attempt must leave both
    // as they are.
    const auto card = Gain(1, 1, 3), material = Gain(1, 1, 3);
    for (int preset = 2; preset <= 7; preset++) Equip(material, 2, preset);
    Equip(card, 2);
    EXPECT_FALSE(Cards::Upgrade(card));
    // Now three materials stand beside the card. They are used up, the one worn in presets 2 to 7
    // among them, and a single 1_2_1 remains.
    Gain(1, 1, 3, 2);
    EXPECT_TRUE(Cards::Upgrade(card));
    EXPECT_THAT(Held(), ElementsAre("1_2_1"));
    EXPECT_EQ(Total().attack_damage, 21);
    // A slot that kept the uid of a used card would point at nothing, so each must be back at 0.
    for (int preset = 2; preset <= 7; preset++) EXPECT_THAT(*Player::GetMonsterCardPreset(preset), testing::Each(0));
}

TEST_F(CardRules, AnSssCardGainsStarsFromSsCardsAndNeverForFree) {
    const auto card = Gain(1, 6, 1);
    // The four SS cards are gained here as material. They cannot rise themselves, since the type
    // already has its SSS card.
    EXPECT_FALSE(Cards::Upgrade(Gain(1, 5, 3, 4)));
    TestTables::SetOption("SSS_CARD_STAR_UP_NEED_COUNT_1", 2);
    // A need of 0 is refused rather than taken as a free star, so just the first upgrade uses two
    // of the four cards.
    TestTables::SetOption("SSS_CARD_STAR_UP_NEED_COUNT_2", 0);
    EXPECT_TRUE(Cards::Upgrade(card));
    EXPECT_FALSE(Cards::Upgrade(card));
    EXPECT_THAT(Held(), ElementsAre("1_6_2", "1_5_3", "1_5_3"));
}

TEST_F(CardRules, TheAutomaticUpgradeRaisesAgainButSparesThePresetAndWhatIsFilteredOut) {
    // Each step turns four equal cards into one, so 16 become four of star 2 and then one of star
    // 3.
    Gain(1, 1, 1, 16);
    const auto worn = Gain(5, 1, 1, 5);
    Equip(worn, 2);
    Gain(2, 1, 1, 4);  // a bow card
    // Of these eight, four make the one SSS card the type may have; the other four have nowhere to
    // go and stay.
    Gain(9, 5, 3, 8);
    EXPECT_TRUE(Cards::AutoUpgrade({.weapon = int(eSynergy::sword)}, 1));
    EXPECT_THAT(Held(), UnorderedElementsAre("1_1_3", "5_1_2", "5_1_1", "2_1_1", "2_1_1", "2_1_1", "2_1_1", "9_6_1",
                                             "9_5_3", "9_5_3", "9_5_3", "9_5_3"));
    // The worn card itself has risen, and the other four of its type gave the three materials and
    // the one left over.
    EXPECT_EQ(worn->star, 2);
    EXPECT_THAT(shown, SizeIs(3));
    EXPECT_FALSE(Cards::AutoUpgrade({.weapon = int(eSynergy::sword)}, 1));
}

TEST_F(CardRules, TheAutomaticUpgradeSparesThePresetWhenACardOfAnotherOneComesFirst) {
    // These three come first in the list and one is worn in preset 4. The four cards below make a
    // fourth of star 2, and all of them then join into one of star 3. That one must be the card
    // worn in preset 3, the preset asked for.
    Equip(Gain(1, 1, 2, 3), 2, 4);
    const auto worn = Gain(1, 1, 1, 4);
    Equip(worn, 2, 3);
    EXPECT_TRUE(Cards::AutoUpgrade({}, 3));
    EXPECT_THAT(Player::GetMonsterCards(), testing::Contains(worn));
}

TEST_F(CardRules, TheListPutsThePresetFirstAndHidesWhatTheTablesDoNotKnow) {
    const auto low = Gain(1, 2, 1), late = Gain(5, 3, 2), early = Gain(3, 3, 2), high = Gain(2, 5, 3);
    // The type is changed after the gain, as if a later table had dropped it. The list leaves the
    // card out, but saving and loading must keep it.
    Gain(4, 1, 1)->monsterType = 99;
    Equip(low, 2);
    // The worn card leads in spite of its low grade; then grade decides, and between equals the
    // lower type, though `late` was gained earlier.
    EXPECT_THAT(Cards::Sort({}, 1), ElementsAre(low, high, early, late));
    EXPECT_THAT(Cards::Sort({int(eSynergy::sword), int(eSynergy::area_6)}, 1), ElementsAre(late));
    Player::Save();
    Restart();
    EXPECT_THAT(Held(), SizeIs(5));
}

using CardWindow = WindowTest;

TEST_F(CardWindow, ABoughtSlotOpensAndTheNextOneIsForSale) {
    Player::GetOption().monsterCardOpened = true;
    Player::SetCurrency(CurrencyType::GEM, 500);
    Open(PopupType::MonsterCard);
    // Slot 3 takes all 500 gems; the price read afterwards belongs to the slot after it.
    Play("tap tabInventory\nrun 1\ntap monsterCardSlotUIs 3\nrun 1\ntap purchaseButton\nrun 1");
    EXPECT_EQ(TextOf("priceText"), "1,000");
}

TEST_F(CardWindow, ACardWhoseLastStarLeadsNowhereSaysWhy) {
    Player::GetOption().monsterCardOpened = true;
    for (const int grade : {6, 5, 5, 5, 5}) Player::AddMonsterCard(std::make_shared<MonsterCard>(1, grade, 2), "", "");
    Open(PopupType::MonsterCard);
    // Four cards of 5_2 stand beside the SSS card. Three are used to bring one to 5_3, from where
    // the SSS card bars the way, so the upgrade window closes by itself.
    Play("tap tabInventory\nrun 1\ntap card 2\nrun 1\ntap upgradeButton\nrun 1");
    EXPECT_FALSE(Visible("cautionPopup"));
    Play("tap MonsterCardUpgrade/upgradeButton\nrun 1");
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::MonsterCardUpgrade));
    TapBehindWindows();
    EXPECT_TRUE(Visible("cautionPopup")) << "the tap was meant for the window that has just closed by itself";
}

TEST_F(CardWindow, ShowsNoCardThatWasTakenOffOrUsedUp) {
    Player::GetOption().monsterCardOpened = true;
    for (int i = 0; i < 8; i++) Player::AddMonsterCard(std::make_shared<MonsterCard>(1, 1, 1), "", "");
    Player::TryEquipMonsterCard(*Player::GetMonsterCards()[0], 1, 1);
    Open(PopupType::MonsterCard);
    Play("tap tabInventory\nrun 1\ntap monsterCardSlotUIs 1\nrun 1\ntap unEquipButton\nrun 1");
    EXPECT_FALSE(Visible("monsterCardSlotUIs/cell"));
    // The upgrade uses three of the eight cards and leaves five.
    Play("tap card\nrun 1\ntap upgradeButton\nrun 1\ntap MonsterCardUpgrade/upgradeButton\nrun 1");
    Play("tap MonsterCardUpgrade/close\nrun 1");
    EXPECT_FALSE(Visible("card", 6));
    // Four of the five are still equal and become one, which leaves two cards on show.
    Play("tap autoUpgradeButton\nrun 1");
    EXPECT_FALSE(Visible("card", 3));
}

}  // namespace
