// Entry tokens of one dungeon: a count up to a maximum that refills one by one while the time goes on.
#pragma once

#include <memory>
#include <string>

#include "core/DateText.h"
#include "engine/base/Fields.h"

class PeriodicItem : public std::enable_shared_from_this<PeriodicItem> {
public:
    std::string key;  // "GOLD_DUNGEON"
    int count = 0;
    int adFreeCount = 1;        // entries that an advertisement may still pay for while `count` is 0
    std::string targetTimeStr;  // when the next token comes back
    FIELDS(key, count, adFreeCount, targetTimeStr)

    void Init(const std::string& contentKey);  // a new, full counter
    void Enroll();                             // after loading: goes on refilling
    bool Use();                                // false: there is none
    bool Use(DateTime time);
    bool Add();  // a refill; false: it is full

    int Count() const { return count; }
    int Max() const;
    double Interval() const;  // seconds for one token
    bool IsFull() const { return count == Max(); }
    DateTime TargetTime() const { return targetTime; }

private:
    void SetTarget(DateTime time);
    DateTime targetTime;
};
