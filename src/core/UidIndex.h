// The things of a collection by their unique ids, which the presets remember.
#pragma once

#include <cstdint>
#include <memory>
#include <unordered_map>

#include "engine/Random.h"

template <class T>
using UidIndex = std::unordered_map<int, std::shared_ptr<T>>;

// The thing keeps its `uid` unless that is 0 or taken.
template <class T>
void EnterByUid(UidIndex<T>& index, const std::shared_ptr<T>& thing) {
    while (thing->uid == 0 || index.contains(thing->uid)) thing->uid = Random::Below(1, INT32_MAX - 1);
    index[thing->uid] = thing;
}
