/*
 * Shows what a pet becomes at the next grade and what it consumes for that, and carries the
 * upgrade out. A successful click changes the record first, then holds the window in its animating
 * state until a timer redraws it. While that state lasts, neither another click nor Close has an
 * effect.
 */
#include "pets/screens/PopupPetUpgrade.h"

#include "data/Localize.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "pets/model/PetUpgrade.h"
#include "pets/screens/PetAbilities.h"
#include "pets/screens/PetSlot.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PopupPetUpgrade)

void PopupPetUpgrade::Created() {
    buttonUpgrade->onClick += [this] { OnClickUpgrade(); };
}

void PopupPetUpgrade::OnOpened() {
    ShowAll(particles, false);
    PopupModel::OnOpened();
    UpdateView();
}

void PopupPetUpgrade::Close() {
    if (!animating) PopupModel::Close();
}

void PopupPetUpgrade::UpdateView() {
    if (!BindedData) return;
    const bool atTop = BindedData->Grade() == Pet::MAX_GRADE;
    currentSlot->SetData(BindedData);
    petName->text = BindedData->Name();
    ShowAll(belowMaxGrade, !atTop);
    maxGrade->SetActive(atTop);
    // At the top grade there is no next pet to build: ShowResult would ask for a grade above
    // MAX_GRADE.
    if (atTop) return abilities->Show(*BindedData);
    ShowResult();
    ShowMaterials();
}

void PopupPetUpgrade::ShowResult() {
    const auto nextGradePet = std::make_shared<Pet>(BindedData->id, BindedData->Grade() + 1, 0);
    nextSlot->SetData(nextGradePet);
    nextSlot->SetElement(nextGradePet->element, true);
    abilities->ShowAfterUpgrade(*nextGradePet);
}

void PopupPetUpgrade::ShowMaterials() {
    const auto materials = Pets::MaterialsFor(*BindedData);
    // With two materials found, the third slot gets null, the count reads (2/3) and the button
    // looks unaffordable. The style doesn't block the click; Pets::Upgrade decides.
    for (size_t i = 0; i < materialSlots.size(); i++)
        materialSlots[i]->SetData(i < materials.size() ? materials[i] : nullptr);
    materialCount->text =
        Format("{0} <color=\"white\">({1}/3)</color>", ToLocalizedString("pet_material"), materials.size());
    buttonUpgrade->style = materials.size() == materialSlots.size() ? "primary" : "unaffordable";
}

// The record changes at once; the cells show what was consumed until the effect is over.
void PopupPetUpgrade::OnClickUpgrade() {
    // Upgrade does its work as it answers, so the other two checks must come before it.
    if (animating || !BindedData || !Pets::Upgrade(BindedData)) return;
    SetAnimating(true);
    ZTSound::PlaySound("sfx_soul_upgrade");
    // Nothing switches the particles off after an effect, so they go off first here to start
    // again.
    ShowAll(particles, false);
    ShowAll(particles, true);
    const auto reveal = [this] {
        SetAnimating(false);
        UpdateView();
        Pulse(currentSlot->node, 1.25, 0.08, 0.2);
    };
    After(0.8, reveal).For(this).Real();
}

void PopupPetUpgrade::SetAnimating(bool on) {
    animating = on;
    closeByBackBlock = !on;
}
