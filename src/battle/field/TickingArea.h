// An area that strikes the units in it again and again, each by a clock of its own, and may do something to them for
// as long as they stay. Whatever it does to a unit it undoes when it ends.
#pragma once

#include "battle/field/Effect.h"
#include "battle/field/Ticket.h"

class TickingArea : public AreaEffect {
public:
    void Hidden() override;

protected:
    enum class Leavers {
        Forgotten,  // who comes back begins anew
        Spared,     // the clock runs on, and strikes when the unit is back
        Pursued,    // struck wherever they are, and released at the first strike outside
    };
    struct Rhythm {
        double period = 1;
        bool staggered = false;  // clocks begin at random, so that a crowd is not struck all at once
        Leavers leavers = Leavers::Forgotten;
    };

    void Begin(Entity* owner, HitPtr hit, Rhythm rhythm);
    void Tick();  // each frame while it works
    void Forget(Entity& unit);
    std::vector<Entity*> Tracked() const;  // the living

    virtual void Hold(Entity&, bool /*entering*/) {}  // each frame, for everybody inside
    virtual void Release(Entity&) {}
    virtual void Strike(Entity& unit);  // with a copy of its hit

private:
    struct Visitor {
        Ticket<Entity> unit;
        double tick = 0;
        bool held = false;
    };
    Visitor* Find(const Entity& unit);
    void Welcome(Entity& unit);
    void Advance(Entity& unit, bool inside);
    void LetGo(Visitor& visitor);

    Rhythm rhythm;
    std::vector<Visitor> visitors;
};
