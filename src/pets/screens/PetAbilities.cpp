/*
 * Fills a row for each line of the pet's description, then the element row, either for the pet as
 * it is or as a preview after an upgrade.
 */
#include "pets/screens/PetAbilities.h"

#include "engine/scene/Template.h"
#include "pets/model/PetRecords.h"
#include "pets/model/PetTexts.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PetAbilities)

void PetAbilities::Show(const Pet& pet) {
    ShowLines(pet, 0);
    ShowElement(pet.element, Pets::ElementLine(pet));
}

void PetAbilities::ShowAfterUpgrade(const Pet& next) {
    ShowLines(next, next.Grade());
    ShowElement(0, next.IsMaxGrade() ? Pets::RandomElementLine() : "");
}

// Row n stands for grade n, counted from 1. A newGrade of 0 therefore tags no row, and 3 tags the
// third.
void PetAbilities::ShowLines(const Pet& pet, int newGrade) {
    int grade = 0;
    BindCells(ability, pet.Desc(), [&](Node& row, const std::string& line) {
        row.Find("gradeMark")->Get<Image>()->sprite = GameResourceManager::GetGradeAlfabatIcon(++grade);
        row.Find("petDesc")->Get<Text>()->text = line;
        row.Find("newTag")->SetActive(grade == newGrade);
    });
}

// An empty text hides the whole row, as in a preview below the highest grade.
void PetAbilities::ShowElement(int element, const std::string& text) {
    elementRow->SetActive(!text.empty());
    elementIcon->sprite = GameResourceManager::GetPetElementIcon(element);
    petElemDesc->text = text;
}
