// The five lines of an SSS piece: random stats that open with its stars and are rolled anew for fate dice.
#pragma once

#include <array>

#include "equipment/model/Bag.h"

ENUM(eTranscendenceStatType, OPEN, STANDBY, OFF)  // holds a stat; is still empty; needs more stars

namespace Equipment {

// ---- A piece's lines, counted from 0
eTranscendenceStatType GetTranscendenceState(const EquipmentItem& item, size_t line);
const TranscendenceSpecData* RowOfLine(const EquipmentItem& item, size_t line);  // null: it is empty
bool IsLineLocked(const EquipmentItem& item, size_t line);
void ToggleLineLock(EquipmentItem& item, size_t line);

// ---- Rolling all lines that are open and not locked
std::vector<size_t> LinesToRoll(const EquipmentItem& item);
uint64_t RollCost(const EquipmentItem& item);   // in dice; each lock adds to it
bool IsStatCaution(const EquipmentItem& item);  // a line of the best grade that its stars can give would be lost
bool ChangeStat(EquipmentItem& item);           // false: refused with an alert, and nothing has changed

// ---- The odds
std::vector<eStatType> RollableStats();             // those with a weight
std::array<double, 6> LineGradeWeights(int stars);  // from C to SSS, in tenths of a percent

// ---- Texts, also for the smithy
std::string StatValueText(std::string_view key, float value);  // "12.3%", "500"
std::string LineValueText(std::string_view key, float value);  // the same, cut to three decimals first
std::string StatRangeText(std::string_view key);               // over all grades: "(2% ~ 24%)"

}  // namespace Equipment
