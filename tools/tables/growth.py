"""Clovers, costumes and the titles of the master dungeons."""

from collections import namedtuple
from itertools import cycle

from .common import WEAPONS, Lookup, neat, numbered


def clover_rows():
    buffs = {
        "attack_damage_per": lambda level: 0.15 + 0.05 * level,
        "skill_damage": lambda level: 15 + 5 * level,
        "boss_monster_damage_per": lambda level: 15 + 5 * level,
        "critical_power": lambda level: 10 + 10 * level,
        "game_speed": lambda level: 1.2 if level < 4 else 1.5 if level < 8 else 2,
    }
    for slot, (key, value) in enumerate(buffs.items(), 1):
        for level in range(1, 11):
            yield dict(slot=slot, lv=level, need_exp=neat(3000 * (level - 1) ** 2.2), stat_key=key, stat_value=value(level))


def spec_clover():
    return numbered(clover_rows())


# A look is three parts (weapon, hat, armour) for one weapon class; its number picks them in the hero's puppet.
Look = namedtuple("Look", "grade price_type price")
LOOKS = Lookup("LOOKS", {
    1: Look(3, "gold", 50_000),
    2: Look(3, "gem", 500),
    3: Look(4, "gem", 1500),
    4: Look(4, "gem", 3000),
    5: Look(5, "gem", 6000),
    **{look: Look(6, "event", 6000) for look in (6, 7, 8, 9)},  # winter to autumn
    10: Look(5, "gem", 6000),  # of the starter packs
    11: Look(7, "gem", 20_000),
})
PART_STATS = ["attack_damage_per", "hp_per", "defense_per"]

# Skin skills as (number, value), by weapon class. Its parts take them in turn: the fifteen of the shop from the
# cheapest on, then those of the events. With the sets' they are all that the code reads. Those for clovers, 120 to 123,
# grow them by whole points, and most monsters give only one: less than 100 % more would be lost.
PART_SKILLS = {
    1: [(1, 10), (6, 10), (108, 10), (38, 15), (39, 20), (40, 20), (87, 20), (88, 20), (120, 100),
        (60, 6), (63, 20), (89, 10), (61, 20), (62, 1), (110, 5),
        (4, 2), (36, 1), (37, 1), (41, 1), (64, 25), (65, 60), (85, 30), (86, 20), (132, 0.1), (133, 30), (134, 1.5),
        (112, 10), (115, 10)],
    2: [(66, 20), (16, 10), (111, 10), (67, 20), (9, 20), (12, 20), (93, 20), (94, 20), (121, 100),
        (10, 15), (13, 15), (95, 10), (92, 10), (68, 1), (46, 1),
        (11, 1), (14, 1), (15, 1), (42, 1), (44, 1), (45, 1), (47, 1), (69, 30), (70, 15), (71, 0.1), (91, 30)],
    3: [(19, 15), (21, 10), (114, 10), (20, 20), (22, 20), (77, 20), (98, 20), (100, 20), (74, 15),
        (72, 15), (24, 1), (101, 10), (52, 3), (25, 2), (73, 3),
        (48, 1), (49, 1), (50, 1), (51, 1), (53, 1), (75, 1), (76, 1), (97, 30), (99, 30), (135, 20), (136, 2), (137, 2)],
    4: [(34, 15), (30, 15), (117, 10), (32, 20), (35, 20), (83, 20), (105, 20), (122, 100), (123, 100),
        (26, 15), (31, 1), (107, 10), (55, 10), (29, 20), (54, 10),
        (56, 10), (57, 10), (58, 25), (59, 15), (78, 15), (79, 15), (80, 1.2), (82, 15), (103, 30), (104, 30), (131, 1)],
}

# The sets by (class, look), with the skills for one, two and three parts. A set's skill must be nobody else's.
SETS = {
    (1, 4): [(124, 20), (5, 1), (2, 1)],
    (1, 5): [(84, 30), (3, 2), (125, 1)],
    (2, 4): [(126, 20), (7, 1), (8, 1)],
    (2, 5): [(90, 30), (43, 1), (127, 1)],
    (3, 4): [(128, 20), (23, 1), (18, 1)],
    (3, 5): [(96, 30), (17, 1), (129, 1)],
    (4, 4): [(130, 20), (33, 1), (27, 1)],
    (4, 5): [(102, 30), (81, 15), (28, 15)],
    (1, 10): [(109, 10), (116, 10), (113, 15)],
    (4, 11): [(119, 30), (118, 10), (106, 50)],
}

# What lowers the price, by part: mastering the weapon, then two counts of the player's life. (kind, target at look 1)
PROFICIENCY_QUESTS = {1: 1, 2: 4, 3: 7, 4: 10}
LIFE_QUESTS = {1: [(2, 2000), (3, 30)], 2: [(5, 100), (6, 3)], 3: [(8, 50), (9, 5)], 4: [(11, 12), (12, 40)]}

# A costume stays hidden while any event that offers it has not begun, so each is offered once: four years of them.
EVENT_COSTUMES = [range(first, first + 3) for first in range(61, 106, 3)] + [(106, 107, 109)]


def costumes():
    """(ids of the three parts, class, look). The code names 4, 9, 14 (stage pass) and 108, 113, 114 (starter packs)."""
    for weapon in range(1, 5):
        for look in range(1, 6):
            yield [15 * (weapon - 1) + 5 * part + look for part in range(3)], weapon, look
    for event, ids in enumerate(EVENT_COSTUMES):
        year, season = divmod(event, 4)
        yield ids, (year + season) % 4 + 1, 6 + season
    yield (108, 113, 114), 1, 10
    yield (110, 111, 112), 4, 11


def skin_skill(number, value):
    return f"skill_{number}", value


def skin_row(skin_id, weapon, look, part, own_skill):
    grade, price_type, price = LOOKS[look]
    quest, target = [(PROFICIENCY_QUESTS[weapon], 5), *LIFE_QUESTS[weapon]][part]
    set_id = list(SETS).index((weapon, look)) + 1 if (weapon, look) in SETS else 0
    set_skill = skin_skill(*SETS[weapon, look][part]) if set_id else ("", 0)
    return dict(
        id=skin_id,
        set_id=set_id,
        key=f"skin_{skin_id}",
        group=0,
        type=part + 1,
        weapon_type=weapon,
        grad=grade,
        spine_skin_name=look,
        discount_condition=quest,
        condition_value=target * look,
        stat_key_1=PART_STATS[part],
        stat_value_1={3: 0.03, 4: 0.06, 5: 0.12, 6: 0.15, 7: 0.3}[grade],
        stat_key_2=own_skill[0],
        stat_value_2=own_skill[1],
        price_type=price_type,
        price_value=price,
        stat_key_3=set_skill[0],
        stat_3_set_id=set_id,
        stat_value_3=set_skill[1],
    )


def spec_skin():
    skills = {weapon: cycle(own) for weapon, own in PART_SKILLS.items()}
    rows = [
        skin_row(skin, weapon, look, part, skin_skill(*next(skills[weapon])))
        for ids, weapon, look in costumes()
        for part, skin in enumerate(ids)
    ]
    return sorted(rows, key=lambda row: row["id"])


def title_bonuses(weapon):
    """One for each of the fifteen floors."""
    own = WEAPONS[weapon - 1]
    others = [(f"{own}_skill_damage_by_{other}_level", 0.2) for other in WEAPONS if other != own]
    card_skills = [(f"critical_damage_per_skill_{12 + 4 * weapon + skill}", 30) for skill in range(1, 5)]
    return [
        ("attack_damage_per", 0.1),
        (f"attack_damage_per_on_equip_{own}", 15),
        others[0],
        card_skills[0],
        ("hp_per", 0.2),
        (f"critical_damage_per_on_equip_{own}", 30),
        others[1],
        card_skills[1],
        ("skill_damage", 25),
        (f"attack_damage_per_all_skill_cooltime_{own}", 30),
        others[2],
        card_skills[2],
        ("critical_power", 50),
        card_skills[3],
        (f"attack_damage_per_by_{own}_level", 0.005),
    ]


# The power with which a hero nearly always beats a master's floor: docs/content.md, "Recommended power". Of the masters from
# floor 9 on the strongest heroes of `scripts/pace` leave three quarters, so theirs are estimates by their hit points.
MASTERS_POWER = [240e3, 800e3, 4e6, 16e6, 30e6, 50e6, 150e6, 200e6, 1.1e9, 1.3e9, 1.5e9, 1.7e9, 1.9e9, 2.1e9, 2.3e9]


def spec_title():
    for weapon in range(1, 5):
        for floor, (key, value) in enumerate(title_bonuses(weapon), 1):
            title = 15 * (weapon - 1) + floor
            yield dict(
                id=title,
                key=f"title_{title}",
                weapon_class=weapon,
                dungeon_level=floor,
                recommended_skill_level=8 + 12 * floor,
                recommended_hero_power=int(MASTERS_POWER[floor - 1]),
                stat_key_1=key,
                stat_value_1=str(float(value)),
            )
