/*
 * Draws one cell from up to three inputs: a pet, an equipment slot and an expedition condition.
 * The setters store them and end in UpdateView, which works out every picture and tag afresh, so a
 * reused cell keeps nothing old. SetPresetId does not redraw and should come before the data.
 */
#include "pets/screens/PetSlot.h"

#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(PetSlot)

using Pictures = GameResourceManager;
using Player = PlayerDataManager;

void ShowPet(Image& picture, const Pet& pet, bool covered) {
    picture.sprite = Pictures::GetPetSprite(pet.SpriteId());
    picture.color = Theme::Colour(covered ? "black" : "white");
}

void PetSlot::TemplateFilled() {
    // The button is optional; a cell without one is only for display.
    if (Button* button = node->Get<Button>()) button->onClick += [this] { onClickSlot(*this); };
}

void PetSlot::SetData(std::shared_ptr<Pet> pet, const PetEquipSlot* slot) {
    BindedPet = std::move(pet);
    BindedSlot = slot ? std::optional(*slot) : std::nullopt;
    Condition.reset();
    UpdateView();
}

void PetSlot::SetConditionData(PetCondition condition, std::shared_ptr<Pet> pet) {
    BindedPet = std::move(pet);
    Condition = condition;
    UpdateView();
}

void PetSlot::SetSelected(bool selected) { outline->SetActive(selected && BindedPet); }

void PetSlot::SetElement(int element, bool showRandom) {
    // Element 0 clears the picture, while showRandom draws icon 0 for a pet that has an element.
    elementImage->sprite = element == 0 ? Sprite() : Pictures::GetPetElementIcon(showRandom ? 0 : element);
}

bool PetSlot::IsCovered() const {
    return slotType == eSlotType::COLLECTION && BindedPet && !Player::IsPetAcquired(BindedPet->id);
}

void PetSlot::UpdateView() {
    // A locked slot is drawn as empty even if a pet is bound to it.
    const Pet* pet = IsLocked() ? nullptr : BindedPet.get();
    const int grade = pet ? pet->Grade() : 0;
    // A condition's grade comes before the pet's and ignores hideGradeIcon. A grade 5 pet in a
    // place that asks for 3 shows the letter of 3 on the background of 5.
    const int letter = Condition ? Condition->grade : hideGradeIcon ? 0 : grade;
    imgBg->sprite = Pictures::GetGradedSlotBackgroundSprite(grade);
    imgGrade->sprite = letter != 0 ? Pictures::GetGradeAlfabatIcon(letter) : Sprite();
    imgIcon->node->SetActive(pet != nullptr);
    if (pet) ShowPet(*imgIcon, *pet, IsCovered());
    SetElement(pet ? pet->element : 0);
    areaImage->sprite = Condition ? Pictures::GetRegionIcon(Condition->region) : Sprite();
    if (petNameText) petNameText->text = pet ? pet->Name() : "";

    equipTag->SetActive(slotType == eSlotType::NORMAL && pet &&
                        pet->IsEquipped(presetId != 0 ? presetId : Player::GetSelectedPetPresetId()));
    // The plus appears only where a pet could be put: an empty, open cell that stands for a slot
    // or an expedition place.
    iconAdd->SetActive(!pet && !IsLocked() && (Condition || BindedSlot));
    iconLocked->SetActive(IsLocked());
}
