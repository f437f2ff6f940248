// The festival's window, in the pictures and words of whichever event runs: docs/festival.md.
#pragma once

#include "events/season/SeasonHub.h"

class PopupSeasonEvent : public SeasonHub {
public:
    static void OpenExchange(int weaponClass, int part);
    static void Announce();  // opens the alert in the next free moment, once for each event

private:
    bool HostsTheEvent() const override;
    void InitData() override;
    void OnTabShown() override;
    void EveryFrame() override;

    Text* textEventInfoDesc{};
    Node *goDimmed{}, *goPackageNewIcon{};
    SCENE(SeasonHub, textEventInfoDesc, goDimmed, goPackageNewIcon)

    int32_t shownEvent = 0;
    bool shownInGrace = false;
};
