// The mastery tree: where its nodes stand, what each needs before it, and how points are spent and taken back.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

struct MarsterySpecData;

namespace MasteryTree {

inline constexpr int kTabs = 4, kMaxLevel = 5;
using Row = MarsterySpecData;

// ---- The shape. A row's `pos` picks its place among those of its tab.
struct Place {
    int column = 0;            // from the root
    float lane = 0;            // 0 is the middle, 1 the top and -1 the bottom
    std::vector<int> needs{};  // the places whose nodes must be at their highest level
};
int TabOf(const Row& row);  // from 1; 0: the node is not in the tree
std::span<const Place> PlacesOf(int tab);
const Place* PlaceOf(const Row& row);      // null: the node is not in the tree
std::vector<const Row*> NodesOf(int tab);  // by their places, so the root comes first
std::vector<const Row*> NeededBy(const Row& row);

int UnlockLevel(int tab);  // of the hero
bool IsLocked(int tab);

// ---- Points
int LevelOf(const Row& row);
int UsedPoints();
int FreePoints();
void RefreshRedDot();

// ---- Raising a node. The first of these that holds is the node's state.
enum class State { MaxLevel, NoPoints, NeedsOthers, Raisable };
State StateOf(const Row& row);
bool IsLevelUpCheck(const Row& row);  // all that it needs is at the highest level
bool LevelUp(const Row& row);

// ---- Taking all points back, for gems
bool CheckReset();  // false, with an alert: no point is spent
uint64_t ResetPrice();
bool Reset();

}  // namespace MasteryTree
