// The hero's equipment as the player's record keeps it: the items with the slots they are worn in.
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/UidIndex.h"
#include "data/Stat.h"
#include "engine/base/Fields.h"
#include "engine/base/Notice.h"
#include "equipment/model/EquipmentSpecs.h"

// How red-dot paths name a kind of equipment: "weapon/bow", "helmet".
std::string EquipmentKindPath(eEquipType type, eWeaponClass weaponClass);

// A rolled stat of an SSS item.
struct TranscendenceStatData {
    int id = 0;  // its row; 0: an empty line
    float stat = 0;
    bool isLock = false;  // kept when the lines are rolled again
    FIELDS(id, stat, isLock)
};

// One piece of equipment. Its series, grade and star name the table row; the level says how far the row's stats have
// grown.
class EquipmentItem {
public:
    using eEquipType = ::eEquipType;
    static constexpr int MAX_GRADE = 6;          // grades are 1 to 6 for C, B, A, S, SS, SSS
    static constexpr int MAX_TRANSCENDENCE = 4;  // stars, which only grade 6 has

    int id = 0;  // the series: `group` of its rows
    int amount = 0;
    int uid = 0;  // within the inventory; 0: not given yet
    int grade = 0;
    std::string key;
    int level = 0;
    int star = 0;
    eEquipType equipType{};
    eWeaponClass weaponClass{};
    std::vector<TranscendenceStatData> listTranscendenceStat;  // five from grade 6 on
    FIELDS(id, amount, uid, grade, key, level, star, equipType, weaponClass, listTranscendenceStat)

    bool Equipped = false;   // worn now
    Stat equipmentStat;      // all it gives, as `UpdateStat` found it
    Stat TranscendenceStat;  // the part of its lines

    EquipmentItem() = default;
    EquipmentItem(int id, int grade, int star);  // throws when the tables have no such item

    // ---- Growth. None of these looks at a limit: the caller has.
    void LevelUp() { SetLevel(level + 1); }
    void SetLevel(int to);
    void Reset() { SetLevel(1); }
    void GradeUp();
    void SetGrade(int to);
    void TranscendenceUp() { SetTranscendence(star + 1); }
    void SetTranscendence(int to);
    void SetEquipped(bool worn) { Equipped = worn; }
    void UpdateStat();

    // ---- What it is now
    const EquipmentSpecData* Spec() const;  // null: the tables no longer know the item
    std::string Name() const;
    std::string CollectionKey() const;
    std::string RedDotPath() const;  // lit while it is new and better than what is worn
    bool IsMaxGrade() const { return grade == MAX_GRADE; }
    bool IsGradeUp() const { return grade < MAX_GRADE; }
    bool IsTranscendenceUp() const { return grade == MAX_GRADE && star < MAX_TRANSCENDENCE; }
    bool IsMaxTranscendence() const { return star == MAX_TRANSCENDENCE; }
    static int LevelsPerStar();
    int MaxLevel() const;
    bool IsMaxLevel() const { return level >= MaxLevel(); }
    uint64_t LevelUpCost() const;
    uint64_t GetUsedScroll() const;  // what its levels have cost
    int SellPrice() const;
    Stat GetTranscendenceStat();                 // gives an SSS item without lines five empty ones
    static Stat GetCheckLevelUpStat(Stat stat);  // with its speed held at the limit of growth
};

// All equipment of the player, and what the hero wears of it. The presets of the record remember the slots.
class EquipmentInventory {
public:
    using Item = std::shared_ptr<EquipmentItem>;
    using Slots = std::map<eEquipType, std::vector<Item>>;  // two of weapons, one of each other type

    static constexpr int Capacity = 999;
    inline static Notice<> OnUpdateInventory;              // an item came or went
    inline static Notice<const Slots&> OnUpdateEquipInfo;  // a slot or a worn item changed

    std::vector<Item> itemList;  // in the order gained
    FIELDS(itemList)

    UidIndex<EquipmentItem> uidDic;
    std::map<std::string, std::vector<Item>> equipmentDic;  // by `key`
    Slots equippedItems;

    EquipmentInventory() { InitializeInventory(); }
    void InitializeInventory();  // after loading: all but the list is made anew, and every slot is empty

    // ---- Gaining and losing
    bool Add(const Item& item);  // false: there is no room
    bool AddEquipment(const Item& item, const std::string& at, const std::string& at_detail);  // and reports it
    bool AddEquipmentWithoutEvent(const Item& item) { return Add(item); }
    bool Remove(Item item);  // a worn item is taken off first, by the caller
    void RemoveAll();        // for the developer: all that is not worn
    bool IsValid(int uid) const { return uidDic.contains(uid); }
    void CheckGatherTutorial(const std::vector<Item>& among) const;  // whether one of them has enough like it to merge
    bool IsFull() const { return int(itemList.size()) >= Capacity; }
    bool IsCapacityEnough(int count) const { return int(itemList.size()) + count < Capacity; }  // and one place is left

    // ---- The slots
    bool TryEquipItem(int uid, int arrIndex);
    bool TryEquipItem(Item item, int arrIndex);  // false: its type has no such slot
    bool TryUnEquipItem(Item item);              // false: the hero would be left without a weapon
    bool TryUnEquipItem(eEquipType type, int index);
    void EmptySlots();                                       // before a preset is put on; tells nobody
    Item GetEquipment(eEquipType type, int index) const;     // empty: nothing is worn there
    static std::vector<Item> WornArmor(const Slots& slots);  // from the helmet to the ring
    static bool IsEquipped(const EquipmentItem* item) { return item && item->Equipped; }
    bool CheckSameIDEquipped(const EquipmentItem* item) const;  // something of its series is worn
    bool IsBetterThanWorn(const EquipmentItem& item) const;     // by its grade
    void UpdateEquipments() const { OnUpdateEquipInfo(equippedItems); }
    void SavePresets() const;  // writes the slots into the active preset

private:
    bool Drop(const Item& item);
    void AnnounceGain(const Item& item) const;
    bool IsLastWeapon(eEquipType type) const;
};
