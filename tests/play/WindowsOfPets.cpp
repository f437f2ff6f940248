// The pets, their cages and their book.
#include "Windows.h"
#include "core/Timer.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "pets/model/Purification.h"
#include "pets/screens/PopupPetCollections.h"
#include "pets/screens/PopupPetUpgrade.h"

namespace {

std::shared_ptr<Pet> GivePet(int id, int grade) {
    const auto pet = std::make_shared<Pet>(id, grade, 0);
    PlayerDataManager::AddPet(pet, "", "");
    return pet;
}

void OpenPets(const std::string& then) {
    PlayerDataManager::GetOption().petOpened = true;
    GivePet(5, Pet::MAX_GRADE);
    PlayerDataManager::AddPetBox(1203, "");
    Script::Run("open Pet\nrun 1\n" + then);
}

void OpenExpeditions(const std::string& then) {
    for (int id = 1; id <= 15; id++)
        for (int grade = 1; grade <= 5; grade++) GivePet(id, grade);
    OpenPets("tap tabExpeditions\nrun 0.5\n" + then);
}

void OpenCleansing() {
    PlayerDataManager::GetPlayerData().petDataSet.petBoxList.clear();  // the first one of all has no odds to show
    OpenPets("tap cage\nrun 0.5\ntap buttonStartPurify\nrun 0.5\ntap detailButton");
}

void OpenReadyCage() {
    PlayerDataManager::AddCurrency(CurrencyType::GEM, Purification::SlotPrice());
    Purification::BuySlot();
    OpenPets("tap cage\nrun 0.5\ntap buttonStartPurify");
    PlayerDataManager::GetPurifyingSlot(1)->targetDateTimeString = Timer::TimeString();
    Script::Run("run 1.5");
}

void OpenUpgrade() {
    PopupManager::GetPopup<PopupPetUpgrade>(PopupType::PetUpgrade)->SetData(GivePet(5, 5));
    PopupManager::Open(PopupType::PetUpgrade);
}

void OpenPage() {
    PopupManager::GetPopup<PopupPetCollectionDetail>(PopupType::PetCollectionDetail)->SetData(GivePet(9, 1)->id);
    PopupManager::Open(PopupType::PetCollectionDetail);
}

const Views views{
    {"PetUpgrade", OpenUpgrade},
    {"Pet_Page", OpenPage},
    {"Pet_Cage", [] { OpenPets("tap cage"); }},
    {"Pet_Cleansing", OpenCleansing},
    {"Pet_CageReady", OpenReadyCage},
    {"Pet_SecondSlot", [] { OpenPets("tap slotButton 2"); }},
    {"Pet_Detail", [] { OpenPets("tap tabTeam\nrun 0.5\ntap pet"); }},
    {"Pet_Expeditions", [] { OpenExpeditions("tap petQuestInfoButton"); }},
    {"Pet_ExpeditionLevels", [] { OpenExpeditions("tap petQuestLevelInfoButton"); }},
    {"Pet_ExpeditionTeam", [] { OpenExpeditions("tap buttonStart\nrun 0.5\ntap petSlots"); }},
    {"Pet_ExpeditionAway", [] { OpenExpeditions("tap buttonAllStart\nrun 0.5\ntap buttonAccelerate"); }},
};

}  // namespace
