/*
 * Picks the picture for the event's button and keeps the boost mark current. Initialize does both
 * and also checks the event's notifications. It runs again after each reset of the board, since
 * the grand reward may then be another one.
 */
#include "events/biweekly/BiweeklyEventCanvasIcon.h"

#include "core/NumberText.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "equipment/model/EquipmentSpecs.h"
#include "events/model/Billboard.h"
#include "events/model/BiweeklyEvent.h"
#include "events/model/GrandRewards.h"
#include "pets/model/PetRecords.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Ticker.h"

COMPONENT(BiweeklyEventCanvasIcon)

using Pictures = GameResourceManager;

// A card is too fine for the button, which then shows the theme's ticket.
static Sprite GrandPicture() {
    // The theme tells what kind of thing the grand id names. It is taken for a pet only under
    // Firefly and for equipment only under Stone, so an id that happens to exist in the other
    // table does not bring up a wrong picture. Whatever is left gets the ticket.
    const eBiweeklyThemeType theme = Biweekly::Event().curEventThemeType;
    const int32_t id = Biweekly::Event()._gameBillBoard->_grandId;
    if (theme == eBiweeklyThemeType::Firefly && SpecDataManager::GetPetSpecData(id))
        return Pictures::GetPetSprite(Pet::GetSpriteId(id, GrandRewards::kGrade));
    if (const auto* row = SpecDataManager::GetEquipmentSpecData(id); row && theme == eBiweeklyThemeType::Stone)
        return Pictures::GetEquipmentIcon(row->group, GrandRewards::kGrade);
    return Pictures::GetbiweeklyEventCurrency(Biweekly::ThemeIndex());
}

void BiweeklyEventCanvasIcon::Created() {
    Billboard::OnResetDone.Add(this, [this] { Initialize(); });
}

void BiweeklyEventCanvasIcon::Initialize() {
    constexpr double kSecondsBetweenLooks = 5;
    imageGrand->sprite = GrandPicture();
    // Boost mode can begin or end while the button is on screen, so the mark is looked at again
    // every five seconds.
    TickWhileShown(
        node, [this] { imageBoost->SetActive(BiweeklyEventPassData::isBoostMode()); }, kSecondsBetweenLooks);
    Biweekly::CheckNotification();
}
