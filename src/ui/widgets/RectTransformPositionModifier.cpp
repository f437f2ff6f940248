#include "ui/widgets/RectTransformPositionModifier.h"

#include "core/Lists.h"
#include "engine/scene/Template.h"
#include "ui/stack/PopupManager.h"

COMPONENT(RectTransformPositionModifier)

// What is told may open a window, as the reward of a mail does, or outlast one.
void RectTransformPositionModifier::Created() {
    PopupManager::OnChanged.Add(this, [this] { StandClear(); });
}

PositionSet RectTransformPositionModifier::SetFor(PopupType onTop) const {
    if (const PositionSet* own = FindBy(positionSets, &PositionSet::type, onTop)) return *own;
    if (onTop != PopupType::None && !overWindows.empty()) return overWindows.front();
    const PositionSet* usual = FindBy(positionSets, &PositionSet::type, PopupType::None);
    return usual ? *usual : PositionSet();
}

void RectTransformPositionModifier::StandClear() {
    const PopupModel* top = PopupManager::LastOpened();
    const PositionSet place = SetFor(top ? ValueNamed<PopupType>(top->PopupKey()) : PopupType::None);
    node->box->pivot = place.pivot;
    node->box->anchorMin = place.anchorMin;
    node->box->anchorMax = place.anchorMax;
    node->position = {0, place.anchoredPosY};
}
