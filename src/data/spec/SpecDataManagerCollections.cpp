// Rows of the pets and the monster cards.
#include "data/spec/SpecLookups.h"

// Finds rows of the pet, cage and monster card tables and hands out pointers or references into
// the loaded document, which last no longer than it does. Pets and pet abilities are taken by
// their position in the table, so their row order matters, while cages, pet quests and cards are
// searched for by a column. Cage odds, cards by grade and cards by key come from groups that
// Initialize has to build first.
const std::vector<PetSpecData>& SpecDataManager::GetPetSpecDataAll() { return Spec().spec_pet; }

const PetSpecData* SpecDataManager::GetPetSpecData(int32_t id) { return RowAt(Spec().spec_pet, id); }

const PetAbilitySpecData* SpecDataManager::GetPetAbilitySpecDataID(int32_t id) {
    return RowAt(Spec().spec_pet_ability, id);
}

Rows<PetAbilitySpecData> SpecDataManager::GetPetAbilitySpecData(int32_t petId) {
    return AllRows(Spec().spec_pet_ability, &PetAbilitySpecData::pet_id, petId);
}

const PetElementSpecData* SpecDataManager::GetPetElementSpecDataByType(int32_t elemType) {
    // Type 0 is turned away before the search, so a row whose element has the zero value is not
    // handed out.
    if (elemType == 0) return nullptr;
    return FirstRow(Spec().spec_pet_element,
                    [=](const auto& row) { return row.ElementType() == ePetElemType(elemType); });
}

const std::vector<PetQuestSpecData>& SpecDataManager::GetPetQuestSpecDatas() { return Spec().spec_pet_quest_item; }

const PetQuestSpecData* SpecDataManager::GetPetQuestSpecData(int32_t quest_id) {
    return FirstRow(Spec().spec_pet_quest_item, &PetQuestSpecData::id, quest_id);
}

const std::vector<PetQuestLevelSpecData>& SpecDataManager::GetPetQuestLevelSpecDatas() {
    return Spec().spec_pet_quest_level;
}

const CageSpecData* SpecDataManager::GetCageSpec(int32_t id) {
    return FirstRow(Spec().spec_cage, &CageSpecData::id, id);
}

const Rows<CageProbabilitySpecData>& SpecDataManager::GetCageProbabilitySpec(int32_t probId) {
    return lookups.cageOdds[probId];
}

const std::vector<MonsterCardSpecData>& SpecDataManager::GetMonsterCardSpecDatas() { return Spec().spec_monster_card; }

const MonsterCardSpecData* SpecDataManager::GetMonsterCardSpecData(int32_t id) {
    return FirstRow(Spec().spec_monster_card, &MonsterCardSpecData::id, id);
}

const MonsterCardSpecData* SpecDataManager::GetMonsterCardSpecData(std::string_view dicId) {
    // The map is keyed by std::string with the default hash, so the view must be copied for the
    // search.
    const auto found = lookups.cardsByKey.find(std::string(dicId));
    return found != lookups.cardsByKey.end() ? found->second : nullptr;
}

const MonsterCardSpecData* SpecDataManager::GetMonsterCardSpecData(int32_t monster_type, int32_t grade, int32_t star) {
    // Type 2, grade 5 and star 1 are looked up as "2_5_1", the same form under which cards can be
    // asked for by text.
    return GetMonsterCardSpecData(Lookups::CardKey(monster_type, grade, star));
}

const Rows<MonsterCardSpecData>& SpecDataManager::GetMonsterCardsOfGrade(int32_t grade) {
    return lookups.cardsByGrade[grade];
}

const std::vector<MonsterCardOptionSpecData>& SpecDataManager::GetMonsterCardOptionSpecDatas() {
    return Spec().spec_monster_card_option;
}

const MonsterCardOptionSpecData* SpecDataManager::GetMonsterCardSynergySpecData(int32_t id) {
    // Filled at the first call. The id then counts among the synergy rows alone, not in the whole
    // option table.
    if (lookups.synergies.empty())
        lookups.synergies = AllRows(Spec().spec_monster_card_option, &MonsterCardOptionSpecData::key, "synergy");
    // The list holds pointers, so RowAt yields a pointer to a pointer, which is null for an id
    // outside the list.
    const auto* found = RowAt(lookups.synergies, id);
    return found ? *found : nullptr;
}

const std::vector<MonsterCardSetSpecData>& SpecDataManager::GetMonsterCardSetSpecDataAll() {
    return Spec().spec_monster_card_set;
}
