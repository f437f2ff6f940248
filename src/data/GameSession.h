// What the stages, the dungeons, the shop and the cards remember while the game runs. Nothing of it is saved.
#pragma once

#include <cstdint>
#include <deque>
#include <string>

struct MonsterCardSetSpecData;
struct TitleSpecData;

struct GameSession {
    struct CardSetReward {
        const MonsterCardSetSpecData* set;
        int level;
    };

    inline static int StageFailCount = 0;  // recent defeats of a novice
    inline static const TitleSpecData* _sellectedMasterDungeonTitleSpec = nullptr;
    inline static int _masterDungeonLevel = 1;               // of the run, counted from 1
    inline static int64_t _masterPrevHeroForce = 0;          // the power at its entry
    inline static bool _isCurrentDungeonEnterFree = false;   // a token paid for it
    inline static std::deque<CardSetReward> cardSetRewards;  // that wait to be shown
    inline static std::string lastStarterPackBuyTime;        // the next starter pack waits for a while after it
};
