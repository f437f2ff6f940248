#include "growth/relics/CellRelic.h"

#include "data/Localize.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "growth/model/GrowthSpecs.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(CellRelic)

void CellRelic::Init(const RelicsSpecData& relicsSpec, const RelicData&) {
    imgBg->sprite = GameResourceManager::GetGradedSlotBackgroundSprite(relicsSpec.grade);
    imgIcon->sprite = GameResourceManager::GetRelicIcon(relicsSpec.id);
    Localize(txtName, Format("relics_name_{0}", relicsSpec.id));
    NotBuilt("relics: the level and the effects on a relic's card");
}
