// Leaves the real game in every second of whatever takes a while, and comes back: docs/stages.md.
#include "FirstLaunch.h"
#include "GameTest.h"
#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Resources.h"
#include "engine/script/Probe.h"
#include "rules/HeroStatSystem.h"
#include "rules/MonsterFormulas.h"
#include "rules/RushFormulas.h"
#include "server/LocalServer.h"
#include "stage/loop/Ladder.h"
#include "stage/loop/ZTGame.h"
#include "ui/stack/PopupManager.h"

namespace {

using Player = PlayerDataManager;

constexpr uint64_t kGuardian = 60;  // his stage, which is the best one: nobody has beaten him yet

ZTGame& Game() { return *ZTGame::ins; }
// False while one stage gives way to the next, even if the type is already the right one.
bool Plays(eStageType type) { return Game()._isPlaying && Game()._stageType == type; }

struct Moment {
    std::string name;
    int seconds;  // from its begin until the fight goes on
    uint64_t stage;
    std::function<void()> begin;
};
void PrintTo(const Moment& moment, std::ostream* out) { *out << moment.name; }

// Strikes down whatever stands on the field in each frame, as further monsters may appear, until
// the wave is no longer played. A hundred times the maximum health leaves room for whatever
// lessens a hit.
void WinStage() {
    while (Plays(eStageType::Wave)) {
        Loop::Frame(1 / 60.0);
        for (Entity* monster : ZTEntity::ins->GetTargetsInRange({}, 1000)) {
            HitInfo hit{._entity = ZTEntity::GetHeroEntity(), ._damage = monster->GetMaxHp() * 100};
            monster->BeHit(hit);
        }
    }
}

// Two seconds after the victory the change of stage, which takes about six, is still going on.
void EnterVaultDuringAChange() {
    WinStage();
    Loop::Run(2);
    Game().EnterStage(eStageType::Gold, false);
}

// Waits for the vault to begin before it waits for its end; the second loop alone would stop at
// once, as the vault is not yet being played.
void EndVault() {
    Game().EnterStage(eStageType::Gold, false);
    while (!Plays(eStageType::Gold)) Loop::Run(0.1);
    while (Plays(eStageType::Gold)) Loop::Run(0.1);
}

// The guardian's entrance has nothing to begin, because Begin has just entered his stage.
const Moment kMoments[] = {
    {"ARebirth", 16, 57, [] { ASSERT_TRUE(Game().Rebirth()); }},
    {"ARush", 12, 3, [] { Game().Rush(); }},
    {"ADungeonsEntry", 8, 57, EnterVaultDuringAChange},
    {"ADungeonsEnd", 6, 57, EndVault},
    {"AStageChange", 6, 57, WinStage},
    {"ADefeat", 6, kGuardian, [] { Game().OnFailStage(eStageType::Wave, "time_out", -1, -1); }},
    {"AGuardiansEntrance", 5, kGuardian, [] {}},
};

class Away : public GameTest, public testing::WithParamInterface<Moment> {
protected:
    // The hero neither wins nor loses, so that the stage changes only by what the test does.
    void SetUp() override {
        LocalServer::ConnectGame("");
        Resources::Build("scenes/Title", root)->SetActive(true);
        Play(kFirstLaunch + "reach 1 10\nrun 1");
        Player::SetCurrentMission(Mission(SpecDataManager::LastMissionStep()));
        HeroStatSystem& stats = *HeroStatSystem::Instance;
        // Adding the negative of the cached attack cancels it, and the health is far more than the
        // monsters can take. The cache is then renewed, so that the fight uses both.
        stats.DebugStat += {.attack_damage = -stats.CachedValue.attack_damage, .hp = 1'000'000'000};
        stats.UpdateCachedValue(true);
    }

    // Called again for each second that is tried, so it sets back all that an earlier round
    // changed. The best stage is set before the stage itself, which may lie below it.
    void Begin(const Moment& moment) {
        PopupManager::CloseAll();
        Player::SetStageCheat(kGuardian);
        Player::SetStage(moment.stage);
        Player::GetPlayerData().rushCnt = Utils::GetRushMaxCnt();
        Game().EnterStage(eStageType::Wave, false);
        // First the old fight has to stop; otherwise the next wait could be content with it.
        RunUntil([] { return !Game()._isPlaying; });
        RunUntil([] { return Plays(eStageType::Wave); });
        moment.begin();
    }

    // A guardian has health of his own; on other stages it follows from the formula. Comparing it
    // with a living monster tells which stage is really being fought.
    static int64_t HealthOnStage(uint64_t stage) {
        if (const auto guardian = Ladder::RewardBoss(stage, Player::GetBestStage())) return guardian->hp;
        return Utils::GetMonsterHp(eStageType::Wave, stage, ZTGame::IsBossStage(stage));
    }

    // The reward can be taken, and then the hero fights on the stage that it showed.
    void ComeBack() {
        Play("until normalRewardButton 30\nrun 1.5");
        while (PopupManager::LastOpened()->PopupKey() != NameOf(PopupType::OfflineProgress)) Play("back\nrun 0.5");
        Play("tap normalRewardButton");
        // Read once the reward is taken; the fight that follows must be on this stage and must not
        // skip one.
        const uint64_t stage = Player::GetStage();
        EXPECT_LE(stage, kGuardian);
        Run(0.5);
        RunUntil([] { return Plays(eStageType::Wave); }, 90);
        RunUntil([] { return !ZTEntity::ins->GetTargetsInRange({}, 1000).empty(); });
        EXPECT_EQ(ZTEntity::ins->GetTargetsInRange({}, 1000).front()->GetMaxHp(), HealthOnStage(stage));
        EXPECT_EQ(Player::GetStage(), stage);
        EXPECT_EQ(Player::GetBestStage(), kGuardian);
        PopupManager::CloseAll();
        Run(0.5);
        // The hero can be moved again, so no window or change still covers the controls.
        EXPECT_TRUE(Probe::FindControl("moveJoystick"));
    }
};

// Leaves once in each second, the last included, for a short and a long absence: a rebirth with
// its 16 seconds makes 17 departures for each, 34 in all. The added 0.3 s puts each departure
// inside its second instead of on the edge.
TEST_P(Away, InEachOfItsSecondsTheGameGoesOnAndSkipsNothing) {
    for (const int absence : {200, 8 * 3600})
        for (int second = 0; second <= GetParam().seconds; second++) {
            SCOPED_TRACE(std::to_string(absence) + " s away in second " + std::to_string(second));
            Begin(GetParam());
            Run(second + 0.3);
            Play("away " + std::to_string(absence));
            // A wait that runs out is reported with the round's trace instead of ending the test
            // by an exception.
            ASSERT_NO_THROW(ComeBack());
            // The next round would begin in whatever state this one left behind.
            if (HasFailure()) return;
        }
}

INSTANTIATE_TEST_SUITE_P(During, Away, testing::ValuesIn(kMoments), [](const auto& each) { return each.param.name; });

}  // namespace
