/*
 * Fills a relic card from its spec row and the player's record; a missing record or one at level 0
 * counts as not owned. Init may run again on the same card for another relic, so it sets the shown
 * parts anew. A press on the button is only passed on through `onLevelUp`, and the card's owner
 * does the levelling.
 */
#include "growth/relics/CellRelic.h"

#include <cmath>

#include "data/Localize.h"
#include "engine/scene/Template.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/RelicRecords.h"
#include "growth/model/RelicRules.h"
#include "ui/widgets/CurrencyButton.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Motions.h"

COMPONENT(CellRelic)

static void ShowEffect(Text& line, const RelicEffect& effect) {
    // Id 0 marks an unused effect; its line is hidden, and shown again when a later relic needs
    // it.
    line.node->SetActive(effect.id != 0);
    if (effect.id == 0) return;
    // Rounds for display: 0.123456 becomes 0.1235.
    const float fourDecimals = float(std::nearbyint(double(effect.value) * 1e4) / 1e4);
    line.text = DescribeWith(Format("relics_desc_{0}", effect.id), fourDecimals);
}

void CellRelic::TemplateFilled() {
    // Subscribed here and not in Init, which would add another handler each time the card is
    // refilled.
    if (levelUpButton) levelUpButton->OnEventSubCurrency += [this](CurrencyButton&) { onLevelUp(); };
}

void CellRelic::Init(const RelicsSpecData& relicsSpec, const RelicData* relicData) {
    const bool owned = relicData && relicData->level > 0;
    // A relic not owned is shown with the effects of level 1.
    const int level = owned ? relicData->level : 1;
    const bool isMaxLevel = owned && level >= relicsSpec.max_level;
    relicId = relicsSpec.id;

    imgBg->sprite = GameResourceManager::GetGradedSlotBackgroundSprite(relicsSpec.grade);
    imgIcon->sprite = GameResourceManager::GetRelicIcon(relicId);
    imgIcon->look = owned ? Look::Normal : Look::Grey;
    imgGrade->sprite = GameResourceManager::GetGradeAlfabatIcon(relicsSpec.grade);
    imgGrade->UseNativeSize();
    txtName->text = ToLocalizedString(Format("relics_name_{0}", relicId));
    txtLevel->text = Format(ToLocalizedString("ui_relic_level"), level, relicsSpec.max_level);
    // `at` throws if a relic has more effects than the card has lines.
    for (size_t line = 0; const RelicEffect& effect : EffectsAt(relicsSpec, level))
        ShowEffect(*txtEffects.at(line++), effect);

    if (goMaxLevel) goMaxLevel->SetActive(isMaxLevel);
    if (goNotOwned) goNotOwned->SetActive(!owned);
    if (levelUpButton) {
        levelUpButton->node->SetActive(owned && !isMaxLevel);
        levelUpButton->UpdateButton(RelicRules::LevelUpPrice(relicsSpec, level));
    }
    node->SetActive(true);
}

void CellRelic::PlayLevelUp() { Pulse(imgIcon->node, 1.25, 0.05, 0.15); }
