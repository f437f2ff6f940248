// An equipped pet beside the hero. It is no unit: it floats after its slot, and acts through the hero whenever its
// trigger has filled. What it does then is its species' own; an SSS pet has an element's skill besides.
#pragma once

#include <memory>
#include <vector>

#include "battle/hits/HitInfo.h"
#include "engine/scene/Routine.h"
#include "engine/world/Visual.h"
#include "pets/model/PetSpecs.h"

class CCEntity;
class HeroEntity;
class PetElementBase;

class SoulEntity : public Component {
public:
    SoulEntity();
    ~SoulEntity() override;

    void OnRefresh();  // takes up its grade and its element
    Vec3 SpritePosition() const { return tsSpr->node->WorldPosition(); }
    Vec3 NearSprite() const;  // where a shot begins

    // ---- The element's timers. Each replaces its earlier run.
    void StartCoolTime(float seconds);
    void StartNotDamagedSec(float seconds);

    void Created() override;
    void FirstFrame() override;
    void EveryFrame() override;
    void Shown() override { OnRefresh(); }
    void Hidden() override { _actionCnt = 0; }

    int petId = 0;
    Color numbers;  // of the damage that it deals
    Picture* tsSpr{};
    SCENE(Component, petId, numbers, tsSpr)

    int _petGrade = 0, _elementType = 0;
    Ref<HeroEntity> _entity;
    std::vector<const PetAbilitySpecData*> _spec;  // by grade, from C; empty until the game is initialised
    Ref<Node> _tsTarget;                           // what it follows

protected:
    enum Grade { C = 1, B, A, S, SS };

    virtual void OnAction();  // only while it is equipped; the base shows that the pet acts
    virtual void OnWaveEnd() { _actionCnt = 0; }
    virtual void Refreshed() {}

    // ---- Its numbers
    const PetAbilitySpecData& Row(Grade grade) const { return *_spec.at(size_t(grade - 1)); }
    int From(Grade grade) const { return _petGrade >= grade ? Row(grade).n_value_1 : 0; }  // 0 below that grade
    int Power() const { return From(C) + From(SS); }                                       // percent
    double Reach() const { return 1 + From(A) / 100.0; }
    void ShortenThreshold();

    HitPtr HeroHit(int percent) const;
    CCEntity* HeroHolder() const;  // null: the hero is not on the field yet

    float _actionDelay = 0;  // the trigger's threshold

private:
    enum class Trigger { CoolTime = 1, WaveStart, HeroSkill, HeroAttack, HeroHit };

    void SetUp();
    bool Has(Trigger trigger) const { return Row(C).condition == int(trigger); }
    void Count(Trigger trigger, float amount = 1);
    void CheckAction();
    void OnWaveStart();
    void Wander();
    void SpriteSetting();

    void SetElement();
    bool ElementWaitsFor(ePetElemCondition condition) const;
    void OnWaveStartForElem();
    Routine ActElementEvery(double seconds, double firstWait);
    Routine ActElementAfterSpawning(int tries);

    float _actionCnt = 0;  // seconds or events
    Ref<Node> _goGradeFx;
    std::unique_ptr<PetElementBase> element;
    Routine elementTimer;  // an element has one condition, and so at most one timer
};
