#include "ui/widgets/RectTransformPositionModifier.h"

#include "core/Lists.h"
#include "engine/scene/Template.h"

COMPONENT(RectTransformPositionModifier)

PositionSet RectTransformPositionModifier::SetFor(PopupType onTop) const {
    for (const PopupType type : {onTop, PopupType::None})
        if (const PositionSet* set = FindBy(positionSets, &PositionSet::type, type)) return *set;
    return {};
}
