// What makes a monster a master: it plays the patterns of its phase in a circle, with a pause after each. The unit
// goes on fighting like any other meanwhile.
#pragma once

#include <string>
#include <vector>

#include "battle/field/Effect.h"
#include "battle/field/Ticket.h"
#include "battle/units/Entity.h"
#include "dungeons/model/MasterTrial.h"
#include "engine/base/Random.h"

ENUM(eEnemySkill, Wait, CloningTrick, SummonHalfClone, RecoverableBarrier, Rush, SummonStone, SummonPillar,
     SummonNormalBee, SummonArcherBee, SummonPoisonBee, SummonHoneyComb, SummonEggs, SummonMagneticField, WindStorm,
     BearTrap)

struct SkillPattern {
    eEnemySkill _enemySkillType{};
    double duration = 0;     // of the pause after it; 0 ends the sequence for good
    int amount = 0;          // a count or seconds, by kind
    double durationMax = 0;  // above `duration`: the pause is drawn between the two

    double GetDuration() const { return durationMax > duration ? Random::Real(duration, durationMax) : duration; }
};
using SkillSequence = std::vector<SkillPattern>;

int64_t PercentOf(int64_t amount, int percent);
Entity& HeroUnit();

class MasterDungeonBoss : public Component {
public:
    void OnStartBattle();
    void EndBattle();  // its steps end, and its hazards leave the field
    Entity& Unit() const { return *_entity; }

    void Created() override { _entity = node->Get<Entity>(); }
    void Hidden() override { EndBattle(); }

protected:
    virtual SkillSequence InitializeSkillSequence() = 0;  // of the run's phase; also prepares unit and arena
    virtual void ExecuteSkill(const SkillPattern& pattern);

    // ---- For the steps
    void Run(Routine step);  // until the battle ends
    template <class T, class... Args>
    T* Place(std::string_view hazard, const Placing& placing, Args&&... args) {
        T* placed = StartEffect<T>(hazard, placing, std::forward<Args>(args)...);
        hazards.emplace_back(placed);
        return placed;
    }
    void Pose(eState state, bool loop = false);  // and keeps it until `Relax`
    void Relax();
    bool Hold();  // it stands still until `Release`; false: an earlier step still holds it
    void Release();
    double DistanceToHero() const;
    static Vec3 Around(Vec3 place);
    static void SpawnFX(Vec3 place);

    Entity* _entity = nullptr;

private:
    Routine PlaySequence(SkillSequence sequence);
    void SummonHalfClone(int summonCount);
    void RecoverableBarrier();
    void OnEnemyDead();

    std::string deathSound;
    SCENE(Component, deathSound)

    std::vector<Routine> steps;
    std::vector<Ticket<Effect>> hazards;
};
