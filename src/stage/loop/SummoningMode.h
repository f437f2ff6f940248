// A mode whose monsters step out of portals, and which hears of their deaths.
#pragma once

#include <functional>
#include <string>

#include "stage/loop/Dungeon.h"

class Entity;

class SummoningMode : public Dungeon {
public:
    void Stop() override;  // whoever has not stepped out yet stays away

protected:
    static constexpr double kMonsterPortal = 0.5, kBossPortal = 1;  // their scales

    void Later(double seconds, std::function<void()> step);  // unless the mode stops before
    void OpenPortal(Vec3 place, double scale, std::function<void()> entry);
    void OpenPortalFor(Entity& boss, std::function<void()> entered);  // it exists already, and is hidden until then

    void Watch(Entity& monster);
    virtual void CallBackDeath(Entity& monster) = 0;  // once for each that is watched, while the mode plays

private:
    std::string StepId() const { return "SUMMON" + std::to_string(node->id); }

    std::vector<Ref<Entity>> waitingBosses;  // the debug menu may summon several at once
};
