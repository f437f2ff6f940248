// The master of the dagger: a condor whose tornado follows the hero. It lays eggs, blows a storm and closes a ring.
#include <cmath>

#include "battle/field/ScreenEffects.h"
#include "battle/units/Enemy.h"
#include "data/ZTSound.h"
#include "data/spec/SpecDataManager.h"
#include "dungeons/master/MasterDungeonBoss.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "rules/MonsterFormulas.h"
#include "skills/effects/PetEffects.h"
#include "stage/loop/Gimmick.h"

using MasterTrial::OptionOfPhase;

// It stands where it was laid; the condor sees to its burst.
class CondorEgg : public Enemy {
    void UpdateMove() override {}
};
COMPONENT(CondorEgg)

// Slows the hero to a fifth for as long as it is shown.
class CondorWind : public Effect {
public:
    void Init(double duration, bool left) {
        node->mirrored = left;
        hero = &HeroUnit();
        // The entry is an amount, not a factor: at a speed of 5 it is 4, which leaves 1. It is
        // fixed when the wind starts.
        hero->_slowDic.emplace(kSlowEntry, 0.8f * hero->GetMoveSpeed());
        ReturnAfter(duration);
    }

private:
    static constexpr char kSlowEntry[] = "BossMaster3";

    void EveryFrame() override { node->SetWorldPosition(HeroUnit().GetPosition()); }
    // The slow is lifted here and not by a timer, so it also ends when the wind is returned before
    // its duration is over.
    void Hidden() override {
        if (hero) hero->_slowDic.erase(kSlowEntry);
    }

    Ref<Entity> hero;
};
COMPONENT(CondorWind)

// A ring that closes, and hurts the hero outside it.
class MagneticField : public Effect {
public:
    void Init(Entity* condor, double duration) {
        node->scale = {5, 5, 1};
        // The radius shrinks evenly from 5 * 10 = 50 to 0.5 * 10 = 5. Halfway through, the scale
        // is 2.75 and the radius 27.5.
        ScaleTo(node, 0.5, duration).Curve(Ease::Linear);
        // The closed ring stays for three more seconds at its smallest and goes on hurting.
        ReturnAfter(duration + 3);
        ApplyDamage(condor);
    }

private:
    static constexpr double kRadius = 10;  // at scale 1

    Routine ApplyDamage(Ticket<Entity> condor) {
        // The ticket is tested on each round because the condor may die or leave the field between
        // two checks.
        while (condor && !condor->IsDeath()) {
            // Reads the scale anew each time, so the border that hurts is the one the shrinking
            // ring has reached.
            if (Distance(Place(), HeroUnit().GetPosition()) > node->scale.x * kRadius) {
                const HitPtr hit = condor->GetHitInfo(false, false);
                hit->_damage = PercentOf(hit->_damage, OptionOfPhase("MASTER_CONDOR_MAGNETIC_FIELD_DAMAGE"));
                HeroUnit().BeHit(*hit);
            }
            // Four checks a second: a hero who stays outside for two seconds takes about eight
            // hits.
            co_await Seconds(0.25);
        }
    }
};
COMPONENT(MagneticField)

class MasterGriffin : public MasterDungeonBoss {
    static constexpr int kEggs = 4;
    // Four eggs at gaps of 0.75 fall at 0, 0.75, 1.5 and 2.25 seconds, within the flight of 3.
    // More eggs or a longer gap would have the last ones laid after landing.
    static constexpr double kFlight = 3, kEggGap = 0.75, kEggFuse = 7, kEggReach = 4;

    SkillSequence InitializeSkillSequence() override {
        using enum eEnemySkill;
        SpawnTornado();
        _entity->_stats.attack_speed = float(OptionOfPhase("MASTER_CONDOR_ATTACK_SPEED"));

        // The option is in hundredths of a second: 600 gives pauses of 6 seconds, and 2 after the
        // eggs. The third value of a pattern is a number of eggs or a duration in seconds.
        const double pause = OptionOfPhase("MASTER_CONDOR_SKILL_INTERVAL") / 100.0;
        SkillSequence all{{Wait, pause},
                          {SummonEggs, pause / 3, kEggs},
                          {WindStorm, pause, OptionOfPhase("MASTER_CONDOR_WIND_STORM_DURATION")},
                          {Wait, pause}};
        // Phase 1 ends its circle here; later phases add the closing ring and another wait.
        if (MasterTrial::Phase() == 1) return all;
        all.push_back({SummonMagneticField, pause, OptionOfPhase("MASTER_CONDOR_MAGNETIC_FIELD_DURATION")});
        all.push_back({Wait, pause});
        return all;
    }

    void SpawnTornado() {
        // The tornado's damage is the condor's attack at the start of the battle. `Place` enters
        // it among the hazards, so it leaves with them.
        const auto hit = std::make_shared<HitInfo>(HitInfo{._damage = _entity->GetStat().attack_damage});
        Place<FX_WheelWave>("Boss_Condor_Tornado", {.at = HeroUnit().GetPosition()}, _entity, hit, false, 9999)->speed =
            1;
    }

    void ExecuteSkill(const SkillPattern& pattern) override {
        switch (pattern._enemySkillType) {
            case eEnemySkill::SummonEggs:
                return Run(SummonEggs(pattern.amount));
            case eEnemySkill::WindStorm:
                // Both winds share the wind-up in `BeatWings`; the member pointer says which one
                // follows it.
                return Run(BeatWings(&MasterGriffin::WindStorm, pattern.amount));
            case eEnemySkill::SummonMagneticField:
                return Run(BeatWings(&MasterGriffin::SummonMagneticField, pattern.amount));
            default:
                return MasterDungeonBoss::ExecuteSkill(pattern);
        }
    }

    // ---- The eggs

    Routine SummonEggs(int summonCount) {
        Pose(eState::Move, true);
        _entity->ForceMoveEnd();
        // Keeps the unit's own update from steering against the tween that carries it. Both flags
        // are lowered together after the flight.
        _entity->_updateLock = _entity->_ccProtected = true;
        // It crosses to the other half: from x = 4 it flies to -15, from x = -4 or exactly 0 to
        // 15.
        const Vec3 goal(_entity->GetPosition().x > 0 ? -15 : 15, Random::Within(-4, 5));
        _entity->UpdateTargetLook(goal);
        MoveWorldTo(node, goal, kFlight).Curve(Ease::Linear);
        ZTSound::PlaySound("sfx_boss_condor_egg_appear");
        // Laying runs as a step of its own, so the eggs drop along the path while this step waits
        // out the flight.
        Run(LayEggs(summonCount));
        co_await Seconds(kFlight);
        _entity->_updateLock = _entity->_ccProtected = false;
        Relax();
    }

    Routine LayEggs(int count) {
        // Health follows the hero's attack, so an egg takes about as many blows from a strong hero
        // as from a weak one: at an attack of 200 and 500 percent it has 1000, five blows of 200.
        // The damage follows the condor's attack instead.
        const int64_t hp =
            PercentOf(HeroUnit().GetStat().attack_damage, SpecDataManager::GetOptionValue("MASTER_CONDOR_EGG_HP_PER"));
        const int64_t damage =
            PercentOf(_entity->GetStat().attack_damage, SpecDataManager::GetOptionValue("MASTER_CONDOR_EGG_ATK_PER"));
        for (int i = 0; i < count; i++) {
            const Vec3 place = _entity->GetPosition() + Vec3{Random::Real(-0.25, 0.25), Random::Real(-0.25, 0.25)};
            SpawnFX(place);
            // Health is at least 1, since the percentage can cut a small attack down to 0. Each
            // egg gets its own `Brood` step, so their fuses overlap.
            Run(Brood(Utils::CreateMonster("EnemyCondorEgg_1", std::max<int64_t>(hp, 1), damage, place)));
            co_await Seconds(kEggGap);
        }
    }

    // An egg that is broken in time drops a charm; any other bursts.
    Routine Brood(Ticket<Entity> egg) {
        const auto broken = [egg] { return !egg || egg->IsDeath(); };
        // The fuse runs 7.2 seconds from this egg's own laying, so the fourth egg, laid at 2.25,
        // bursts at about 9.45 after the first.
        const double burstTime = Clock::game + kEggFuse + 0.2;
        ZTSound::PlaySound("sfx_boss_condor_egg_fail");
        co_await Until([&] { return broken() || Clock::game >= burstTime; });
        // Three outcomes: an egg that has left the field gives nothing, a living one bursts, and a
        // dead one goes on to drop its charm.
        if (!egg) co_return;
        if (!broken()) co_return Burst(*egg.Get());
        ZTSound::PlaySound("sfx_boss_condor_egg_success");
        Gimmick::Drop(Random::Within(1, 4), 1.11, egg->GetPosition());
    }

    static void Burst(Entity& egg) {
        Utils::StartNewEarthQuakeRepeat(0.7, 0, 0.6, 0.06);
        ShowEffect("Boss_Condor_EggBurst", {.at = egg.GetPosition()});
        // A hero exactly 4 away is still hit.
        if (Distance(egg.GetPosition(), HeroUnit().GetPosition()) <= kEggReach) {
            const HitPtr hit = egg.GetHitInfo(false, false);
            hit->_damage = egg.GetStat().attack_damage;
            HeroUnit().BeHit(*hit);
        }
        // Comes last, as the position and the hit are read from the egg. `Brood` has ended with
        // this call, so the forced death earns no charm.
        egg.ForceDeath();
    }

    // ---- The winds

    Routine BeatWings(void (MasterGriffin::*raise)(double), double duration) {
        // If another step already holds the condor, this wind is dropped, not put off; the
        // sequence goes on regardless.
        if (!Hold()) co_return;
        Pose(eState::Spell_1, true);
        ZTSound::PlaySound("sfx_boss_condor_tornado");
        co_await Seconds(2.3);
        // Hold and pose end before the wind is raised, so the condor moves and fights on while it
        // blows.
        Release();
        Relax();
        (this->*raise)(duration);
    }

    void WindStorm(double duration) {
        const Vec3 hero = HeroUnit().GetPosition();
        // Mirrored when the condor is to the hero's right: a condor at x = 8 and a hero at x = 3
        // give true.
        Place<CondorWind>("Boss_Condor_Wind", {.at = hero}, duration, _entity->GetPosition().x > hero.x);
        ZTSound::PlaySound("sfx_boss_condor_squall");
    }

    void SummonMagneticField(double duration) {
        ZTSound::PlaySound("sfx_boss_condor_magneticfield");
        // The ring is centred where the condor stands after the wind-up, and doesn't follow it
        // later.
        Place<MagneticField>("Boss_Condor_Border", {.at = _entity->GetPosition()}, _entity, duration);
    }
};
COMPONENT(MasterGriffin)
