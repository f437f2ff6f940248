// The day's totals of gained currencies, kept in the player's record.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Fields.h"

struct CurrencyAppeventStore {
    uint64_t amount = 0;
    std::string at, type, at_detail, type_detail;
    FIELDS(amount, at, type, at_detail, type_detail)

    void AddAmount(uint64_t value) { amount += value; }
};

struct DailyCurrencyAppevent {
    std::string createdDateString;  // when the day's totals began
    std::vector<CurrencyAppeventStore> _listDailyCurrency;
    FIELDS(createdDateString, _listDailyCurrency)

    void AddCurrencyAppEvent(uint64_t amount, const std::string& at, const std::string& type,
                             const std::string& at_detail, const std::string& type_detail);
    bool CheckIsAnotherDay();
    void SendAndResetAppEvent();
    void UpdateCreatedDateString();
};
