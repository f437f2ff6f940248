"""The texts that follow a rule. A row of the same key in spec_localizing.csv takes the place of one here."""

import csv
from functools import cache
from pathlib import Path

from . import growth
from .common import CONTENT, WEAPONS, Lookup

PHRASES = Path(__file__).with_name("phrases.csv")
LANGUAGES = ["en", "kr", "de", "es", "pt", "ru", "cn_s", "cn_t", "jp", "vn"]

WEAPON_NAMES = ["Greatsword", "Bow", "Dagger", "Staff"]

LOOK_NAMES = Lookup("LOOK_NAMES", {
    1: "Wanderer's", 2: "Militia", 3: "Duelist's", 4: "Royal Guard", 5: "Dragonfire", 6: "Snowfall", 7: "Blossom",
    8: "Seaside", 9: "Harvest", 10: "Founder's", 11: "Starborn",
})

RANKS = ["Novice", "Apprentice", "Student", "Friend", "Adept", "Veteran", "Warden", "Knight", "Champion", "Hero",
         "Master", "Sage", "Grandmaster", "Legend", "Ember"]
SCHOOLS = ["Blade", "Bow", "Fang", "Staff"]

HOMELANDS = {1: "Sunscar Dunes", 2: "Gloomcap Marsh", 3: "Frostfang Peaks"}  # by the pets' region
CAGE_GRADES = {1000: "small", 1100: "strong", 1200: "rare"}
CAGE_KINDS = {"Wooden": [1001, 1002, 1003, 2001], "Silver": [1101, 1102, 1103, 2002],
              "Golden": [1201, 1202, 1203, 1299, 2003], "Royal": [2004], "Little": [9999]}

PET_STATS = Lookup("PET_STATS", {1006: "Skill Damage", 1008: "Critical Damage", 1011: "Attack Bonus", 1013: "Health"})

VIP_OFFERS = {4: "4", 6: "6", 8: "8", 10: "10", 11: "11", 12: "12_new", 13: "13", 14: "14"}


def rows_of(path):
    with open(path, encoding="utf-8", newline="") as file:
        return list(csv.DictReader(file))


def hand_kept(table):
    return rows_of(CONTENT / f"{table}.csv")


@cache
def by_english():
    """The phrases, and for a word that they lack the first hand-kept text that reads so."""
    rows = reversed(rows_of(PHRASES) + hand_kept("spec_localizing"))
    return Lookup(PHRASES.name, {row["en"]: row for row in rows})


def say(english, **slots):
    """A text in every language. Its <Name> is filled from the slot Name, and its <name> from the same in lower case."""
    text = {language: by_english()[english][language] for language in LANGUAGES}
    for name, filling in slots.items():
        for language in LANGUAGES:
            word = filling[language] if isinstance(filling, dict) else str(filling)
            text[language] = text[language].replace(f"<{name}>", word).replace(f"<{name.lower()}>", word.lower())
    return text


def costumes():
    def name(look, part):
        return say(f"{LOOK_NAMES[look]} <Part>", Part=say(part))

    for ids, weapon, look in growth.costumes():
        for skin, part in zip(ids, [WEAPON_NAMES[weapon - 1], "Hat", "Outfit"]):
            yield f"skin_{skin}", name(look, part)
    for set_id, (weapon, look) in enumerate(growth.SETS, 1):
        yield f"costume_set_name_{set_id}", name(look, WEAPON_NAMES[weapon - 1])


def titles():
    for row in growth.spec_title():
        rank = say(RANKS[row["dungeon_level"] - 1])
        yield row["key"], say(f"<Rank> of the {SCHOOLS[row['weapon_class'] - 1]}", Rank=rank)


def title_bonuses():
    per_level = "<Stat> +{0}% per level of <Weapon> proficiency"
    wielding = "<Stat> +{0}% while you wield a <weapon>"
    weapons = {key: say(name) for key, name in zip(WEAPONS, WEAPON_NAMES)}
    for key, weapon in weapons.items():
        yield f"stat_attack_damage_per_by_{key}_level", say(per_level, Stat=say("Attack Bonus"), Weapon=weapon)
        yield f"stat_attack_damage_per_on_equip_{key}", say(wielding, Stat=say("Attack Bonus"), Weapon=weapon)
        yield f"stat_critical_damage_per_on_equip_{key}", say(wielding, Stat=say("Critical Damage"), Weapon=weapon)
        yield (f"stat_attack_damage_per_all_skill_cooltime_{key}",
               say("Attack Bonus +{0}% while all <weapon> skills are cooling down", Weapon=weapon))
        for other_key, other in weapons.items():
            if other_key != key:
                yield (f"stat_{key}_skill_damage_by_{other_key}_level",
                       say(per_level, Stat=say("<Weapon> skill damage", Weapon=weapon), Weapon=other))
    texts = {row["key"]: row for row in hand_kept("spec_localizing")}
    for skill in range(17, 33):
        yield (f"stat_critical_damage_per_skill_{skill}",
               say("<Skill>: critical damage +{0}%", Skill=texts[f"skill_{skill}"]))


def regional_cages():
    for base, creature in CAGE_GRADES.items():
        for region, land in HOMELANDS.items():
            yield (f"pet_box_desc_{base + region}",
                   say(f"Something {creature} from the <Land> is waiting inside.", Land=say(land)))


def cage_kinds():
    for kind, cages in CAGE_KINDS.items():
        for cage in cages:
            yield f"pet_box_kind_{cage}", say(kind)


def pet_stats():
    for row in hand_kept("spec_pet_ability"):
        if stat := int(row["stats_1"]):
            # They count for the shown power only.
            yield f"pet_stats_desc_{row['id']}", say("Power: <Stat> +{0}%", Stat=say(PET_STATS[stat]))


def vip_offers():
    for level, product in VIP_OFFERS.items():
        name = f"VIP\u00a0{level}"  # on one line
        yield f"special_pack_vip_{product}", say("Leap to <Level>", Level=name)
        yield f"vip_package_{level}_title", say("Leap to <Level>", Level=name)
        yield f"vip_package_{level}_desc_01", say("Get {0} VIP points at once.")
        yield f"vip_package_{level}_desc_02", say("Every perk up to <Level>, yours for good.", Level=name)


def spec_localizing_generated():
    for subject in (costumes, titles, title_bonuses, regional_cages, cage_kinds, pet_stats, vip_offers):
        for key, text in subject():
            yield dict(key=key, **text)
