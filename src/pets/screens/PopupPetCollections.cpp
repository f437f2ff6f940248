/*
 * Fills the book of pets and its single pages from the species table and the player's records.
 * Opening the book groups the table's rows by region, gives each region a group of slots, and adds
 * up the groups' counts for the header. A tap on a slot hands its pet id to the detail popup and
 * then opens it. The page draws itself from that id, and its arrows follow the same region order
 * as the book. Owning a pet of the top grade is what opens the elements tab.
 */
#include "pets/screens/PopupPetCollections.h"

#include <algorithm>
#include <map>

#include "data/Announce.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "pets/model/PetTexts.h"
#include "pets/screens/PetSlot.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PetCollectionGroup)
COMPONENT(CellPetElement)
COMPONENT(PopupPetCollections)
COMPONENT(PopupPetCollectionDetail)

namespace {

using Pictures = GameResourceManager;
enum Tab { kSpecies = 1, kElements };

// The map sorts regions by their number, and rows keep the table's order within a region. The book
// and the arrows of a page both take their order from here. The result holds pointers to the rows,
// not copies.
std::map<int, std::vector<const PetSpecData*>> SpeciesByRegion() {
    std::map<int, std::vector<const PetSpecData*>> regions;
    for (const PetSpecData& row : SpecDataManager::GetPetSpecDataAll()) regions[row.region].push_back(&row);
    return regions;
}

bool CheckSSSPet() { return std::ranges::any_of(PlayerDataManager::GetAllPets(), &Pet::IsMaxGrade); }

// The id goes in before the opening, because OnOpened draws the page from it.
void OpenPageOf(PetSlot& slot) {
    PopupManager::GetPopup<PopupPetCollectionDetail>(PopupType::PetCollectionDetail)->SetData(slot.BindedPet->id);
    PopupManager::Open(PopupType::PetCollectionDetail);
}

}  // namespace

// ---- The cells

void PetCollectionGroup::SetSlots(const std::vector<const PetSpecData*>& species) {
    // Both counts are set anew on each call: the book refills its groups at every opening and
    // reads the counts right after.
    Total = int(species.size());
    Uncovered = 0;
    BindCells(slots, species, [&](PetSlot& slot, const PetSpecData* row) {
        // The slot gets a grade 1 pet with element 0 made for display, not one of the player's
        // own.
        slot.SetData(std::make_shared<Pet>(row->id, 1, 0));
        slot.onClickSlot.Set(OpenPageOf);
        if (!slot.IsCovered()) Uncovered++;
    });
    // The region is read off the first row, so species must not be empty. SpeciesByRegion makes an
    // entry only when it has a row to put in it.
    regionIcon->sprite = Pictures::GetRegionIcon(species.front()->region);
    regionTitle->text = Pets::RegionName(species.front()->region);
    count->text = Format("({0}/{1})", Uncovered, Total);
}

void CellPetElement::InitializeCell(int element) {
    icon->sprite = Pictures::GetPetElementIcon(element);
    title->text = Format("<color=#f9f871>[{0}]</color>", Pets::ElementName(element));
    desc->text = Pet(1, Pet::MAX_GRADE, element).ElemDesc();
}

// ---- The book

void PopupPetCollections::Created() {
    // The lock is worked out at each question instead of being stored, so a top grade pet gained
    // later opens the tab.
    selectGroup->IsLocked = [](int tab) { return tab == kElements && !CheckSSSPet(); };
    selectGroup->OnSelectLocked += [](int) { Announce::Alert("alert_pet_need_grade_sss"); };
}

void PopupPetCollections::OnOpened() {
    PopupModel::OnOpened();
    elementLock->SetActive(!CheckSSSPet());
    ShowSpecies();
    ShowElements();
    // The elements tab is kept on reopening only if it was selected before and is still allowed.
    // In every other case the book starts at the species.
    selectGroup->ForceMove(selectGroup->CurrentSelectedTabIndex == kElements && CheckSSSPet() ? kElements : kSpecies);
}

void PopupPetCollections::ShowSpecies() {
    int uncovered = 0, total = 0;
    // SetSlots must run before the sums, since it does the counting. Groups with 3 of 5 and 4 of 8
    // give 07/13.
    BindCells(collectionGroups, SpeciesByRegion(), [&](PetCollectionGroup& group, const auto& region) {
        group.SetSlots(region.second);
        uncovered += group.Uncovered;
        total += group.Total;
    });
    countText->text = Format("{0:D2}/{1:D2}", uncovered, total);
}

void PopupPetCollections::ShowElements() {
    // The value of EARTH serves as the number of cells, so the elements run from 1 to EARTH in
    // step with them.
    for (int element = 1; CellPetElement * cell : ShowCells(cellPetElement, size_t(ePetElemType::EARTH)))
        cell->InitializeCell(element++);
}

// ---- A page

void PopupPetCollectionDetail::Created() {
    buttonLeft->onClick += [this] { Turn(-1); };
    buttonRight->onClick += [this] { Turn(1); };
}

void PopupPetCollectionDetail::OnOpened() {
    PopupModel::OnOpened();
    UpdateView();
}

void PopupPetCollectionDetail::UpdateView() {
    const Pet pet(PetId, 1, 0);
    const bool acquired = PlayerDataManager::IsPetAcquired(PetId);
    ShowPet(*petImage, pet, !acquired);
    title->text = pet.Name();
    areaImage->sprite = Pictures::GetSprite(Format("pet_area_{0}", pet.Area()));
    areaIcon->sprite = Pictures::GetRegionIcon(pet.Area());
    areaName->text = Pets::RegionName(pet.Area());
    stroyDesc->text = ToLocalizedString(Format("pet_story_desc_{0}", PetId));
    stroyDesc->node->SetActive(acquired);
    hidedDesc->SetActive(!acquired);
    ShowAbilities(acquired);
    // Neighbour gives 0 past either end, which disables the arrow there. Turn relies on this and
    // takes the id as it comes.
    buttonLeft->interactable = Neighbour(-1) != 0;
    buttonRight->interactable = Neighbour(1) != 0;
}

void PopupPetCollectionDetail::ShowAbilities(bool acquired) {
    ShowAll(lockers, !acquired);
    // Slot i shows grade i + 1, and its text is line i of what a pet of that grade describes. A
    // lacking line leaves the text empty. petDescs needs at least as many entries as petSlots, or
    // at() throws.
    for (size_t i = 0; i < petSlots.size(); i++) {
        const auto pet = std::make_shared<Pet>(PetId, int(i) + 1, 0);
        const std::vector<std::string> lines = pet->Desc();
        petSlots[i]->SetData(pet);
        petDescs.at(i)->text = i < lines.size() ? lines[i] : "";
        petDescs[i]->node->SetActive(acquired);
    }
}

// Lays all species out in book order and steps from the current one. With pages 4, 7, 9 and PetId
// 7, a step of 1 gives 9, and from 9 it gives 0; so 0 can't serve as a species id.
int PopupPetCollectionDetail::Neighbour(int step) const {
    std::vector<int> pages;
    for (const auto& [region, species] : SpeciesByRegion())
        for (const PetSpecData* row : species) pages.push_back(row->id);
    const auto page = std::ranges::find(pages, PetId) - pages.begin() + step;
    return page >= 0 && page < std::ssize(pages) ? pages[size_t(page)] : 0;
}

void PopupPetCollectionDetail::Turn(int step) {
    SetData(Neighbour(step));
    UpdateView();
}
