#include "PlayerTest.h"
#include "data/player/AnalyticsRecords.h"
#include "data/player/GamePlayData.h"
#include "dungeons/model/DungeonEntry.h"
#include "stage/loop/ZTGame.h"

namespace {

using testing::Each;
using testing::ElementsAre;
using enum CurrencyType;

class DungeonPay : public PlayerTest {
protected:
    DungeonPay() { Make<ZTGame>(); }

    static void Clear(eDungeon dungeon, int level) {
        ZTGame::ins->_diff = level;
        ZTGame::ins->DungeonClearReward(Dungeons::GetStageType(dungeon), -1, -1);
    }
    static void PayGold(int level, int count) {
        ZTGame::ins->_goldStageCount = count;
        Clear(eDungeon::Gold, level);
    }
    static void PayGems(int level) { Clear(eDungeon::Stone, level); }
    static void PayEquipment(int level) { Clear(eDungeon::Equipment, level); }
    static void PayScrolls(int floor) {
        ZTGame::ins->_selectEnhanceData = &Dungeons::GetFloor(floor);
        Clear(eDungeon::Scroll, floor);
    }
};

TEST_F(DungeonPay, EachPaysByItsLevelAndCountsTheClear) {
    struct Row {
        void (*pay)();
        CurrencyType currency;
        uint64_t amount, pieces;
    };
    const Row rows[] = {
        {[] { PayGold(0, 500); }, GOLD, 500, 0},
        {[] { PayGold(29, 10'200); }, GOLD, 10'200, 0},
        {[] { PayGems(0); }, GEM, 30, 0},
        {[] { PayGems(14); }, GEM, 150, 0},
        {[] { PayEquipment(14); }, TRANSCENDENCE_DICE, 0, 2},
        {[] { PayEquipment(15); }, TRANSCENDENCE_DICE, 1, 2},
        {[] { PayScrolls(0); }, EQUIPMENT_STONE, 5, 0},
        {[] { PayScrolls(9); }, EQUIPMENT_STONE, 50, 0},
    };
    for (int number = 0; const Row& row : rows) {
        SCOPED_TRACE(number++);
        const uint64_t had = Player::GetCurrency(row.currency), pieces = Player::GetEqGetCnt();
        row.pay();
        EXPECT_EQ(Player::GetCurrency(row.currency) - had, row.amount);
        EXPECT_EQ(Player::GetEqGetCnt() - pieces, row.pieces);
    }
    EXPECT_THAT((std::array{Player::GetClearDiff(0), Player::GetClearDiff(1), Player::GetClearDiff(2)}),
                ElementsAre(30, 15, 16));
    const GamePlayData& play = Player::GetGamePlayData();
    EXPECT_THAT((std::array{play.repeatAbleGoldDungeonClearCount, play.repeatAbleJewelDungeonClearCount,
                            play.repeatAbleEquipmentDungeonClearCount, play.repeatAbleScrollDungeonClearCount}),
                Each(2));

    EXPECT_THAT(TakeReports("HARD_CURRENCY_EARNED"),
                ElementsAre("30,main,gem,jewel_dungeon_reward", "150,main,gem,jewel_dungeon_reward"));
    EXPECT_THAT(TakeReports("EQUIPMENT_EARNED"), Each(testing::StartsWith("main,equipment_dungeon,")));
    EXPECT_THAT(play._dailyCurrencyAppevent._listDailyCurrency,
                ElementsAre(CurrencyAppeventStore{1, "main", "dice", "equipment_dungeon", "-"},
                            CurrencyAppeventStore{5 + 50, "dungeon_clear", "equipment_scroll", "Relics", "-"}));
}

}  // namespace
