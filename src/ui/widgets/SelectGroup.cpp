/*
 * Select changes the chosen tab with its icons and panel, and SlideSelector then brings the
 * selector there. The slide itself only advances `slid`; ArrangeChildren works out the place from
 * it during layout, so the goal is measured from the tabs as they stand. A locked tab is turned
 * away before anything changes, and the selector stays.
 */
#include "ui/widgets/SelectGroup.h"

#include "engine/canvas/Layout.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(SelectGroup)

void SelectGroup::TemplateFilled() {
    if (selectButtonRects.empty())
        for (const auto& child : node->children)
            if (child->box->flows) selectButtonRects.push_back(child.get());
    // A tab without a button still takes up a number, which keeps the later ones in step with
    // their icons and panels.
    for (int tab = 1; Node * rect : selectButtonRects) {
        if (Button* button = rect->Get<Button>()) button->onClick += [this, tab] { OnPressTabButton(tab); };
        tab++;
    }
}

void SelectGroup::OnPressTabButton(int tabIndex) {
    if (Select(tabIndex)) SlideSelector(0.3);
}

void SelectGroup::ForceMove(int tabIndex) {
    if (Select(tabIndex)) SlideSelector(0);
}

bool SelectGroup::Select(int tabIndex) {
    if (IsLocked && IsLocked(tabIndex)) {
        OnSelectLocked(tabIndex);
        return false;
    }
    // Choosing 0 leaves the icons as they were.
    if (tabIndex != 0) {
        ShowOnly(onIconImages, tabIndex - 1);
        for (int tab = 1; Node * icon : offIconImages) icon->SetActive(tab++ != tabIndex);
    }
    CurrentSelectedTabIndex = tabIndex;
    ShowOnly(panels, tabIndex - 1);
    OnEventChangeIndex();
    if (sortOder && ChosenTab()) ChosenTab()->SetLast();
    return true;
}

// Null for 0 and for numbers beyond the row, in which case the selector does not move.
Node* SelectGroup::ChosenTab() const {
    const bool exists = CurrentSelectedTabIndex >= 1 && CurrentSelectedTabIndex <= int(selectButtonRects.size());
    return exists ? selectButtonRects[size_t(CurrentSelectedTabIndex - 1)] : nullptr;
}

void SelectGroup::SlideSelector(double seconds) {
    if (!selectorRect || !ChosenTab()) return;
    Tweens::KillAll(selectorRect.Get());
    slideFrom = selectorRect->position.x;
    // At 0 the selector still stands at slideFrom, at 1 it is at its tab.
    slid = seconds > 0 ? 0 : 1;
    if (seconds > 0)
        Progress(selectorRect.Get(), seconds, [this](double share) { slid = share; }).Curve(Ease::OutCubic).Real();
    LayoutNow(*node);
}

// The tabs have their places once the widths are settled.
void SelectGroup::ArrangeChildren(int axis) {
    if (axis == kY && selectorRect && ChosenTab()) PlaceSelector();
}

void SelectGroup::PlaceSelector() {
    const auto middle = [](const Node& of) { return of.Local()(of.Area().Center()).x; };
    Node& selector = *selectorRect.Get();
    // The width comes first, because the middle measured below depends on it.
    selector.SetWidth(ChosenTab()->Size().x);
    // Adding the distance between the middles to x works for any pivot: x 100 with middles at 250
    // and 130 gives 220. Half way from 100, the selector then stands at 160.
    const double atTab = selector.position.x + middle(*ChosenTab()) - middle(selector);
    selector.position.x = slideFrom + (atTab - slideFrom) * slid;
}
