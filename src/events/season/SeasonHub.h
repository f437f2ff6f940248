// What the festival's windows share: four tabs, the counters of dice and coins, and a lock for the time of a throw.
// The template events/SeasonFrame.
#pragma once

#include "events/shared/EventHub.h"

enum class eEventMenuType { GAME = 1, QUEST, PACKAGE, EXCHANGE };

class SeasonHub : public EventHub {
public:
    inline static Ref<SeasonHub> Ins;  // the one that was opened last
    static SeasonHub* Opened();        // or null

    void GotoView(eEventMenuType type) { GotoTab(int(type)); }
    void GotoExchangeTab(int weaponID, int typeID);
    template <class Page>
    Page* GetEventView() const;  // null: it has no such page

    virtual void RefreshUI();    // after dice or coins were gained or spent
    virtual void CheatDouble();  // for the debug menu: only the message of a forward tile
    void ShowHideLock(bool isShow) { btnLock->SetActive(isShow); }

    // ---- The die that a double gives back flies to the counter
    static Node* DiceIcon() { return Ins ? Ins->trDiceIcon : nullptr; }
    static void DoubleDiceFlyComplete();

protected:
    void OnOpened() override;
    void OnTabShown() override;

    virtual bool HostsTheEvent() const = 0;  // else it closes
    virtual void InitData();
    bool CloseWithoutEvent();
    bool IsOnTab(eEventMenuType type) const { return CurrentTab() == int(type); }

    Node *goUserDice{}, *goUserEventCoin{}, *trDiceIcon{}, *btnLock{};
    Text *textUserDice{}, *textUserEventCoin{};
    Particles* diceGoal{};
    SCENE(EventHub, goUserDice, goUserEventCoin, trDiceIcon, btnLock, textUserDice, textUserEventCoin, diceGoal)

private:
    void RefreshDiceUI();
};

template <class Page>
Page* SeasonHub::GetEventView() const {
    for (EventPage* page : pages)
        if (auto* wanted = dynamic_cast<Page*>(page)) return wanted;
    return nullptr;
}
