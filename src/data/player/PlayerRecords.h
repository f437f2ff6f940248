// The small records of the player's record: balances, profile, settings, presets, clover buffs, the shop's state.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "core/DateText.h"
#include "engine/base/Fields.h"
#include "engine/base/Notice.h"

// Only PlayerDataManager changes these.
struct Currency {
    static constexpr int32_t kConverted = -2;

    uint64_t _goldObscuredULong = 0;
    uint64_t _gemObscuredULong = 0;
    uint64_t _reinforceStoneObscuredULong = 0;
    uint64_t _relicsStoneObscuredULong = 0;
    uint64_t _equipmentStoneObscuredULong = 0;
    uint64_t _skillStoneObscuredULong = 0;
    uint64_t _cardPoint1ObscuredULong = 0, _cardPoint2ObscuredULong = 0, _cardPoint3ObscuredULong = 0;
    uint64_t _transcendenceDice = 0;
    int32_t convertObscured = 0;  // 0 and -1: `ConvertObscured` has yet to run
    FIELDS(_goldObscuredULong, _gemObscuredULong, _reinforceStoneObscuredULong, _relicsStoneObscuredULong,
           _equipmentStoneObscuredULong, _skillStoneObscuredULong, _cardPoint1ObscuredULong, _cardPoint2ObscuredULong,
           _cardPoint3ObscuredULong, _transcendenceDice, convertObscured)

    uint64_t _gold = 0, _gem = 0, _reinforceStone = 0, _relicsStone = 0, _equipmentStone = 0, _skillStone = 0,
             _cardPoint1 = 0, _cardPoint2 = 0, _cardPoint3 = 0;
    OLD_FIELDS(_gold, _gem, _reinforceStone, _relicsStone, _equipmentStone, _skillStone, _cardPoint1, _cardPoint2,
               _cardPoint3)

    void ConvertObscured();  // once for each record: takes over the balances of an older one
};

struct Profile {
    std::string nickname;
    int32_t isAgreePrivacy = 0;
    float totalPayment = 0;  // US dollars
    int32_t payCount = 0;
    int32_t dayCountCheck = 0;  // 1 from the first start of a new account
    int32_t dayCount = 0;       // days played
    int32_t royalDayCount = 0;  // days played right after a day of play
    int32_t sessionCount = 0;
    std::string lastDay;  // the last one counted
    FIELDS(nickname, isAgreePrivacy, totalPayment, payCount, dayCountCheck, dayCount, royalDayCount, sessionCount,
           lastDay)

    void RefreshDayCount();
    void AddSessionCount() { sessionCount++; }
    void SetPrivacyAgreement() { isAgreePrivacy = 1; }
};

struct Option {
    float bgm = 1, sfx = 1;  // volumes
    bool camShake = true, weatherFX = true, lowPowerMode = true;
    bool subSkillCoolView = false, leftHanded = false, showCooldown = false;
    bool shopOpened = false, reinforceOpened = false, monsterCardOpened = false, petOpened = false, questOpened = false;
    FIELDS(bgm, sfx, camShake, weatherFX, lowPowerMode, subSkillCoolView, leftHanded, showCooldown, shopOpened,
           reinforceOpened, monsterCardOpened, petOpened, questOpened)

    static int32_t PetsForQuests();  // that open the expeditions
    bool petQuestOpened() const;
};

// ---- Presets: what is worn together, by unique ids. 0 is an empty slot. One of each kind is activated.

inline constexpr int32_t kOwnPresets = 3, kAllPresets = 7;  // those above the player's own are the master dungeon's

struct Preset {
    bool activated = false;
    int32_t presetId = 0;
    std::array<int32_t, 7> equippedItemUIDs{};  // two weapons, helmet, armour, shoes, necklace, ring
    FIELDS(activated, presetId, equippedItemUIDs)

    Preset() = default;
    explicit Preset(int32_t id) : presetId(id) {}
};

struct PetPreset {
    bool activated = false;
    int32_t presetId = 0;
    std::array<int32_t, 3> equippedPetUIDs{};
    FIELDS(activated, presetId, equippedPetUIDs)

    PetPreset() = default;
    explicit PetPreset(int32_t id) : activated(id == 1), presetId(id) {}
};

struct MonsterCardPreset {
    static constexpr size_t kSlots = 9;  // 1 to 8; the first element stays empty

    bool activated = false;
    int32_t presetId = 0;
    std::vector<int32_t> equippedCardUIDs = std::vector<int32_t>(kSlots);
    FIELDS(activated, presetId, equippedCardUIDs)

    MonsterCardPreset() = default;
    explicit MonsterCardPreset(int32_t id) : activated(id == 1), presetId(id) {}

    void CheckUid();  // empties the slots of cards that are gone
};

// ----

struct DailyReward {
    int32_t _rewardStep = 0;      // steps of the ladder collected
    std::string _rewardEndTime;   // the last time; empty: never
    DateTime _rewardEndDateTime;  // the same
    FIELDS(_rewardStep, _rewardEndTime, _rewardEndDateTime)

    bool IsReward();                       // none was collected today
    void RenewalEndTime();                 // one is collected now
    void IsHaveDateTimeCheck(bool force);  // takes the date from the text: when it is not set, or by force
};

ENUM(CloverType, Attack_damage_per, Skill_damage, Boss_monster_damage_per, Critical_power, Game_speed)

// The clover buffs: a slot for each CloverType.
struct Clover {
    static constexpr size_t kSlots = 5;

    std::vector<int32_t> cloverLevelList, cloverExpList;
    std::vector<int32_t> cloverEndTimeSecondsList;  // time left of each buff
    FIELDS(cloverLevelList, cloverExpList, cloverEndTimeSecondsList)

    void Init();  // completes it: level 1, no experience, no time
    int32_t GetLevel(int32_t slot) const { return cloverLevelList.at(size_t(slot)); }
    int32_t GetExp(int32_t slot) const { return cloverExpList.at(size_t(slot)); }
    int32_t GetBuffEndTimeSeconds(int32_t slot) const { return cloverEndTimeSecondsList.at(size_t(slot)); }
    void SetBuffEndTime(int32_t slot, int32_t totalSeconds) {
        cloverEndTimeSecondsList.at(size_t(slot)) = totalSeconds;
    }
    void AddExp(int32_t slot, int32_t exp) { cloverExpList.at(size_t(slot)) += exp; }
    void AddExp(CloverType type, int32_t exp) { AddExp(int32_t(type), exp); }
    void LevelUp(int32_t slot) { cloverLevelList.at(size_t(slot))++; }
    void ResetTime(int32_t slot) { SetBuffEndTime(slot, 0); }
    void ResetData(int32_t slot);
};

struct ShopProduct {
    std::vector<int32_t> eqSpPack1, eqSpPack2, petSpPack1, petSpPack2;  // kinds chosen in the special packages
    int32_t _levelPackPurchase = 0, _levelPackPurchase2 = 0;
    int32_t _cardPackPurchased = 0;
    std::vector<int32_t> _levelPackStep, _levelPackStep2, _cardPackStep;  // steps collected
    // The two timed packs on offer
    int32_t _randPackCostumeId = 0;
    int32_t _randPackEquipmentId = 0;                                // a series
    int32_t _randPackId1 = 0, _randPackId2 = 0;                      // shop rows
    int32_t _packPurchaseComplete1 = 0, _packPurchaseComplete2 = 0;  // bought in this cycle: nothing sets it
    std::string _randPackEndTime;
    std::string _adEqEndTime, _adGemEndTime, _adEventSpringEndTime;  // when free products can be taken again
    int32_t _eqPurchaseComplte1 = 0, _eqPurchaseComplte2 = 0;
    int32_t _petPackBuy = 0;
    double _freeAdsTime = 0;  // no advertisements until then, as Timer::TimeSecond counts
    int32_t _googleOnlyPackagGem1Purchase = 0, _googleOnlyPackagGem2Purchase = 0, _googleOnlyPackagEqPurchase = 0,
            _googleOnlyPackagPetPurchase = 0;
    FIELDS(eqSpPack1, eqSpPack2, petSpPack1, petSpPack2, _levelPackPurchase, _levelPackPurchase2, _cardPackPurchased,
           _levelPackStep, _levelPackStep2, _cardPackStep, _randPackCostumeId, _randPackEquipmentId, _randPackId1,
           _randPackId2, _packPurchaseComplete1, _packPurchaseComplete2, _randPackEndTime, _adEqEndTime, _adGemEndTime,
           _adEventSpringEndTime, _eqPurchaseComplte1, _eqPurchaseComplte2, _petPackBuy, _freeAdsTime,
           _googleOnlyPackagGem1Purchase, _googleOnlyPackagGem2Purchase, _googleOnlyPackagEqPurchase,
           _googleOnlyPackagPetPurchase)

    // ---- The timed packs
    void FirstUserSetting();   // the first offer
    void ResetPackTime();      // a new offer
    void UpdatePackageTime();  // a new offer when the present one has ended
    DateTime GetRandPackEndTime(bool updateCheck);
    static constexpr std::string_view kTabDot = "shop", kPetPackDot = "shop/petPackOpen",
                                      kTimePackDot = "shop/timepack{0}";
    static void ShowShopTabRedNoti();
    inline static Notice<> OnPacksRenewed;  // by `UpdatePackageTime`

    // ---- Free products for an advertisement; `addTime` is the waiting time in seconds
    DateTime GetAdEqEndTime() const { return Utils::DateOf(_adEqEndTime); }
    DateTime GetAdGemEndTime() const { return Utils::DateOf(_adGemEndTime); }
    DateTime GetAdEventSpringEndTime() const { return Utils::DateOf(_adEventSpringEndTime); }
    void ResetAdEqTime(int32_t addTime);
    void ResetAdGemTime(int32_t addTime);
    void ResetAdEventProductTime(int32_t addTime);
    bool IsAdEventProductEndTimeCheck() const;  // the event's may be taken again

    // ---- Freedom from advertisements
    Notice<> OnFreeAdsTimeUpdated;
    void AddFreeAdsTime(double seconds);
    static bool IsFreeAdAble();  // the package is on offer

    // ---- Packages collected in steps. An unknown package counts as received.
    void LevelPackReceive(int32_t id, int32_t packType);
    bool IsLevelPackReceived(int32_t id, int32_t packType) const;
    void CardPackReceive(int32_t id, int32_t packType);
    bool IsCardPackReceived(int32_t id, int32_t packType) const;

private:
    void BeginOffer();
};
