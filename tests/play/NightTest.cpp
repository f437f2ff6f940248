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

struct Moment {
    uint64_t stage;
    double hours = 2;  // long enough for a change of the day; a whole night takes a core half a minute
};

void PrintTo(const Moment& moment, std::ostream* out) { *out << "Stage" << moment.stage; }

class UnattendedNight : public GameTest, public testing::WithParamInterface<Moment> {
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

// Before the first boss, shortly before a lesson is due, as it comes, and after the first rebirth.
INSTANTIATE_TEST_SUITE_P(From, UnattendedNight,
                         testing::Values(Moment{2}, Moment{5}, Moment{9}, Moment{15, 8}, Moment{19}, Moment{22},
                                         Moment{61}, Moment{70}),
                         testing::PrintToStringParamName());

TEST_P(UnattendedNight, TheHeroFightsOnToTheEndOfHisStrength) {
    constexpr double kEvening = kStartDate + 10.5 * 3600;
    Clock::Drive(kEvening);
    LocalServer::ConnectGame("");
    Resources::Build("scenes/Title", root)->SetActive(true);
    Play(kFirstSignIn);
    PlayUpTo(GetParam().stage);

    SafeMode::startsWhenDriven = true;
    Sleep(GetParam().hours - 0.5);
    const auto& record = Player::GetPlayerData();
    const int64_t killed = record.monsterKillCnt + record.midBossKillCnt;
    const int64_t defeats = record.gamePlayData.wavefailCount, best = int64_t(Player::GetBestStage());
    Sleep(0.5);
    EXPECT_TRUE(SafeMode::safeMode);
    EXPECT_GT(Clock::scale, 0);
    EXPECT_GT(record.monsterKillCnt + record.midBossKillCnt, killed);
    EXPECT_GT(record.gamePlayData.wavefailCount + int64_t(Player::GetBestStage()), defeats + best)
        << "only a stronger enemy may stop him, and he stands still in stage " << best;
}

}  // namespace
