#include "ui/widgets/RectTransformPositionModifier.h"

#include "core/Lists.h"
#include "engine/scene/Template.h"
#include "ui/stack/PopupManager.h"

COMPONENT(RectTransformPositionModifier)

PositionSet RectTransformPositionModifier::SetFor(PopupType onTop) const {
    for (const PopupType type : {onTop, PopupType::None})
        if (const PositionSet* set = FindBy(positionSets, &PositionSet::type, type)) return *set;
    return {};
}

void RectTransformPositionModifier::StandClear() {
    const PopupModel* top = PopupManager::LastOpened();
    const PositionSet place = SetFor(top ? ValueNamed<PopupType>(top->PopupKey()) : PopupType::None);
    node->box->pivot = place.pivot;
    node->box->anchorMin = place.anchorMin;
    node->box->anchorMax = place.anchorMax;
    node->position = {0, place.anchoredPosY};
}
