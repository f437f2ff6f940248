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

static PopupType OnTop() {
    const PopupModel* top = PopupManager::LastOpened();
    return top ? ValueNamed<PopupType>(top->PopupKey()) : PopupType::None;
}

void RectTransformPositionModifier::StandClear() { StandAt(SetFor(OnTop())); }

void RectTransformPositionModifier::MakeWay() {
    const PopupType top = OnTop();
    if (const PositionSet* own = FindBy(positionSets, &PositionSet::type, top); own && top != PopupType::None)
        StandAt(*own);
}

void RectTransformPositionModifier::StandAt(const PositionSet& place) {
    node->box->pivot = place.pivot;
    node->box->anchorMin = place.anchorMin;
    node->box->anchorMax = place.anchorMax;
    node->position = {0, place.anchoredPosY};
}
