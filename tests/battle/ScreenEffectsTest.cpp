/*
 * Starts screen shakes, steps them by frames and reads them from Utils::shake and
 * Utils::earthQuake, the static state that one shake hands on to the next. The fixture sets up a
 * camera, a ZTEntity and a game that is playing, since losing either of the last two ends a shake.
 * The last test covers the helpers for positions and angles.
 */
#include "PlayerTest.h"
#include "battle/field/Positions.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/ZTEntity.h"
#include "engine/world/Camera.h"
#include "stage/loop/ZTGame.h"
#include "stage/scenery/Follower.h"
#include "ui/windows/SafeMode.h"

class Shakes : public PlayerTest {
protected:
    Shakes() {
        Make<Camera>();
        ZTEntity::ins = Make<ZTEntity>();
        ZTGame::ins = Make<ZTGame>();
        ZTGame::ins->_isPlaying = true;
    }
    static double Offset() { return std::max(std::abs(Utils::shake.x), std::abs(Utils::shake.y)); }
};

TEST_F(Shakes, ADecayingOneGrowsWeakerEachStepAndGivesTheCameraBack) {
    Utils::StartNewEarthQuakeRepeat(0.25, 0, 0.8, 0.05);
    // The limit falls from 0.8 at step 0 to 0.1 at step 14; after the fifteenth frame the shake is
    // over.
    for (int step = 0; step < 15; step++, Frame()) {
        EXPECT_GT(Offset(), 0);
        EXPECT_LE(Offset(), 0.8 - 0.05 * step);
    }
    EXPECT_EQ(Offset(), 0);
    EXPECT_FALSE(Utils::earthQuake);
}

TEST_F(Shakes, OneFollowsAnotherHoweverItEnded) {
    // The destroyed node comes last, as no later round could do without it.
    const std::function<void()> endings[] = {
        [&] { Run(1); },
        [&] { ZTGame::ins->_isPlaying = false, Frame(), ZTGame::ins->_isPlaying = true; },
        [&] { ZTEntity::ins->node->Destroy(), Frame(); },
    };
    for (const auto& end : endings) {
        Utils::StartNewEarthQuake(0.5, 0, 0.1);
        // Ignored while the first one runs; a strength of 100 would break the limit of 0.1 below.
        Utils::StartNewEarthQuake(0.5, 0, 100);
        EXPECT_GT(Offset(), 0);
        EXPECT_LE(Offset(), 0.1);
        end();
        EXPECT_EQ(Offset(), 0);
        EXPECT_FALSE(Utils::earthQuake);
    }
}

TEST_F(Shakes, ThePlayerCanSwitchThemOff) {
    for (bool* setting : {&Player::GetOption().camShake, &Player::GetOption().weatherFX, &SafeMode::safeMode}) {
        *setting = !*setting;
        Utils::StartNewEarthQuakeRepeat(1, 0, 1, 0);
        EXPECT_FALSE(Utils::earthQuake);
        *setting = !*setting;
    }
}

TEST(Positions, AreKeptInTheFieldAndAnglesCountFromUp) {
    // Outside, x is cut to 33 and z is cleared; a position inside keeps its z.
    EXPECT_EQ(Utils::EndPosCheck({40, 5, 2}), Vec3(33, 5, 0));
    EXPECT_EQ(Utils::EndPosCheck({10, -5, 2}), Vec3(10, -5, 2));
    for (const auto& [to, degrees] : {std::pair(Vec3(0, 1), 0), {{1, 0}, 270}, {{-1, 0}, 90}, {{-1, -1}, 135}})
        EXPECT_NEAR(Utils::GetZangleFromTwoPosition({}, to), degrees, 1e-9);
}
