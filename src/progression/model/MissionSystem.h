// Leads the player through the guide missions, one after the other. The quests open after the last: docs/quests.md.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>

#include "engine/base/Notice.h"

struct Mission;
struct MissionSpecData;
struct RewardData;
enum class Objective : int;

class MissionSystem {
public:
    static void InitializeSystem();      // takes up the saved step
    static void RefreshProcessReward();  // binds the current mission again, and keeps its count
    static void EndChain();

    static const MissionSpecData* CurrentRow();  // null: no mission is running
    static std::optional<RewardData> RewardOf(const MissionSpecData& row);

    // Something has happened that may count for this objective.
    static void Recount(Objective objective);

    // The running mission counts as done when nobody can do it any more. Each stage asks, so the last reward has come
    // by then.
    static void PassWhatIsOutOfReach();

    // Begins the next mission and pays for this one. False: it is not complete.
    static bool Claim();

    inline static bool update = false;               // the chain is running, and its mission counts
    inline static std::function<void()> OnRewarded;  // of the mission in progress
    inline static Notice<> OnChainEnded, OnTrainingOpened;

private:
    static void BeginStep(int32_t step, bool first);  // `first`: it begins now, and was not saved
    static void RegisterValue(Mission& mission, bool first);
    static void OnProcessReward(int32_t step);
    static void GetReward(RewardData reward, int32_t step);
    static void SendAppEvent(int32_t step);
};
