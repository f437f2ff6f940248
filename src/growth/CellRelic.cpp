/*
 * Fills a relic's card from its spec row: the background follows the grade, the icon and the name
 * the id.
 */
#include "growth/CellRelic.h"

#include "core/Localize.h"
#include "engine/Resources.h"
#include "engine/Template.h"
#include "engine/Widgets.h"
#include "growth/GrowthSpecs.h"
#include "ui/GameResourceManager.h"

COMPONENT(CellRelic)

void CellRelic::Init(const RelicsSpecData& relicsSpec, const RelicData&) {
    imgBg->sprite = GameResourceManager::GetGradedSlotBackgroundSprite(relicsSpec.grade);
    imgIcon->sprite = GameResourceManager::GetRelicIcon(relicsSpec.id);
    // The id becomes part of the text key: 12 looks up relics_name_12.
    Localize(txtName, Format("relics_name_{0}", relicsSpec.id));
    NotBuilt("relics: the level and the effects on a relic's card");
}
