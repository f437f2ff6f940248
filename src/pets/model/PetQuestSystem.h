// The rules of the daily expeditions: what is offered, who may go, and how one is started, shortened and paid.
#pragma once

#include <array>

#include "pets/model/PetQuestRecords.h"

class Pet;
struct PetQuestLevelSpecData;

class PetQuestSystem {
public:
    using Quest = std::shared_ptr<PetQuest>;
    using Uids = std::vector<int>;  // a pet for each condition; 0: none
    static constexpr size_t kGrades = 5;

    // ---- The offer
    static void InitializeSystem();
    static void OnResume();
    static int GetMaxPetQuestCount();      // offered each day
    static int GetRandomGrade(int level);  // 1 to 5 by the level's odds; 0: the tables have no such level
    // Null: the grade has no expedition that is not among the picked ones.
    static const PetQuestSpecData* GetRandomQuestSpecByGrade(int grade, const PetQuestDataSet::Quests& picked);
    static std::array<float, kGrades> GradeChances(const PetQuestLevelSpecData& level);
    static double LevelProgress();  // of the best stage through all levels, each an equal share
    static bool IsHeld(const Quest& quest);
    static std::vector<Quest> Listed();  // those that wait for the player come first

    // ---- Starting
    // Those that fit and are neither away nor in `filter`, by species.
    static std::vector<std::shared_ptr<Pet>> GetPetsCanProcessQuest(PetCondition condition, const Uids& filter);
    static Uids FillSlots(const PetQuest& quest, Uids chosen = {});  // each empty slot takes the first free pet
    static bool CanStart(PetQuest& quest);
    static bool StartQuest(const Quest& quest, const Uids& uids);  // says why not
    static void StartAll();

    // ---- Shortening
    static bool CanWatchAd(const PetQuest& quest);
    static int SecondsSavedByAd();
    static void Accelerate(PetQuest& quest);  // the advertisement was watched
    static bool FinishForGems(PetQuest& quest);

    // ---- Claiming. Without a list to collect them in, the rewards are shown at once.
    static bool ClaimQuestReward(Quest quest, std::vector<RewardData>* listRewardData = nullptr);
    static void ClaimAll();

    // ---- Red dots
    static bool AvailableExist();
    static bool CompletedExist();
    static void UpdateNotifications();
};
