// What missions and quests save.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Notice.h"
#include "progression/model/ProgressionSpecs.h"

// One step of the guide missions. Only the step outlives a restart; the rest is bound again at the start.
struct Mission {
    std::vector<std::pair<std::string, bool>> SubObjectStrings;  // of the mission's text; true: localise it
    bool hideProgressText = false;
    std::string missionDesc;
    bool IsCompleted = false;
    std::function<int32_t()> GetCurrentValue;
    int32_t targetValue = 0;

    int32_t step = 0;
    bool isValid = false;  // may be claimed
    FIELDS(step, isValid)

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
    bool IsCompleted() const { return completed == 1; }

    void Unregister();  // counts no more
};
