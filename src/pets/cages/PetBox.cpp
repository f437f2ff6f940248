/*
 * Fills a cage's cell and its detail panel from the cage's table row, and hands the panel's
 * buttons on to Purification. SetSelected stores the cage in detailPetBox and the click handlers
 * read it back from there, so a cage must be selected before a button is used.
 */
#include "pets/cages/PetBox.h"

#include "core/UserConfiguration.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "pets/model/CageOpening.h"
#include "pets/model/PetTexts.h"
#include "progression/tutorial/TutorialManager.h"
#include "shop/model/Odds.h"
#include "shop/screens/ShopDetails.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(PetBox)
COMPONENT(PetBoxFacts)
COMPONENT(PetBoxDetail)

using Pictures = GameResourceManager;

void PetBox::SetData(Purification::Cage cage, bool selected) {
    Item = std::move(cage);
    const CageSpecData* row = Item ? Item->CageSpec() : nullptr;
    // An empty slot, or a cage without a row, gets an empty picture.
    icon->sprite = row ? Pictures::GetBoxIcon(row->resource_key) : Sprite();
    if (kind && row) kind->text = ToLocalizedString(Format("pet_box_kind_{0}", row->id));
    if (outline) outline->SetActive(selected);
}

void PetBoxFacts::Show(const CageSpecData& cage) {
    regionSprite->sprite = Pictures::GetRegionIcon(cage.region);
    regionName->text = Pets::RegionName(cage.region);
    petCount->text = Pets::PetCountText(cage);
    gradeDesc->text = Pets::GradeRange(cage);
}

void PetBoxDetail::Created() {
    PopInPanel::Created();
    buttonStartPurify->onClick += [this] { OnClickStartPurify(); };
    buttonAcceleratePurify->onClick += [this] { HastenFree(Purification::AccelerateFree); };
    buttonImmediatePurify->onClick += [this] { HastenFree(Purification::FinishFree); };
    // The two free shortcuts show only where the debug menu is offered.
    for (const Button* button : {buttonAcceleratePurify, buttonImmediatePurify})
        button->node->SetActive(UserConfiguration::debugMenuOffered);
}

void PetBoxDetail::SetSelected(Purification::Cage cage) {
    // The cage must exist and have a table row; neither is checked here.
    const CageSpecData& row = *cage->CageSpec();
    detailPetBox->SetData(cage);
    petBoxName->text = ToLocalizedString(Format("pet_box_name_{0}", row.id));
    petBoxDesc->text = ToLocalizedString(Format("pet_box_desc_{0}", row.id));
    totalTime->text = Pets::TotalTime(row);
    facts->Show(row);
    chances->Show(Odds::OfCage(row));
    // A panel already open is just refilled, without opening it a second time.
    if (!IsOpen()) Open();
}

void PetBoxDetail::OnClickStartPurify() {
    const Purification::Cage cage = detailPetBox->Item;
    // The sound depends on a successful start; the panel closes either way.
    if (Purification::StartPurifty(*cage)) ZTSound::PlaySingleSound("sfx_soul_unlock_start");
    Close();
    if (Node* hand = TutorialManager::IconHand(); hand && cage->id == kStarterCageId) {
        // For the starter cage the tutorial hand is shrunk to nothing and returns to scale 1 after
        // five real seconds.
        hand->scale = {};
        ScaleTo(hand, 1, 0).Delay(5).Real();
    }
}

// Both shortcuts differ only in the function passed in, which works on the selected cage itself.
void PetBoxDetail::HastenFree(void (*hasten)(PetBoxItem& cage)) {
    hasten(*detailPetBox->Item);
    Close();
}
