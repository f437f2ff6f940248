/*
 * Answers questions about stored pets, cages and slots from the spec tables, the clock and the
 * player's record. Texts and specs are looked up at each call, and a cage's state is worked out
 * from its end time instead of being stored. A pet without an element gets one on reaching the
 * highest grade. Adding a pet updates both the list and the shared uid index, while a cage that
 * comes or goes raises a notice.
 */
#include "pets/model/PetRecords.h"

#include <algorithm>

#include "core/Timer.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Random.h"

namespace {

int RandomElement() { return Random::Within(int(ePetElemType::DARKNESS), int(ePetElemType::EARTH)); }

// Some abilities take up two rows of the table, and the line of the first tells of both.
std::string DescribeAbility(const PetAbilitySpecData& row) {
    const std::string key = Format("pet_stats_desc_{0}", row.id);
    const PetAbilitySpecData* second = SpecDataManager::GetPetAbilitySpecDataID(row.id + 1);
    // Without a second row the values are those of a default row, so the cases below need no null
    // check.
    const PetAbilitySpecData next = second ? *second : PetAbilitySpecData();
    // The values go in the order that each row's text takes them. Row 21, for example, passes two
    // of its own and two from row 22.
    switch (row.id) {
        case 21:
            return DescribeWith(key, row.condition_value, row.n_value_1, next.condition, next.condition_value);
        case 31:
        case 41:
            return DescribeWith(key, row.condition_value, row.n_value_1, next.condition);
        case 46:
            return DescribeWith(key, row.n_value_1, row.condition_value);
        case 56:
        case 71:
            return DescribeWith(key, row.condition_value, row.n_value_1, next.condition_value);
    }
    if (row.grade == 1 && row.condition != 2) return DescribeWith(key, row.condition_value, row.n_value_1);
    return DescribeWith(key, row.n_value_1);
}

}  // namespace

// ---- A pet

Pet::Pet(int id, int grade, int element) : id(id), grade(grade), element(element) {
    if (element == 0) ChangeElement();
}

// The grade rises first because ChangeElement acts only at the highest grade: a pet going from 5
// to 6 gets its element here and enters the history. The grade is not capped here.
void Pet::Upgrade() {
    grade++;
    if (element == 0) ChangeElement();
    if (IsMaxGrade()) PlayerDataManager::AddPetSSSAccHistory(id);
}

// Does nothing below the highest grade. A new draw may repeat the present element.
void Pet::ChangeElement() {
    if (grade >= MAX_GRADE) element = RandomElement();
}

bool Pet::IsEquipped(int presetId) const { return ValueOr(EquippedDic, presetId); }

void Pet::SetEquipped(int presetId, bool equipped) { EquippedDic[presetId] = equipped; }

void Pet::SetEqIndex(int presetId, int index) { EquippedIndexDic[presetId] = index; }

int Pet::EqIndex(int presetId) const {
    constexpr int kAfterAllEquipped = 99;
    // The flag decides, since SetEquipped(false) leaves the old index in place. 99 sorts the pet
    // behind those equipped.
    return IsEquipped(presetId) ? ValueOr(EquippedIndexDic, presetId, kAfterAllEquipped) : kAfterAllEquipped;
}

int Pet::Grade() const { return std::clamp(grade, 1, MAX_GRADE); }

std::string Pet::Name() const { return ToLocalizedString(Format("pet_name_{0}", id)); }

std::string Pet::GetSpriteId(int id, int grade) {
    // Two grades share a picture: grades 1 and 2 use 1, 3 and 4 use 2, higher ones 3. Species 7 at
    // grade 4 gives pet_7_2.
    return id == 0 ? "pet_0_0" : Format("pet_{0}_{1}", id, grade < 3 ? 1 : grade < 5 ? 2 : 3);
}

const PetSpecData* Pet::petSpec() const { return SpecDataManager::GetPetSpecData(id); }

int Pet::Area() const { return petSpec() ? petSpec()->region : -1; }

std::vector<std::string> Pet::Desc() const {
    std::vector<std::string> lines;
    for (const PetAbilitySpecData* row : SpecDataManager::GetPetAbilitySpecData(id))
        if (row->grade <= grade) lines.push_back(DescribeAbility(*row));
    return lines;
}

std::string Pet::ElemDesc() const {
    const PetElementSpecData* row = SpecDataManager::GetPetElementSpecDataByType(element);
    if (!row || !petSpec()) return "";
    return DescribeWith(Format("pet_element_desc_{0}", element), row->value_1, row->value_2, row->value_3, row->value_4,
                        row->condition_value);
}

// ---- A cage

const CageSpecData* PetBoxItem::CageSpec() const { return SpecDataManager::GetCageSpec(id); }

CountDownState PetBoxItem::State() const {
    if (targetDateTimeString.empty()) return CountDownState::WAIT;
    // A remaining time of exactly zero already counts as expired.
    return RemainedTime() > TimeSpan() ? CountDownState::UPDATE : CountDownState::EXPIRE;
}

TimeSpan PetBoxItem::RemainedTime() const { return Timer::GetRemainedSpan(TargetDateTime()); }

TimeSpan PetBoxItem::RemainedTimeForAcclerate() const { return Timer::GetRemainedSpan(NextAcceleratedDateTime()); }

// ---- The collection

bool PetEquipSlot::Locked() const {
    // Slot 1 is never locked; slot 2 reads condition 1 and slot 3 condition 2.
    return (slotId == 2 || slotId == 3) &&
           PlayerDataManager::GetAcquiredPetCount() <
               SpecDataManager::GetOptionValue(Format("PET_EQ_SLOT_UNLOCK_CONDITION_{0}", slotId - 1));
}

void PetDataSet::CheckUID() { uidDic = IndexByUid(petList); }

bool PetDataSet::TryAddNewPet(const PetPtr& pet) {
    petList.push_back(pet);
    EnterByUid(uidDic, pet);
    return true;
}

// Taken by value, because a reference into petList would change while the erase shifts the
// elements. The uid index is left as it is.
bool PetDataSet::TryRemovePet(PetPtr pet) { return std::erase(petList, pet) > 0; }

std::vector<PetDataSet::PetPtr> PetDataSet::GetPetListById(int id) const {
    std::vector<PetPtr> pets = petList;
    std::erase_if(pets, [&](const PetPtr& pet) { return pet->id != id; });
    return pets;
}

void PetDataSet::AddPetBox(const Cage& cage) {
    petBoxList.push_back(cage);
    OnUpdatePetBox();
}

void PetDataSet::RemovePetBox(Cage cage) {
    std::erase(petBoxList, cage);
    OnUpdatePetBox();
}
