"""The stage ladder: the monsters of the first stages, and the region bosses."""

from bisect import bisect_left
from math import log

from . import options
from .common import columns, neat, numbered

LAST_EASY_STAGE = 40  # the game's formulas take over after it, with a jump that only a rebirth gets over

# Seven regions, round after round: in the second hour a hero climbs ten stages in ten minutes, and finds another land.
# The last boss is the one that the endless ladder continues from.
BOSS_STAGES = [
    *(10, 20, 30, 40, 60, 80, 100),
    *(110, 120, 130, 138, 147, 157, 168),
    *(180, 192, 205, 220, 237, 255, 275),
    *(300, 350, 400, 500, 600, 800, 1000),
    *(1200, 1400, 1700, 2000, 2400, 2800, 3200),
    *(3600, 4000, 5000, 6000, 7000, 8000, 10000),
    *(12000, 16000, 39000),
]

# Hit points and attack. A hero who follows the guide fights each of them for 5 to 25 seconds: tests/play/PaceTest.cpp.
FIRST_REGION_BOSSES = {10: (21_000, 30), 20: (35_000, 32), 30: (95_000, 32), 40: (95_000, 28)}

# Hit points of the game's monsters at some stages; between two of them they rise in a line.
FORMULA_HP = [(41, 17_250), (80, 28_950), (150, 53_450), (270, 101_450), (470, 201_450), (790, 425_450),
              (1280, 915_450), (2000, 2e6), (3020, 7.1e6), (4121, 23.6e6), (6000, 117.5e6), (9000, 567.5e6),
              (19999, 6.07e9), (20000, 61.8e9), (39998, 161.7e9)]

GEM, SCROLL, SKILL_STONE, EQUIPMENT_B, EQUIPMENT_A, EQUIPMENT_S, EQUIPMENT_SS = 2, 9, 10, 28, 29, 30, 31  # item types


def monster_hp(stage):
    if stage <= LAST_EASY_STAGE:
        return 200 + 14 * stage
    above = bisect_left(FORMULA_HP, (stage, 0), lo=1)
    (first, low), (last, high) = FORMULA_HP[above - 1], FORMULA_HP[above]
    return low + (high - low) * (stage - first) / (last - first)


def monster_attack(stage):
    if stage <= LAST_EASY_STAGE:
        return 7 + stage // 13
    return (1.5 if stage < 6000 else 2) * stage + 140


def spec_wave():
    stages = range(1, LAST_EASY_STAGE + 1)
    return numbered(dict(wave=stage, hp=monster_hp(stage), atk=monster_attack(stage)) for stage in stages)


# The hit points of a guardian, and the power with which a hero nearly always beats him: docs/content.md, "Recommended power".
NEEDED_POWER = [(21e3, 1500), (95e3, 3900), (275e3, 11e3), (550e3, 27e3), (785e3, 36e3), (2e6, 68e3), (13.3e6, 260e3),
                (120e6, 970e3), (948e6, 3.4e6), (4e9, 7.6e6), (7e9, 16e6), (25e9, 38e6), (64e9, 95e6), (184e9, 190e6)]


def needed_power(hp):
    """Between two of them it is a power of the hit points, and beyond the last, too."""
    above = min(bisect_left(NEEDED_POWER, (hp, 0), lo=1), len(NEEDED_POWER) - 1)
    (low, least), (high, most) = NEEDED_POWER[above - 1], NEEDED_POWER[above]
    return least * (hp / low) ** (log(most / least) / log(high / low))


def boss_rewards(index, stage):
    lap, region = divmod(index, 7)
    equipment = [EQUIPMENT_B, EQUIPMENT_A, EQUIPMENT_A, EQUIPMENT_A, EQUIPMENT_S, EQUIPMENT_S, EQUIPMENT_SS][lap]
    cage = 1001 + 100 * [0, 1, 1, 1, 2, 2, 2][lap] + region % 3
    last = (cage, 1) if stage > LAST_EASY_STAGE else (SKILL_STONE, 50 * (index + 1))  # pets come after the first rebirth
    return [(GEM, 100 + 20 * index), (equipment, 1), (SCROLL, neat(50 * (index + 1) ** 1.3)), last]


def spec_wave_reward():
    for index, stage in enumerate(BOSS_STAGES):
        ordinary = options.stages()["middle_boss_hp_weight"] * monster_hp(stage)
        hp, attack = FIRST_REGION_BOSSES.get(stage) or (ordinary, 2.3 * monster_attack(stage))
        yield dict(
            id=index + 1,
            wave=stage,
            monster_id=index % 7 + 1,
            **columns(["reward_#", "reward_#_cnt"], boss_rewards(index, stage), 4, (0, 0)),
            hp=neat(hp, 3),
            atk=neat(attack),
            power=neat(needed_power(hp)),
        )
