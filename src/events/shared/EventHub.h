// The window of an event: a row of tabs, and the pages that belong to each. The template events/Hub.
#pragma once

#include "ui/stack/PopupModel.h"

class SelectGroup;

class EventPage : public Component {
public:
    virtual void Initialize() = 0;  // fills it from the record: when its tab is chosen, and at each opening

    int tab = 0;  // counted from 1; pages that share one are shown together
    SCENE(Component, tab)

protected:
    // Fills it again whenever the notice is raised while it is shown, once a frame.
    void InitializeOn(Notice<>& notice);
};

class EventHub : public PopupModel {
public:
    int CurrentTab() const;
    void GotoTab(int tab);

    void TemplateFilled() override;

protected:
    void ShowCurrentTab();  // for an opening: the tab that was shown last, at first the first

    // For what the window itself shows by the tab. The pages are filled before.
    virtual void OnTabShown() {}

    SelectGroup* tabGroup{};
    std::vector<EventPage*> pages;
    Text *title{}, *textLeftTime{};
    SCENE(PopupModel, tabGroup, pages, title, textLeftTime)

private:
    void OnSelectGroupChanged();
};
