// What the equipped monster cards add to the hero's stats, their synergies, and the buffs of the card sets.
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "cards/model/CardSpecs.h"
#include "engine/scene/Resources.h"
#include "rules/StatSystem.h"

class MonsterCard;

struct MonsterCardSetBuffStore {
    eMonsterCardSetBuff buffType = eMonsterCardSetBuff::NONE;
    int32_t value1 = 0, value2 = 0;
};

// The card points of some stages.
struct MonsterCardKeyReward {
    std::array<uint64_t, 3> keys{};  // copper, silver, golden
    const std::array<uint64_t, 3>& GetKeys() const { return keys; }
};

class MonsterCardSystem : public StatSystem {
public:
    static void InitializeSystem() { NotBuilt("cards: read the tables of their options"); }
    void UpdateValue() override { NotBuilt("cards: add to the hero's stats, count the synergies"); }

    static uint64_t FirstRewardStage();  // the best stage that opens the cards
    static std::optional<MonsterCardKeyReward> OnUpdateNowBest(uint64_t /*from*/, uint64_t /*to*/,
                                                               bool /*paymentReward*/) {
        NotBuilt("cards: pay card points for the stages passed");
        return {};
    }

    // ---- Sets of three SSS cards
    static void AddSSSCardHistory(const MonsterCard& card);                           // if it is one
    static int CheckMonsterCardSetLevelCondition(const MonsterCardSetSpecData& set);  // stars that all three have had
    static void CheckAllMonsterCardSet();  // after loading and for each new SSS card: records levels, applies buffs
    static void ShowRewardMonsterCard(const MonsterCardSetSpecData& spec, int levelToReward);  // when its turn comes
    inline static Notice<> OnSetRewardWaiting;  // in GameSession::cardSetRewards

    // Rules read these two through Bonus.
    static int GetSynergyCount(eSynergy) { return 0; }  // in the current preset, as `UpdateValue` counted it
    inline static std::vector<MonsterCardSetBuffStore> listAppliedCardSetBuff;
};
