// The makers of the tests' tables, by subject.
#pragma once

#include "data/spec/GameSpec.h"

namespace TestTables {

void AddOptions(GameSpec& spec);
void AddHero(GameSpec& spec);
void AddPetsAndCards(GameSpec& spec);
void AddProgress(GameSpec& spec);
void AddShop(GameSpec& spec);
void AddEvents(GameSpec& spec);

// Only the columns that matter need to be written.
template <class Row>
void Fill(std::vector<Row>& table, std::string_view csv) {
    table = ReadTable<Row>(Trim(csv));
}

// A new last row whose id is its position.
template <class Row>
Row& NextRow(std::vector<Row>& table) {
    Row& row = table.emplace_back();
    row.id = int(table.size());
    return row;
}

}  // namespace TestTables
