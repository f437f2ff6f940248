/*
 * Shows the table of expedition levels as a row of cells that scrolls sideways. Whenever it is
 * shown, it makes a cell for each level, lets SetData fill it against the player's own level, and
 * then scrolls to the player's progress.
 */
#include "pets/expeditions/PetQuestInfoRect.h"

#include "core/NumberText.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/Layout.h"
#include "pets/model/PetQuestSystem.h"
#include "pets/model/PetSpecs.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PetQuestInfoRectUIElement)
COMPONENT(PetQuestInfoRect)

void PetQuestInfoRectUIElement::SetData(const PetQuestLevelSpecData& level) {
    const int own = PlayerDataManager::GetPetQuestLevel();
    levelText->text = Format(ToLocalizedString("shop_step_level"), NumberText(level.level, "N0"));
    bestStageText->text = Format(ToLocalizedString("stage_numbered"), NumberText(level.min_stage, "N0"));
    // With the player at level 3, levels 1 and 2 are blocked out, 3 is highlighted and 4 has
    // neither.
    blocker->SetActive(level.level < own);
    hightlight->SetActive(level.level == own);
    const auto chances = PetQuestSystem::GradeChances(level);
    for (size_t i = 0; i < chances.size(); i++) {
        probabilityTexts.at(i)->text = Utils::GetPrettyPercentString(chances[i]);
        // Only the player's own level shows the colours of the grades, counted from 1; the others
        // use the colour of grade 1 throughout.
        probabilityTexts[i]->color = GameResourceManager::GetGradeColor(level.level == own ? int(i) + 1 : 1);
    }
}

void PetQuestInfoRect::TemplateFilled() {
    // The arrow goes once three quarters of the way are scrolled.
    scrollRect->onChange += [this](Vec2 position) { rightArrow->SetActive(position.x <= 0.75); };
}

void PetQuestInfoRect::Shown() {
    BindCells(levelCell, SpecDataManager::GetPetQuestLevelSpecDatas(),
              [](PetQuestInfoRectUIElement& cell, const PetQuestLevelSpecData& level) { cell.SetData(level); });
    gaugeCurrent->SetValue(PetQuestSystem::LevelProgress());
    // The cells have just been filled, so they must be laid out before a scroll position can refer
    // to their full width.
    LayoutNow(*node);
    scrollRect->SetPosition({gaugeCurrent->Value(), 0});  // brings the player's level into view
}
