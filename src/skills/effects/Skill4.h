// One flying sword of the greatsword's ultimate. It flies in from above to its place in a fan over the hero, hunts
// enemies at random by curving and dashing in turns, and flies off when its time is over.
#pragma once

#include "battle/field/Effect.h"
#include "battle/field/Ticket.h"
#include "engine/base/Enum.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Routine.h"

// What outlasts its cast, and is listed by the caster so that a reset of the stage can end it.
class SkillModel : public Effect {
public:
    virtual void RemoveObject();
};

ENUM(eSkill4State, Idle, Target, Around, Straight)  // it strikes unless it is idle

class Skill4 : public SkillModel {
public:
    static int Count();  // of the swords that a cast calls

    void Init(Entity* entity, HitPtr hitInfo, int idx);  // it is a child of its owner already
    void RemoveObject() override;

    void Created() override;
    void EveryFrame() override;

private:
    struct FanPlace {
        Vec2 at;
        double turn;
    };

    void ChooseBlade();
    void FlyIn(int idx);
    void RandomMove();
    void ResetMove(double seconds);
    void SetState(eSkill4State newState);
    Routine Hunt();
    bool FindTarget();
    void Steer();
    void Thrust();
    void FlyOff();
    void OnEnter(Entity& unit);
    Routine HideOnEnterDungeon();

    AtkColl* atkColl{};
    Trail* trail{};
    Picture* sprWeapon{};
    std::vector<Sprite> sprWeaponList;
    double targetSpeed = 9;
    double targetRotateAngle = 550;  // degrees a second
    SCENE(SkillModel, atkColl, trail, sprWeapon, sprWeaponList, targetSpeed, targetRotateAngle)

    Ref<Entity> _entity;
    HitPtr _hitInfo;
    FanPlace home{};
    eSkill4State state{};
    Routine hunting;
    Ticket<Entity> _target;
    bool leaving = false;
    double steered = 0, steerSeconds = 0, thrust = 0;  // of the present curve, and of the dash after it
};
