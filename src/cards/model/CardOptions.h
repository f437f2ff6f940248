// The table of the cards' options, read into a record for each of its keys. All lists keep the table's order.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/player/CurrencyType.h"
#include "data/player/RewardData.h"

// Copper, silver and golden keys.
inline constexpr std::array kCardPoints{CurrencyType::CARD_POINT_1, CurrencyType::CARD_POINT_2,
                                        CurrencyType::CARD_POINT_3};

struct MonsterCardStarProbability {
    int starCount = 0;
    int probability = 0;  // a weight
};

struct MonsterCardPackProbability {
    int grade = 0;
    int probability = 0;  // a weight
};

struct MonsterCardPack {
    int id = 0;
    CurrencyType currencyType{};
    uint64_t cost = 0;    // of one card
    int mileage = 0;      // for each card
    int probability = 0;  // the group of its grades' odds
};

struct MonsterCardMilageReward {
    int level = 0;
    int needPoint = 0;
    std::string rewardType;
    int rewardId = 0, rewardAmount = 0;
    int probability = 0;  // its weight among the rows of its level

    bool IsRandomCard() const { return rewardType == "monster_card_grade"; }  // `rewardId` is the grade
    RewardData ParseReward() const;                                           // draws, if it is a random card
};

struct MonsterCardSlotInfo {
    bool isMasterSlot = false;
    uint64_t unlockStage = 0;
    uint64_t unlockJewel = 0;  // the price before that stage
};

struct MonsterCardSynergyInfo {
    int count = 0;                  // of cards
    std::string key;                // of an area's text
    std::array<float, 2> values{};  // of a weapon: the skill's id; of an area: the effect's numbers
};

struct MonsterCardPointReward {
    uint64_t stage = 0;
    CurrencyType currencyType{};  // gold: the row names no key, and pays nothing
    uint64_t amount = 0;
};

// These throw at a malformed number, and at a pack that is not paid in keys.
namespace CardOptions {

std::vector<MonsterCardStarProbability> StarProbs(int group);
std::vector<MonsterCardPackProbability> PackProbs(int group);
std::vector<MonsterCardPack> Packs();
std::vector<MonsterCardMilageReward> MilageRewards();
MonsterCardSlotInfo SlotInfo(int slotIndex);  // from 1, by its position among the slots' rows
std::vector<MonsterCardSynergyInfo> SynergyInfos(int synergyId);
std::vector<MonsterCardPointReward> PointRewardInfos();

int CountMin(int synergyId);  // the cards that its first effect takes
int CountMax(int synergyId);

}  // namespace CardOptions
