// Requests and answers of the stage ranking.
#pragma once

#include <vector>

#include "net/protocol/AccountPackets.h"

struct EquipmentData {  // what a ranked player wears
    int32_t vip = 0;
    int32_t weapon = 0;  // its class
    std::vector<int32_t> costumes;
    FIELDS(vip, weapon, costumes)
};

// "rank/getGlobalList", asked with a ReqPacketUid
struct RankingCellData {
    int32_t rank = 0, percent = 0, stage = 0, reward = 0;
    std::string nickName;
    std::optional<EquipmentData> equipments;
    FIELDS(rank, percent, stage, reward, nickName, equipments)
};
struct RankingDataContainer {
    int32_t day = 0;
    std::string rankType;
    int32_t remainDayRewardTime = 0, remainRefreshTime = 0;
    std::vector<RankingCellData> rankingList;
    std::optional<RankingCellData> myRanking;
    FIELDS(day, rankType, remainDayRewardTime, remainRefreshTime, rankingList, myRanking)
};
struct ResPacketRanking : ResPacketBase {
    std::optional<RankingDataContainer> data;
    FIELDS_OF(ResPacketBase, data)
};

// "rank/setGlobalScore"
struct ProfileData {
    EquipmentData equipments;
    FIELDS(equipments)
};
struct ReqRanking : ReqPacketBase {
    int32_t uid = 0;
    int32_t score = 0;
    std::optional<std::string> country;  // none before the country was looked up
    ProfileData profile;
    FIELDS_OF(ReqPacketBase, uid, score, country, profile)
};
