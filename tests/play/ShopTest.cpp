// The shop's window on the shipped tables, whose rows its template names.
#include <gmock/gmock.h>

#include <filesystem>
#include <set>

#include "ads/StandInMediation.h"
#include "cards/model/CardSummon.h"
#include "core/Timer.h"
#include "data/spec/ContentFolder.h"
#include "engine/canvas/Input.h"
#include "engine/io/Storage.h"
#include "engine/io/Web.h"
#include "engine/scene/Resources.h"
#include "events/model/BiweeklySpecs.h"
#include "events/model/SeasonEventSystem.h"
#include "events/model/SeasonSpecs.h"
#include "pets/model/CageOpening.h"
#include "progression/model/TutorialProgress.h"
#include "rules/Rewards.h"
#include "rules/SavedTimes.h"
#include "shop/model/Buying.h"
#include "shop/model/EquipmentDraws.h"
#include "shop/model/ProductBuy.h"
#include "shop/model/SeasonPassRules.h"
#include "shop/model/StagePassRules.h"
#include "shop/model/TimePacks.h"
#include "shop/model/VipRules.h"
#include "shop/screens/CellProduct.h"
#include "shop/screens/PopupShop.h"
#include "shop/screens/ShopDetails.h"
#include "shop/store/StandInStore.h"
#include "ui/FrameTest.h"
#include "ui/rewards/CellReward.h"

namespace {

using Holdings = std::map<std::string, int64_t>;  // by the tables' words; no entry is 0

// A word that is missing afterwards counts as 0, so a loss shows as a negative number: {gem 5}
// less {gem 5, gold 2} is {gold -2}. Entries of 0 are dropped, which makes an empty result mean
// that nothing changed.
Holdings operator-(Holdings after, const Holdings& before) {
    for (const auto& [word, count] : before) after[word] -= count;
    std::erase_if(after, [](const auto& entry) { return entry.second == 0; });
    return after;
}

// The tests take Owned before and after a purchase and compare the difference with Promised, which
// is worked out from the product's row. Both use the same words, so a gain that wasn't promised
// fails just as a missing one does. Answer plays the player's part between the tap and the reward,
// whatever the price is paid in.
class Shop : public FrameTest {
protected:
    Shop() {
        TestTables::Change([](GameSpec& spec) { spec = ContentFolder::ReadTables(ContentFolder::Shipped()); });
        StartAnew();
        for (const char* service : {"ui/NetWorkError", "ads/AdNetwork", "shop/Store"}) Add(service);
        Run(0.5);
    }
    void StartAnew() {
        Player::CreateNewPlayerData();
        // With this step in the history the lesson of the shop is over, so draws cost their price.
        // The test of the lesson takes it out again.
        Player::AddDialogueHistory(TutorialProgress::kShopStep);
        Player::Save();
        Restart();
    }

    // The pointer is followed without a check, so the product must be in the tables.
    static const ShopSpecData& Row(std::string_view pid) { return *SpecDataManager::GetShoptSpecData(pid); }
    static void SetGems(uint64_t gems) { Player::SetCurrency(CurrencyType::GEM, gems); }
    static void FillTheBag() {
        while (Player::GetEquipmentInventory().itemList.size() < EquipmentInventory::Capacity)
            Utils::GiveEquipment(1, 1, "", "");
    }

    static Holdings Owned() {
        using enum CurrencyType;
        Holdings owned;
        // The keys are the words of the reward lines, so that Promised can look a line up here
        // directly.
        for (const auto& [word, currency] :
             std::map<std::string, CurrencyType>{{"gem", GEM},
                                                 {"gold", GOLD},
                                                 {"relicStone", REINFORCE_STONE},
                                                 {"scroll", EQUIPMENT_STONE},
                                                 {"skillStone", SKILL_STONE},
                                                 {"cardPoint3", CARD_POINT_3},
                                                 {"dice_transcendence", TRANSCENDENCE_DICE}})
            owned[word] = int64_t(Player::GetCurrency(currency));
        // From here on most entries count things instead of amounts: pieces, pets, unopened cages,
        // costumes, posts and orders. A bought pass counts as 1.
        owned["gear"] = std::ssize(Player::GetEquipmentInventory().itemList);
        owned["pets"] = std::ssize(Player::GetAllPets());
        owned["cages"] = std::ssize(Player::GetAllPetBoxes());
        owned["costumes"] = std::ssize(Player::GetSkinDataSet()._skinDataList);
        owned["vip"] = Player::GetAccumulatedVipPoint();
        owned["posts"] = std::ssize(Record().localPostList);
        owned["orders"] = std::ssize(Record().iapHistory._listHistory);
        for (const auto& [word, count] : EventHoldings()) owned[word] = count;
        return owned;
    }
    static Holdings EventHoldings();
    static Holdings Promised(const ShopSpecData& product);

    void OpenTab(const std::string& tab) {
        Open(PopupType::Shop);
        Tap(tab);
        Settle();
    }
    // Finishes a purchase by its price: an advertisement is watched to its end, the store's sheet
    // is confirmed for money, and a question about spending is confirmed if one was asked. A free
    // product needs none of these.
    void Answer(const ShopSpecData& product) {
        Settle();
        if (product.price_type == "ad") Run(StandInMediation::kPlaySeconds);
        if (Visible("closeAd")) Tap("closeAd");  // not for a player who has bought freedom from them
        else if (product.price_type == "iap") Tap("storeBuy");
        else if (PopupManager::IsOpened(PopupType::PopupCurruncyConsume)) Tap("confirm");
        Settle();
    }
    // Closing one window may bring up the next, so this goes on until none is open.
    void CloseRewards() {
        while (PopupManager::IsOpened(PopupType::PopupReward)) PopupManager::Close(PopupType::PopupReward);
        Settle();
    }
};

Holdings Shop::EventHoldings() {
    const DynamicSeasonEventData& season = Player::GetDynamicSeasonEventData();
    return {{"dice", int64_t(season.eventDice)},
            {"event_coin", int64_t(season.eventCoin)},
            {"biweeklyEventCurrency", int64_t(Player::GetBiweeklyEventDataSet()._obscuredCurrency)},
            {"season_pass", Player::GetSeasonPassInfo()._obscuredPayed},
            {"stage_pass", StagePassRules::IsPaid()}};
}

// Read from the row alone, as a player reads its cell.
Holdings Shop::Promised(const ShopSpecData& product) {
    // Owned has an entry for each of its words, even at 0, so this tells which words are counted
    // by amount. A difference of Holdings wouldn't do, since it has lost its zeros.
    const Holdings known = Owned();
    Holdings promised{{"vip", product.VipPoints()}, {"orders", product.IsSoldForMoney()}};
    for (const auto& [word, count] : product.RewardLines()) {
        // The order of the branches matters. A daily package makes one post however many lines it
        // has. The plain word equipment is one piece whatever its count, while a longer word with
        // it in counts in full. Closed cages are kept, and the others are opened: two cages of two
        // pets promise four pets.
        if (product.pid.starts_with("package_daily")) promised["posts"] = 1;
        else if (known.contains(word)) promised[word] += count;
        else if (word == "equipment") promised["gear"] += 1;
        else if (word.find("equipment") != word.npos) promised["gear"] += count;
        else if (word == "costume" || word.starts_with("skin_")) promised["costumes"] += 1;
        else if (word.starts_with("petCage")) promised["cages"] += count;
        else if (const int cage = Utils::GetCageID(word))  // opened at once
            promised["pets"] += count * SpecDataManager::GetCageSpec(cage)->reward_count;
    }
    // What comes by the product's name and doesn't stand in its lines. It is added to what the
    // lines gave.
    const std::map<std::string, std::pair<std::string, int>> byRule{{"eqGradeA_All", {"gear", 9}},
                                                                    {"eqGradeA_Armor", {"gear", 5}},
                                                                    {"special_pack_eq_1", {"gear", 1}},
                                                                    {"special_pack_eq_2", {"gear", 2}},
                                                                    {"special_pack_pet_1", {"pets", 1}},
                                                                    {"special_pack_pet_2", {"pets", 2}},
                                                                    {"google_only_package_eq", {"gear", 2}},
                                                                    {"google_only_package_pet", {"pets", 2}},
                                                                    {"stage_pass_super_premium", {"costumes", 3}}};
    if (const auto extra = byRule.find(product.pid); extra != byRule.end())
        promised[extra->second.first] += extra->second.second;
    if (product.pid.starts_with("stage_pass")) promised["stage_pass"] = 1;
    if (product.pid.starts_with("eqDraw")) promised["gear"] += product.reward;
    // The price is a negative gain, so a purchase that forgot to take it, or took it twice, fails
    // the comparison.
    if (product.price_type == "gem") promised["gem"] -= int64_t(product.price_value);
    // Taking away nothing drops the entries of 0, so that the result can be compared with a
    // difference.
    return promised - Holdings();
}

TEST_F(Shop, EveryLiveProductGivesWhatItsRowPromisesOnceAndKeepsItOverARestart) {
    // One cell is filled with each product in turn and handed to the purchase directly, so
    // products that the window doesn't show at the moment are tried too. It is hidden to stay out
    // of the way of the taps.
    CellProduct& cell = *Show("shop/Product")->GetBelow<CellProduct>().front();
    cell.node->SetActive(false);
    Player::SetStage(1000);  // the events have begun
    for (const ShopSpecData& product : SpecDataManager::GetShoptSpecDatas()) {
        if (!product.live) continue;
        SCOPED_TRACE(product.pid);
        SetGems(5000);
        // Each product starts without costumes, without paid passes and without a waiting time for
        // the gem advertisement, so that an earlier purchase can't lessen or block a later one.
        Player::GetSkinDataSet()._skinDataList.clear();
        Player::GetSeasonPassInfo()._obscuredPayed = 0;
        Player::GetStagePassDataSet() = {};
        Player::GetShopProduct().ResetAdGemTime(-1);
        cell.Init(product.id);
        if (product.reward != 0 && product.item_cnt_1 != 0) EXPECT_EQ(product.reward, product.item_cnt_1);

        const Holdings before = Owned();
        PopupShop::OnClickBuy(cell);
        Answer(product);
        Holdings gained = Owned() - before;
        // Four costumes gained on a promise of one count as one. If none was promised, an entry of
        // 0 remains and the comparison still fails.
        if (gained.contains("costumes"))
            gained["costumes"] = std::min(gained["costumes"], Promised(product)["costumes"]);
        EXPECT_EQ(gained, Promised(product));  // a costume brings those of its group along

        // Taken before the reward windows are closed, so that anything given by closing them, or
        // once more by the restart, shows as a difference.
        const Holdings after = Owned();
        CloseRewards();
        // What was bought for gems or an advertisement may wait for the next save. A purchase for
        // money gets no such wait: it must already be on the disk when the restart comes.
        if (!product.IsSoldForMoney()) RunUntil([] { return !Player::saveCalled; });
        Restart();
        EXPECT_EQ(Owned() - after, Holdings());
    }
}

// ---- What is paid for is received

class Payments : public Shop {
protected:
    using Products = std::vector<const char*>;  // one of each kind that is sold for money
    const Products always{"gem1",
                          "pack1",
                          "package_step_up_1",
                          "package_daily_card_point_1",
                          "season_pass",
                          "stage_pass_premium",
                          "special_pack_vip_4",
                          "special_pack_gem_1",
                          "special_pack_eq_1",
                          "package_grow_up_1",
                          "package_no_ad"};
    const Products ofEvents{"biweekly_event_pass", "package_event_biweekly_2", "season_event_pass", "season_package_2"};
    // Copied from the list above, which must therefore be declared first; the constructor adds
    // those of the events.
    Products all = always;

    Payments() {
        all.insert(all.end(), ofEvents.begin(), ofEvents.end());
        TestTables::SetOption("SEASON_PASS_JEWEL_NEED_EXP", 400);  // the points sold make two and a half levels
    }

    // Points count when they have moved their ladder, and not when they are only noted.
    static Holdings Usable() {
        // Begins with Owned and replaces or adds the entries that need turning back.
        Holdings usable = Owned();
        usable.erase("cardPoint3");  // new stages pay these too
        usable["vip"] = Player::GetVipPoint();
        const auto addDays = [&](const std::string& word, double secondsLeft) {  // by the full day
            constexpr int kDay = 86'400;
            // 29.99 days left count as 30, so the seconds that a test takes don't matter. What has
            // run out counts as 0.
            usable[word] = std::lround(std::max(secondsLeft, 0.0) / kDay) * kDay;
        };
        addDays("grow_pack_time", Timer::GetRemained(Player::GetGamePlayData().GrowUpPackageExpireDate()));
        addDays("no_ad_day", Player::GetShopProduct()._freeAdsTime - Timer::TimeSecond());
        // GetVipPoint gives the points within the current level, so the needs of the levels
        // reached are added: at level 2 with needs of 100 and 200, 30 points count as 330.
        for (int32_t level = 1; level <= Player::GetVipLevel(); level++) usable["vip"] += VipRules::Need(level);

        const SeasonPassInfo& pass = Player::GetSeasonPassInfo();
        // A reference into a map stays valid while other entries are added, as addPass does below.
        int64_t& points = usable["season_points"];
        // With the chest full, the points in progress lead nowhere and aren't counted.
        if (!SeasonPassRules::IsChestFull()) points = pass._obscuredCnt;
        for (int32_t step = 0; step < pass._obscuredStep; step++) points += SeasonPassRules::StepNeed(step);
        // The gems in the chest are turned back into the points that filled it. At 400 points for
        // 20 gems, a chest of 50 stands for 1000 points. The multiplication comes first, because
        // dividing first would cut off the remainder.
        points += pass._jewelChest * pass.GetNextNeedPointForJewelStep(0) / pass.GetJewelReward(0);

        // Adds the points of the steps already passed to those in progress and in the chest, so
        // that climbing a step changes nothing in the sum.
        const auto addPass = [&](const std::string& name, const PassRecord& record, const auto& steps) {
            usable[name + "Pass"] = record._obsucredPayed;
            usable[name + "Point"] = record._obscuredPoint + record._obscuredChestPoint;
            for (const auto* step : steps)
                if (step->id < record._step) usable[name + "Point"] += step->point;
        };
        const BiweeklyEventDataSet& biweekly = Player::GetBiweeklyEventDataSet();
        const DynamicSeasonEventData& festival = Player::GetDynamicSeasonEventData();
        addPass("biweeklyEvent", *biweekly._eventPass,
                SpecDataManager::GetBiweeklyEventPassSpecsByEventId(biweekly._eventId));
        addPass("SeasonEvent", festival.PassData, SpecDataManager::GetSeasonEventPassSpecsByEventId(festival.id, true));
        return usable;
    }
    static Holdings Promised(const ShopSpecData& product) {
        Holdings promised = Shop::Promised(product);
        // The season pass brings points along with its flag, which the row's lines don't tell in
        // this form.
        if (promised.contains("season_pass")) promised["season_points"] = SeasonPassRules::kPointsOfPurchase;
        for (const auto& [word, count] : product.RewardLines())
            if (word.ends_with("EventPass") || word.ends_with("EventPoint") || word == "grow_pack_time" ||
                word == "no_ad_day")
                promised[word] = count;
        // The words added here are the ones that Usable adds, so the two must be changed together.
        return promised;
    }

    static Holdings Gained(const Holdings& before, const ShopSpecData& product) {
        Holdings gained = Usable() - before;
        if (!Promised(product).contains("biweeklyEventPoint"))
            gained.erase("biweeklyEventPoint");  // new gear brings some
        return gained;
    }

    static void FollowEvents() {  // as the host does
        SeasonPassRules::SeasonEndCheck();
        Player::GetBiweeklyEventDataSet().CheckNowOpenedEvent();
        SeasonEventSystem::FollowSchedule();
    }
    // A start of the game on another date. The record is saved while the old date still holds and
    // is loaded under the new one, and then the events and the saved times are brought in line
    // with it.
    void StartOn(DateTime date) {
        Player::Save();
        Timer::Start(date);
        KillAndLaunch();
        FollowEvents();
        SavedTimes::LimitAll(Record());
    }
    void StartAnewAt(uint64_t stage) {
        StartAnew();
        Player::SetStage(stage);
        FollowEvents();
        Player::GetShopProduct().eqSpPack1 = {1};
        Player::Save();
    }
    void KillAndLaunch() {
        // The store goes first, with whatever it knew about a purchase, so that the old one can't
        // answer into the record that the restart loads. The new store has to finish the purchase
        // from what was saved.
        root.GetBelow<StandInStore>().front()->node->Parent()->Destroy();
        Restart();
        Add("shop/Store");
        Settle();
        CloseRewards();
    }
    // Starts the payment without a cell and stops at the store's sheet, so that a test can move
    // the clock or look at the disk before it pays.
    void OpenSheet(const ShopSpecData& product) {
        BuyForMoney(product, {});
        Settle();
    }
};

TEST_F(Payments, GiveAllThatThePriceNamesWhateverTheMoment) {
    const DateTime noon{2026, 1, 5, 12};
    const Products festivalPass{"season_event_pass"};
    Products allAtOnce = all;  // a late date brings all days of the others
    std::erase_if(allAtOnce, [](std::string_view pid) { return pid.starts_with("package_daily"); });
    const auto fillEventChests = [] {
        // Far more points than a day allows, added before the holdings are first taken, so they
        // use up the allowance without counting as a gain.
        Player::GetBiweeklyEventDataSet()._eventPass->AddPoint(100'000, 1,
                                                               eBiweeklyEventPassPointRewardType::DailyReward, false);
        Player::GetDynamicSeasonEventData().PassData.AddPoint(100'000, 1, false, "returning_count");
    };
    // The sheet opens at one time and is paid at another, so a midnight or the end of a month can
    // fall in between. The last two dates come into play after the payment.
    const struct {
        const char* what;
        const Products& products;
        uint64_t stage = 1000;
        DateTime sheetOpens, paid;
        std::function<void()> arrange = [] {};
        // By default the goods are looked at on the day of the payment. The festival's pass, paid
        // on 29 March, is looked at on 1 April, when the next festival runs.
        DateTime used = paid;
        std::vector<DateTime> wrongDates = {};  // of starts in between
    } moments[] = {
        {"before the ladders open", always, 41, noon, noon},
        {"with the season's chest full", always, 1000, noon, noon,
         [] { Player::GetSeasonPassInfo().AddCnt(1'000'000, int(eSeasonQuestType::Rush), 1, 0); }},
        {"over the midnight that ends an event", all, 1000, {2026, 1, 11, 23, 59, 59}, {2026, 1, 12}},
        {"over the end of the month", all, 1000, {2026, 1, 31, 23, 59, 59}, {2026, 2, 1}},
        {"with the day's allowance of points used up", ofEvents, 1000, noon, noon, fillEventChests},
        {"in the grace period, for the next festival",
         festivalPass,
         1000,
         {2026, 3, 28, 23, 59, 59},
         {2026, 3, 29},
         [] {},
         {2026, 4, 1}},
        {"before starts with wrong dates",
         allAtOnce,
         1000,
         noon,
         noon,
         [] {},
         noon,
         {{1970, 1, 1}, {2025, 12, 5}, {2026, 1, 13}, {2026, 2, 5}, {2026, 6, 5}}},
    };
    for (const auto& [what, products, stage, sheetOpens, paid, arrange, used, wrongDates] : moments)
        for (const char* pid : products) {
            SCOPED_TRACE(std::string(pid) + " " + what);
            // The clock is set before the new player is made, since the events that he finds
            // depend on the date.
            Timer::Start(sheetOpens);
            StartAnewAt(stage);
            arrange();
            const Holdings before = Usable();
            Open(PopupType::Shop);
            OpenSheet(Row(pid));
            // The sheet is still open here, so the game learns of the new date with the payment
            // under way.
            Timer::Start(paid);
            Tap("storeBuy");
            Settle();
            CloseRewards();
            // At stage 41 the ladders are still closed. Raising the stage after the payment shows
            // whether what was bought before counts once they open.
            Player::SetStage(1000);
            // Each wrong date is followed by a start on the right one, so anything that the wrong
            // one had cleared away or cut short would be missing below.
            for (const DateTime wrong : wrongDates) {
                StartOn(wrong);
                StartOn(used);
            }
            Timer::Start(used);
            FollowEvents();
            EXPECT_EQ(Gained(before, Row(pid)), Promised(Row(pid)));
        }
}

// Only the disk outlasts a kill. So each of its states stands for all kills until the next one.
TEST_F(Payments, OutlastAKillAtEachStepUntilTheyAreConfirmed) {
    namespace fs = std::filesystem;
    using Disk = std::map<std::string, std::string>;
    // A state is the content of each file by its path. Equal states fall together in the set, so
    // each distinct one is tried once.
    std::set<Disk> states;
    const auto lookAtDisk = [&] {
        Disk disk;
        for (const auto& entry : fs::recursive_directory_iterator(folder))
            if (entry.is_regular_file()) disk[entry.path()] = *Files::Read(entry.path());
        states.insert(disk);
    };
    // The looks at each change of currency, at each save and at each grant catch states that come
    // and go within one frame, which the look before each frame would miss.
    Component* witness = Make<Component>();
    Player::OnUpdateCurrency.Add(witness, [&](CurrencyType) { lookAtDisk(); });
    Player::OnSaved.Add(witness, lookAtDisk);  // before the store hears of it
    Utils::OnProductGranted.Add(witness, [&](const ShopSpecData&) { lookAtDisk(); });

    for (const char* pid : all) {
        SCOPED_TRACE(pid);
        StartAnewAt(1000);
        // Drops the previous product's store and loads the new player from the disk, so that the
        // holdings below are those that a kill would come back to.
        KillAndLaunch();
        const Holdings before = Usable();
        OpenSheet(Row(pid));
        // The states up to here come from before the payment, where nothing is owed to the player.
        states.clear();
        Tap("storeBuy");
        for (int frame = 0; frame < 60; frame++) {
            lookAtDisk();
            Frame();
        }
        // Copied because the launches below save as well, and their states would otherwise join
        // the set that is being walked.
        const std::set<Disk> kills = states;
        EXPECT_GE(kills.size(), 3u);  // paid, written, confirmed
        for (const Disk& disk : kills) {
            for (const auto& [path, text] : disk) Files::Write(path, text);
            KillAndLaunch();
            // The same in each state: a kill may neither lose the goods nor bring them twice.
            EXPECT_EQ(Gained(before, Row(pid)), Promised(Row(pid)));
        }
    }
}

TEST_F(Shop, WhatIsRefusedTakesNothingAndGivesNothing) {
    const struct {
        const char *what, *tab, *script, *toast;
        // The cases share one game, and what one arranges stays for the next: the 10 gems of the
        // first are still the purse of the second. The one that goes offline is therefore the
        // last.
        std::function<void()> arrange = [] {};
    } cases[] = {
        {"few gems", "tabSupplies", "tap goldPack/btnBuy\nrun 0.5\ntap confirm", "local_17", [] { SetGems(10); }},
        {"few gems for a draw", "tabSummon", "tap eqDraw1/btnBuy\nuntil gemsPage 1", "local_17"},
        {"cancelled", "tabGems", "tap gem1/btnBuy\nrun 0.5\ntap storeCancel", "iap_fail"},
        {"left early", "tabGems", "tap gemAd/btnBuy\nuntil skipAd 5\ntap skipAd", nullptr},
        {"cooling down", "tabGems", "tap gemAd/btnBuy", "shop_ad_time_wait",
         [] { Player::GetShopProduct().ResetAdGemTime(600); }},
        {"a full bag", "tabSummon", "tap eqDraw3/btnBuy", "alert_7", [] { SetGems(5000), FillTheBag(); }},
        {"withdrawn", "tabGems", "tap gem1/btnBuy\ngone gem1 1", "shop_notLiveProduct",
         [] { TestTables::Change([](GameSpec& spec) { spec.spec_shop[0].live = 0; }); }},
        {"offline", "tabGems", "tap gem2/btnBuy", nullptr, [] { Web::SetReachable(Reachability::None); }},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.what);
        test.arrange();
        OpenTab(test.tab);
        // Taken after the arrangement, so that setting the gems or filling the bag doesn't count
        // as a change.
        const Holdings before = Owned();
        Play(test.script);
        Settle();
        // A case without a toast leaves open what is shown and checks the holdings alone.
        if (test.toast) EXPECT_EQ(Toast(), test.toast);
        EXPECT_EQ(Owned() - before, Holdings());
    }
}

TEST_F(Shop, ATimePackGivesWhatItsCellsShowAndIsRefilledThoughTheCycleEndsDuringThePayment) {
    Player::SetStage(100);
    ShopProduct& shop = Player::GetShopProduct();
    // Puts a known pack on offer, since the cell and the costume read below belong to it.
    shop._randPackId1 = Row("pack6").id;
    Open(PopupType::Shop);
    const RewardData costume = Find("cellRewards").Get<CellReward>()->data;
    ASSERT_EQ(costume.itemType, eItemType::Skin);

    Tap("packageRoots/btnBuy");
    // Ends the cycle one second ago while the store's sheet is open. The refresh that follows must
    // leave the pack in place, or the payment would meet another one.
    shop._randPackEndTime = Timer::TextAfter(-1);
    Player::GetOption().shopOpened = true;
    ZTGame::RefreshShopNoti();
    EXPECT_EQ(shop._randPackId1, Row("pack6").id);
    Answer(Row("pack6"));
    EXPECT_TRUE(Player::GetSkinDataSet().IsHaveSkin(costume.itemIdx));
    EXPECT_EQ(TimePacks::PetPackStage(), ePetPackStage::TimePack);
    Run(2);
    // Two seconds after the payment the new cycle has begun, with its end in the future.
    EXPECT_GT(shop.GetRandPackEndTime(false), Timer::Time());
}

TEST_F(Shop, GearForMoneyArrivesAsPostsWhenTheBagIsFullAndOutlastsAKillAfterThePayment) {
    FillTheBag();
    Player::GetShopProduct()._randPackId1 = Row("eqGradeA_Armor").id;
    Open(PopupType::Shop);
    const Holdings before = Owned();
    Play("tap packageRoots/btnBuy\nrun 0.5\ntap storeBuy");
    // The store is destroyed right after the tap that pays, so the goods have to come from the
    // purchase as it is found again at the next start.
    root.GetBelow<StandInStore>().front()->node->Parent()->Destroy();
    Restart();
    Add("shop/Store");
    Settle();
    // The five pieces of armour come as five posts. There is no entry for gear, so none was
    // squeezed into the full bag.
    EXPECT_EQ(Owned() - before, (Holdings{{"posts", 5}, {"orders", 1}, {"vip", Row("eqGradeA_Armor").VipPoints()}}));
}

TEST_F(Shop, ADrawIsRepeatedFromTheRewardWindowUntilTheGemsRunOut) {
    const ShopSpecData &small = Row("eqDraw1"), &large = Row("eqDraw3");
    // Just enough for one small and one large draw, so both must be paid in full for the gems to
    // end at 0.
    SetGems(uint64_t(small.price_value + large.price_value));
    OpenTab("tabSummon");
    Play("tap eqDraw1/btnBuy\nuntil drawAgain 15\nrun 0.5\ntap drawAgain 2");
    EXPECT_EQ(Owned()["gem"], 0);
    // The mileage grows by the number of pieces drawn, which shows that the second tap bought the
    // large draw.
    EXPECT_EQ(Player::GetEquipmentMilage(), small.reward + large.reward);

    // With no gems left the repeat closes the reward window and leads to the page that sells them.
    Play("until drawAgain 15\nrun 0.5\ntap drawAgain 1\nrun 0.5");
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::PopupReward));
    EXPECT_TRUE(Visible("gemsPage"));
}

TEST_F(Shop, WhoTapsOnToContinuePaysForOneDraw) {
    constexpr uint64_t kGems = 1'000'000;
    const uint64_t price = uint64_t(Row("eqDraw3").price_value);
    // The gems gone, divided by the price, give the number of draws paid for.
    const auto hasPaid = [&] { return (kGems - Player::GetCurrency(CurrencyType::GEM)) / price; };
    SetGems(kGems);
    OpenTab("tabSummon");
    Play("tap eqDraw3/btnBuy\nuntil drawAgain 15");
    // The place is kept as a point on the screen, because the taps below go on there after the
    // button has gone and hit whatever lies beneath.
    const Vec2 next = Find("drawAgain", 2).Bounds().Center();
    CloseRewards();
    const Vec2 first = Find("eqDraw3/btnBuy").Bounds().Center();
    const std::pair<Vec2, double> cases[] = {{next, 0.6},  {next, 0.8},  {next, 1.0}, {next, 1.5},
                                             {first, 0.6}, {first, 0.8}, {first, 1.0}};
    for (const auto& [place, pace] : cases) {
        SCOPED_TRACE(Format("every {0} s where the {1} draw is bought", pace, place == next ? "next" : "first"));
        const auto tap = [&] {
            // The press takes 0.05 seconds of the pace, so the taps follow each other at just the
            // interval named.
            Input::Press(place);
            Run(0.05);
            Input::Release();
            Run(pace - 0.05);
        };
        SetGems(kGems);
        Play("tap eqDraw3/btnBuy");
        // Taps on until the window closes, for 12 seconds at most: 20 taps at a pace of 0.6.
        for (double tapped = 0; PopupManager::IsOpened(PopupType::PopupReward) && tapped < 12; tapped += pace) tap();
        EXPECT_FALSE(PopupManager::IsOpened(PopupType::PopupReward));
        tap();  // he sees too late that it has closed
        EXPECT_EQ(hasPaid(), 1u);
        Run(1);
    }
}

TEST_F(Shop, TheOddsShownAreTheOddsDrawn) {
    // Draws many times and compares the share of each grade with the text on the screen. The
    // grades must come in the order of the shown lines, since the lines are counted along with
    // them from 1.
    const auto expectShown = [&](const std::string& table, const std::vector<int>& grades, auto draw,
                                 int kDraws = 100'000) {
        std::map<int, int> drawn;
        for (int i = 0; i < kDraws; i++) drawn[draw()]++;
        double all = 0;
        for (int line = 1; const int grade : grades) {
            const double shown = std::stod(TextOf(table + "/chance", line++)) / 100;
            // The margin is four times the root of the chance over the draws: for 1% in 100,000
            // draws it is about 0.13 percentage points. A grade shown with 0 has no margin and may
            // not be drawn at all.
            EXPECT_NEAR(double(drawn[grade]) / kDraws, shown, 4 * std::sqrt(shown / kDraws)) << table << grade;
            all += shown;
        }
        // Rounded figures may miss the whole by 0.2 percentage points; a line left out would miss
        // it by more.
        EXPECT_NEAR(all, 1, 0.002);
    };
    Player::SetStage(100);
    OpenTab("tabSummon");
    expectShown("gearChances", {5, 4, 3, 2, 1}, [] { return Utils::DrawEq().grade; });

    Tap("pagePets");
    for (const char* pid : {"cage1", "cage2", "cage3"}) {
        Tap(pid);
        // The cage is found through the item word of the product on sale, so the odds checked are
        // those of what the player buys.
        const CageSpecData& cage = *SpecDataManager::GetCageSpec(Utils::GetCageID(Row(pid).item_1));
        std::vector<int> grades;
        for (const auto* row : SpecDataManager::GetCageProbabilitySpec(cage.probability_id))
            grades.push_back(row->grade);
        expectShown("cageInfo", grades, [&] { return Utils::RollCage(cage).front().grade; });
    }

    Player::GetOption().monsterCardOpened = true;
    OpenTab("tabSummon");
    Tap("pageCards");
    for (int key = 0; const MonsterCardPack& pack : CardOptions::Packs()) {
        Tap("key" + std::to_string(++key));
        Tap("oddsButton");
        Settle();
        std::vector<int> grades;
        for (const auto& row : CardOptions::PackProbs(pack.probability)) grades.push_back(row.grade);
        // Each summoning is paid for, so the purse is filled before the draws of each pack.
        Player::SetCurrency(pack.currencyType, 1'000'000);
        std::vector<RewardData> cards;
        const auto draw = [&] {
            // One summoning gives several cards. They are used up from the back, and the next one
            // is paid for when none is left.
            if (cards.empty()) cards = Cards::SummonMonsterCard(pack, 2);
            const int grade = cards.back().grade;
            cards.pop_back();
            return grade;
        };
        // With a tenth of the draws the margin grows about threefold, to 0.4 percentage points for
        // a chance of 1%.
        expectShown("gradeProbs", grades, draw, 10'000);
    }
}

TEST_F(Shop, TheWayToThePublishedOddsIsOpenOnceItsTextIsAnAddress) {
    for (const char* text : {"-", "http://emberwake.example/odds", "https://emberwake.example/odds"}) {
        TestTables::SetText("shop_odds_page", text);
        OpenTab("tabSummon");
        // Compared as a std::string, so the contents count and not the pointers. Of the three
        // texts just the last, with https, opens the way, and the button is then there for the tap
        // below.
        EXPECT_EQ(Visible("oddsPage"), text == std::string("https://emberwake.example/odds")) << text;
    }
    Tap("oddsPage");
    EXPECT_THAT(Resources::addressesAskedFor, testing::ElementsAre("https://emberwake.example/odds"));
}

TEST_F(Shop, LockedPagesStayShutAndTheLessonsDrawIsFreeUntilItIsTaken) {
    // Without this step in the history the lesson is still to come, and with it the free draw.
    Player::RemoveDialogueHistory(TutorialProgress::kShopStep);
    OpenTab("tabSummon");
    for (const char* page : {"pageCards", "pagePets"}) Tap(page);
    EXPECT_TRUE(Visible("gearPage") && Visible("eqFree"));
    // The taps on the locked pages leave no report; the two names come from opening the window and
    // choosing the tab.
    EXPECT_THAT(TakeReports("VIEW_SHOP_TAB"), testing::ElementsAre("Best_deal", "Summon"));

    const ShopSpecData& bought = Row("eqDraw2");
    // Pays for this one draw exactly, so the purse is empty when the free draw is taken later.
    SetGems(uint64_t(bought.price_value));
    Play("tap eqDraw2/btnBuy\nuntil drawAgain 15");
    EXPECT_FALSE(Visible("drawAgain", 2)) << "the small draw would be the lesson's, and has no place in this window";
    CloseRewards();

    const Holdings before = Owned();
    Web::SetReachable(Reachability::None);
    Tap("eqDraw1/btnBuy");
    Web::SetReachable(Reachability::LocalNetwork);
    Play("run 0.5\ntap confirm\nrun 0.5");
    // The tap without a network gave nothing and didn't use up the free draw, which the next line
    // still finds on offer.
    EXPECT_EQ(Owned(), before);
    EXPECT_TRUE(Visible("eqFree"));

    Tap("eqDraw1/btnBuy");
    // Five pieces and no other change, the gems included.
    EXPECT_EQ(Owned() - before, (Holdings{{"gear", 5}}));
    // The free draw adds no mileage: it stands where the bought draw left it.
    EXPECT_EQ(Player::GetEquipmentMilage(), bought.reward);
    EXPECT_FALSE(Visible("eqFree"));
}

}  // namespace
