"""The season events: one for each quarter of the year, whose last days are its grace period."""

from datetime import datetime, timedelta

from .common import LAST_EVENT_YEAR, date_text, in_turn, numbered
from .growth import EVENT_COSTUMES

FIRST_YEAR = 2026
SEASONS = ["winter", "spring", "summer", "autumn"]
EVENTS = range(1, 4 * (LAST_EVENT_YEAR - FIRST_YEAR + 1) + 1)
GRACE = timedelta(days=3)


def season_of(event):
    return in_turn(SEASONS, event - 1)


def start_of(event):
    year, quarter = divmod(event - 1, 4)
    return datetime(FIRST_YEAR + year, 3 * quarter + 1, 1)


def spec_season_event():
    for event in EVENTS:
        last_moment = start_of(event + 1) - timedelta(seconds=1)
        yield dict(id=event, start_date=date_text(start_of(event)), end_date=date_text(last_moment - GRACE),
                   grace_period_date=date_text(last_moment))


def spec_season_event_board():
    tiles = [("START", 50), ("GEM", 20), ("SCROLL", 50), ("EVENT_COIN", 30), ("FORWARD", 2), ("SKILL_POINT", 50),
             ("EVENT_COIN", 20), ("RELIC_STONE", 30), ("CARD_POINT_1", 10), ("BACK", 3), ("VIP", 2), ("EVENT_COIN", 50),
             ("CARD_POINT_2", 10), ("DICE_TRANSCENDENCE", 5), ("CARD_POINT_3", 5), ("GEM", 60)]
    for event in EVENTS:
        for tile, (kind, count) in enumerate(tiles, 1):
            yield dict(id=tile, event_id=event, reward_type=kind, reward_id=0, reward_count=count)


def spec_season_event_pass():
    bank_price = 300  # also that of the last step, whose points go on into the bank

    def row(event, kind, step, points, free, paid, openings=0):
        return dict(event_id=event, type=kind, id=step, point=points, free_reward_type=free[0], free_reward_count=free[1],
                    payed_reward_type=paid[0], payed_reward_count=paid[1], coinbank_count=openings)

    for event in EVENTS:
        for step in range(1, 21):
            free = in_turn([("dice", 3), ("event_coin", 50), ("dice", 3), ("gem", 50)], step - 1)
            paid = in_turn([("dice", 10), ("event_coin", 200), ("dice", 10), ("gem", 400)], step - 1)
            yield row(event, "step", step, 100 + 10 * step, free, paid)
        yield row(event, "coinbank", 0, bank_price, ("dice", 2), ("dice", 4), openings=3)


def quest_row(event, kind, target, reward_type, count):
    return dict(event_id=event, quest_type=kind, target=target, reward_type=reward_type, reward_id=0, reward_count=count)


def spec_season_event_pass_quest():
    sources = [("reinforce_count", 50, 2), ("enemy_kill_count", 100, 2), ("boss_kill_count", 5, 3),
               ("returning_count", 1, 10), ("dungeon_enter_count", 1, 3), ("dungeon_clear_count", 1, 3),
               ("rush_count", 1, 2), ("equipment_acquisition_count", 10, 2), ("purification_count", 1, 5)]
    return numbered(quest_row(event, kind, target, "SeasonEventPoint", points)
                    for event in EVENTS for kind, target, points in sources)


def spec_season_event_quest():
    """Nothing counts towards these, but the table document must hold a row."""
    return numbered([quest_row(EVENTS[0], "enemy_kill_count", 1000, "dice", 1)])


def exchange_rows(event):
    costume = EVENT_COSTUMES[event - 1] if event <= len(EVENT_COSTUMES) else []
    offers = [("skin", skin, 1, 1, 2500) for skin in costume]
    endless = 999  # so coins always buy something, and the smallest pack of coins is enough for one
    offers += [("gem", 0, 500, 4, 500), ("skill_point", 0, 1500, 6, 250), ("relic_stone", 0, 1000, endless, 250),
               ("relic_stone", 0, 10000, endless, 2500)]
    for kind, skin, count, limit, price in offers:
        yield dict(event_id=event, reward_type=kind, reward_id=skin, reward_count=count, limit_count=limit, price=price)


def spec_season_event_exchange():
    return numbered(row for event in EVENTS for row in exchange_rows(event))


def spec_season_shop():
    """Four packages for the event, then six for its grace period."""
    for event in EVENTS:
        for cell, product in enumerate(range(104, 114), 1):
            yield dict(event_id=event, id=cell, shop_id=product, limit_count=0)


def spec_season_localizing():
    """A season screen shows only the texts that have a row here."""
    shared = """event_dice season_event_mileage board_forward board_back board_bonus_reward board_start_reward
        board_not_enough_dice menu_name_package season_event_reward season_event_pass_popup_reward_title
        season_event_exchange_gem event_info_desc event_shop_bonus_product_title shop_mileage_full_desc shop_detail_desc
        pass_chest_description_info pass_billboard_chest_reward_count pass_chest_need_point_noti
        exchange_not_enough_scoin""".split()
    for event in EVENTS:
        season = season_of(event)
        themed = {"event_name": f"season_{season}_name", "event_coin": f"season_{season}_coin"}
        for key, text in (themed | {key: key for key in shared}).items():
            yield dict(Event_ID=event, UI_key=key, call_localizing=text)


ART = """HUD_event_icon season_popup_main_bg board_out_bg board_in_bg board_top_L_box board_S_box board_bottom_L_box
    board_arrow board_start_arrow particle_move_image dice_image dice_spine dice_1_image dice_2_image
    dice_3_image dice_4_image dice_5_image dice_6_image event_coin event_title_img_bg dice_piece_image exp_h_bar
    pass_step_icon pay_reward_step_reach_box pay_reward_step_not_reach_box pay_top_ui_bar normal_top_ui_bar
    exp_v_bar pay_reward_box_bg pay_main_bg pass_coinbank_box pass_box_bg_pattern coinbank_dice_change_arrow
    pass_pay_badge pass_pay_badge_ribbon bottom_pay_oval_box bottom_pay_explain_box_bg pakage_shop_mileage_bg
    mileage_icon package_shop_mileage_bar package_shop_box package_shop_title_box package_shop_dice_bg
    package_shop_bg grace_period_product_box grace_period_package_1_icon grace_period_package_2_icon
    grace_period_package_3_icon grace_period_package_4_icon grace_period_package_5_icon
    grace_period_package_6_icon exchange_bg event_reserve_box""".split()
THEMED_ART = ["HUD_event_icon", "season_popup_main_bg", "event_coin", "dice_piece_image", "particle_move_image",
              "board_S_box", "package_shop_box", "pay_reward_box_bg", "pass_box_bg_pattern", "bottom_pay_explain_box_bg",
              "pay_reward_step_reach_box", "pay_reward_step_not_reach_box", "exp_h_bar", "exp_v_bar",
              "package_shop_mileage_bar"]
BACKDROPS = ["board_out_bg", "pay_main_bg", "package_shop_bg", "exchange_bg"]  # of the four pages
COIN_SIZES = """Exp_v_bar_event_coin_size Coinbank_exchange_event_coin_size Exp_h_bar_dice_piece_size
    package_shop_event_coin_size left_top_event_coin_size exchange_event_coin_size""".split()
COLORS = {  # light and strong
    "winter": ("DFF4FF", "58B4F0"),
    "spring": ("FFE6F0", "F078A8"),
    "summer": ("FFF6C8", "22C0C8"),
    "autumn": ("FFE4BC", "F08428"),
}


def picture(season, slot):
    if slot in BACKDROPS:
        return f"{season}_festival_backdrop"
    return f"{season if slot in THEMED_ART else 'season'}_{slot}".lower()


def spec_season_automation():
    for event in EVENTS:
        season = season_of(event)
        light, strong = COLORS[season]
        yield dict(
            event_id=event,
            **{slot: picture(season, slot) for slot in ART},
            color_event_title_text=light,
            color_board_start_1_text="FFFFFF",
            color_board_start_2_text=light,
            color_particle_1_move=light,
            color_particle_2_move=strong,
            color_normal_arrow_text="FFFFFF",
            color_pass_today_text=light,
            color_pass_ribbon_text="FFFFFF",
            color_pass_reach_line=strong,
            color_pass_free_line=light,
            **{size: 100 for size in COIN_SIZES},
        )
