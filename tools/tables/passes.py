"""The season pass, the stage pass and the VIP levels. In their rewards, "equipment" counts 1000 times its grade."""

from .common import columns, in_turn, neat, numbered


def pass_step(kind, condition, free, paid):
    return dict(
        sorting=1,  # later seasons repeat the newest one
        condition=condition,
        type=kind,
        free_reward=free[0],
        free_reward_cnt=free[1],
        payed_reward=paid[0],
        payed_reward_cnt=paid[1],
    )


def season_steps():
    free = [("gem", 50), ("scroll", 100), ("skillStone", 150), ("relicStone", 100), ("cardPoint1", 30)]
    paid = [("gem", 300), ("scroll", 500), ("cardPoint3", 20), ("relicStone", 500), ("petCage2002", 1)]
    milestones = {
        10: (("equipment", 3000), ("equipment", 4000)),
        20: (("petCage2002", 1), ("petCage2003", 2)),
        30: (("cardPoint3", 30), ("dice_transcendence", 200)),
        35: (("equipment", 4000), ("equipment", 5000)),
    }
    for step in range(1, 36):
        rewards = milestones.get(step, (in_turn(free, step - 1), in_turn(paid, step - 1)))
        yield pass_step("season", min(80 + 20 * step, 300), *rewards)


def stage_steps():
    for step, stage in enumerate(range(50, 1001, 50)):
        more = 1 + step / 5
        free = in_turn([("relicStone", neat(60 * more)), ("gem", neat(100 * more)), ("scroll", neat(100 * more))], step)
        paid = ("equipment", 5000 if stage == 1000 else 4000) if stage % 250 == 0 else ("gem", neat(300 * more))
        yield pass_step("stage", stage, free, paid)


def spec_season_pass():
    return numbered([*season_steps(), *stage_steps()])


# Points from each level to the next. The VIP offers of spec_shop give exactly the way to their level.
VIP_POINTS = [100, 200, 300, 500, 700, 1000, 1500, 2000, 2500, 3500,
              5000, 7000, 9000, 12000, 16000, 20000, 25000, 32000, 40000, 50000]
VIP_PERKS = {
    1: ("offline_ad_add_reward_per", 20),
    2: ("gold_dungeon_skip", 1),
    3: ("rush_add_cnt", 1),
    4: ("jewel_dungeon_skip", 1),
    5: ("rebirth_add_stone_per", 10),
    6: ("auto_gimmick", 1),
    7: ("equipment_dungeon_skip", 1),
    8: ("scroll_dungeon_skip", 1),
    9: ("add_pet_quest_count", 1),
    10: ("pet_cage_speed", 10),
    11: ("scroll_dungeon_buff_activate", 1),
    12: ("ad_remove", 1),  # VipRules::kLevelWithoutAds is this level
    13: ("rush_add_cnt", 2),
    14: ("mastery_add_point", 5),
    15: ("rebirth_add_stone_per", 20),
    16: ("pet_cage_add_cnt", 1),
    17: ("add_pet_quest_count", 1),
    18: ("add_gimmick_cnt", 1),
    19: ("rebirth_add_stone_per", 30),
    20: ("permanent_training_reduce_costs", 10),
}
VIP_COMFORTS = {  # in place of more gold
    3: ("boss_fast_kill_jump", 5),  # strength becomes stages, early enough for who pays nothing
    6: ("daily_quest_reward", 2),  # a factor, as the weekly one
    7: ("rush_cooltime", 60),
    9: ("offline_add_speed", 3),
    11: ("week_quest_reward", 2),
    13: ("rush_add_stage", 50),
    15: ("rebirth_add_stage", 50),
    17: ("skill_point_add_cnt", 2),
    19: ("rebirth_start_stage_per", 3),
}


def vip_stats(level):
    if level % 4 == 0:  # a new tail
        stats = [("attack_damage", 25 * level**2), ("attack_damage_per", level / 40)]
    else:
        stats = [VIP_COMFORTS.get(level, ("stage_gold_add_per", 5)), ("hp_per", 0.05)]
    return stats + ([VIP_PERKS[level]] if level in VIP_PERKS else [])


def spec_vip():
    for level, points in enumerate(VIP_POINTS, 1):
        rank = level // 4 + 1
        treat = ("equipment", 1000 * min(rank + 1, 5)) if level % 2 else (f"petCage{2000 + min(rank, 4)}", 1)
        rewards = [("gem", 100 * level), ("scroll", neat(50 * level**1.5)), treat]
        yield dict(
            id=level,
            grade=level,
            condition_1=points,
            condition_2=0,
            condition_3=0,
            **columns(["reward_#", "reward_#_cnt"], rewards, 3, ("", 0)),
            **columns(["stat_#", "stat_value_#"], vip_stats(level), 3, ("", -999)),
            tail_skin=rank,
            tail_grade=rank,
            vip_icon=rank,
        )


def spec_vesk_reward():
    return numbered(dict(vip_level=level, reward_gem=200 * level) for level in range(1, len(VIP_POINTS) + 1))
