"""Equipment: nine kinds with three series each, their transcendence lines and the smithy."""

from .common import columns, neat, numbered

# (eq_type, eq_class), then the stats of each series; every series has the kind's first stat and one of the three others.
KINDS = [
    ((1, 1), "attack_damage", ["hp", "skill_damage", "critical_power"]),  # greatswords
    ((1, 2), "attack_damage", ["attack_speed", "critical_rate", "skill_damage"]),  # bows
    ((1, 3), "attack_damage", ["attack_speed", "critical_power", "critical_rate"]),  # daggers
    ((1, 4), "attack_damage", ["skill_damage", "skill_cooltime_reduce", "critical_power"]),  # staffs
    ((2, 0), "hp", ["stage_gold_add_per", "defense", "skill_damage"]),  # helmets
    ((3, 0), "defense", ["hp", "hp_per", "hp_recover_rate"]),  # armour
    ((4, 0), "hp_recover_rate", ["move_speed", "attack_speed", "defense_per"]),  # shoes
    ((5, 0), "critical_power", ["hp_recover_rate_per", "critical_rate", "skill_damage"]),  # necklaces
    ((6, 0), "attack_damage_per", ["stage_gold_add_per", "skill_cooltime_reduce", "attack_damage"]),  # rings
]

# The value of a stat on a C item at level 1. Flat stats multiply from rank to rank; the others only add up.
FLAT = {"attack_damage": 100, "hp": 400, "defense": 60, "hp_recover_rate": 10}
SHARES = {
    "attack_damage_per": 0.08,
    "hp_per": 0.08,
    "defense_per": 0.08,
    "hp_recover_rate_per": 0.08,
    "critical_power": 10,
    "skill_damage": 8,
    "stage_gold_add_per": 6,
    "attack_speed": 3,
    "skill_cooltime_reduce": 2,
    "critical_rate": 1,
    "move_speed": 0.2,
}

# (grade, star, copies for the next star, strength of flat stats). The code finds grades 1 to 5 by their position.
RANKS = [(1, 0, 0, 1), (2, 0, 0, 1.6), (3, 0, 0, 2.2), (4, 0, 0, 2.9), (5, 0, 0, 4.1),
         (6, 0, 1, 7.5), (6, 1, 2, 10), (6, 2, 2, 13), (6, 3, 3, 17), (6, 4, 3, 22)]


def stat_line(key, rank, weight):
    """The key, its value at level 1, and what each level adds. The game cuts fractions off flat growth."""
    if key in FLAT:
        value = neat(FLAT[key] * RANKS[rank][3] * weight)
        return key, value, max(1, value // 33)
    value = float(SHARES[key] * (rank + 1) * weight)
    return key, value, value / 50


def equipment_rows():
    series = [(slot, first, second) for slot, first, seconds in KINDS for second in seconds]
    for group, ((eq_type, eq_class), first, second) in enumerate(series, 1):
        for rank, (grade, star, copies, _) in enumerate(RANKS):
            lines = [stat_line(first, rank, 1), stat_line(second, rank, 0.5)]
            yield dict(
                group=group,
                key=f"eq_{group}",
                grade=grade,
                star=star,
                star_up_need_count=copies,
                max_level=0,
                eq_type=eq_type,
                eq_class=eq_class,
                **columns(["stat_key_#", "stat_value_#", "up_value_#"], lines, 5, ("", 0, 0)),
            )


def spec_equipment():
    return numbered(equipment_rows())


def transcendence_rows():
    grade_bounds = [1, 2, 3, 4.5, 6.5, 9, 12]
    # What a bound of 1 is worth, and the step of a rolled value.
    stats = {key: (value / 2, 1) for key, value in FLAT.items()}
    stats |= {key: (value / 4, 0.001 if value < 0.1 else 0.01) for key, value in SHARES.items()}
    stats["skill_level_price_per"] = (0.1, 0.01)
    for key, (worth, step) in stats.items():
        for grade in range(1, 7):
            least, most = (round(worth * bound / step) * step for bound in grade_bounds[grade - 1 : grade + 1])
            yield dict(stat_key=key, grade=grade, min_stat=least, max_stat=most, probability=100, min_unit=step)


def spec_transcendence():
    return numbered(transcendence_rows())


def smithy_rows():
    steps = [(30, 0, 1), (90, 500, 2), (180, 2000, 3), (300, 8000, 4), (400, 20000, 5)]  # levels, scrolls, rank
    for (eq_type, eq_class), first, seconds in KINDS:
        for (level, scrolls, rank), key in zip(steps, [first, *seconds, first]):
            _, value, _ = stat_line(key, rank, 0.5)
            yield dict(eq_type=eq_type, eq_class=eq_class, level=level, stat_key=key, stat_value=value, need_scroll=scrolls)


def spec_smithy():
    return numbered(smithy_rows())
