/*
 * Assembles the tests' tables from one function per area and edits them once loaded. Every edit
 * goes through Change, which loads the tables if need be and initialises SpecDataManager again
 * afterwards.
 */
#include "TestTables.h"

#include <stdexcept>

#include "tables/Tables.h"

GameSpec TestTables::Make() {
    GameSpec spec;
    for (const auto add : {AddOptions, AddHero, AddPetsAndCards, AddProgress, AddShop, AddEvents}) add(spec);
    return spec;
}

void TestTables::Load() {
    if (!SpecDataManager::SetSpecData(Make())) throw std::logic_error("the tests' tables are incomplete");
    SpecDataManager::Initialize();
}

void TestTables::Change(const std::function<void(GameSpec&)>& change) {
    if (!SpecDataManager::SpecInitialized) Load();
    // The manager hands out a const view; the cast edits its own tables rather than a copy.
    change(const_cast<GameSpec&>(SpecDataManager::Spec()));
    SpecDataManager::Initialize();
}

void TestTables::SetOption(const std::string& key, int32_t value) {
    // Appends a row and leaves an earlier one of the same key in place.
    Change([&](GameSpec& spec) { spec.spec_option.push_back({0, key, value}); });
}

void TestTables::RemoveOption(const std::string& key) {
    Change([&](GameSpec& spec) { std::erase_if(spec.spec_option, [&](auto& row) { return row.option_id == key; }); });
}

void TestTables::SetText(const std::string& key, const std::string& english) {
    Change([&](GameSpec& spec) {
        std::erase_if(spec.spec_localizing, [&](auto& row) { return row.key == key; });
        auto& row = spec.spec_localizing.emplace_back();
        row.key = key;
        row.en = english;
    });
}
