/*
 * Builds the debug console's rows for monster cards and pets: granting them, removing pets,
 * changing card points and slots, and opening their windows. CollectionEntries only pairs names
 * and groups with actions, so nothing changes until a row is pressed. With stores the arguments
 * inside the action, which lets AddCards, AddPets and SetCardSlotsPurchased each serve several
 * rows. Grants go through PlayerDataManager, and AddCards, AddCardPoint and AddBox then list what
 * they gave in a reward window through Show.
 */
#include "cards/model/MonsterCardSystem.h"
#include "cards/screens/PopupMonsterCard.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "debug/entries/Entries.h"

namespace Debug {
namespace {

void Show(eRewardPopupType kind, std::string_view titleKey, const std::vector<RewardData>& rewards) {
    Announce::Reward(kind, ToLocalizedString(titleKey), "", rewards);
}

// One of each monster type from 1.
void AddCards(int lastType, int grade, int star) {
    // Limits only the window's list. With 30 cards found, 30 are granted and the first 20 are
    // shown.
    constexpr size_t kMostShown = 20;
    std::vector<RewardData> shown;
    for (int type = 1; type <= lastType; type++) {
        // A type without a row for this grade and star is passed over, so fewer than lastType
        // cards may arrive.
        if (!SpecDataManager::GetMonsterCardSpecData(type, grade, star)) continue;
        const auto card = std::make_shared<MonsterCard>(type, grade, star);
        if (shown.size() < kMostShown) shown.emplace_back(*card);
        PlayerDataManager::AddMonsterCard(card, kCheat, kCheat);
    }
    Show(eRewardPopupType::MonsterCard, "reward_title_monster", shown);
}

// The size of the SS list serves as the highest type, which counts on types being numbered from 1
// without gaps. A list longer than the highest type does no harm, since AddCards skips what has no
// row.
void GetAllSsCards() { AddCards(int(SpecDataManager::GetMonsterCardsOfGrade(kGradeSS).size()), kGradeSS, 3); }

void SetCardSlotsPurchased(bool purchased) {
    for (MonsterCardSlot& slot : PlayerDataManager::GetMonsterCardSlots()) slot.purchased = purchased;
    // The window is fetched only when it is open. Otherwise the changed slots simply wait in the
    // player's data.
    if (PopupManager::IsOpened(PopupType::MonsterCard))
        PopupManager::GetPopup<PopupMonsterCard>(PopupType::MonsterCard)->UpdateView();
}

// Gives the first preset the four weapons' synergies in full, until the game ends.
void AwakenAllSkills() {
    constexpr int kPlenty = 100;
    MonsterCardSystem& cards = *MonsterCardSystem::Current();
    cards.UsingCheat = true;
    // Walks the enum by number, so sword to staff must stay consecutive. Each assignment replaces
    // the count that the preset's own cards had given.
    for (int id = int(eSynergy::sword); id <= int(eSynergy::staff); id++) cards.GetSynergyDic(1)[id] = {id, kPlenty};
    // Has to follow the loop, so that the values are worked out from the new counts.
    cards.UpdateValue();
}

void ResetCardPoint() {
    constexpr uint64_t kPoints = 1'000'000;
    // Takes a fixed amount from each balance instead of writing a zero.
    PlayerDataManager::SubCardPoint1(kPoints);
    PlayerDataManager::SubCardPoint2(kPoints);
    PlayerDataManager::SubCardPoint3(kPoints);
}

void AddCardPoint() {
    constexpr int32_t kPoints = 10'000;
    PlayerDataManager::AddCardPoint1(kPoints, kCheat, kCheat);
    PlayerDataManager::AddCardPoint2(kPoints, kCheat, kCheat);
    PlayerDataManager::AddCardPoint3(kPoints, kCheat, kCheat);
    Show(eRewardPopupType::Dungeon, "dev_test",
         {{eItemType::CardPoint1, kPoints}, {eItemType::CardPoint2, kPoints}, {eItemType::CardPoint3, kPoints}});
}

void AddPet(int id, int grade, ePetElemType element) {
    // An unknown species is ignored without a message, so the loops below can count through ids
    // without checking them first.
    if (SpecDataManager::GetPetSpecData(id))
        PlayerDataManager::AddPet(std::make_shared<Pet>(id, grade, int(element)), kCheat, kCheat);
}

void GetAllSssPets() {
    // Gives each species once per element. The inner loop relies on the enum's numbers: an element
    // outside the span from DARKNESS to EARTH would not be given.
    for (int id = 1; id <= kPetSpecies; id++)
        for (int element = int(ePetElemType::DARKNESS); element <= int(ePetElemType::EARTH); element++)
            AddPet(id, kGradeSSS, ePetElemType(element));
}

void AddPetsOfEachGrade() {
    // Five grades of 15 species make up to 75 pets for one press.
    for (int grade = 1; grade <= kGradeSS; grade++) AddPets(kPetSpecies, grade);
}

void DeleteAllPets() {
    // Loops over a copy of the list, because removing pets from the list being walked would upset
    // the loop.
    for (const auto& pet : std::vector(PlayerDataManager::GetAllPets())) PlayerDataManager::RemovePet(pet);
}

void AddBox() {
    std::vector<RewardData> shown;
    for (const int id : {kStarterCage, 1001, 1002, 1003, 1101, 1102, 1103, 1201, 1202, 1203}) {
        const CageSpecData* cage = SpecDataManager::GetCageSpec(id);
        // An id without a cage row is neither given nor shown, so the window matches the grant.
        if (!cage) continue;
        PlayerDataManager::AddPetBox(id, "");
        shown.emplace_back(eItemType::Cage, 0, id, cage->grade);
    }
    Show(eRewardPopupType::PetCage, "reward_title_pet_box", shown);
}

}  // namespace

// Stands outside the unnamed namespace because GetFullSpec, among the item entries, calls it too.
void AddPets(int lastId, int grade) {
    for (int id = 1; id <= lastId; id++) AddPet(id, grade, ePetElemType::None);
}

Entries CollectionEntries() {
    return {
        {"MakeAllSkill2", "SkinSkill", AwakenAllSkills},
        {"GetSomeSsThreeStarCards", "SSS Card", With(AddCards, 10, kGradeSS, 3), "SS_3성_재료_일부_획득"},
        {"GetSomeSsTwoStarCards", "SSS Card", With(AddCards, 10, kGradeSS, 2), "SS_2성_재료_일부_획득"},
        {"GetSomeSsOneStarCards", "SSS Card", With(AddCards, 10, kGradeSS, 1), "SS_1성_재료_일부_획득"},
        {"GetSomeSsCards", "SSS Card", With(AddCards, 10, kGradeSS, 3), "SS_재료_일부_획득"},
        {"GetAllSsCards", "", GetAllSsCards, "SS_재료_모두_획득"},
        {"GetSssMonsterCards", "", With(AddCards, 3, kGradeSSS, 1), "SSS_몬스터카드_획득"},
        {"PurchaseAllCardSlots", "DEVTEST_MonsterCard", With(SetCardSlotsPurchased, true)},
        {"RemovePurchaseAllCardSlots", "DEVTEST_MonsterCard", With(SetCardSlotsPurchased, false)},
        {"ResetCardPoint", "DEVTEST_MonsterCard", ResetCardPoint},
        {"AddCardPoint", "DEVTEST_MonsterCard", AddCardPoint},
        {"OpenMonsterCardPopup", "DEVTEST_MonsterCard", Opens(PopupType::MonsterCard)},
        {"TestMonsterCardPost", "Post", [] { Player().TestMonsterCard(); }},
        {"GetAllSssPets", "SSS_Pet", GetAllSssPets, "SSS펫_모두_획득"},
        {"DeleteAllPets", "SSS_Pet", DeleteAllPets, "모든_펫_삭제"},
        {"GetSomeSsPets", "SSS_Pet", With(AddPets, 3, kGradeSS), "일부_SS_펫_획득"},
        {"OpenPetPopup", "Pet", Opens(PopupType::Pet)},
        {"AddBox", "Pet", AddBox},
        {"AddPet", "Pet", AddPetsOfEachGrade},
        {"RemoveAllPets", "Pet", DeleteAllPets},
        {"ResetPetQuest", "PET_QUEST", PlayerDataManager::ResetPetQuest},
    };
}

}  // namespace Debug
