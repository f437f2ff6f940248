#pragma once

#include "engine/base/Enum.h"

// Every window of the game. A value's name is the window's key in tables and reports, and the name of its
// template. Message, PopupSkin, RelicGradeUp and PopupTitle have none: they only keep the numbers of the values after
// them.
ENUM(PopupType, None, Hero, Relic, EquipmentDetail, EquipmentLevelUp, EquipmentGradeUp, EquipmentSell, Rune, Reinforce,
     Dungeon, Message, Ask, Shop, PopupReward, Rebirth, Settings, PopupSkin, PopupRebirthTutorial, WorldMap,
     RelicGradeUp, PopupAutoSetting, InputField, PopupButtonSetting, PopupRelicsCollection, Nickname,
     PopupCurruncyConsume, PopupReview, OfflineProgress, PopupDailyReward, PopupDiscord, PopupDungeonExit, Pet,
     PetUpgrade, PetCollections, PetCollectionDetail, PopupNoti, Quest, PopupSeasonPass, Exit, PopupSeasonPassBuy,
     PopupVip, PopupInbox, SpecialPackage, MonsterCard, MonsterCardCollections, MonsterCardUpgrade, PopupClover,
     NoviceGuide, EquipmentCollection, PopupRanking, PopupRankingGlobal, SeasonSpring, BiweeklyEvent, PopupTitle,
     Transcendence, TranscendenceSmithy, Title, DungeonPreset, StagePass, StagePassBuy, PrivacyAgreement, SeasonSummer,
     DeleteAccount, HeroicFest, VeskReward, SeasonEvent, SeasonEventAlert, RushAd)
