/*
 * Thin access layer over the saved record: a call looks up the current `KZ::PlayerData`, picks the
 * part concerned, and either returns it or passes the arguments on. `Player()` is the usual way in
 * and `Play()` narrows it to the counters and histories, so both need a loaded or newly made
 * record. No body here asks for a save or raises a notice, so whoever changes a field through
 * these functions sees to both. Rules that need more than one step belong to the data sets being
 * called.
 */
#include "core/Lists.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"

using Facade = PlayerDataManager;

// Looked up anew on each call because `playerData` is replaced whole; a reference kept in a static
// would go on pointing at the previous record after a load.
static KZ::PlayerData& Player() { return Facade::GetPlayerData(); }
static GamePlayData& Play() { return Player().gamePlayData; }

// `index` tells apart items worn under the same type: the two weapons are 0 and 1, the other types
// use the default 0. The pointer is returned by value, so the caller shares ownership of the item.
static Facade::EquipmentPtr Worn(eEquipType type, int index = 0) {
    return Player().equipmentInventory.GetEquipment(type, index);
}

// This and the part getters below return references into the live record. Bind them with `auto&`:
// plain `auto` makes a copy, and changes to that copy never reach the save. Do not hold one across
// a load, since it belongs to the record that was current at the call.
GamePlayData& Facade::GetGamePlayData() { return Player().gamePlayData; }
Option& Facade::GetOption() { return Player().option; }
ShopProduct& Facade::GetShopProduct() { return Player().shopProduct; }
VipInfo& Facade::GetVipInfo() { return Player().vipInfo; }
SeasonPassInfo& Facade::GetSeasonPassInfo() { return Player().seasonPassInfo; }
EquipmentInventory& Facade::GetEquipmentInventory() { return Player().equipmentInventory; }
SmithyDataSet& Facade::GetSmithyDataSet() { return Player().smithyDataSet; }
SkillDataSet& Facade::GetSkillDataSet() { return Player().skillDataSet; }
RelicsDataSet& Facade::GetRelicsDataSet() { return Player().relicsDataSet; }
ReinforceDataSet& Facade::GetReinforceDataSet() { return Player().reinforceDataSet; }
MasteryDataSet& Facade::GetMasteryDataSet() { return Player().masteryDataSet; }
SkinDataSet& Facade::GetSkinDataSet() { return Player().skinDataSet; }
TitleDataSet& Facade::GetTitleDataSet() { return Player().titleDataSet; }
PetDataSet& Facade::GetPetDataSet() { return Player().petDataSet; }
PetQuestDataSet& Facade::GetPetQuestDataSet() { return Player().petQuestDataSet; }
MonsterCardDataSet& Facade::GetMonsterCardDataSet() { return Player().monsterCardDataSet; }
EnhanceDungeonDataSet& Facade::GetEnhanceDungeonDataSet() { return Player().enhanceDungeonDataSet; }
MasterDungeonDataSet& Facade::GetMasterDungeonDataSet() { return Player().masterDungeonDataSet; }
StagePassDataSet& Facade::GetStagePassDataSet() { return Player().stagePassDataSet; }
BiweeklyEventDataSet& Facade::GetBiweeklyEventDataSet() { return Player().biweeklyEventDataset; }
DynamicSeasonEventData& Facade::GetDynamicSeasonEventData() { return Player().DynamicSeasonEvent; }
bool Facade::IsPeriodTime() { return Player().DynamicSeasonEvent.IsPeriodTime(); }
int32_t Facade::GetVipLevel() { return Player().vipInfo._obscuredVip; }
int32_t Facade::GetVipPoint() { return Player().vipInfo._obscuredPoint; }
int32_t Facade::GetAccumulatedVipPoint() { return Player().vipInfo._accumulatedPoint; }

int32_t Facade::GetEquipmentMilage() { return Player().equipmentMilage; }
int32_t Facade::GetPetMilage() { return Player().petMilage; }
int32_t Facade::GetMonsterCardMileage() { return Player().monsterCardMileage; }
int32_t Facade::GetMonsterCardMileageLevel() { return Player().monsterCardMileageLevel; }

uint64_t Facade::GetNowBestStage() { return Player()._nowBestStageObscured; }
uint64_t Facade::GetBestStage() { return Player()._bestStageObscured; }
// Tests the pointer itself instead of going through `Player()`, which lets it answer before any
// record is there. The other getters here have no such fallback.
int32_t Facade::GetLevel() { return playerData ? playerData->obscuredlevel : 1; }
// Writes the level alone; `exp` stays as it was. Gains from play go through `AddExp` instead.
void Facade::SetLevel(int32_t level) { Player().obscuredlevel = level; }
// The amount travels as a float, which is exact for whole numbers up to 16,777,216; 16,777,217
// would arrive as 16,777,216.
bool Facade::AddExp(int32_t exp) { return Player().AddExp(float(exp)); }
int64_t Facade::GetExp() { return Player().exp; }
int64_t Facade::GetNeedExp() { return Player().GetNeedExp(); }
int32_t Facade::GetEnhanceStage() { return Player().enhanceStage; }
// Assigns without comparing, so a lower floor replaces a higher one. A caller that wants to keep
// the best compares with `GetEnhanceStage` first.
void Facade::SetEnhanceStage(int32_t floor) { Player().enhanceStage = floor; }
// The four counters take what has been added since the last call, not a new total: 10 with a count
// of 3 becomes 13.
void Facade::AddMonsterKillCnt(uint64_t count) { Player().monsterKillCnt += count; }
void Facade::AddEqGetCnt(uint64_t count) { Player().eqGetCnt += count; }
void Facade::AddMidBossKillCnt(uint64_t count) { Player().midBossKillCnt += count; }
void Facade::AddReturnCnt(uint64_t count) { Player().returnCnt += count; }
uint64_t Facade::GetMonsterKillCnt() { return Player().monsterKillCnt; }
uint64_t Facade::GetEqGetCnt() { return Player().eqGetCnt; }
uint64_t Facade::GetMidBossKillCnt() { return Player().midBossKillCnt; }
uint64_t Facade::GetReturnCnt() { return Player().returnCnt; }

Facade::EquipmentPtr Facade::Weapon1() { return Worn(eEquipType::Weapon); }
Facade::EquipmentPtr Facade::Weapon2() { return Worn(eEquipType::Weapon, 1); }
Facade::EquipmentPtr Facade::Helmet() { return Worn(eEquipType::Helmet); }
Facade::EquipmentPtr Facade::Armor() { return Worn(eEquipType::Armor); }
Facade::EquipmentPtr Facade::Shoes() { return Worn(eEquipType::Shoes); }
Facade::EquipmentPtr Facade::Neckless() { return Worn(eEquipType::Neckless); }
Facade::EquipmentPtr Facade::Rings() { return Worn(eEquipType::Rings); }
int32_t Facade::WeaponIndex() { return Player().weaponIndex; }
void Facade::SetWeaponIndex(int32_t index) { Player().weaponIndex = index; }
void Facade::AddEquipmentCollection(const EquipmentItem& item) { Play().UpdateEquipmentCollectionsDictionary(item); }
std::vector<Skill*> Facade::GetActiveSkillList(eWeaponClass weaponClass) {
    return GetSkillDataSet().GetActiveSkillList(weaponClass);
}

// This is the record's own list, so adding or erasing here bypasses `AddPet` and `RemovePet`, and
// may invalidate iterators held elsewhere. `GetPetListById` returns a separate vector, and erasing
// from that leaves the record's list alone.
std::vector<Facade::PetPtr>& Facade::GetAllPets() { return GetPetDataSet().petList; }
std::vector<Facade::PetPtr> Facade::GetPetListById(int32_t petId) { return GetPetDataSet().GetPetListById(petId); }
Facade::PetPtr Facade::GetPet(int32_t petId) { return GetPetDataSet().GetPet(petId); }
// The array is indexed 0 to 2, whereas slot numbers in calls count from 1, so a slot number is not
// an index into it.
std::array<PetEquipSlot, 3>& Facade::GetEquipSlots() { return GetPetDataSet().petEquipSlots; }
bool Facade::IsPetEquipSlotLocked(int32_t slot) { return GetPetDataSet().IsSlotLocked(slot); }
int32_t Facade::GetAcquiredPetCount() { return GetPetDataSet().acquiredPetCount; }
std::vector<PetDataSet::Cage>& Facade::GetAllPetBoxes() { return GetPetDataSet().petBoxList; }
int32_t Facade::GetSlotCapacity() { return GetPetDataSet().slotCapacity; }
PetDataSet::Cage Facade::GetPurifyingSlot(int32_t slot) { return GetPetDataSet().GetPurifyingSlot(slot); }
std::vector<std::shared_ptr<PetQuest>>& Facade::GetPetQuests() { return GetPetQuestDataSet().petQuests; }
int32_t Facade::GetPetQuestLevel() { return GetPetQuestDataSet().Level(); }
void Facade::CompletePetQuest(PetQuest& quest) { GetPetQuestDataSet().Complete(quest); }
void Facade::ResetPetQuest() { GetPetQuestDataSet().ResetDatas(); }
// Strictly less than a zero span: with one second left, or exactly none, the answer is false, and
// it turns true only past the moment. It merely answers; the reset itself is `ResetPetQuest`.
bool Facade::IsPetQuestResetTimeOver() { return GetPetQuestDataSet().TimeToReset() < TimeSpan(); }

std::vector<Facade::CardPtr>& Facade::GetMonsterCards() { return GetMonsterCardDataSet().GetMonsterCards(); }
std::vector<MonsterCardSlot>& Facade::GetMonsterCardSlots() { return GetMonsterCardDataSet().GetMonsterCardSlots(); }
std::vector<MonsterCardSet>& Facade::GetMonsterCardSetList() { return GetMonsterCardDataSet().GetMonsterCardSetList(); }
std::vector<int32_t>& Facade::GetSSSCardHistory() { return GetMonsterCardDataSet().GetSSSCardHistory(); }
void Facade::AddDailyCardPointReward(int32_t packIndex) { Player().AddDailyCardPointReward(packIndex); }

bool Facade::CheckDialogueHistory(int32_t step) { return Contains(Play().dialogueHistory, step); }
void Facade::AddDialogueHistory(int32_t step) { AddUnique(Play().dialogueHistory, step); }
// `std::erase` drops each equal entry and does nothing when there is none. Afterwards
// `CheckDialogueHistory` answers false for that step again.
void Facade::RemoveDialogueHistory(int32_t step) { std::erase(Play().dialogueHistory, step); }
void Facade::AddEquippedHistory(int32_t equipmentId) { AddUnique(Play().equippedHistory, equipmentId); }
// Only asks and records nothing, so the order matters: for id 12 it is true until
// `AddEquippedHistory(12)` has run and false from then on. Ask before adding. `IsFirstAcquisition`
// works the same way.
bool Facade::IsFirstEquip(int32_t equipmentId) { return !Contains(Play().equippedHistory, equipmentId); }
void Facade::AddAcquisitionHistory(int32_t equipmentId) { AddUnique(Play().acquisitionHistory, equipmentId); }
bool Facade::IsFirstAcquisition(int32_t equipmentId) { return !Contains(Play().acquisitionHistory, equipmentId); }
void Facade::AddPetAcquisitionHistory(int32_t petId) { AddUnique(Play().petAcquisitionHistory, petId); }
// Answers from the history, not from `petList`, so it does not tell whether the pet is owned now.
// Its sense is the reverse of the `IsFirst` questions: true means already recorded.
bool Facade::IsPetAcquired(int32_t petId) { return Contains(Play().petAcquisitionHistory, petId); }
bool Facade::IsFirstEncounter(Text bossKey) { return !Contains(Play().encounterHistory, bossKey); }
// Appends on each call, so a repeated key makes the list longer. `IsFirstEncounter` tests only for
// presence, and its answer stays the same.
void Facade::AddEncounterHistory(Text bossKey) { Play().encounterHistory.push_back(bossKey); }
// To pay a wave once, the caller asks this before paying and calls `AddRewardedWave` with the same
// id afterwards; neither function pays anything.
bool Facade::IsRewardedWave(int32_t waveId) { return Contains(Play().rewardedWaveIds, waveId); }
void Facade::AddRewardedWave(int32_t waveId) { AddUnique(Play().rewardedWaveIds, waveId); }

void Facade::AddKillCount(int32_t id) { Play().AddKillCount(id); }
int32_t Facade::GetTotalKillCount() { return Play().totalKillCount; }
std::shared_ptr<KillCount> Facade::GetKillCount(int32_t id) { return Play().GetKillCount(id); }
Mission& Facade::GetCurrentMission() { return Play().currentMission; }
// Taken by value and moved in, so a caller can hand over a temporary without a further copy. The
// assignment is made in place: a reference from `GetCurrentMission` stays valid and then shows the
// new mission.
void Facade::SetCurrentMission(Mission mission) { Play().currentMission = std::move(mission); }
void Facade::ResetSwapCount() { Play().weaponSwapCount = 0; }
void Facade::AddWeaponSwapCount() { Play().weaponSwapCount++; }
int32_t Facade::GetWeaponSwapCount() { return Play().weaponSwapCount; }
int32_t Facade::GetReturningCount() { return Play().returningCount; }
int32_t Facade::GetRepeatableReturningCount() { return Play().repeatableReturningCount; }
int32_t Facade::GetRepeatableGoldDungeonCount() { return Play().repeatAbleGoldDungeonClearCount; }
int32_t Facade::GetRepeatableJewelDungeonCount() { return Play().repeatAbleJewelDungeonClearCount; }
int32_t Facade::GetRepeatableScrollDungeonCount() { return Play().repeatAbleScrollDungeonClearCount; }
int32_t Facade::GetRepeatableEquipmentDungeonCount() { return Play().repeatAbleEquipmentDungeonClearCount; }
// The number of payments and their sum are separate fields, so a purchase that should show in both
// needs `AddTotalPayment` as well.
void Facade::AddPayCount() { Player().profile.payCount++; }
int32_t Facade::GetPayCount() { return Player().profile.payCount; }
// Amounts come as floats, and one such as 0.99 has no exact binary form. Compare the sum with a
// threshold, not for equality.
void Facade::AddTotalPayment(float usd) { Player().profile.totalPayment += usd; }
float Facade::GetTotalPayment() { return Player().profile.totalPayment; }

Facade::Quests& Facade::GetDailyQuestAll() { return Player().dailyQuests; }
Facade::Quests& Facade::GetWeeklyQuestAll() { return Player().weeklyQuests; }
Facade::Quests& Facade::GetPermenantQuestAll() { return Player().permenantQuests; }
// Day and week are the numbers stored in the record, not computed from the clock, so they stay put
// until something writes them.
int32_t Facade::DayFromBase() { return Player().dayFromBase; }
int32_t Facade::WeekFromBase() { return Player().weekFromBase; }

// The difficulty calls pass dungeon and difficulty on unchanged; how an unknown dungeon or a value
// out of range is treated is decided in `GamePlayData`.
int32_t Facade::GetDiff(int32_t dungeon) { return Play().GetDiff(dungeon); }
void Facade::SetDiff(int32_t dungeon, int32_t difficulty) { Play().SetDiff(dungeon, difficulty); }
int32_t Facade::GetClearDiff(int32_t dungeon) { return Play().GetClearDiff(dungeon); }
void Facade::SetClearDiff(int32_t dungeon, int32_t difficulty) { Play().SetClearDiff(dungeon, difficulty); }
void Facade::EnterDiff(int32_t dungeon, int32_t difficulty) { Play().EnterDiff(dungeon, difficulty); }
