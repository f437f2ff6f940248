// Table rows of the biweekly events. `event_id` is an event's content, which several schedule rows may share.
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Fields.h"

struct BiweeklyEventSpecData {  // the schedule
    int32_t id = 0;
    int32_t event_id = 0;
    std::string event_start, event_end;  // the end is no longer part of the event
    FIELDS(id, event_id, event_start, event_end)
};

struct BiweeklyEventMinigameSpecdata {  // a prize of the board
    int32_t event_id = 0;
    int32_t reward_tier = 0;  // 3 grand, 2 rare, 1 normal
    int32_t reward_id = 0;    // within its tier
    std::string reward_type;
    int32_t reward_count = 0;
    float probability = 0;
    FIELDS(event_id, reward_tier, reward_id, reward_type, reward_count, probability)

    int32_t GetRewardCount() const { return reward_count; }
};

struct BiweeklyEventDailyRewardSpecData {
    int32_t event_id = 0;
    int32_t id = 0;  // the day, counted from 1
    std::string reward_type;
    int32_t reward_count = 0;
    int32_t event_currency_count = 0;
    FIELDS(event_id, id, reward_type, reward_count, event_currency_count)

    int32_t GetRewardCount() const { return reward_count; }
    int32_t GetEventCurrencyCount() const { return event_currency_count; }
};

struct BiweeklyEventPassSpecData {
    int32_t event_id = 0;
    int32_t id = 0;     // the step, counted from 1
    int32_t point = 0;  // to the next step
    std::string free_reward_type;
    int32_t free_reward_count = 0;
    std::string payed_reward_type;
    int32_t payed_reward_count = 0;
    FIELDS(event_id, id, point, free_reward_type, free_reward_count, payed_reward_type, payed_reward_count)

    int32_t GetFreeRewardCount() const { return free_reward_count; }
    int32_t GetPayedRewardCount() const { return payed_reward_count; }
};

struct BiweeklyEventShopSpecData {
    int32_t event_id = 0;
    int32_t id = 0;
    int32_t shop_id = 0;      // the product
    int32_t limit_count = 0;  // a day; 0: no limit
    FIELDS(event_id, id, shop_id, limit_count)
};

struct BiweeklyEventLocalizeSpecData {  // one text key for each theme
    std::string key_id;
    std::string key_stone, key_firefly, key_fossil;
    FIELDS(key_id, key_stone, key_firefly, key_fossil)
};
