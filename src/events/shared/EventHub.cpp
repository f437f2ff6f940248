/*
 * Switches an event window between its tabs: a change in the tab group shows the pages of that
 * tab, fills them, then calls OnTabShown.
 */
#include "events/shared/EventHub.h"

#include <algorithm>

#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/Ticker.h"

void EventPage::InitializeOn(Notice<>& notice) {
    notice.Add(this, [this] {
        if (!Active()) return;
        OncePerFrame(this, "eventPage", [this] {
            // Asked again, as the page may have been hidden since the notice.
            if (Active()) Initialize();
        });
    });
}

void EventHub::TemplateFilled() {
    PopupModel::TemplateFilled();
    tabGroup->OnEventChangeIndex += [this] { OnSelectGroupChanged(); };
}

int EventHub::CurrentTab() const { return tabGroup->CurrentSelectedTabIndex; }

void EventHub::GotoTab(int tab) { tabGroup->OnPressTabButton(tab); }

void EventHub::ShowCurrentTab() { tabGroup->ForceMove(std::max(CurrentTab(), 1)); }

void EventHub::OnSelectGroupChanged() {
    // All pages are switched before one is filled, so Initialize finds its node active.
    for (EventPage* page : pages) page->node->SetActive(page->tab == CurrentTab());
    for (EventPage* page : pages)
        if (page->tab == CurrentTab()) page->Initialize();
    OnTabShown();
}
