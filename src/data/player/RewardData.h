// One reward, as every feature describes it: granted by Utils::RewardPayments, shown by CellReward and PopupReward.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Enum.h"

class EquipmentItem;
class Pet;
class MonsterCard;

ENUM(eItemType, Gold, Stone, Jewel, Eq, Rune, MasteryPoint, Skin, Relics, Skill, EnhanceScroll, SkillPoint, Pet, Cage,
     None, VipPoint, SeasonPass, Package, MonsterCard, CardPoint1, CardPoint2, CardPoint3, SeasonEventDice, EventCoin,
     EventMileage, TranscendenceDice, RandomPet, BiweeklyEventCurrency, BiweeklyEventPoint, RandomEquipmentB,
     RandomEquipmentA, RandomEquipmentS, RandomEquipmentSS, RandomPetC, RandomPetB, RandomPetA, RandomPetS, RandomPetSS,
     Title, RandomEquipmentC, RandomEquipmentSSS, RandomPetSSS, BiweeklyEventPass, SeasonEventPass, SeasonEventPoint,
     GrowPackTime, CardDailyPackTime1, CardDailyPackTime2, CardDailyPackTime3, OpenCage, NoAdDay)

ENUM(eRewardPopupType, Dungeon, LevelUp, Shop, Relics, Master, Pet, PetCage, Quest, MonsterCard, SeasonEvent,
     BiweeklyEvent, UserTitle, WaveBossClear)

struct RewardData {
    RewardData() = default;
    RewardData(eItemType type, int32_t count, int32_t index = 0, int32_t itemGrade = 0)
        : itemType(type), itemIdx(index), cnt(count), grade(itemGrade) {}
    explicit RewardData(const EquipmentItem& item);
    explicit RewardData(const Pet& pet);
    explicit RewardData(const MonsterCard& card);

    int32_t star = 0;    // of a monster card
    int32_t etcIdx = 0;  // the element of a pet, 0: none
    eItemType itemType = eItemType::Gold;
    int32_t itemIdx = 0;       // the item's id within its kind; equipment from 1000: a random one of the grade
    int32_t cnt = 0;           // -1: one owned item or card
    int32_t grade = 0;         // 1 to 6: C, B, A, S, SS, SSS; 0: none
    int32_t showSkinType = 0;  // a skin with its stats and figure; else: icon and name
    float etcData = 0;         // seconds of game time before the cell's grade effect
    std::string tag;

    void CopyData(const RewardData& data);  // all but the tag

    bool IsRandomEquipment() const { return itemType == eItemType::Eq && itemIdx >= 1000; }
    // Of the types that stand for anything of one grade.
    bool DrawsEquipment() const;
    bool DrawsPet() const;
};

// Adds a reward to a list for showing. Like ones become one entry, except for equipment.
void MergeReward(std::vector<RewardData>& list, const RewardData& reward);

// Claims each of `sources` and answers what they gave, merged. `claim(source)` answers the rewards that it granted, or
// none. It may change the list that `sources` was copied from.
template <class Source, class Claim>
std::vector<RewardData> ClaimAll(std::vector<Source> sources, Claim claim) {
    std::vector<RewardData> all;
    for (Source& source : sources)
        for (const RewardData& reward : claim(source)) MergeReward(all, reward);
    return all;
}
