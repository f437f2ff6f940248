// Table rows of products, offers, passes and VIP.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Fields.h"

enum class eItemType : int;
enum class SpecialPackageType : int;

struct RewardLine {
    std::string key;
    int32_t count = 0;  // for equipment and cages the id of a row
    bool operator==(const RewardLine&) const = default;
};

struct ShopSpecData {  // a product
    int32_t id = 0;
    std::string key;
    std::string kr;        // "vip", a character and a number: the VIP points it gives
    std::string key_name;  // the grant rule, and the name's text
    std::string pid;       // of the store
    int32_t live = 0;      // 0: not on sale
    std::string price_type;
    float price_value = 0;  // gems or US dollars
    int32_t reward = 0;
    int32_t ad_timer = 0;  // seconds
    std::string product_type;
    float price_percent = 0;
    std::string item_1, item_2, item_3, item_4, item_5;  // the reward lines, filled without a gap
    int32_t item_cnt_1 = 0, item_cnt_2 = 0, item_cnt_3 = 0, item_cnt_4 = 0, item_cnt_5 = 0;
    std::string price_per_local_type;
    std::string start_date, end_date;
    FIELDS(id, key, kr, key_name, pid, live, price_type, price_value, reward, ad_timer, product_type, price_percent,
           item_1, item_2, item_3, item_4, item_5, item_cnt_1, item_cnt_2, item_cnt_3, item_cnt_4, item_cnt_5,
           price_per_local_type, start_date, end_date)

    float GetPriceValue() const { return price_value; }
    int32_t GetReward() const { return reward; }
    int32_t GetRewardCheck() const { return reward != 0 ? reward : item_cnt_1; }  // the amount that a cell shows
    std::vector<std::string> GetItemIdList() const;
    std::vector<int32_t> GetItemCntList() const;
    std::vector<RewardLine> RewardLines() const;  // those two lists paired by position, as far as both reach
    int32_t GetItemTypeCount(eItemType type) const;
    int32_t VipPoints() const;  // 0 without a tag that can be read
    bool IsSoldForMoney() const { return price_type == "iap"; }

    // Throw for a kind without a product, or a product of no offer.
    static std::string GetPID(SpecialPackageType type);
    static SpecialPackageType GetPackageType(std::string_view pid);
};

struct ShopOrderSpecData {
    std::string category;
    int32_t order = 0;
    std::string pid;
    FIELDS(category, order, pid)
};

struct VeskRewardSpecData {  // gems in the sister product by VIP level
    int32_t id = 0;
    int32_t vip_level = 0;
    int32_t reward_gem = 0;
    FIELDS(id, vip_level, reward_gem)
};

struct SeasonPassSpecData {  // a step of the season pass or of the stage pass
    int32_t id = 0;
    int32_t sorting = 0;    // the season, or the stage pass's version
    int32_t condition = 0;  // points to the next step, or the best stage that opens this one
    std::string type;       // "season" or "stage"
    std::string free_reward;
    int32_t free_reward_cnt = 0;
    std::string payed_reward;
    int32_t payed_reward_cnt = 0;
    FIELDS(id, sorting, condition, type, free_reward, free_reward_cnt, payed_reward, payed_reward_cnt)

    int32_t GetFreeReward() const { return free_reward_cnt; }
    int32_t GetPayedReward() const { return payed_reward_cnt; }
};

struct TimePackageSpecData {  // nothing reads it, but the table document must hold a row
    int32_t id = 0;
    FIELDS(id)
};

struct VipSpecData {  // a level as shown, counted from 1
    int32_t id = 0;
    int32_t grade = 0;
    int32_t condition_1 = 0;  // points to the next level
    int32_t condition_2 = 0, condition_3 = 0;
    std::string reward_1, reward_2, reward_3;
    int32_t reward_1_cnt = 0, reward_2_cnt = 0, reward_3_cnt = 0;
    std::string stat_1, stat_2, stat_3;
    float stat_value_1 = 0, stat_value_2 = 0, stat_value_3 = 0;  // -999: no perk
    int32_t tail_skin = 0, tail_grade = 0;
    int32_t vip_icon = 0;
    FIELDS(id, grade, condition_1, condition_2, condition_3, reward_1, reward_2, reward_3, reward_1_cnt, reward_2_cnt,
           reward_3_cnt, stat_1, stat_2, stat_3, stat_value_1, stat_value_2, stat_value_3, tail_skin, tail_grade,
           vip_icon)
};
