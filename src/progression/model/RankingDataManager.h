// The ranking that the player takes part in: the server's last answer, kept until it is stale.
#pragma once

#include <optional>

#include "core/DateText.h"
#include "core/SceneSingleton.h"
#include "engine/base/Notice.h"
#include "net/protocol/RankingPackets.h"
#include "net/protocol/SingleRequest.h"

ENUM(Enum_RankingType, None, nru, global)

class RankingDataManager : public SceneSingleton<RankingDataManager> {
public:
    using Listener = std::function<void(const RankingDataContainer&)>;

    static constexpr uint64_t DEF_RankingStartStage = 50;  // scores are posted from this best stage on
    static constexpr uint64_t DEF_ShowNewbieRankingStage = 60;

    // At once while the answer is fresh, else after a fetch that succeeds. An owner waits only once.
    static void GetRankingData(Component* owner, Listener onComplete);
    static bool IsNeedToUpdate();
    static double GetRemainTimeToRefresh();  // seconds
    static bool IsMatch(Enum_RankingType type);

    DateTime RefreshTime, FinishTime;

private:
    void Fetch();
    void OnAnswer(const ResPacketRanking* res);

    std::optional<RankingDataContainer> rankingData;
    Enum_RankingType currentRankingType = Enum_RankingType::None;
    Notice<const RankingDataContainer&> waiting;
    SingleRequest fetch;
    bool pausing = false;  // after a fetch that failed, before the next try
};
