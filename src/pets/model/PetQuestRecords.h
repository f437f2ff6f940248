// The expeditions that pets can be sent on: those offered today, and those that are under way.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/DateText.h"
#include "engine/base/Fields.h"
#include "engine/base/Notice.h"

struct PetQuestSpecData;
struct RewardData;

struct PetCondition {
    int region = 0;  // 0: any
    int grade = 0;
};

// A pet as it was sent; it may have changed or gone since.
struct InProgressPetInfo {
    int uid = 0;
    int petId = 0;
    int grade = 0;
    FIELDS(uid, petId, grade)
};

class PetQuest {
public:
    MEMBER_ENUM(State, Wait, InProgress, Complete)

    bool isRewarded = false;
    int questId = 0;
    std::string startTimeString;                // empty: not started
    std::string lastAccleratedTimeString;       // from when an advertisement may shorten it again; empty: now
    int amountSubRemained = 0;                  // seconds taken off its duration
    std::vector<InProgressPetInfo> inProgress;  // the pets sent, by condition
    FIELDS(isRewarded, questId, startTimeString, lastAccleratedTimeString, amountSubRemained, inProgress)

    PetQuest() = default;
    explicit PetQuest(const PetQuestSpecData& spec);

    const PetQuestSpecData* Spec() const;  // null: the tables no longer know it
    std::string Name() const;
    std::vector<PetCondition> PetConditions() const;
    std::vector<RewardData> Rewards() const;
    State QuestState();  // one whose conditions have changed since its start waits again
    std::vector<int> InProgressUIDs() const;

    // ---- Times. Those of a running expedition throw when it was not started.
    DateTime StartTime() const;
    DateTime TargetTime() const { return StartTime().AddSeconds(TotalDuration() - amountSubRemained); }
    TimeSpan RemainedTimeSpan() const;
    int TotalDuration() const;            // seconds
    int CalculatedTotalDuration() const;  // with what the player's relics would take off now
    std::string RemainedTimeSpanText();
    float ProgressProportion();  // still to run
    int NeedJewel() const;       // gems that end it now
    DateTime NextAcceleratedDateTime() const { return Utils::DateOf(lastAccleratedTimeString); }
    TimeSpan RemainedTimeForAcclerate() const;

    bool StartQuest(const std::vector<int>& uids);  // a pet for each condition; the caller has chosen fitting ones
    void SubRemainedTime(int seconds) { amountSubRemained += seconds; }
    void SetRewarded() { isRewarded = true; }

private:
    const PetQuestSpecData& Row() const;
};

class PetQuestDataSet {
public:
    using Quests = std::vector<std::shared_ptr<PetQuest>>;

    std::string lastResetDateString;  // midnight of the day that the offer is of; empty: there was none
    Quests petQuests;
    FIELDS(lastResetDateString, petQuests)

    int LastMaxCount = 0;  // expeditions a day at the last update
    inline static Notice<> OnUpdatePetQuestList;

    int Level();         // of the expeditions on offer
    void UpdateLevel();  // follows the best stage
    DateTime LastResetDate() const;
    bool IsDifferentDay() const { return TimeToReset() <= TimeSpan(); }
    TimeSpan TimeToReset() const;
    void UpdateData();                     // follows the tables, and offers new expeditions each day
    void ResetDatas();                     // a new offer in the place of all that were not started
    void Complete(const PetQuest& quest);  // removes it

private:
    void AddNewQuest();
    void DrawInto(Quests& quests);

    std::optional<int> level;
};
