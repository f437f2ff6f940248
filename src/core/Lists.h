// Lists of records, histories and maps: looking something up, and noting a value once.
#pragma once

#include <algorithm>
#include <functional>
#include <vector>

template <class T, class Value>
bool Contains(const std::vector<T>& list, const Value& value) {
    return std::find(list.begin(), list.end(), value) != list.end();
}

// False: it was there already.
template <class T, class Value>
bool AddUnique(std::vector<T>& list, const Value& value) {
    if (Contains(list, value)) return false;
    list.emplace_back(value);
    return true;
}

template <class Map>
typename Map::mapped_type ValueOr(const Map& map, const typename Map::key_type& key,
                                  typename Map::mapped_type missing = {}) {
    const auto found = map.find(key);
    return found == map.end() ? missing : found->second;
}

// The first record whose member has the value: `FindBy(presets, &Preset::presetId, 3)`. Of a list of pointers the
// pointer, else the record's address; empty when there is none.
template <class List, class Member, class Value>
auto FindBy(List& list, Member member, const Value& value) {
    const auto found =
        std::find_if(list.begin(), list.end(), [&](const auto& entry) { return std::invoke(member, entry) == value; });
    if constexpr (requires { **found; }) return found == list.end() ? typename List::value_type() : *found;
    else return found == list.end() ? nullptr : &*found;
}
