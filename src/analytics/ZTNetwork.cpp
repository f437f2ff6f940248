/*
 * Finds the step that a cleared stage belongs to and reports it once, with the time counted since
 * the last report. Launch waits for the game host, sets up the collector, starts the counter and
 * then checks stage -1, which reports step 0. The counter lives in the player record, where
 * StepCheck sets it back after each report and ends it after the last step.
 */
#include "analytics/ZTNetwork.h"

#include <algorithm>
#include <cmath>

#include "analytics/AnalyticsSettings.h"
#include "analytics/maker/GameSideWrenEvent.h"
#include "core/PlayerPrefEx.h"
#include "data/GameHost.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"

COMPONENT(ZTNetwork)

namespace {

using Player = PlayerDataManager;

constexpr int32_t kFirstStageOfStep[] = {2, 5, 10, 20, 30, 40, 45, 60, 80, 100, 200, 250};  // from step 1 on
constexpr int32_t kLastStep = std::ssize(kFirstStageOfStep);
constexpr double kCountingEnded = -1;

void CAReportProgress(int32_t step, double playTime, const std::string& userData, bool isFirstPlay) {
    GameSide::WrenEvent::ReportProgress(step, playTime, userData, {});
    WrenEvent::ReportProgress(step, isFirstPlay);
}

}  // namespace

void ZTNetwork::Created() {
    if (BecomeInstance()) Launch();
}

Routine ZTNetwork::Launch() {
    co_await Until([] { return GameHost::Initialized; });
    GameSide::WrenEvent::Initialize(AnalyticsSettings::Get().gameCollectorKey, NumberText(Player::UID));
    // Not awaited: the counting goes on alongside while Launch continues with the first check.
    CountPlayTime();
    StepCheck(-1);
}

// A wait ends with a frame, so the reported time is a hundredth for each frame rather than seconds.
Routine ZTNetwork::CountPlayTime() {
    constexpr double kTick = 0.01;
    while (GameHost::Initialized && Player::playerData && Player::playerData->stepPlayTimeNew != kCountingEnded) {
        // Fetched anew on each turn, because the record may have been replaced during the wait.
        double& time = Player::playerData->stepPlayTimeNew;
        // Rounding to thousandths keeps the binary error of 0.01 from piling up over many
        // additions.
        time = std::nearbyint((time + kTick) * 1000) / 1000;
        co_await RealSeconds(kTick);
    }
}

void ZTNetwork::StepCheck(int32_t stage) {
    if (!Instance || !Player::playerData || Player::SyncCompleted()) return;
    // The number of thresholds at or below the stage: 1 gives step 0, 10 gives step 3, and 250 or
    // more gives step 12, the last.
    const auto step = int32_t(std::ranges::upper_bound(kFirstStageOfStep, stage) - std::begin(kFirstStageOfStep));
    const std::string key = Format("STEP_NEW_0630_{0}", step);
    if (PlayerPrefEx::getInt(key) == 1) return;
    // Marked before the report, so a report that fails is not tried again.
    PlayerPrefEx::setInt(key, 1);

    KZ::PlayerData& record = Player::GetPlayerData();
    Faults::Guard("the progress report",
                  [&] { CAReportProgress(step, record.stepPlayTimeNew, ToJson(record), GameHost::IsNewUser); });
    // Only after the report, which reads the time and the whole record.
    record.stepPlayTimeNew = step == kLastStep ? kCountingEnded : 0;
}
