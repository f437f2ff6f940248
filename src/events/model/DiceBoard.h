// The festival's dice board: a loop of tiles that pay the token which stops on them. A move is granted and saved as it
// is thrown, and its screen only replays it.
#pragma once

#include <cstdint>
#include <vector>

#include "data/player/RewardData.h"

struct SeasonEventBoardSpecData;

struct BoardMove {
    int32_t dice1 = 0, dice2 = 0;
    std::vector<int32_t> legs;        // the sum, then what each arrow tile added; below zero: backwards
    std::vector<RewardData> rewards;  // to show: the last tile's, and the bonus for passing the start

    bool IsDouble() const { return dice1 == dice2; }
};

namespace DiceBoard {

constexpr int32_t BOARD_TILE_MAX_COUNT = 16;

int32_t Position();                                        // the token's tile, from 1
int32_t Advance(int32_t tile, int32_t steps);              // around the loop, either way
const SeasonEventBoardSpecData* Tile(int32_t tile);        // of the running event, or null
eItemType RewardOf(const SeasonEventBoardSpecData& tile);  // None: the start, or an arrow

bool SpendDie();  // a refusal says why
int32_t RollDie();
BoardMove Move(int32_t dice1, int32_t dice2);            // a double gives a die back
std::vector<RewardData> MoveRepeatedly(int32_t throws);  // for free; answers all that they gave
void ShowReward(const std::vector<RewardData>& rewards);

}  // namespace DiceBoard
