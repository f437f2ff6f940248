#include "battle/field/TickingArea.h"

#include "battle/units/Entity.h"
#include "core/Lists.h"
#include "engine/base/Random.h"

void TickingArea::Begin(Entity* owner, HitPtr hit, Rhythm newRhythm) {
    Bind(owner, std::move(hit));
    rhythm = newRhythm;
    visitors.clear();
}

void TickingArea::Hidden() {
    for (Visitor& visitor : visitors) LetGo(visitor);
    visitors.clear();
}

void TickingArea::Tick() {
    const std::vector<Entity*> inside = Inside();
    std::erase_if(visitors, [](const Visitor& visitor) { return !visitor.unit || visitor.unit->IsDeath(); });
    for (Entity* unit : inside) Welcome(*unit);
    for (Entity* unit : Tracked()) Advance(*unit, Contains(inside, unit));
}

void TickingArea::Welcome(Entity& unit) {
    Visitor* visitor = Find(unit);
    if (!visitor) visitor = &visitors.emplace_back(Visitor{&unit, rhythm.staggered ? Random::Real(0.1, 0.5) : 0});
    Hold(unit, !std::exchange(visitor->held, true));
}

// The visitor is looked up anew, since the strike before this one may have ended the area.
void TickingArea::Advance(Entity& unit, bool inside) {
    Visitor* visitor = Find(unit);
    if (!visitor) return;
    visitor->tick += Clock::gameFrame;
    if (!inside && rhythm.leavers == Leavers::Forgotten) return Forget(unit);
    if (!inside && rhythm.leavers == Leavers::Spared) return LetGo(*visitor);
    if (visitor->tick < rhythm.period - 1e-6) return;
    visitor->tick = 0;
    if (!inside) LetGo(*visitor);
    if (!unit.IsDeath()) Strike(unit);
}

void TickingArea::Strike(Entity& unit) {
    HitInfo hit = _hitInfo->Copy();
    unit.BeHit(hit);
}

void TickingArea::LetGo(Visitor& visitor) {
    if (std::exchange(visitor.held, false) && visitor.unit) Release(*visitor.unit.Get());
}

void TickingArea::Forget(Entity& unit) {
    Visitor* visitor = Find(unit);
    if (!visitor) return;
    LetGo(*visitor);
    visitors.erase(visitors.begin() + (visitor - visitors.data()));
}

TickingArea::Visitor* TickingArea::Find(const Entity& unit) {
    return FindBy(
        visitors, [](const Visitor& visitor) { return visitor.unit.Get(); }, &unit);
}

std::vector<Entity*> TickingArea::Tracked() const {
    std::vector<Entity*> units;
    for (const Visitor& visitor : visitors)
        if (visitor.unit && !visitor.unit->IsDeath()) units.push_back(visitor.unit.Get());
    return units;
}
