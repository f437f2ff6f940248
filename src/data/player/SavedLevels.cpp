#include "data/player/SavedLevels.h"

#include <algorithm>

#include "data/player/PlayerData.h"

namespace {

constexpr int32_t kHighestLevel = 10'000, kMostChestPoints = 1'000'000;
constexpr uint64_t kHighestStage = 100'000'000;  // years of play away; soon after it the health of bosses overflows

}  // namespace

// A slot shows each star by itself, the record holds every floor up to the one reached, each stage beyond the best one
// is reported, and a gauge of points climbs each step of its pass. With a pet of no species no fight begins. Who stands
// below the first step of a ladder never gets onto it.
void SavedLevels::ClampAll(KZ::PlayerData& record) {
    const auto clamp = [](int32_t& level) { level = std::clamp(level, 0, kHighestLevel); };
    for (const auto& item : record.equipmentInventory.itemList) {
        if (!item) continue;
        clamp(item->level);
        item->star = std::clamp(item->star, 0, EquipmentItem::MAX_TRANSCENDENCE);
    }
    for (Skill& skill : record.skillDataSet.activeSkillList) clamp(skill.level);
    for (WeaponProficiency& proficiency : record.skillDataSet.weaponProficiencies) clamp(proficiency.level);
    clamp(record.vipInfo._vip);
    clamp(record.vipInfo._obscuredVip);
    SeasonPassInfo& season = record.seasonPassInfo;
    for (int32_t* step : {&season._step, &season._obscuredStep, &season._jewelStep, &record.dailyReward._rewardStep,
                          &record.gamePlayData.stepUpPackageLevel, &record.monsterCardMileageLevel})
        clamp(*step);
    for (DungeonInfo& dungeon : record.gamePlayData.dungeonInfos) clamp(dungeon.clearDiff);
    record.relicsDataSet.relicGrade = std::max(record.relicsDataSet.relicGrade, 1);
    const auto clampPass = [&](PassRecord& pass) {
        clamp(pass._step);
        pass._obscuredChestPoint = std::clamp(pass._obscuredChestPoint, 0, kMostChestPoints);
    };
    clampPass(record.DynamicSeasonEvent.PassData);
    int32_t& waiting = record.DynamicSeasonEvent.forNextEvent.points;
    waiting = std::min(waiting, kMostChestPoints);
    if (record.biweeklyEventDataset._eventPass) clampPass(*record.biweeklyEventDataset._eventPass);
    std::erase_if(record.petDataSet.petList, [](const auto& pet) { return !pet || !pet->petSpec(); });
    for (const auto& pet : record.petDataSet.petList) pet->grade = pet->Grade();
    record.petDataSet.slotCapacity = std::clamp(record.petDataSet.slotCapacity, 0, PetDataSet::kMostPurificationSlots);
    for (uint64_t* best : {&record._bestStageObscured, &record._nowBestStageObscured})
        *best = std::min(*best, kHighestStage);
    record._stageObscured = std::min(record._stageObscured, record._bestStageObscured);
    record.enhanceStage = std::clamp(record.enhanceStage, -1, EnhanceDungeonDataSet::kHighestFloor);
}
