// Looking up rows of a table. Each lookup names the members it compares:
//
//     FirstRow(Spec().spec_equipment, &EquipmentSpecData::group, group, &EquipmentSpecData::grade, grade)
#pragma once

#include <cstdint>
#include <unordered_map>
#include <vector>

// The rows a lookup found, in table order. They live as long as the tables.
template <class Row>
using Rows = std::vector<const Row*>;

inline bool Matches(const auto&) { return true; }
template <class Row, class Member, class Base, class Value, class... More>
bool Matches(const Row& row, Member Base::*member, const Value& value, const More&... more) {
    return row.*member == value && Matches(row, more...);
}
template <class Row, class Test>
bool Matches(const Row& row, const Test& test)
    requires requires { static_cast<bool>(test(row)); }
{
    return test(row);
}

// Row ids that are the consecutive numbers 1, 2, 3 … in table order. Null: there is no such row.
template <class Row>
const Row* RowAt(const std::vector<Row>& table, int64_t position) {
    return position >= 1 && position <= int64_t(table.size()) ? &table[size_t(position - 1)] : nullptr;
}

template <class Row, class... Condition>
const Row* FirstRow(const std::vector<Row>& table, const Condition&... condition) {
    for (const Row& row : table)
        if (Matches(row, condition...)) return &row;
    return nullptr;
}

template <class Row, class... Condition>
const Row* LastRow(const std::vector<Row>& table, const Condition&... condition) {
    for (size_t i = table.size(); i-- > 0;)
        if (Matches(table[i], condition...)) return &table[i];
    return nullptr;
}

template <class Row, class... Condition>
Rows<Row> AllRows(const std::vector<Row>& table, const Condition&... condition) {
    Rows<Row> found;
    for (const Row& row : table)
        if (Matches(row, condition...)) found.push_back(&row);
    return found;
}

// Rows by a number that they share; each group keeps the table's order.
template <class Row>
class RowGroups {
public:
    void Add(int32_t key, const Row& row) { groups[key].push_back(&row); }
    const Rows<Row>& operator[](int32_t key) const {
        static const Rows<Row> none;
        const auto found = groups.find(key);
        return found != groups.end() ? found->second : none;
    }

private:
    std::unordered_map<int32_t, Rows<Row>> groups;
};
