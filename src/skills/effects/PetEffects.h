// The areas and shots that pets put on the field. The condor's tornado is a `FX_WheelWave` too.
#pragma once

#include "battle/field/TickingArea.h"
#include "engine/scene/Routine.h"

class SoulEntity;

// Forms, strikes once, lingers and fades. It keeps the very hit, so its maker may still change the damage.
class FX_AroundIce : public AreaEffect {
public:
    void Init(SoulEntity* soul, HitPtr hit);

private:
    void Fade(int grade);

    Node *forming{}, *lingering{}, *fading{};
    SCENE(AreaEffect, forming, lingering, fading)
};

// A cloud that poisons, and lowers the defence of those inside by `def`.
class FX_AroundPoison : public TickingArea {
public:
    void Init(Entity* owner, HitPtr hit, const SoulEntity* soul, float def);
    void RemoveObject();
    void EveryFrame() override;

private:
    void Hold(Entity& unit, bool entering) override;
    void Release(Entity& unit) override;

    bool growsIn = false;  // and shrinks at its end; else its template has a beginning of its own
    SCENE(TickingArea, growsIn)

    float _def = 0;
    bool running = false;
};

// Rolls from one opponent to the next. With `cc` it drags along whoever it catches.
class FX_WheelWave : public TickingArea {
public:
    void Init(Entity* owner, HitPtr hit, bool cc, double endTime, std::function<void()> endCallBack = {});
    void EveryFrame() override;

    double speed = 4;  // may be changed after `Init`

private:
    void Hold(Entity& unit, bool entering) override;
    void Release(Entity& unit) override;
    void Strike(Entity& unit) override;
    void End();
    void FindTarget();
    void UpdateMove();

    double moveSpeed = 3;  // of its pull
    SCENE(TickingArea, moveSpeed)

    bool _cc = false, running = false;
    std::vector<Ref<Entity>> _hitList;  // chased since it last ran out of opponents
    Ticket<Entity> _target;
};

// Resizes or retimes all particles of an effect together.
class FX_DurationControll : public Component {
public:
    std::vector<Particles*> ListParticle() const { return node->GetBelow<Particles>(); }
    void SetDuration(double duration, bool isEditStartLifetime, bool isEditDuration) const;
};

// A shot that bounces from enemy to enemy. It ends by itself: when it leaves the field, or after ten seconds.
class FX_SSS_Energy : public Effect {
public:
    void Init(Entity* owner, HitPtr hitInfo, int iter);
    void Stop() { bouncing.Stop(); }

private:
    Routine PingPongProjectile(Ref<Entity> owner, HitPtr hit, int iter);
    void Launch(Entity& owner, HitPtr hit, double angle);

    Routine bouncing;
};
