"""The tuning numbers that the code reads by name. All are whole numbers."""

from .common import DAY, HOUR, neat, numbered


def series(key, values, first=1):
    """Options whose key holds a running number at "#"."""
    return {key.replace("#", str(number)): value for number, value in enumerate(values, first)}


def hero():
    return {
        "MAX_HERO_LEVEL": 150,
        "MONSTER_EXP": 20,
        "BOSS_EXP": 150,
        # A level needs this many times its number in experience.
        **{f"HERO_LEVEL_UP_NEED_EXP_MULT_{level}": need
           for level, need in {100: 2000, 110: 3500, 120: 5500, 130: 8000, 140: 11_000}.items()},
    }


def stages():
    return {
        "FIRST_BOSS_OPEN_STAGE": 5,
        "middle_boss_hp_weight": 9,
        "middle_boss_atk_weight": 23,  # tenths
        "Gimmick_CNT": 2,
        "NOT_STAGE_DOWN_LIMIT": 9,
        "DEATH_DOWN_STAGE_CNT": 3,
        "WORLD_MAP_SIZE": 45,
        "NOVICE_GUIDE_POPUP_LEVEL_THRESHOLD": 30,
        "NOVICE_STAGE_FAIL_COUNT_THRESHOLD": 3,
        "NOVICE_STAGE_FAIL_COUNT_TIMEOUT": 600,
        # Beyond the last region boss of the table. The first two multiply; the boss's weight is squared.
        "OVERED_STAGE_HP_MULT_WEIGHT_1": 50_000,
        "OVERED_STAGE_HP_MULT_WEIGHT_2": 100_000,
        "OVERED_STAGE_DMG_MULT_WEIGHT": 20,
        "OVERED_STAGE_REGIONBOSS_HP_MULT_WEIGHT_1": 300_000,
        "OVERED_STAGE_REGIONBOSS_DMG_MULT_WEIGHT": 30,
    }


def rebirth_and_idling():
    return {
        "MIN_STAGE_FOR_RETURINING": 41,
        "RETURN_WAIT_TIME": 1800,
        "HERO_DEAD_COUNT_FOR_RETURNING_TUTORIAL": 2,
        # Percent. The boss of stage 41 is a wall before the first rebirth, and a reward after it. His first blow fells even a
        # hero who has trained for weeks: only defeats lead to the rebirth, and a short visit ends before a long fight.
        "RETURNING_TUTORIAL_BOSS_STAT_MULTIPLIER_1_ATK": 10_000,
        "RETURNING_TUTORIAL_BOSS_STAT_MULTIPLIER_1_HP": 100_000,
        "RETURNING_TUTORIAL_BOSS_STAT_MULTIPLIER_2_ATK": 15,
        "RETURNING_TUTORIAL_BOSS_STAT_MULTIPLIER_2_HP": 10,
        "RUSH_STAGE": 50,
        "RUSH_MAX_CNT": 5,
        "RUSH_COOL_TIME": 900,  # much shorter, and a rebirth at every chance would cost nothing
        "RUSH_AD_RECHARGE_COUNT": 3,
        "RUSH_AD_COOL_TIME_SEC": HOUR,
        "MIN_MISSION_STEP_FOR_OFFLINE_PROGRESS": 8,
        "OFFLINE_STAGE_CLEAR_SEC": 30,
        "OFFLINE_BONUS_PER": 200,  # of the idle reward, after an advertisement
    }


def unlocks():
    return {
        "HERO_TAP_UNLOCK_LV": 2,
        "DAILY_REWARD_UNLOCK_LEVEL": 4,
        "GOLD_DUNGEON_UNLOCK_LEVEL": 18,
        "UNLOCK_COSTUME_LEVEL": 8,
        "JEWEL_DUNGEON_UNLOCK_LEVEL": 23,
        "SCROLL_DUNGEON_UNLOCK_LEVEL": 18,
        "EQUIPMENT_DUNGEON_UNLOCK_LEVEL": 24,
        "DISCORD_LEVEL": 15,
        "AUTO_SKILL_UNLOCK_STAGE": 3,
        "HERO_SKILL_TAB_UNLOCK_STAGE": 8,
        "MIN_STAGE_SHOP_OPEN": 18,
        "CLOVER_UNLOCK_STAGE": 26,
        "MIN_STAGE_PET_OPEN": 70,
        "SEASONPASS_OPEN_STAGE": 95,
        "EVENT_SPRING_UNLOCK_STAGE": 350,
        "BIWEEKLY_EVENT_UNLOCK_STAGE": 500,
        "UNLOCK_DUNGEON_MASTER_STAGE": 1000,
        "RELIC_GRADE_5_NEED_STAGE": 6000,
        "TRANINING_NOTI_ENABLED_MAX_STAGE": 100,
        "MISSION_CLEAR_BLOCKING": 0,
        **series("MASTERY_UNLOCK_LV_#", [1, 20, 40, 60]),
    }


def growth():
    return {
        "SKILL_MAX_LEVEL": 200,
        "MAX_WEAPON_PROFICIENCY_LEVEL": 100,
        "NEED_JEWEL_FOR_RESET_SKILL": 300,
        "PERMANENT_TRAINING_RESET_COST": 1000,
        "MASTERY_RESET_PRICE": 300,
        **series("RELICS_UPGRADE_#", [50, 1200, 14_000, 12_000]),
        "CLOVER_BUFF_DURATION": 1800,
        "COSTUME_VIEW_GRADE_MAX": 7,
        "COSTUME_SALE_PERCENT": 70,  # the share that is paid
        **series("SSS_CARD_STAR_UP_NEED_COUNT_#", [2, 3]),
    }


def equipment():
    line_weights = {
        12: ["ATTACK_DAMAGE", "HP", "DEFENSE", "HP_RECOVERY"],
        6: ["HP_PER", "DEFENSE_PER", "HP_RECOVERY_PER", "STAGE_GOLD_ADD_PER"],
        4: ["ATTACK_SPEED", "CRITICAL_POWER", "SKILL_DAMAGE", "MOVE_SPEED"],
        3: ["ATTACK_DAMAGE_PER", "CRITICAL_RATE", "SKILL_COOLTIME_REDUCE", "SKILL_LEVEL_PRICE_PER"],
    }
    return {
        **series("GRADE_#_EQUIPMENT_MAX_LEVEL", [20, 30, 40, 60, 80, 100]),
        "NEED_JEWEL_FOR_RESET_EQUIPMENT": 100,
        "TRANSCENDENCE_LEVEL_UP": 10,
        "TRANSCENDENCE_CHANGE_DICE_COST": 10,
        "TRANSCENDENCE_LOCK_ADD_DICE_COST": 5,
        **{f"TRANSCENDENCE_RATE_{stat}": weight for weight, stats in line_weights.items() for stat in stats},
        "EQ_MILAGE_MAX_POINT": 100,
        "EQ_MILAGE_SS_PROB": 10,
        "EQ_MILAGE_S_PROB": 90,
        **series("SHOP_EQ_PER_GRADE_#", [400, 120, 25, 3], first=2),  # of 1000 draws, this grade or better
        **series("FIRST_EQ_DRAW_TARGET_ID_#", [2, 121, 151, 181, 241]),  # a better greatsword, and something to wear
    }


def pets():
    return {
        **series("PET_EQ_SLOT_UNLOCK_CONDITION_#", [3, 10]),  # pets ever gained
        "PURIFICATION_ACCERERATE_SEC": 1800,
        "PURIFICATION_IMMEDIATELY": 5,  # gems for five minutes
        "PURIFIACTION_SLOT_PRICE": 1500,
        "PET_BOX_ACCELERATE_INTERVAL": 600,
        "PET_MILAGE_MAX_POINT": 100,
        **series("PET_MILAGE_POINT_GRADE_#", [1, 3, 8]),
        "PET_MILAGE_SS_PROB": 20,
        "PET_MILAGE_S_PROB": 80,
        "PET_QUEST_UNLOCK_CONDITION": 3,
        "PET_QUEST_DAILY_RESET_MAX": 3,
        "PET_QUEST_AD_SUB_AMOUNT_SEC": HOUR,
        "PET_QUEST_ACCELERATE_INTERVAL": 600,
        "PET_QUEST_JEWEL_SUB_AMOUNT_SEC": 4,  # gems for five minutes, whatever its name says
    }


def dungeons():
    levels = range(1, 31)
    kinds = ["GOLD", "JEWEL", "EQUIPMENT", "SCROLL"]
    return {
        "_FREE_ENTER_COUNT": 0,  # of a token without a dungeon
        **{f"{kind}_DUNGEON_FREE_ENTER_COUNT": 3 for kind in kinds},
        **{f"{kind}_DUNGEON_TOKEN_INTERVAL_SEC": 4 * HOUR for kind in kinds},
        # Any finished run opens the next level, and a sweep pays the full sum. So five days of keys lead every hero to the
        # last level: three sweeps of it then bring about as much as his night away.
        **series("GOLD_DUNGEON_REWARD_#", [neat(30_000 * min(level, 5) * 1.15 ** max(level - 5, 0)) for level in range(31)],
                 first=0),
        **series("DUNGEON_EQ_REWARD_CNT_#", [2 + level // 6 for level in levels]),
        # Hardly a C: who may enter wears better pieces, and four B's make an A.
        **series("DUNGEON_EQ_GRADE_A_PER_#", [level // 2 for level in levels]),
        **series("DUNGEON_EQ_GRADE_B_PER_#", [95 for _ in levels]),  # with the A's
        **series("DUNGEON_EQ_REWARD_DICE_CNT_#", range(5, 20), first=16),
        "SCROLL_DUNGEON_MAXTIME": 150,
        "SCROLL_DUNGEON_MONSTER_EXP": 1,
        "SCROLL_DUNGEON_BOSS_EXP": 25,
    }


def master_bosses():
    floors = [neat(1000 + 2500 * floor**1.02) for floor in range(15)]  # the stages whose monsters they are measured by
    by_phase = {  # intervals and stuns are in hundredths of a second, damages in percent
        "BEE_ATTACK_SPEED": [60, 80, 100],
        "BEE_SKILL_INTERVAL": [600, 500, 400],
        "NORMAL_BEE_SUMMON_COUNT": [2, 3, 4],
        "ARCHER_BEE_SUMMON_COUNT": [1, 2, 3],
        "POISON_BEE_SUMMON_COUNT": [1, 2, 2],
        "HONEY_COMB_SUMMON_COUNT": [1, 2, 3],
        "COW_ATTACK_SPEED": [60, 80, 100],
        "COW_SKILL_INTERVAL": [400, 350, 300],
        "COW_STUN_DURATION": [300, 250, 200],
        "COW_JUMP_DAMAGE": [120, 160, 200],
        "COW_STONE_SUMMON_COUNT": [3, 5, 7],
        "COW_STONE_SUMMON_DAMAGE": [100, 125, 150],
        "CONDOR_ATTACK_SPEED": [70, 90, 110],
        "CONDOR_SKILL_INTERVAL": [1200, 1100, 1000],  # a third of it must outlast the flight of three seconds
        "CONDOR_WIND_STORM_DURATION": [3, 4, 5],
        "CONDOR_MAGNETIC_FIELD_DURATION": [8, 10, 12],
        "CONDOR_MAGNETIC_FIELD_DAMAGE": [10, 15, 20],
        "SHEEP_SKILL_INTERVAL": [500, 450, 400],
        "SHEEP_SUMMON_COUNT": [1, 2, 3],
        "SHEEP_TRAP_SUMMON_COUNT": [3, 4, 5],
    }
    helpers = {  # hit points and attack, in percent of their boss's
        "NORMAL_BEE": (2, 20),
        "ARCHER_BEE": (2, 25),
        "POISON_BEE": (2, 15),
        "DEFENDER_BEE": (5, 10),
        "CONDOR_EGG": (3, 30),
    }
    return {
        "MASTER_BOSS_TIMER": 90,
        **series("REF_HP_MASTER_STAGE_#", floors),
        **series("REF_ATK_MASTER_STAGE_#", floors),
        **{f"MASTER_{key}_LEVEL_{n}": value for key, values in by_phase.items() for n, value in enumerate(values, 1)},
        **{f"MASTER_{helper}_HP_PER": hp for helper, (hp, _) in helpers.items()},
        **{f"MASTER_{helper}_ATK_PER": attack for helper, (_, attack) in helpers.items()},
        "MASTER_DEFENDER_BEE_SHIELD_PER": 10,
        "MASTER_HONEY_COMB_HP_PER": 10,
        "MASTER_POISON_DURATION": 3,
        "MASTER_COW_RUSH_SPEED_PER": 300,
        "MASTER_SHEEP_TRAP_DAMAGE": 50,
    }


def shop():
    return {
        "SHOP_PACK_TIMER": DAY,
        "SHOP_FIRST_PACK1": 20,
        "SHOP_FIRST_PACK2": 25,
        "SHOP_VALUE_TAG_LEVE_UP_PACK": 6,
        "SHOP_VALUE_TAG_GOOGLE_ONLY_PRODUCT": 2,
        "COUPON_UI_VISIBLE_ANDROID": 1,
        "DISCORD_REWARD_CNT": 300,
        "PACKAGE_NO_AD_OFFER_STAGE_THRESHOLD": 106,  # the story has just ended at 100
        "PACKAGE_NO_AD_REWARD_DATE": 30,
        "STARTER_PACK_MAX_STAGE": 2000,
        "LEVEL_UP_PACKAGE_1_MAX_LEVEL": 5,
        **series("LEVEL_UP_PACKAGE_1_LEVEL_#", [10, 20, 30, 40, 50]),
        **series("LEVEL_UP_PACKAGE_1_GEM_#", [1000, 1000, 1200, 1300, 1500]),
        "LEVEL_UP_PACKAGE_2_MAX_LEVEL": 5,
        **series("LEVEL_UP_PACKAGE_2_LEVEL_#", [60, 80, 100, 125, 150]),
        **series("LEVEL_UP_PACKAGE_2_GEM_#", [2000, 2000, 2400, 2600, 3000]),
        "CARD_POINT_PACKAGE_1_MAX_LEVEL": 5,
        **series("CARD_POINT_PACKAGE_1_STAGE_#", [100, 300, 600, 1000, 2000]),
        **series("CARD_POINT_PACKAGE_1_REWARD_#", [100, 100, 150, 200, 250]),
        "GROW_UP_PACK_EXP_INCREASE_NORMAL": 100,
        "GROW_UP_PACK_EXP_INCREASE_MAX": 0,
        "GROW_UP_PACK_GOLD_INCREASE_NORMAL": 100,
        "GROW_UP_PACK_GOLD_INCREASE_MAX": 200,  # at the highest level, where experience is worth nothing
        "VESK_REWARD_ON": 0,
        "VESK_REWARD_VALID_DATE": 20991231,
        "VESK_REWARD_ONE_MONTH_OFF_OPTION_ON": 0,
    }


def passes():
    return {
        "SEASON_START_DATE_YYYYMMDD": 20260101,
        "SEASON_PASS_JEWEL_NEED_EXP": 300,
        "SEASON_PASS_JEWEL_REWARD_AMOUNT": 100,
        "SEASON_PASS_JEWEL_CHEST_MAX_LEVEL": 20,
        "STAGE_PASS_VERSION": 1,
        "STAGE_PASS_ENABLE_MIN_STAGE": 45,
        "STAGE_PASS_ENABLE_MAX_STAGE": 1000,
        "STAGE_PASS_OFFER_DURATION": DAY,
    }


def events():
    pass_points = {
        "DAILY": 20,
        "ENEMY_KILL": 1,
        "WAVE_BOSS_CLEAR": 2,
        "DUNGEON_CLEAR": 5,
        "EQUIP": 1,
        "UPGRADE": 5,
        "PET_CAGE_OPEN": 3,
        "PET_UPGRADE": 5,
        "CARD_UPGRADE": 5,
    }
    return {
        "EVENT_MILEAGE_MAX_POINT": 1000,
        "EVENT_MILEAGE_REWARD_DICE": 10,
        "BIWEEKLY_EVENT_NEED_CURRENCY_FOR_GAME": 10,
        "BIWEEKLY_EVENT_END_REWARD_GEM_PER_CURRENCY": 2,
        "BIWEEKLY_EVENT_END_REWARD_LIMIT": 2000,
        "BIWEEKLY_EVENT_PASS_CHEST_NEED_POINT": 100,
        "BIWEEKLY_EVENT_PASS_CHEST_DAILY_MAX_COUNT": 3,
        "BIWEEKLY_EVENT_PASS_CHEST_REWARD_ITEM_COUNT": 10,
        "BIWEEKLY_EVENT_PASS_POINT_ENEMY_KILL_THRESHOLD": 100,
        "BIWEEKLY_EVENT_PASS_POINT_BOSS_KILL_THRESHOLD": 5,
        **{f"BIWEEKLY_EVENT_PASS_GET_{source}_POINT": points for source, points in pass_points.items()},
    }


def clocks():
    return {
        "BASE_DATE_YYYYMMDD": 20240101,  # a Monday: the weeks of the quests begin on its weekday
        "SERVER_SAVE_INTERVAL": 600,
        "CHECKER_REQUEST_DURATION": 600,
        "LOCAL_PUSH_MIN_THRESHOLD": 600,
        "TIME_CHANGE_LIMIT_SECOND": 600,
        "TIME_CHANGE_LIMIT_DELTA_TIME_SECOND": 60,
    }


SUBJECTS = [hero, stages, rebirth_and_idling, unlocks, growth, equipment, pets, dungeons, master_bosses, shop, passes,
            events, clocks]


def spec_option():
    return numbered(dict(option_id=key, option_value=value) for subject in SUBJECTS for key, value in subject().items())
