/*
 * Serves the ranking from one kept answer and fetches it again once stale. Callers are answered at
 * once or wait by owner, and one request serves all of them. A failed fetch keeps them waiting and
 * tries again after a pause.
 */
#include "progression/model/RankingDataManager.h"

#include <algorithm>

#include "core/Timer.h"
#include "data/spec/FixedTables.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "net/protocol/NetRequests.h"

COMPONENT(RankingDataManager)

static constexpr int32_t kSoonestRefresh = 10, kLatestRefresh = 100000;  // seconds

void RankingDataManager::GetRankingData(Component* owner, Listener onComplete) {
    RankingDataManager* self = Instance.Get();
    if (!self) return;
    // Without an answer IsNeedToUpdate is true, so rankingData is filled whenever it is read here.
    if (!self->fetch.Busy() && !IsNeedToUpdate()) return onComplete(*self->rankingData);
    self->waiting.Remove(owner);
    self->waiting.Add(owner, std::move(onComplete));
    // During the pause the timer will fetch, so the caller only joins the queue.
    if (!self->pausing) self->Fetch();
}

void RankingDataManager::Fetch() {
    pausing = false;
    if (fetch.Busy() || Utils::BEGINNER_RANK_VIEW == 0) return;
    NetRequestRanking::Request(fetch.Begin<ResPacketRanking>([this](auto* res) { OnAnswer(res); }));
}

void RankingDataManager::OnAnswer(const ResPacketRanking* res) {
    if (!res || !res->data) {
        pausing = true;
        After(kSoonestRefresh, [this] { Fetch(); }).Real().For(this);
        return;
    }
    // Copied and cleared before the calls, so a listener that asks again from its callback is not
    // wiped from the queue.
    auto listeners = waiting;
    waiting.Clear();
    rankingData = res->data;
    FinishTime = Timer::Time().AddSeconds(rankingData->remainDayRewardTime);
    // An answer of 3 seconds becomes 10, which keeps a small or negative time from causing
    // constant fetches.
    RefreshTime = Timer::Time().AddSeconds(std::clamp(rankingData->remainRefreshTime, kSoonestRefresh, kLatestRefresh));
    using enum Enum_RankingType;
    currentRankingType = rankingData->rankType == "nru" ? nru : rankingData->rankType == "global" ? global : None;
    listeners(*rankingData);
}

bool RankingDataManager::IsNeedToUpdate() { return GetRemainTimeToRefresh() <= 0; }

double RankingDataManager::GetRemainTimeToRefresh() {
    if (!Instance || !Instance->rankingData) return 0;
    // Whichever moment comes first makes the answer stale; the result turns negative once it has
    // passed.
    return (std::min(Instance->RefreshTime, Instance->FinishTime) - Timer::Time()).TotalSeconds();
}

bool RankingDataManager::IsMatch(Enum_RankingType type) { return Instance && Instance->currentRankingType == type; }
