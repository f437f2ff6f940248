// The posts of a server, on the shipped tables: each pays what it holds, and once, whatever becomes of the answer.
#include <gmock/gmock.h>

#include "PlayerTest.h"
#include "TestServer.h"
#include "data/Announce.h"
#include "data/spec/ContentFolder.h"
#include "net/protocol/NetworkManager.h"
#include "progression/model/PostHandler.h"
#include "rules/Rewards.h"
#include "shop/model/ShopSpecs.h"

namespace {

// Each test puts a post on a test server, lets PostHandler fetch it, claims it and compares what
// the player owns before and after. The helpers fix that order: Deliver adds and fetches,
// ClaimFirst claims and then runs the clock, so that an answer or its failure can arrive. Mishaps
// are set on the server by path, which lets the claim and the list fail apart from each other.
// Restart stands for a kill of the game.
const std::string kClaim = "data/setUserPostBox", kList = "data/getUserPostBox";

class Posts : public PlayerTest {
protected:
    Posts() {
        TestTables::Change([](GameSpec& spec) { spec = ContentFolder::ReadTables(ContentFolder::Shipped()); });
        server.SignIn();
        Player::CreateNewPlayerData();
        // The list is emptied before the save, so that after the restart no post of the new
        // player's own stands before the one a test delivers.
        Record().localPostList.clear();
        Player::Save();
        Restart();
        Make<NetworkManager>();
    }

    void Deliver(const std::string& word, int32_t count, int32_t item = 0, std::vector<int32_t> rankingDay = {}) {
        ResPacketGetPostData post;
        post.uid = Player::UID;
        post.item_type = word;
        post.item_count = count;
        post.item_idx = item;
        // The message is chosen before the next line moves the vector away, since its contents
        // can't be relied on afterwards.
        post.message = rankingDay.empty() ? "gift" : "mail_ranking_reward";
        post.flag = std::move(rankingDay);
        server.AddPost(post);
        Fetch();
    }
    void Fetch() {
        PostHandler::UpdatePosts();
        Run(0.5);
    }
    // With nothing waiting this just lets time pass, so a test may call it again without knowing
    // whether the first claim has paid.
    void ClaimFirst(double seconds = 0.5) {
        if (PostHandler::AnyWaiting()) PostHandler::Claim(PostHandler::GetPosts().front());
        Run(seconds);
    }
    static int64_t Gems() { return int64_t(Player::GetCurrency(CurrencyType::GEM)); }
    static int64_t Pieces() { return std::ssize(Player::GetEquipmentInventory().itemList); }

    TestServer server;
};

TEST_F(Posts, PayOnceWhateverBecomesOfTheAnswer) {
    const struct {
        const char* name;
        Mishap mishap;
        bool listFails;
        // The gems that have come 20 seconds after the first claim. A late answer of 12 seconds
        // fits into that. A lost one still pays if the list can be fetched, and waits for a second
        // tap if the list fails too.
        int64_t paidWithoutAnotherTap;
    } cases[] = {{"lost", {.lose = true}, false, 70},
                 {"late", {.delay_ms = 12'000}, false, 70},
                 {"never sent", {.drop = true}, false, 0},
                 {"refused", {.code = 50001}, false, 0},
                 {"all is lost", {.lose = true}, true, 0}};
    for (const auto& [name, mishap, listFails, paidWithoutAnotherTap] : cases) {
        SCOPED_TRACE(name);
        const int64_t before = Gems();
        Deliver("gem", 70);
        server.Fail(kClaim, mishap);
        if (listFails) server.Fail(kList, {.drop = true});
        ClaimFirst(20);
        EXPECT_EQ(Gems() - before, paidWithoutAnotherTap);
        // A post that has paid must be gone and one that hasn't must still be there, so a post can
        // neither vanish unpaid nor stay after paying.
        EXPECT_EQ(PostHandler::GetPosts().size(), paidWithoutAnotherTap ? 0u : 1u);

        for (const std::string& path : {kClaim, kList}) server.Mend(path);
        ClaimFirst(20);
        Fetch();
        // Had the first claim paid and the second one as well, this would be 140.
        EXPECT_EQ(Gems() - before, 70);
        EXPECT_FALSE(PostHandler::AnyWaiting());
        EXPECT_THAT(Record().localPostList, testing::IsEmpty());
    }
}

TEST_F(Posts, AKillBeforeTheAnswerLeavesThePostInTheMailbox) {
    const int64_t before = Gems();
    Deliver("gem", 70);
    server.Fail(kClaim, {.delay_ms = 100'000});
    ClaimFirst();
    Restart();
    Fetch();
    // Asserted, because on an empty list the next claim would do nothing and the gems alone
    // wouldn't tell why.
    ASSERT_EQ(PostHandler::GetPosts().size(), 1u);
    ClaimFirst(20);
    EXPECT_EQ(Gems() - before, 70);
}

TEST_F(Posts, OneThatWasClaimedElsewhereAndARankingDayThatWasPaidGiveNothing) {
    const int64_t before = Gems();
    Deliver("gem", 70, 0, {3, 12});
    // A Post is a shared pointer, so this one outlives the claim and can be claimed again as if
    // from an old list.
    const Post stale = PostHandler::GetPosts().front();
    ClaimFirst();
    Deliver("gem", 70, 0, {3, 12});
    ClaimFirst();
    // As a plain gift it is no longer held back by the ranking day, so what refuses it is that it
    // was claimed before.
    stale->message = "gift";
    PostHandler::Claim(stale);
    Run(1);
    EXPECT_EQ(Gems() - before, 70);
    EXPECT_FALSE(PostHandler::AnyWaiting());

    Deliver("gem", 70, 0, {3, 13});  // the next day's
    ClaimFirst();
    EXPECT_EQ(Gems() - before, 140);

    Player::UID++;  // the record has moved, and the days of the new account are its own
    stale->message = "mail_ranking_reward";
    // Two local copies with the day 3, 12: the first pays, as the new account hasn't had that day,
    // and the second doesn't, so 140 becomes 210. No time runs, since local posts pay at once.
    for (int turn = 0; turn < 2; turn++) {
        Record().localPostList.emplace_back(std::make_shared<ResPacketGetPostData>(*stale))->_isLocal = true;
        PostHandler::Claim(Record().localPostList.back());
    }
    EXPECT_EQ(Gems() - before, 210);
}

TEST_F(Posts, EachKindPaysWhatItHolds) {
    const auto orders = [] { return std::ssize(Record().iapHistory._listHistory); };
    const struct {
        const char* word;
        int32_t count, item;
        std::function<int64_t()> owned;
    } cases[] = {{"equipment", 4, 7, Pieces},
                 {"pet", 3, 1, [] { return std::ssize(Player::GetAllPets()); }},
                 {"seasonPass", 0, 0, [] { return int64_t(Player::GetSeasonPassInfo()._obscuredPayed); }},
                 {"package", 0, 1, orders},
                 // The first card brings a post of its own.
                 {"monsterCard", 0, 10, [] { return std::ssize(Record().localPostList); }}};
    for (const auto& [word, count, item, owned] : cases) {
        SCOPED_TRACE(word);
        const int64_t before = owned();
        Deliver(word, count, item);
        ClaimFirst();
        // The counts of 4 and 3 for equipment and pet aren't numbers of pieces: one is added all
        // the same.
        EXPECT_EQ(owned(), before + 1);
    }
}

TEST_F(Posts, AnEventsPackagePaysItsCostumeInGems) {
    TestTables::Change([](GameSpec& spec) {
        ShopSpecData& row = spec.spec_shop.at(0);
        row.pid = "season_event_package_1";
        std::tie(row.item_1, row.item_cnt_1) = std::pair("skin", 5);
        std::tie(row.item_2, row.item_cnt_2) = std::pair("gem", 100);
    });
    const int64_t before = Gems();
    Deliver("package", 0, 1);
    ClaimFirst();
    // The costume accounts for 9000 and the gem line for 100.
    EXPECT_EQ(Gems() - before, 9100);
    EXPECT_GT(Player::GetAccumulatedVipPoint(), 0);
}

TEST_F(Posts, AnEventsPackageOpensItsCagesAndPaysWhatStandsBesideThem) {
    TestTables::Change([](GameSpec& spec) {
        ShopSpecData& row = spec.spec_shop.at(0);
        row.pid = "season_event_package_2";
        std::tie(row.item_1, row.item_cnt_1) = std::pair("OpenPetCage2002", 2);
        std::tie(row.item_3, row.item_cnt_3) = std::pair("petCage2001", 1);
        std::tie(row.item_2, row.item_cnt_2) = std::pair("gem", 100);
    });
    std::vector<size_t> shown;
    Announce::OnReward.Add(&root, [&](const RewardShowing& showing) { shown.push_back(showing.rewards.size()); });
    const int64_t gems = Gems(), pets = std::ssize(Player::GetAllPets());
    Deliver("package", 0, 1);
    ClaimFirst();
    // Two cages with two pets and one cage with one make five.
    EXPECT_EQ(std::ssize(Player::GetAllPets()) - pets, 5);  // the better cage holds two
    EXPECT_EQ(Gems() - gems, 100);
    // The gems are shown by themselves first, then the five pets together.
    EXPECT_THAT(shown, testing::ElementsAre(1, 5));
    EXPECT_EQ(Player::GetShopProduct()._petPackBuy, 1);
    EXPECT_EQ(Record().iapHistory._listHistory.size(), 1u);
}

TEST_F(Posts, AFullBagLeavesThePostWithTheServer) {
    while (Pieces() < int64_t(EquipmentInventory::Capacity)) Utils::GiveEquipment(1, 1, "", "");
    Deliver("equipment", 4, 7);
    // Forgets the paths asked for so far, so that the next call returns those of the claim alone.
    server.TakePaths();
    ClaimFirst();
    EXPECT_THAT(server.TakePaths(), testing::Not(testing::Contains(kClaim)));
    EXPECT_EQ(PostHandler::GetPosts().size(), 1u);
}

}  // namespace
