/*
 * Checks that changes to the record light notifications, and that a lit path lights its parents
 * too.
 */
#include "WindowTest.h"
#include "data/NotificationSystem.h"
#include "stage/host/ActionArcadeSystem.h"

namespace {

class RecordDots : public WindowTest {
protected:
    static bool Lit(std::string_view path) { return ActionArcadeSystem::GetNotification(path)->Value(); }
};

TEST_F(RecordDots, APostAndTheLevelThatOpensTheCostumesLightTheWayToThem) {
    EXPECT_FALSE(Lit("MainMenu"));
    Record().AddDailyCardPointReward(0);
    EXPECT_TRUE(Lit("MainMenu/Posts/inbox") && Lit("MainMenu"));

    TestTables::SetOption("UNLOCK_COSTUME_LEVEL", 3);
    // Each pass adds just one level's experience; only the second reaches level 3, where costumes
    // open.
    for (const bool lit : {false, true}) {
        Record().AddExp(float(Record().GetNeedExp()));
        EXPECT_EQ(Lit("hero/skin"), lit) << Record().obscuredlevel;
    }
}

TEST_F(RecordDots, NewTimedPacksAreAnnouncedOnlyInAnOpenShop) {
    // The closed shop comes first, as its renewal must leave both paths dark before the open one
    // lights them.
    for (const bool open : {false, true}) {
        Record().option.shopOpened = open;
        Record().shopProduct.ResetPackTime();
        EXPECT_EQ(std::pair(Lit("shop/timepack4"), Lit("shop")), std::pair(open, open));
    }
}

}  // namespace
