// Names for the texts whose keys are only numbered. All other keys say themselves what their text is.
#pragma once

namespace TextKey {

// ---- Alerts
inline constexpr char kNotEnoughGems[] = "alert_4";
// The value itself is the key, so its letters must stay exactly as they stand: any respelling
// would name a different key. The same goes for the moster_card, fairy_toast_massage and
// offline_progess values further down.
inline constexpr char kNotEnoughRelicStones[] = "alret_1";
// Through inline, all source files that include this header share one array for each name. As an
// array it also keeps its length at compile time, closing zero included: sizeof gives 10 for
// "local_128".
inline constexpr char kNotEnoughSkillStones[] = "local_128";
inline constexpr char kNotEnoughForgeScrolls[] = "local_134";
// The groups go by the use of a text and not by the prefix of its key. This alert has a
// moster_card_temporary key, and kDungeonCleared below has a reward key like the names of the
// dungeons.
inline constexpr char kNotEnoughKeys[] = "moster_card_temporary_029";
inline constexpr char kCannotAfford[] = "local_17";
inline constexpr char kBagIsFull[] = "alert_7";
inline constexpr char kDidNotWork[] = "local_367";
inline constexpr char kNotInADungeon[] = "local_4";
inline constexpr char kHeroLevelTooLow[] = "local_13";
inline constexpr char kClearTheLevelBefore[] = "local_16";
inline constexpr char kTimeIsUp[] = "local_24";
inline constexpr char kChooseSomethingToSell[] = "local_49";
inline constexpr char kKeepOneWeapon[] = "local_130";
inline constexpr char kWeaponsMustDiffer[] = "local_163";
inline constexpr char kFillEveryMaterialSlot[] = "local_131";
inline constexpr char kAlreadyAtHighestLevel[] = "local_133";
inline constexpr char kNoRelicToReset[] = "local_59";
inline constexpr char kNoMasteryToReset[] = "local_129";
inline constexpr char kSkillNeedsProficiency[] = "alert_3";
inline constexpr char kRunesNeedCards[] = "moster_card_temporary_059";
inline constexpr char kChooseAPet[] = "fairy_toast_massage_01";
inline constexpr char kPetJoins[] = "fairy_toast_massage_02";
inline constexpr char kPetRests[] = "fairy_toast_massage_03";
inline constexpr char kPetSlotNeedsPets[] = "fairy_toast_massage_04";
inline constexpr char kNeedsPassPoints[] = "season_pass_temporary_0016";
inline constexpr char kNeedsVipLevel[] = "vip_temporary_0014";
inline constexpr char kChooseAnotherName[] = "local_365";
inline constexpr char kNameTaken[] = "local_371";
inline constexpr char kNameTooLong[] = "local_372";
// The numbers do not separate refusals from success: 365, 371 and 372 turn a name down, while 366,
// between them, confirms it.
inline constexpr char kNameChanged[] = "local_366";
inline constexpr char kButtonLayoutSaved[] = "local_14";

// ---- Titles, questions and buttons
inline constexpr char kDungeonCleared[] = "reward_1";
// This key is also the beginning of others, such as local_10 and local_128, so keys must be
// compared whole and never by their first letters.
inline constexpr char kLevelUp[] = "local_1";
inline constexpr char kReborn[] = "local_10";
inline constexpr char kGuardianDefeated[] = "local_21";
inline constexpr char kRelicFound[] = "local_58";
inline constexpr char kNewGear[] = "local_162";
inline constexpr char kSeasonReward[] = "season_pass_temporary_0001";
inline constexpr char kVipReward[] = "vip_temporary_0001";
inline constexpr char kUseForgedGear[] = "local_363";
inline constexpr char kMaterialIsForged[] = "local_364";
inline constexpr char kResetMastery[] = "local_139";
inline constexpr char kResetMasteryQuestion[] = "local_140";
// For relics the title has the higher number, 144, and the question 143. For mastery it is the
// other way round, 139 and 140, so do not derive one pair from the other.
inline constexpr char kResetRelics[] = "local_144";
inline constexpr char kResetRelicsQuestion[] = "local_143";
inline constexpr char kYouGetBack[] = "local_141";
inline constexpr char kReset[] = "local_86";

// ---- Lines of a screen
inline constexpr char kNotYet[] = "local_5";
inline constexpr char kFightingOn[] = "local_148";
inline constexpr char kWave[] = "local_20";
inline constexpr char kGoldToWin[] = "local_11";
inline constexpr char kGearToWin[] = "local_15";
inline constexpr char kStageReached[] = "local_26";
inline constexpr char kRebirthStartStage[] = "local_28";
inline constexpr char kRebirthOpensAtStage[] = "local_30";
inline constexpr char kChosenToSell[] = "local_48";
inline constexpr char kGoldEarned[] = "local_50";
inline constexpr char kMasteryPointsSpent[] = "local_138";
inline constexpr char kSeasonNumber[] = "season_pass_temporary_0002";
inline constexpr char kTailRank[] = "vip_temporary_0009";
inline constexpr char kSecondsPerStage[] = "offline_progess_3";
inline constexpr char kOfflineBonus[] = "offline_progess_5";

// ---- Notifications
inline constexpr char kNearBestStage[] = "offline_progess_14";
// Not to be merged with kBagIsFull: that one is the alert, this one the notification, and their
// keys differ.
inline constexpr char kOfflineBagIsFull[] = "offline_progess_15";

// ---- Lessons
inline constexpr char kDragTheSkill[] = "tutorial_txt_1";
inline constexpr char kDragRightAndDown[] = "tutorial_txt_2";

// ---- Before or after a number
inline constexpr char kStage[] = "local_6";
// A dungeon's key cannot be counted up from its index: gold, gem, equipment and scroll have the
// indices 0 to 3 but the numbers 2, 3, 7 and 4.
inline constexpr char kGoldDungeon[] = "reward_2";
inline constexpr char kJewelDungeon[] = "reward_3";
inline constexpr char kEquipmentDungeon[] = "reward_7";
inline constexpr char kScrollDungeon[] = "reward_4";
inline constexpr char kMasterDungeon[] = "reward_8";
inline constexpr char kFloor[] = "reward_5";

}  // namespace TextKey
