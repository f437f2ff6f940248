// The few numbers that are built into the game instead of coming with its tables.
#pragma once

#include <array>
#include <cstdint>
#include <string_view>

#include "engine/base/Geometry.h"

namespace Utils {

// ---- The field and the hero. Lists by weapon class begin with the greatsword.
inline constexpr Vec2 MAP_SIZE{33, 11};  // from the middle to each edge
inline constexpr std::array<float, 4> BASE_ATTACK_RANGE = {1.4f, 12.5f, 1.4f, 8.5f};
inline constexpr std::array<float, 4> BASE_ATTACK_SPEED = {0.6f, 0.25f, 0.8f, 0.325f};
// The order in which automatic play tries the skill buttons.
inline constexpr std::array<std::array<int, 4>, 4> AUTO_SKILL_LIST = {
    {{3, 0, 2, 1}, {0, 1, 2, 3}, {0, 2, 1, 3}, {0, 2, 1, 3}}};
inline constexpr float SKILL_AUTO_TARGET_RANGE = 0.025f;  // a stick moved less than this aims by itself

// ---- Stages
inline constexpr int WAVE_BOSS_INTERVAL = 5;
inline constexpr std::array<int, 7> BGM_LIST_IDX = {0, 2, 0, 3, 4, 0, 1};   // music by the region's monster id - 1
inline constexpr uint64_t GoldCheckMaxValue = 10'000'000'000'000'000'000u;  // more gold than this is absurd

// ---- Dungeons
inline constexpr int GOLD_DUNGEON_SIZE = 30, GEM_DUNGEON_SIZE = 15, EQ_DUNGEON_SIZE = 30;  // levels
inline constexpr int EQ_DUNGEON_DICE_START = 15;  // the first difficulty, counted from 0, that also pays dice

// The recommended hero power by difficulty: gold, stone and equipment dungeon.
// clang-format off
inline constexpr std::array<uint64_t, 35> DUNGEON_1_HERO_FORCE = {
       10'000,    20'000,    50'000,   120'000,   450'000,
      700'000, 1'000'000, 1'500'000, 2'500'000, 3'150'000,
    3'950'000, 4'600'000, 5'400'000, 6'375'000, 7'500'000,
    3'950'000, 4'600'000, 5'400'000, 6'375'000, 7'500'000,
    3'950'000, 4'600'000, 5'400'000, 6'375'000, 7'500'000,
    3'950'000, 4'600'000, 5'400'000, 6'375'000, 7'500'000,
    3'950'000, 4'600'000, 5'400'000, 6'375'000, 7'500'000};
inline constexpr std::array<uint64_t, 35> DUNGEON_2_HERO_FORCE = {
       20'000,    45'000,   120'000,   250'000,   495'000,
      800'000, 1'200'000, 1'650'000, 2'750'000, 3'500'000,
    4'300'000, 5'000'000, 5'950'000, 7'000'000, 8'000'000,
    4'300'000, 5'000'000, 5'950'000, 7'000'000, 8'000'000,
    4'300'000, 5'000'000, 5'950'000, 7'000'000, 8'000'000,
    4'300'000, 5'000'000, 5'950'000, 7'000'000, 8'000'000,
    4'300'000, 5'000'000, 5'950'000, 7'000'000, 8'000'000};
inline constexpr std::array<uint64_t, EQ_DUNGEON_SIZE> DUNGEON_3_HERO_FORCE = {
         22'000,      49'500,     132'000,     275'000,     544'500,
        880'000,   1'320'000,   1'815'000,   3'025'000,   3'850'000,
      4'730'000,   5'500'000,   6'545'000,   7'700'000,   8'500'000,
     13'000'000,  18'000'000,  25'000'000,  35'500'000,  50'000'000,
     81'000'000, 125'000'000, 185'000'000, 265'500'000, 340'500'000,
    400'000'000, 480'000'000, 530'000'000, 610'000'000, 700'000'000};
// clang-format on

// ---- Others
inline constexpr std::array<int, 5> SEASON_PASS_QUEST_POINT = {3, 10, 20, 20, 2};  // by eSeasonQuestType
inline constexpr std::array<std::string_view, 9> LANG_LIST = {"English", "한국어", "繁體中文", "简体中文", "русский",
                                                              "Deutsch", "日本語", "Español",  "Português"};

// Set from the server's options.
inline int32_t BEGINNER_RANK_VIEW = 0;  // not 0: the ranking of new players may be shown
inline int32_t IOS_COUPON_INVISIBLE_VERSION = 0;

}  // namespace Utils
