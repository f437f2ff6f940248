// What missions and quests save.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Notice.h"
#include "progression/model/ProgressionSpecs.h"

struct RewardData;

// The owner of a listener that is no component: the listener hears for as long as this lives.
struct Subscription : Mortal {};

// One step of the guide missions. Only the step outlives a restart; the rest is bound again at the start.
struct Mission {
    int32_t step = 0;
    bool isValid = false;  // may be claimed
    FIELDS(step, isValid)

    std::vector<std::pair<std::string, bool>> SubObjectStrings;  // of the mission's text; true: localise it
    bool hideProgressText = false;
    std::string missionDesc;
    bool IsCompleted = false;
    std::function<int32_t()> GetCurrentValue;
    int32_t targetValue = 0;

    Mission() = default;
    explicit Mission(int32_t at) : step(at) {}

    void StartListen(std::function<int32_t()> getCurrentValue, int32_t target);
    void OnUpdateCurrentValue();
    inline static Notice<> OnReached;  // the mission's target, for the first time
    void ProcessReward();
    float Progress() const { return IsReached() ? 1 : float(GetCurrentValue()) / float(targetValue); }

private:
    bool IsReached() const { return GetCurrentValue() >= targetValue; }
};

class Quest {
public:
    int32_t id = 0;
    int32_t currentValue = 0;  // grows past the target
    int32_t completed = 0;     // 1: the reward was claimed
    FIELDS(id, currentValue, completed)

    Notice<> OnUpdateValue;
    static inline Notice<> OnCompleteQuest;

    Quest() = default;
    explicit Quest(int32_t quest) : id(quest) {}

    const QuestSpecData* Spec() const;  // null: the table no longer has it, and only `Register` may be called
    eQuestGroup Group() const { return eQuestGroup(Spec()->group); }
    int32_t TargetValue() const { return Spec()->target; }
    float Proportion() const;  // from 0 to 1
    bool IsCompleted() const { return completed == 1; }
    bool IsClaimable() const { return !IsCompleted() && currentValue >= TargetValue(); }
    bool IsGoal() const;  // it counts the claimed quests of its own group

    // ---- Counting. Nothing is counted before the quests have opened.
    void Register();
    void Unregister() { counting.reset(); }
    void OnValueAdded(int32_t amount);
    void OnValueChanged(int32_t value);

    // ---- Its red dot
    std::string NotiKey() const;
    void CheckNoti() const;
    void OffNoti() const;

    // The claim. The reward is merged into `list`, or shown at once when there is none. False: nothing has changed.
    bool ProcessReward(std::vector<RewardData>* list = nullptr);

private:
    std::shared_ptr<Subscription> counting;
};
