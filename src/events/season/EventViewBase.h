// A page of one of the festival's windows.
#pragma once

#include "events/shared/EventHub.h"

class SeasonHub;

class EventViewBase : public EventPage {
public:
    virtual void UpdateView() = 0;

protected:
    SeasonHub& Hub() const;
    void RefreshParentUI() const;  // its counters of dice and coins

private:
    void Initialize() final { UpdateView(); }
};
