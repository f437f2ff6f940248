// The ranking that the player takes part in.
#pragma once

#include "core/SceneSingleton.h"
#include "engine/scene/Resources.h"

ENUM(Enum_RankingType, None, nru, global)

class RankingDataManager : public SceneSingleton<RankingDataManager> {
public:
    static constexpr uint64_t DEF_RankingStartStage = 50;  // scores are posted from this best stage on
    static constexpr uint64_t DEF_ShowNewbieRankingStage = 60;

    static bool IsMatch(Enum_RankingType) {
        NotBuilt("ranking: know the player's kind of ranking");
        return false;
    }
};
