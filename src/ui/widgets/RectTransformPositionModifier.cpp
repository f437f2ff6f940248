#include "ui/widgets/RectTransformPositionModifier.h"

#include "core/Lists.h"
#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "ui/stack/PopupManager.h"

COMPONENT(RectTransformPositionModifier)

// A high window reaches down to the screen's edge, but its own rim there holds no words.
static const PositionSet kBelowWindows{.anchoredPosY = 0, .anchorMin = {0, 0}, .anchorMax = {1, 0}};
// Right of the profile and left of the currencies; in the reward window, over its emblem.
static const PositionSet kBetweenBars{
    .anchoredPosY = -38, .pivot = {0.5, 0.5}, .anchorMin = {0.26, 1}, .anchorMax = {0.65, 1}};

void RectTransformPositionModifier::Created() {
    constexpr double kUnseen = 0.2;  // the touch that it answers has closed its window
    PopupManager::OnChanged.Add(this, [this] {
        if (!node->Active()) return;
        if (const PopupModel* window = PopupManager::LastOpened()) StandClearOf(*window);
        else if (Clock::real - spokeAt < kUnseen) StandClear();
    });
}

void RectTransformPositionModifier::StandClear() {
    spokeAt = Clock::real;
    if (const PopupModel* window = PopupManager::LastOpened()) return StandClearOf(*window);
    if (speaker.Get() == node) speaker = {};
    const PositionSet* usual = FindBy(positionSets, &PositionSet::type, PopupType::None);
    StandAt(usual ? *usual : PositionSet(), 1);
}

void RectTransformPositionModifier::StandClearOf(const PopupModel& window) {
    if (speaker && speaker.Get() != node) speaker->SetActive(false);
    speaker = node;
    const PositionSet* own = FindBy(positionSets, &PositionSet::type, ValueNamed<PopupType>(window.PopupKey()));
    StandAt(own ? *own : window.backBlockEnabled ? kBelowWindows : kBetweenBars, scaleOverWindows);
}

void RectTransformPositionModifier::StandAt(const PositionSet& place, double scale) {
    node->box->pivot = place.pivot;
    node->box->anchorMin = place.anchorMin;
    node->box->anchorMax = place.anchorMax;
    node->position = {0, place.anchoredPosY};
    node->scale = {scale, scale, 1};
}
