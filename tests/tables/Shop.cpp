/*
 * Fills the test tables for what is sold or earned by paying: products, VIP levels and the steps
 * of two passes. AddShop is the entry and runs three makers on the same spec. The products are
 * written as text and then completed in code, while levels and steps come from simple formulas, so
 * an expected value can be worked out from its number.
 */
#include "tables/Tables.h"

using namespace TestTables;

static void AddProducts(GameSpec& spec) {
    Fill(spec.spec_shop, R"(
id,key_name,kr,price_type,price_value,reward,ad_timer,product_type,item_1,item_cnt_1,item_2,item_cnt_2
1,gem1,vip_100,iap,0.99,500,,,gem,500,,
2,gemAd,,ad,,50,3600,gem,gem,50,,
3,eqDraw1,,gem,100,1,,,,,,
4,cage1,,gem,300,,,,OpenPetCage1,1,,
11,pack1,vip_200,iap,1.99,,,timePack,gem,1000,gold,5000
12,pack2,vip_200,iap,1.99,,,timePack,gem,1000,scroll,100
13,pack3,vip_500,iap,4.99,,,timePack,equipment,4,gem,1000
14,pack4,vip_500,iap,4.99,,,timePack,skillStone,500,gem,1000
15,pack5,vip_500,iap,4.99,,,timePack,costume,4,gem,1000
20,eqGradeA_All,vip_500,iap,4.99,,,timePack,gem,500,,
24,eqGradeA_Armor,vip_500,iap,4.99,,,timePack,gem,500,,
33,pack9,vip_500,iap,4.99,,,timePack,OpenPetCage3,3,,
40,special_pack_gem_1,vip_500,iap,4.99,,3600,special_pack,stage,100,stage,200
65,package_daily_card_point_1,,iap,4.99,,,,cardPoint3,10,card_daily_pack_time_1,604800
66,package_daily_card_point_2,,iap,9.99,,,,cardPoint3,20,card_daily_pack_time_2,604800
67,package_daily_card_point_3,,iap,19.99,,,,cardPoint3,30,card_daily_pack_time_3,604800
80,biweekly_event_pass,,iap,9.99,,,,biweeklyEventPass,1,biweeklyEventPoint,200
81,biweekly_package,,iap,4.99,,,,biweeklyEventCurrency,100,,
110,season_package,,iap,4.99,,,,dice,20,event_mileage,100
114,season_event_pass,,iap,9.99,,,,SeasonEventPass,1,SeasonEventPoint,200
)");
    // The text above has only key_name, so key and pid are copied from it and the row is marked
    // live. This has to follow Fill, which replaces the whole table.
    for (auto& row : spec.spec_shop) {
        row.key = row.pid = row.key_name;
        row.live = 1;
    }
    // The order refers to a product by its key, so this name has to match a key_name in the shop
    // table.
    spec.spec_shop_order = {{"time_deal", 1, "special_pack_gem_1"}};
    spec.spec_time_package = {{1}};
}

// Level n needs 100 * n points to the next.
static void AddVip(GameSpec& spec) {
    // Level 3 gets condition 300, three rewards of 300 each, a first stat of 30 and a row {3, 3,
    // 300} in spec_vesk_reward.
    for (int level = 1; level <= 5; level++) {
        auto& row = NextRow(spec.spec_vip);
        row.grade = row.vip_icon = row.tail_skin = row.tail_grade = level;
        row.condition_1 = row.reward_1_cnt = row.reward_2_cnt = row.reward_3_cnt = 100 * level;
        row.reward_1 = "gem";
        row.reward_2 = "scroll";
        row.reward_3 = "skillStone";
        row.stat_1 = "stage_gold_add_per";
        row.stat_value_1 = float(10 * level);
        row.stat_value_2 = row.stat_value_3 = -999;
        spec.spec_vesk_reward.push_back({level, level, 100 * level});
    }
}

// Five steps each: 100 points for a step of the season pass, 50 stages for one of the stage pass.
static void AddPasses(GameSpec& spec) {
    for (int step = 1; step <= 5; step++)
        spec.spec_season_pass.push_back({step, 1, 100, "season", "gold", 1000 * step, "gem", 100 * step});
    // Ids go on from the season steps, 6 to 10, because both passes share one table. Step 5
    // becomes id 10 at stage 250, with 50 scrolls and 500 gems.
    for (int step = 1; step <= 5; step++)
        spec.spec_season_pass.push_back({5 + step, 1, 50 * step, "stage", "scroll", 10 * step, "gem", 100 * step});
}

void TestTables::AddShop(GameSpec& spec) {
    for (const auto add : {AddProducts, AddVip, AddPasses}) add(spec);
}
