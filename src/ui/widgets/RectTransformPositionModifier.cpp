#include "ui/widgets/RectTransformPositionModifier.h"

#include "core/Lists.h"
#include "engine/scene/Template.h"
#include "ui/stack/PopupManager.h"

COMPONENT(RectTransformPositionModifier)

static PopupType OnTop() {
    const PopupModel* top = PopupManager::LastOpened();
    return top ? ValueNamed<PopupType>(top->PopupKey()) : PopupType::None;
}

void RectTransformPositionModifier::Created() {
    PopupManager::OnChanged.Add(this, [this] {
        if (const PositionSet* place = SetOver(OnTop())) StandAt(*place);
    });
}

const PositionSet* RectTransformPositionModifier::SetOver(PopupType window) const {
    if (window == PopupType::None) return nullptr;
    const PositionSet* own = FindBy(positionSets, &PositionSet::type, window);
    return own || overWindows.empty() ? own : &overWindows.front();
}

PositionSet RectTransformPositionModifier::SetFor(PopupType onTop) const {
    if (const PositionSet* place = SetOver(onTop)) return *place;
    const PositionSet* usual = FindBy(positionSets, &PositionSet::type, PopupType::None);
    return usual ? *usual : PositionSet();
}

void RectTransformPositionModifier::StandClear() { StandAt(SetFor(OnTop())); }

void RectTransformPositionModifier::StandAt(const PositionSet& place) {
    node->box->pivot = place.pivot;
    node->box->anchorMin = place.anchorMin;
    node->box->anchorMax = place.anchorMax;
    node->position = {0, place.anchoredPosY};
}
