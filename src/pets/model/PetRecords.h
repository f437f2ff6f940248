// The pets that the player owns, the slots they are equipped in, and the cages that more of them come from.
#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/DateText.h"
#include "core/Lists.h"
#include "core/UidIndex.h"
#include "engine/base/Fields.h"
#include "engine/base/Notice.h"
#include "pets/model/PetSpecs.h"

class Pet {
public:
    static constexpr int MAX_GRADE = 6;

    int id = 0;       // the species
    int uid = 0;      // within the collection; 0: not given yet
    int level = 0;    // nothing raises it
    int grade = 0;    // 1 to 6 for C, B, A, S, SS, SSS
    int element = 0;  // an ePetElemType, of SSS pets only
    FIELDS(id, uid, level, grade, element)

    // By preset. Where a pet is equipped stands in the presets; these follow them.
    std::map<int, bool> EquippedDic;
    std::map<int, int> EquippedIndexDic;

    Pet() = default;
    Pet(int id, int grade, int element);  // an SSS pet without an element gets one

    void Upgrade();        // the caller has asked for the highest grade
    void ChangeElement();  // of an SSS pet
    bool IsEquipped(int presetId) const;
    int EqIndex(int presetId) const;  // 99: not equipped
    void SetEquipped(int presetId, bool equipped);
    void SetEqIndex(int presetId, int index);

    int Grade() const;  // within 1 to 6, whatever is stored
    bool IsMaxGrade() const { return grade == MAX_GRADE; }
    std::string Name() const;
    std::string SpriteId() const { return GetSpriteId(id, grade); }
    static std::string GetSpriteId(int id, int grade);
    const PetSpecData* petSpec() const;
    int Area() const;                       // its region; -1: no such species
    std::vector<std::string> Desc() const;  // its abilities, a line each
    std::string ElemDesc() const;
};

ENUM(CountDownState, NONE, WAIT, UPDATE, EXPIRE)

// A cage. Held until it is purified in a slot for a while, then opened into pets.
class PetBoxItem {
public:
    bool countDownStarted = false;
    int id = 0;
    std::string targetDateTimeString;      // end of its purification; empty: not begun
    std::string lastAccleratedTimeString;  // from when an advertisement may shorten it again; empty: now
    int slotIndex = 0;                     // the purification slot; 0: none
    FIELDS(countDownStarted, id, targetDateTimeString, lastAccleratedTimeString, slotIndex)

    bool IsNew = false;  // its purification has just begun

    PetBoxItem() = default;
    explicit PetBoxItem(int id) : id(id) {}

    const CageSpecData* CageSpec() const;  // null: no such cage
    CountDownState State() const;
    DateTime TargetDateTime() const { return Utils::DateOf(targetDateTimeString); }
    DateTime NextAcceleratedDateTime() const { return Utils::DateOf(lastAccleratedTimeString); }
    TimeSpan RemainedTime() const;
    TimeSpan RemainedTimeForAcclerate() const;
};

class PetEquipSlot {
public:
    int slotId = 0;
    FIELDS(slotId)

    bool Locked() const;  // until enough pets were gained
};

class PetDataSet {
public:
    using PetPtr = std::shared_ptr<Pet>;
    using Cage = std::shared_ptr<PetBoxItem>;

    static constexpr int kMostPurificationSlots = 2;

    int acquiredPetCount = 0;  // ever
    int slotCapacity = 0;      // purification slots; 0: the set is new
    int EquippedPetBoxId = 0;
    std::vector<PetPtr> petList;  // in the order gained
    std::vector<Cage> petBoxList;
    std::array<PetEquipSlot, 3> petEquipSlots{{{1}, {2}, {3}}};
    FIELDS(acquiredPetCount, slotCapacity, EquippedPetBoxId, petList, petBoxList, petEquipSlots)

    inline static UidIndex<Pet> uidDic;     // also of the pets that have left since the start
    inline static Notice<> OnUpdatePetBox;  // a cage came or went

    void Init() { slotCapacity = 1; }
    void CheckUID();  // after loading: builds the index, with a uid of its own for every pet
    bool TryAddNewPet(const PetPtr& pet);
    bool TryRemovePet(PetPtr pet);
    std::vector<PetPtr> GetPetListById(int id) const;
    PetPtr GetPet(int id) const { return FindBy(petList, &Pet::id, id); }  // the first of the species
    std::vector<PetPtr>& GetAllPets() { return petList; }
    std::vector<Cage>& GetAllPetBoxes() { return petBoxList; }
    std::array<PetEquipSlot, 3>& GetEquipSlots() { return petEquipSlots; }
    void AddPetBox(const Cage& cage);
    void RemovePetBox(Cage cage);
    Cage GetPurifyingSlot(int slotIndex) const { return FindBy(petBoxList, &PetBoxItem::slotIndex, slotIndex); }
    bool IsSlotLocked(int slotIndex) const { return petEquipSlots.at(size_t(slotIndex - 1)).Locked(); }
};
