// The monster cards that the player owns, their slots, and what was reached with them.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "cards/model/CardSpecs.h"
#include "core/Lists.h"
#include "core/UidIndex.h"
#include "data/Stat.h"
#include "engine/base/Fields.h"

// How many equipped cards share a trait.
struct Synergy {
    int Id = 0;  // an eSynergy
    int Count = 0;
    int LastCount = 0;

    static int GetSynergyId(std::string_view key);  // -1: no synergy
};

class MonsterCard {
public:
    static constexpr int MAX_GRADE = 6, MAX_STAR = 3;

    int uid = 0;  // within the collection; 0: not given yet
    int monsterType = 0;
    int grade = 0;  // 1 to 6 for C, B, A, S, SS, SSS
    int star = 0;
    FIELDS(uid, monsterType, grade, star)

    // By preset. Where a card is equipped stands in the presets; these follow them.
    std::map<int, bool> EquippedInLeaderCardSlotDic, EquippedDic;
    Stat MonsterStat;  // of all three lines, as `UpdateStat` found it

    MonsterCard() = default;
    explicit MonsterCard(const MonsterCardSpecData& spec) : MonsterCard(spec.monster_type, spec.grade, spec.star) {}
    MonsterCard(int monsterType, int grade, int star) : monsterType(monsterType), grade(grade), star(star) {}

    void UpdateStat() { MonsterStat = StatOfLines(true); }
    Stat StatOfLines(bool withThird) const;  // a leader's third line counts only in the leader's slot
    void SetEquipped(int presetId, bool equipped);
    void SetEquippedLeader(int presetId, bool leader);
    bool IsEquipped(int presetId) const;
    bool IsEquippedInLeaderCardSlot(int presetId) const;

    // ---- Growth
    std::shared_ptr<MonsterCard> BlockingSSSCard() const;  // the held one of which it would become a second, if any
    bool CanSSSGradeUp() const { return !BlockingSSSCard(); }
    bool Upgrade();
    void UpgradeStar();
    void CheckAndAddSSSHistory() const;

    // ---- What it is now
    std::string DicId() const;  // the key of its row
    std::string Name() const;
    std::string SpriteKey() const;
    const MonsterCardSpecData* SpecData() const;  // null: the tables no longer know the card
    std::vector<Synergy> Synergies() const;
    bool HasSynergy(int id) const;
    bool IsLeaderCard() const;
    bool IsMaxValue() const { return grade == MAX_GRADE && star == MAX_STAR; }
};

class MonsterCardSlot {
public:
    int slotIndex = 0;  // 1 to 8
    bool locked = false;
    bool purchased = false;
    FIELDS(slotIndex, locked, purchased)

    bool Locked() const { return slotIndex != 1 && locked && !purchased; }
    bool IsMasterSlot() const;  // the one of the leader
};

// A set of three SSS cards that the player has held together.
class MonsterCardSet {
public:
    int id = 0;
    int level = 0;  // 1 to 3, as their stars
    FIELDS(id, level)
};

class MonsterCardDataSet {
public:
    using Card = std::shared_ptr<MonsterCard>;

    std::vector<Card> monsterCardList;  // in the order gained
    std::vector<MonsterCardSlot> monsterCardSlots;
    std::vector<MonsterCardSet> monsterCardSetList;
    std::vector<int> sssCardHistory;  // row ids of the SSS cards ever held
    FIELDS(monsterCardList, monsterCardSlots, monsterCardSetList, sssCardHistory)

    inline static UidIndex<MonsterCard> uidDic;

    void Init();
    void InitSlot();
    void CheckUID();   // after loading: builds the index, with a uid of its own for every card
    void InitStats();  // after loading: a card that the tables no longer know is kept, but out of the index
    void Add(const Card& card);
    void Remove(Card card);
    static Card GetUidDic(int uid) { return ValueOr(uidDic, uid); }  // empty: no such card
    std::vector<Card>& GetMonsterCards() { return monsterCardList; }
    std::vector<MonsterCardSlot>& GetMonsterCardSlots();
    std::vector<MonsterCardSet>& GetMonsterCardSetList() { return monsterCardSetList; }
    std::vector<int>& GetSSSCardHistory() { return sssCardHistory; }
};
