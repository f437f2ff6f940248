#include "stage/loop/SummoningMode.h"

#include "battle/field/Effect.h"
#include "battle/field/ZTMonsterPool.h"
#include "battle/units/Entity.h"
#include "engine/scene/Tween.h"
#include "stage/scenery/Follower.h"

void SummoningMode::Stop() {
    Dungeon::Stop();
    Tweens::Kill(StepId());
    Follower::Await(nullptr);
    for (const Ref<Entity>& boss : std::exchange(waitingBosses, {}))
        if (boss) ZTMonsterPool::PushToPool(boss->node);
}

void SummoningMode::Later(double seconds, std::function<void()> step) {
    After(seconds, std::move(step)).For(this).Id(StepId());
}

void SummoningMode::OpenPortal(Vec3 place, double scale, std::function<void()> entry) {
    ShowEffect("FXReturn", {.at = place, .scale = scale});
    Later(1, std::move(entry));
}

void SummoningMode::OpenPortalFor(Entity& boss, std::function<void()> entered) {
    boss.node->SetActive(false);
    Follower::Await(boss.node);
    waitingBosses.emplace_back(&boss);
    OpenPortal(boss.GetPosition(), kBossPortal, [this, entered = std::move(entered)] {
        Entity& waiting = *waitingBosses.front();
        waitingBosses.erase(waitingBosses.begin());
        Watch(waiting);
        waiting.node->SetActive(true);
        Follower::Await(nullptr);
        entered();
    });
}

// A monster keeps its listeners through the pool, so this one takes itself off whatever the mode does by then.
void SummoningMode::Watch(Entity& monster) {
    monster.CallBackDeath.Remove(this);
    monster.CallBackDeath.Add(this, [this](Entity& unit) {
        unit.CallBackDeath.Remove(this);
        if (play) CallBackDeath(unit);
    });
}
