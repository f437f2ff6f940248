// The tests' own tables, so that rebalancing content/ breaks no test. They hold every option, and no text: a text shows
// as its key until a test gives it one.
//
//     TestTables::Load();
//     TestTables::SetOption("MAX_HERO_LEVEL", 3);
//     TestTables::Change([](GameSpec& spec) { spec.spec_vip[0].condition_1 = 50; });
//
// The rows stand in tests/tables/. Around GameTest::kStartDate, season event 1 is over, 2 runs and 3 is to come;
// biweekly event 1 is over, 2 runs, and 3 follows after a gap.
#pragma once

#include <functional>
#include <string>

#include "data/spec/GameSpec.h"
#include "data/spec/SpecDataManager.h"

namespace TestTables {

GameSpec Make();
void Load();  // as a login would: SpecDataManager is ready afterwards

// These change the loaded tables in place, so what points to a row stays valid unless its table grows.
void Change(const std::function<void(GameSpec&)>& change);
void SetOption(const std::string& key, int32_t value);
void RemoveOption(const std::string& key);
void SetText(const std::string& key, const std::string& english);

}  // namespace TestTables
