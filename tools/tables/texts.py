"""The English texts that follow a rule. A row of the same key in spec_localizing.csv takes the place of one here."""

import csv

from . import growth
from .common import CONTENT, WEAPONS

WEAPON_NAMES = ["Greatsword", "Bow", "Dagger", "Staff"]

LOOK_NAMES = ["Wanderer's", "Militia", "Duelist's", "Royal Guard", "Dragonfire", "Snowfall", "Blossom", "Seaside",
              "Harvest", "Founder's", "Starborn"]

RANKS = ["Novice", "Apprentice", "Student", "Friend", "Adept", "Veteran", "Warden", "Knight", "Champion", "Hero",
         "Master", "Sage", "Grandmaster", "Legend", "Ember"]
SCHOOLS = ["Blade", "Bow", "Fang", "Staff"]

HOMELANDS = {1: "Sunscar Dunes", 2: "Gloomcap Marsh", 3: "Frostfang Peaks"}  # by the pets' region
CAGE_GRADES = {1000: "small", 1100: "strong", 1200: "rare"}

PET_STATS = {1006: "Skill Damage", 1008: "Critical Damage", 1011: "Attack", 1013: "Health"}

VIP_OFFERS = {4: "4", 6: "6", 8: "8", 10: "10", 11: "11", 12: "12_new", 13: "13", 14: "14"}


def hand_kept(table):
    with open(CONTENT / f"{table}.csv", encoding="utf-8", newline="") as file:
        return list(csv.DictReader(file))


def costumes():
    for ids, weapon, look in growth.costumes():
        for skin, part in zip(ids, [WEAPON_NAMES[weapon - 1], "Hat", "Outfit"]):
            yield f"skin_{skin}", f"{LOOK_NAMES[look - 1]} {part}"
    for set_id, (weapon, look) in enumerate(growth.SETS, 1):
        yield f"costume_set_name_{set_id}", f"{LOOK_NAMES[look - 1]} {WEAPON_NAMES[weapon - 1]}"


def titles():
    for row in growth.spec_title():
        yield row["key"], f"{RANKS[row['dungeon_level'] - 1]} of the {SCHOOLS[row['weapon_class'] - 1]}"


def title_bonuses():
    weapons = dict(zip(WEAPONS, WEAPON_NAMES))
    for key, name in weapons.items():
        yield f"stat_attack_damage_per_by_{key}_level", f"Attack +{{0}}% per level of {name} proficiency"
        yield f"stat_attack_damage_per_on_equip_{key}", f"Attack +{{0}}% while you wield a {name.lower()}"
        yield f"stat_critical_damage_per_on_equip_{key}", f"Critical Damage +{{0}}% while you wield a {name.lower()}"
        yield (f"stat_attack_damage_per_all_skill_cooltime_{key}",
               f"Attack +{{0}}% while all {name.lower()} skills are cooling down")
        for other_key, other in weapons.items():
            if other != name:
                yield (f"stat_{key}_skill_damage_by_{other_key}_level",
                       f"{name} skill damage +{{0}}% per level of {other} proficiency")
    english = {row["key"]: row["en"] for row in hand_kept("spec_localizing")}
    for skill in range(17, 33):
        yield f"stat_critical_damage_per_skill_{skill}", english[f"skill_{skill}"] + ": critical damage +{0}%"


def regional_cages():
    for base, creature in CAGE_GRADES.items():
        for region, place in HOMELANDS.items():
            yield f"pet_box_desc_{base + region}", f"Something {creature} from the {place} is waiting inside."


def pet_stats():
    for row in hand_kept("spec_pet_ability"):
        if stat := int(row["stats_1"]):
            yield f"pet_stats_desc_{row['id']}", PET_STATS[stat] + " +{0}%"


def vip_offers():
    for level, product in VIP_OFFERS.items():
        yield f"special_pack_vip_{product}", f"Leap to VIP {level}"
        yield f"vip_package_{level}_title", f"Leap to VIP {level}"
        yield f"vip_package_{level}_desc_01", "Get {0} VIP points at once."
        yield f"vip_package_{level}_desc_02", f"Every perk up to VIP {level}, yours for good."


def spec_localizing_generated():
    for subject in (costumes, titles, title_bonuses, regional_cages, pet_stats, vip_offers):
        for key, text in subject():
            yield dict(key=key, en=text)
