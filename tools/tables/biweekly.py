"""The biweekly events: three themes that take turns without a gap."""

from datetime import datetime, timedelta

from .common import LAST_EVENT_YEAR, date_text, in_turn, numbered

FORTNIGHT = timedelta(days=14)

# By event_id (stone, firefly, fossil): the grand prize, its smaller copy, and what the theme pays more of.
THEMES = {
    1: ("pick_ss_eq", "equipmentS", ("scroll", 200)),
    2: ("pick_ss_pet", "petS", ("cage", 2001)),  # here the count of a cage is its id
    3: ("pick_ss_monstercard", "monstercardS1", ("cardPoint2", 20)),
}


def schedule():
    start, turn = datetime(2025, 12, 29), 0
    while start.year <= LAST_EVENT_YEAR:
        yield dict(event_id=turn % 3 + 1, event_start=date_text(start), event_end=date_text(start + FORTNIGHT))
        start, turn = start + FORTNIGHT, turn + 1


def spec_biweekly_event():
    return numbered(schedule())


def spec_biweekly_event_minigame():
    for event, (grand, small, favoured) in THEMES.items():
        common = [("gem", 30), ("scroll", 50), ("skillStone", 50), ("relicStone", 50), ("cardPoint1", 10),
                  ("biweeklyEventPoint", 10), ("randomPetA", 1), ("randomMonsterCardC2", 1), ("randomMonsterCardC3", 1),
                  favoured]
        rare = [(small, 1), ("gem", 500), ("randomCageG", 1), ("cardPoint3", 20)]
        for tier, weight, prizes in [(3, 0.2, [(grand, 1)]), (2, 1, rare), (1, 5, common)]:
            for prize, (kind, count) in enumerate(prizes, 1):
                yield dict(event_id=event, reward_tier=tier, reward_id=prize, reward_type=kind, reward_count=count,
                           probability=weight)


def spec_biweekly_daily_reward():
    for event, (_, _, favoured) in THEMES.items():
        for day in range(1, FORTNIGHT.days + 1):
            weekly = day % 7 == 0
            kind, count = ("gem", 300) if weekly else in_turn([("gem", 50), favoured, ("skillStone", 100)], day - 1)
            yield dict(event_id=event, id=day, reward_type=kind, reward_count=count,
                       event_currency_count=30 if weekly else 10)


def spec_biweekly_event_pass():
    for event, (_, _, favoured) in THEMES.items():
        for step in range(1, 16):
            free = in_turn([("biweeklyEventCurrency", 10), ("gem", 50), favoured], step - 1)
            paid = in_turn([("biweeklyEventCurrency", 40), ("gem", 300), ("cardPoint3", 20)], step - 1)
            yield dict(event_id=event, id=step, point=40 + 10 * step, free_reward_type=free[0], free_reward_count=free[1],
                       payed_reward_type=paid[0], payed_reward_count=paid[1])


def spec_biweekly_event_shop():
    # The free tickets can be taken every 12 hours. Their limit only says how often the red dot calls for them.
    for event in THEMES:
        for cell, (product, daily_limit) in enumerate([(81, 2), (82, 1), (83, 3), (84, 0)], 1):
            yield dict(event_id=event, id=cell, shop_id=product, limit_count=daily_limit)


def spec_biweekly_event_localize():
    themed = ["event_name", "currency_name", "point_name", "choose_grand"]
    shared = ["reward_title", "billboard_alert_need_currency", "alert_chest_need_point", "pass_chest_description",
              "popup_board_info_description"]
    for key in themed + shared:
        yield dict(key_id=key, **{
            f"key_{theme}": f"biweekly_{theme}_{key}" if key in themed else key
            for theme in ("stone", "firefly", "fossil")
        })
