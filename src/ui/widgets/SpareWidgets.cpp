/*
 * Holds the longer methods of a recycling list and a few motions and pictures. The list gives its
 * base a `count` and a `bind` callback; `bind` stores the index in the cell before the caller's
 * function fills it. InitListData sets both up, so it comes before any RefreshAll that is to show
 * entries. The motions start by themselves when shown or on their first frame, while UpdateSize
 * waits to be called.
 */
#include "ui/widgets/SpareWidgets.h"

#include <algorithm>

#include "core/PlayerPrefEx.h"
#include "engine/canvas/Layout.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "ui/widgets/CanvasExtensions.h"
#include "ui/widgets/Motions.h"

COMPONENT(UEListComponent)
COMPONENT(UEListContainer)
COMPONENT(CellPrivacyAgreement)
COMPONENT(IconBounceOnlyFirst)
COMPONENT(PopupFade)
COMPONENT(FXCurrency)
COMPONENT(FollowPosition)
COMPONENT(PreferSizeRect)
COMPONENT(ButtonDecoration)
COMPONENT(SlotUI)
COMPONENT(InfoRectUI)
COMPONENT(PowerUI)

void UEListContainer::InitListData(int entries, int countPerLine, double bottomMargin, OnUpdateItem onUpdateItem) {
    ClearList();
    ScrollTo({}, 0);
    perLine = countPerLine;
    if (vertical) padding.bottom = bottomMargin;
    // Reads dataCount anew at each call, so RefreshAll can change the length without a new
    // callback.
    count = [this] { return dataCount; };
    bind = [onUpdateItem = std::move(onUpdateItem)](Node& cell, int index) {
        UEListComponent& item = *Ref(cell.Get<UEListComponent>());
        item.index = index;
        onUpdateItem(index, item);
    };
    RefreshAll(entries);
}

void UEListContainer::RefreshAll(int entries) {
    dataCount = entries;
    Reload();
}

void UEListContainer::MoveToTop() {
    constexpr double kSecondsFromTheEnd = 1 / 3.0;
    const Vec2 position = Position();
    // The time shrinks with the distance to the top at y = 1: a third of a second from the end, a
    // sixth from half way.
    SetPosition({position.x, 1}, (1 - position.y) * kSecondsFromTheEnd);
}

std::vector<UEListComponent*> UEListContainer::GetItems() const {
    std::vector<UEListComponent*> items;
    for (const Node* cell : Cells()) items.push_back(cell->Get<UEListComponent>());
    return items;
}

void IconBounceOnlyFirst::Created() {
    if (Button* button = node->Get<Button>()) button->onClick += [this] { OnTap(); };
}

void IconBounceOnlyFirst::Shown() {
    if (PlayerPrefEx::has(prefsID)) StopPulse(rect);  // a twin on another screen may have taken the tap
    else IdlePulse(rect);
}

void IconBounceOnlyFirst::OnTap() {
    if (!PlayerPrefEx::has(prefsID)) PlayerPrefEx::setInt(prefsID, 1);
    StopPulse(rect);
}

void PopupFade::Shown() {
    Group* group = node->Get<Group>();
    if (!group) return;
    // The node's id keeps this from stopping the fade of another node.
    const std::string id = "PopupFade" + std::to_string(node->id);
    Tweens::Kill(id);
    group->alpha = 0;
    FadeTo(group, 1, 0.43).Id(id).Real();
}

void FXCurrency::FirstFrame() {
    // Only the start is converted to the canvas; the goal is a node there already.
    node->position = CanvasExtensions::WorldToCanvas(*node->Parent(), from->WorldPosition());
    MoveWorldTo(node, to->WorldPosition(), 5).Curve(Ease::Linear);
}

void PreferSizeRect::UpdateSize() {
    if (!image->sprite) return;
    // The room has to be settled before it is measured.
    LayoutNow(*node);
    const Vec2 room = node->Size(), native = image->sprite.Size();
    // One factor for both sides keeps the proportions, and 1.0 prevents enlarging. A picture of
    // 200 by 50 in a room of 100 by 100 gets the factor 0.5 and becomes 100 by 25.
    image->node->SetSize(native * std::min({1.0, room.x / native.x, room.y / native.y}));
}
