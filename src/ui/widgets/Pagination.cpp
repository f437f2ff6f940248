/*
 * Keeps a page number within Min and Max; both buttons go through Turn, which reports only a real
 * change.
 */
#include "ui/widgets/Pagination.h"

#include <algorithm>

#include "engine/canvas/Widgets.h"

Pagination::Pagination(int min, int max, Button* prev, Button* next, std::function<void()> onUpdate)
    : OnUpdatePage(std::move(onUpdate)), Min(min), Current(min), Max(max) {
    if (prev) prev->onClick.Add(this, [this] { OnEventPrev(); });
    if (next) next->onClick.Add(this, [this] { OnEventNext(); });
}

void Pagination::SetPage(int page) { Current = std::max(Min, std::min(page, Max)); }

// At Max 5 a step to 6 is clamped back to 5, so nothing is called.
void Pagination::Turn(int pages) {
    const int before = Current;
    SetPage(Current + pages);
    if (Current != before && OnUpdatePage) OnUpdatePage();
}
