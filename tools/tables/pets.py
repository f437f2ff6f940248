"""The pets and their expeditions."""

from .common import HOUR, columns, numbered


def spec_pet():
    return numbered(dict(region=(pet + 4) // 5, resource_key=f"pet_{pet}_1") for pet in range(1, 16))


def expedition_reward(grade, area, second):
    """(type, id, grade, count). Each of the four areas (none, then the pets' regions) has two expeditions a grade."""
    if area == 0 and second:
        return "equipment", 10 * (3 * grade + 9) + min(grade + 1, 4), 0, 1  # the first series of each kind of armour
    if area == 0:
        return "gem", 0, 0, 30 * grade * (grade + 1) // 2
    if second:
        return "random_pet", area, min(grade + 1, 4), 1
    return "cage", 1000 + 100 * ((grade - 1) // 2) + area, 0, 1 + (grade + 1) % 2


def expedition_rows():
    for grade, hours in enumerate([0.5, 1, 2, 4, 8], 1):
        for second in (False, True):
            for area in range(4):
                kind, reward_id, reward_grade, count = expedition_reward(grade, area, second)
                # One pet of the area leads; the others may be of any region and a grade lower.
                party = [(grade, area)] + [(grade - 1, 0)] * min(grade - 1, 3)
                yield dict(
                    quest_grade=grade,
                    reward_type=kind,
                    reward_id=reward_id,
                    reward_grade=reward_grade,
                    reward_count=count,
                    duration=int(hours * HOUR * (1.5 if second else 1)),
                    **columns(["fairy_grade_#", "fairy_region_#"], party, 4, (0, 0)),
                    probability=3 if kind == "gem" else 1,
                    area_image_id=area,
                )


def spec_pet_quest_item():
    return numbered(expedition_rows())
