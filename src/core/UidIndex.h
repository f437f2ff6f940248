// The things of a collection by their unique ids, which the presets remember.
#pragma once

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/base/Random.h"

template <class T>
using UidIndex = std::unordered_map<int, std::shared_ptr<T>>;

// The thing keeps its `uid` unless that is 0 or another one's.
template <class T>
void EnterByUid(UidIndex<T>& index, const std::shared_ptr<T>& thing) {
    while (thing->uid == 0 || index.emplace(thing->uid, thing).first->second != thing)
        thing->uid = Random::Below(1, INT32_MAX - 1);
}

// Of a loaded collection. All saved uids are taken before a new one is drawn; of two alike the first keeps it.
template <class T>
UidIndex<T> IndexByUid(const std::vector<std::shared_ptr<T>>& things) {
    UidIndex<T> index;
    for (const auto& thing : things)
        if (thing->uid != 0) index.emplace(thing->uid, thing);
    for (const auto& thing : things) EnterByUid(index, thing);
    return index;
}
