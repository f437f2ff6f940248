#include "data/time/PeriodicItem.h"

#include "data/spec/SpecDataManager.h"

// For "GOLD_DUNGEON" this reads the option "GOLD_DUNGEON_FREE_ENTER_COUNT".
int PeriodicItem::Max() const { return SpecDataManager::GetOptionValue(key + "_FREE_ENTER_COUNT"); }

void PeriodicItem::Init(const std::string& contentKey) {
    key = contentKey;
    count = Max();
    adFreeCount = 1;
}

bool PeriodicItem::Add() {
    if (count >= Max()) return false;
    count++;
    adFreeCount = 1;
    // The next refill is counted from the previous target, not from now, so a late call loses no
    // time.
    SetTarget(targetTime.AddSeconds(Interval()));
    return true;
}

// Sets both forms together, since only the text is among the FIELDS.
void PeriodicItem::SetTarget(DateTime time) {
    targetTime = time;
    targetTimeStr = time.Text();
}
