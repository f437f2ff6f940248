// Table rows of the season events. Art, colours and sizes come from the tables, so that one set of screens serves every
// season.
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Fields.h"

struct SeasonEventSpecData {  // the schedule; both ends belong to the event
    int32_t id = 0;
    std::string start_date, end_date;
    std::string grace_period_date;  // empty: no grace period
    FIELDS(id, start_date, end_date, grace_period_date)
};

// The pictures of an event; each slot carries the name of its column.
ENUM(SeasonAutomationType, HUD_event_icon, season_popup_main_bg, board_out_bg, board_in_bg, board_top_L_box,
     board_S_box, board_bottom_L_box, board_arrow, board_start_arrow, particle_move_image, dice_image, dice_spine,
     dice_1_image, dice_2_image, dice_3_image, dice_4_image, dice_5_image, dice_6_image, event_coin, event_title_img_bg,
     dice_piece_image, exp_h_bar, pass_step_icon, pay_reward_step_reach_box, pay_reward_step_not_reach_box,
     pay_top_ui_bar, normal_top_ui_bar, exp_v_bar, pay_reward_box_bg, pay_main_bg, pass_coinbank_box,
     pass_box_bg_pattern, coinbank_dice_change_arrow, pass_pay_badge, pass_pay_badge_ribbon, bottom_pay_oval_box,
     bottom_pay_explain_box_bg, pakage_shop_mileage_bg, mileage_icon, package_shop_mileage_bar, package_shop_box,
     package_shop_title_box, package_shop_dice_bg, package_shop_bg, grace_period_product_box,
     grace_period_package_1_icon, grace_period_package_2_icon, grace_period_package_3_icon, grace_period_package_4_icon,
     grace_period_package_5_icon, grace_period_package_6_icon, exchange_bg, event_reserve_box)

struct SeasonAutomationSpecData {
    int32_t event_id = 0;
    std::string season_popup_main_bg, HUD_event_icon, board_out_bg, board_in_bg, board_top_L_box, board_S_box,
        board_bottom_L_box, board_arrow, board_start_arrow, particle_move_image, dice_image, dice_spine, dice_1_image,
        dice_2_image, dice_3_image, dice_4_image, dice_5_image, dice_6_image, event_coin, event_title_img_bg,
        dice_piece_image, exp_h_bar, pass_step_icon, pay_reward_step_reach_box, pay_reward_step_not_reach_box,
        pay_top_ui_bar, normal_top_ui_bar, exp_v_bar, pay_reward_box_bg, pay_main_bg, pass_coinbank_box,
        pass_box_bg_pattern, coinbank_dice_change_arrow, pass_pay_badge, pass_pay_badge_ribbon, bottom_pay_oval_box,
        bottom_pay_explain_box_bg, pakage_shop_mileage_bg, mileage_icon, package_shop_mileage_bar, package_shop_box,
        package_shop_title_box, package_shop_dice_bg, package_shop_bg, exchange_bg, grace_period_product_box,
        grace_period_package_1_icon, grace_period_package_2_icon, grace_period_package_3_icon,
        grace_period_package_4_icon, grace_period_package_5_icon, grace_period_package_6_icon;
    std::string color_event_title_text, color_board_start_1_text, color_board_start_2_text, color_particle_1_move,
        color_particle_2_move, color_normal_arrow_text, color_pass_today_text, color_pass_ribbon_text;
    float Exp_v_bar_event_coin_size = 0, Coinbank_exchange_event_coin_size = 0, Exp_h_bar_dice_piece_size = 0,
          package_shop_event_coin_size = 0, left_top_event_coin_size = 0, exchange_event_coin_size = 0;  // percent
    std::string event_reserve_box, color_pass_reach_line, color_pass_free_line;
    FIELDS(event_id, season_popup_main_bg, HUD_event_icon, board_out_bg, board_in_bg, board_top_L_box, board_S_box,
           board_bottom_L_box, board_arrow, board_start_arrow, particle_move_image, dice_image, dice_spine,
           dice_1_image, dice_2_image, dice_3_image, dice_4_image, dice_5_image, dice_6_image, event_coin,
           event_title_img_bg, dice_piece_image, exp_h_bar, pass_step_icon, pay_reward_step_reach_box,
           pay_reward_step_not_reach_box, pay_top_ui_bar, normal_top_ui_bar, exp_v_bar, pay_reward_box_bg, pay_main_bg,
           pass_coinbank_box, pass_box_bg_pattern, coinbank_dice_change_arrow, pass_pay_badge, pass_pay_badge_ribbon,
           bottom_pay_oval_box, bottom_pay_explain_box_bg, pakage_shop_mileage_bg, mileage_icon,
           package_shop_mileage_bar, package_shop_box, package_shop_title_box, package_shop_dice_bg, package_shop_bg,
           exchange_bg, grace_period_product_box, grace_period_package_1_icon, grace_period_package_2_icon,
           grace_period_package_3_icon, grace_period_package_4_icon, grace_period_package_5_icon,
           grace_period_package_6_icon, color_event_title_text, color_board_start_1_text, color_board_start_2_text,
           color_particle_1_move, color_particle_2_move, color_normal_arrow_text, color_pass_today_text,
           color_pass_ribbon_text, Exp_v_bar_event_coin_size, Coinbank_exchange_event_coin_size,
           Exp_h_bar_dice_piece_size, package_shop_event_coin_size, left_top_event_coin_size, exchange_event_coin_size,
           event_reserve_box, color_pass_reach_line, color_pass_free_line)

    const std::string& Art(SeasonAutomationType slot) const;
};

struct SeasonLocalizingSpecData {  // the text that stands in for another during an event
    int32_t Event_ID = 0;
    std::string UI_key, call_localizing;
    FIELDS(Event_ID, UI_key, call_localizing)
};

struct SeasonShopSpecData {
    int32_t event_id = 0;
    int32_t id = 0;
    int32_t shop_id = 0;  // the product
    int32_t limit_count = 0;
    FIELDS(event_id, id, shop_id, limit_count)
};

struct SeasonEventQuestSpecData {
    int32_t id = 0;
    int32_t event_id = 0;
    std::string quest_type;
    int32_t target = 0;
    std::string reward_type;
    int32_t reward_id = 0;
    int32_t reward_count = 0;
    FIELDS(id, event_id, quest_type, target, reward_type, reward_id, reward_count)
};

struct SeasonEventPassSpecData {  // a step of the pass, or its coin bank
    int32_t event_id = 0;
    std::string type;   // "coinbank", or anything for a step
    int32_t id = 0;     // the step, counted from 1
    int32_t point = 0;  // to the next step, or the price of opening the bank
    std::string free_reward_type;
    int32_t free_reward_count = 0;
    std::string payed_reward_type;
    int32_t payed_reward_count = 0;
    int32_t coinbank_count = 0;  // openings a day
    FIELDS(event_id, type, id, point, free_reward_type, free_reward_count, payed_reward_type, payed_reward_count,
           coinbank_count)

    bool IsCoinBank() const { return type == "coinbank"; }
};

struct SeasonEventPassQuestSpecData {
    int32_t id = 0;
    int32_t event_id = 0;
    std::string quest_type;  // the name of a SeasonEventPassPointType
    int32_t target = 0;      // actions for one payout
    std::string reward_type;
    int32_t reward_id = 0;
    int32_t reward_count = 0;  // points of one payout
    FIELDS(id, event_id, quest_type, target, reward_type, reward_id, reward_count)
};

// The tiles of the dice board. Those above 10 give a reward.
ENUM(eEventBoardRewardType, NONE = -100, START = -1, BACK = 1, FORWARD = 2, GEM = 11, SCROLL = 12, RELIC_STONE = 13,
     SKILL_POINT = 14, EVENT_COIN = 15, CARD_POINT_1 = 16, CARD_POINT_2 = 17, CARD_POINT_3 = 18, VIP = 19,
     DICE_TRANSCENDENCE = 20)

struct SeasonEventBoardSpecData {
    int32_t id = 0;  // the tile, 1 to 16
    int32_t event_id = 0;
    std::string reward_type;  // the name of an eEventBoardRewardType
    int32_t reward_id = 0;
    int32_t reward_count = 0;  // amount, steps, or the bonus for passing the start
    FIELDS(id, event_id, reward_type, reward_id, reward_count)

    int32_t GetRewardCnt() const { return reward_count; }
    eEventBoardRewardType RewardType() const;  // throws for an unknown name
};

struct SeasonEventExchangeSpecData {
    int32_t id = 0;
    int32_t event_id = 0;
    std::string reward_type;   // "skin", "gem", "skill_point", "relic_stone"
    int32_t reward_id = 0;     // the skin
    int32_t reward_count = 0;  // the amount of a currency
    int32_t limit_count = 0;   // purchases of a currency in one event
    uint32_t price = 0;        // event coins
    FIELDS(id, event_id, reward_type, reward_id, reward_count, limit_count, price)

    int32_t GetRewardCnt() const { return reward_count; }
    uint32_t GetPrice() const { return price; }
};
