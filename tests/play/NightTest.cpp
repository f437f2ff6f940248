// A new player puts the phone down, with the game open, and comes back in the morning.
#include <functional>

#include "FirstLaunch.h"
#include "GameTest.h"
#include "bot/Bot.h"
#include "bot/Hands.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Resources.h"
#include "progression/tutorial/TutorialManager.h"
#include "server/LocalServer.h"
#include "ui/windows/SafeMode.h"

namespace {

using Player = PlayerDataManager;

class UnattendedNight : public GameTest, public testing::WithParamInterface<uint64_t> {
protected:
    // As a player who follows the guide.
    static void PlayUpTo(uint64_t stage) {
        Hands::frameSeconds = 1 / 30.0;
        Bot bot;
        while (Player::GetBestStage() < stage || TutorialManager::isTutorialMode) bot.Play(1);
    }

    static void Sleep(double hours) {
        Loop::laysOut = false;
        for (const double end = Clock::real + hours * 3600; Clock::real < end;) Loop::Frame(Clock::kLongestFrame);
    }
};

// Moments of the first day, by the stage: before the first boss, shortly before a lesson is due, and as it comes.
INSTANTIATE_TEST_SUITE_P(FromStage, UnattendedNight, testing::Values(2, 5, 9, 15, 19, 22, 61, 70),
                         testing::PrintToStringParamName());

TEST_P(UnattendedNight, TheHeroFightsOnToTheEndOfHisStrength) {
    LocalServer::ConnectGame("");
    Resources::Build("scenes/Title", root)->SetActive(true);
    Play(kFirstSignIn);
    PlayUpTo(GetParam());

    SafeMode::startsWhenDriven = true;
    Sleep(7);
    const auto& record = Player::GetPlayerData();
    const int64_t killed = record.monsterKillCnt, bosses = record.midBossKillCnt;
    const int64_t defeats = record.gamePlayData.wavefailCount, best = int64_t(Player::GetBestStage());
    Sleep(1);
    EXPECT_TRUE(SafeMode::safeMode);
    EXPECT_GT(Clock::scale, 0);
    EXPECT_GT(record.monsterKillCnt + record.midBossKillCnt, killed + bosses);
    EXPECT_GT(record.gamePlayData.wavefailCount + int64_t(Player::GetBestStage()), defeats + best)
        << "nothing but a stronger enemy stops him at stage " << best;
}

}  // namespace
