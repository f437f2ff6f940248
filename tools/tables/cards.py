"""Monster cards: the ten monsters, the seven region bosses as leaders, and the gold monster."""

from .common import WEAPONS, columns, in_turn, neat, numbered

# The area of each type. Three types share one, and its leader counts twice: together they reach the area's second effect.
AREAS = [2, 3, 4, 5, 6, 7, 2, 3, 4, 5, 6, 2, 3, 4, 5, 6, 7, 7]
FIRST_LEADER, LAST_LEADER = 11, 17
STRENGTH = [1, 2, 4, 8, 16, 32]  # by grade; each star adds a quarter

# What only one type gives, for each point of strength. The region bosses have it as their second line.
BOSS_SHARES = {
    12: ("normal_monster_damage_per", 2),
    13: ("skill_critical_per", 0.25),
    14: ("pet_blood", 0.02),
    15: ("skill_critical_damage", 3),
    16: ("buff_cnt_damage_per", 0.25),
    17: ("skin_cnt_damage_per", 0.05),
}
# The others have it as a third line, from grade S on.
THIRD_SHARES = {
    **{1 + i: (f"{weapon}_skill_damage_increase", 2) for i, weapon in enumerate(WEAPONS)},
    **{5 + i: (f"{weapon}_skill_cooltime_reduce", 0.5) for i, weapon in enumerate(WEAPONS)},
}
THIRD_FACTORS = {9: "training_hp_per", 10: "training_hp_spd_per", 18: "relic_attack_damage_per_multiplier"}


def card_id(monster, grade, star):
    return 18 * (monster - 1) + 3 * (grade - 1) + star


def card_stats(monster, grade, star):
    strength = STRENGTH[grade - 1] * (3 + star) / 4
    flat, flat_value = in_turn([("attack_damage", 16), ("hp", 120)], monster - 1)
    shares = [("attack_damage_per", 0.02), ("hp_per", 0.02), ("critical_power", 3), ("skill_damage", 2)]
    share, share_value = BOSS_SHARES.get(monster) or in_turn(shares, (monster - 1) // 2)
    stats = [(flat, neat(flat_value * strength, 3)), (share, share_value * strength)]
    if monster == FIRST_LEADER:
        stats.append(("training_damage_per", 1 + 0.04 * strength))  # as a third line it is a factor
    elif FIRST_LEADER < monster <= LAST_LEADER:
        stats.append((f"bonus_synergy_area_{AREAS[monster - 1]}", 2 if grade == 6 else 1))
    elif grade >= 4 and monster in THIRD_SHARES:
        key, value = THIRD_SHARES[monster]
        stats.append((key, value * strength))
    elif grade >= 4:
        stats.append((THIRD_FACTORS[monster], 1 + 0.01 * strength))
    return stats


def card_synergies(monster, grade):
    """From SS on the weapon counts twice, so that four types can reach its eight."""
    weapon = in_turn(WEAPONS, monster - 1)
    return [(weapon,), (f"area_{AREAS[monster - 1]}",), (weapon,)][: (grade + 1) // 2]


def spec_monster_card():
    for monster in range(1, len(AREAS) + 1):
        for grade in range(1, 7):
            for star in range(1, 4):
                yield dict(
                    id=card_id(monster, grade, star),
                    monster_type=monster,
                    grade=grade,
                    star=star,
                    master=int(FIRST_LEADER <= monster <= LAST_LEADER),
                    **columns(["synergy_#"], card_synergies(monster, grade), 3, ("",)),
                    **columns(["stat_key_#", "stat_value_#"], card_stats(monster, grade, star), 3, ("", 0)),
                )


def summons():
    for star, weight in enumerate([85, 12, 3], 1):
        yield "monster_star_probabilty", 1, star, weight
    odds = {1: {1: 750, 2: 220, 3: 30}, 2: {1: 400, 2: 450, 3: 135, 4: 15}, 3: {2: 550, 3: 360, 4: 82, 5: 8}}
    for pack, weights in odds.items():
        for grade, weight in weights.items():
            yield "monster_pack_probabilty", pack, grade, weight
    for pack, mileage in enumerate([1, 3, 10], 1):
        yield "monster_pack", pack, f"card_point_{pack}", 10, 1, mileage, pack


def mileage_rewards():
    """The last step is paid over and over. Any monster's card may come there, or only one card set could be reached."""
    for level in range(1, 21):
        if level == 20:
            reward = "monster_card_grade", 5, 1
        elif level == 10:
            reward = "monster_card_id", card_id(FIRST_LEADER + 1, 5, 1), 1
        elif level % 5 == 0:
            reward = "monster_card_grade", 4, 1
        else:
            reward = [("gem", 0, 100 + 10 * level), ("card_point_2", 0, 50), ("card_point_3", 0, 30)][level % 3]
        yield "monster_card_milage_reward", level, 25 + 25 * level, *reward, 100


def slots():
    opening = [(0, 0), (0, 0), (300, 300), (500, 500), (800, 1000), (1200, 1500), (2000, 2000), (3000, 3000)]
    for slot, (stage, gems) in enumerate(opening, 1):
        yield "monster_card_slot", slot, int(slot == 1), stage, gems


def synergies():
    """The battle finds these by their position."""
    for step in range(16):
        skill = 17 + step
        yield "synergy", step + 1, WEAPONS[step // 4], 2 + 2 * (step % 4), f"skill_{skill}", skill, 0
    effects = [(5, 0), (10, 0), (10, 1.3), (15, 1.5), (5, 0), (12, 0), (3, 0), (7, 0), (1, 0), (3, 0), (3, 0), (8, 0)]
    for step, values in enumerate(effects):
        area = 2 + step // 2
        yield "synergy", step + 17, f"area_{area}", 2 + 2 * (step % 2), f"synergy_effect_{area + 3}", *values


def stage_rewards():
    """The first opens the cards; the last repeats every 100 stages."""
    for step, stage in enumerate([135, *range(150, 1000, 50), *range(1000, 3001, 100)]):
        points = in_turn([1, 1, 2, 1, 2, 3], step) if stage < 3000 else 2
        yield "card_point_stage_reward", stage, f"card_point_{points}", {1: 50, 2: 30, 3: 20}[points]


def spec_monster_card_option():
    return numbered(
        dict(key=key, index=index, **columns(["val_#"], [(value,) for value in values], 5, ("",)))
        for subject in (summons, mileage_rewards, slots, synergies, stage_rewards)
        for key, index, *values in subject()
    )
