// What the equipped monster cards add to the hero's stats, their synergies, and the buffs of the card sets.
#pragma once

#include <array>
#include <map>
#include <optional>
#include <vector>

#include "cards/model/CardRecords.h"
#include "rules/StatSystem.h"

struct RewardData;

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
    using SynergyDic = std::map<int, Synergy>;  // by id; every area is there once the preset was counted

    static void InitializeSystem();       // a table of options that cannot be read throws at the start, not in play
    static MonsterCardSystem* Current();  // the hero's; null while there is no game
    static void Recompute();

    // ---- Stats
    void UpdateValue() override;
    static Stat GetMonsterCardStatByPreset(int presetId);  // of the cards alone
    inline static Notice<> OnUpdateCardSkills;             // other skills may have their card variants now

    // ---- Synergies
    void UpdateSynergies(int presetId);
    SynergyDic& GetSynergyDic(int presetId) { return cardPresetEquipInfos[presetId]; }
    static int GetMonsterCardSynergyCount(int synergyId, int presetId);  // as last counted
    bool UsingCheat = false;                                             // the debug menu has set the counts

    // ---- Keys for the stages above `from` and up to `to`. Without payment it is a preview, and luck may add to it.
    static std::optional<MonsterCardKeyReward> OnUpdateNowBest(uint64_t from, uint64_t to, bool paymentReward);
    static uint64_t FirstRewardStage();  // the best stage that opens the cards
    inline static Notice<const std::vector<RewardData>&, uint64_t> OnCardPointsPaid;  // and for which stage

    // ---- Sets of three SSS cards
    static bool WasHeldAsSSS(int monsterType, int star);
    static void AddSSSCardHistory(const MonsterCard& card);                           // if it is one
    static int CheckMonsterCardSetLevelCondition(const MonsterCardSetSpecData& set);  // stars that all three have had
    static void CheckAllMonsterCardSet();  // after loading and for each new SSS card: records levels, applies buffs
    static void ShowRewardMonsterCard(const MonsterCardSetSpecData& spec, int levelToReward);  // when its turn comes
    inline static Notice<> OnSetRewardWaiting;  // in GameSession::cardSetRewards

    // Rules read these two through Bonus.
    static int GetSynergyCount(eSynergy synergy);  // in the current preset, as `UpdateValue` counted it
    inline static std::vector<MonsterCardSetBuffStore> listAppliedCardSetBuff;

private:
    void UpdateRelicStats();
    void UpdateCardSetStats();
    void UpdateAreaSynergies();

    std::map<int, SynergyDic> cardPresetEquipInfos;  // by preset
};
