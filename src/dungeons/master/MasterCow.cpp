// The master of the bow: a bull that charges, stamps stones loose and leaps. A charge into a pillar stuns it.
#include <algorithm>

#include "battle/field/Motion.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/Warning.h"
#include "battle/hits/HitBuilder.h"
#include "core/Truncate.h"
#include "data/ZTSound.h"
#include "data/spec/SpecDataManager.h"
#include "dungeons/master/MasterDungeonBoss.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "rules/SkinSkill.h"

using MasterTrial::OptionOfPhase;

// A stone from the ceiling. Its mark warns for 0.5 s, the fall takes 0.85 s, and so it strikes
// about 1.35 s after `Init`, hitting whatever is inside at that moment. It is returned after 4 s.
class Cavein : public AreaEffect {
public:
    void Init(Entity* bull) {
        Bind(bull, bull->GetHitInfo(false, false));
        // Done after `Bind`, so that the damage goes into the hit just bound. It is a share of the
        // bull's attack and replaces the hit's own damage.
        _hitInfo->_damage = PercentOf(bull->GetStat().attack_damage, OptionOfPhase("MASTER_COW_STONE_SUMMON_DAMAGE"));
        fx->SetActive(false);
        WarnThenStrike(*range, 0.5, bull, [this] { Fall(); });
        ReturnAfter(4);
    }

private:
    void Fall() {
        fx->SetActive(true);
        Later(0.85, [this] {
            Utils::StartNewEarthQuakeRepeat(1, 0, 0.2, 0.01);
            ZTSound::PlaySound("sfx_boss_bull_cavein");
            StrikeInside();
        });
    }

    Picture* range{};
    Node* fx{};
    SCENE(AreaEffect, range, fx)
};
COMPONENT(Cavein)

// Its rubble keeps its place taken.
class Pillar : public Effect {
public:
    void Init() {
        // The lower a pillar stands, the larger its order: a y of 2 gives -2000, a y of -2 gives
        // 2000.
        look->order = -Truncate<int>(Place().y * 1000);
        look->node->mirrored = Random::Coin();
        SetStanding(true);
        Later(0.2, [] { ZTSound::PlaySingleSound("sfx_boss_bull_cavein"); });
    }
    // The visible node is itself the state; no separate flag has to be kept in step with it.
    bool IsStanding() const { return standing->ActiveSelf(); }
    void BreakPillar() { SetStanding(false); }

private:
    void SetStanding(bool value) {
        standing->SetActive(value);
        rubble->SetActive(!value);
    }

    Flash* look{};
    Node *standing{}, *rubble{};
    SCENE(Effect, look, standing, rubble)
};
COMPONENT(Pillar)

class MasterCow : public MasterDungeonBoss {
    static constexpr double kWindUp = 1, kHornReach = 4.5, kLandingReach = 5;
    // Two rows of three. `SpawnPillar` fills them in this order, and their number limits the
    // pillars of a battle.
    static constexpr Vec2 kPillarSlots[] = {{0, 6.45}, {15, 6.45}, {-15, 6.45}, {0, -8.55}, {15, -8.55}, {-15, -8.55}};

    SkillSequence InitializeSkillSequence() override {
        using enum eEnemySkill;
        _entity->_stats.attack_speed = float(OptionOfPhase("MASTER_COW_ATTACK_SPEED"));
        fxStun->SetActive(false);
        lane->SetActive(false);
        // Must come before any spawning, as the length of the list chooses the next slot.
        pillars.clear();
        // Below phase 3 all six slots are filled at the start. In phase 3 the arena starts empty
        // and the leap brings the pillars.
        if (MasterTrial::Phase() < 3)
            while (SpawnPillar()) continue;

        // Hundredths again: 300 becomes 3.
        const double pause = OptionOfPhase("MASTER_COW_SKILL_INTERVAL") / 100.0;
        SkillSequence all{{Wait, pause},
                          {Rush, pause},
                          {Wait, pause},
                          {SummonStone, pause, OptionOfPhase("MASTER_COW_STONE_SUMMON_COUNT")}};
        // From phase 2 on, the leap follows the stones.
        if (MasterTrial::Phase() > 1) all.insert(all.end(), {{Wait, pause}, {SummonPillar, pause}});
        return all;
    }

    void ExecuteSkill(const SkillPattern& pattern) override {
        switch (pattern._enemySkillType) {
            case eEnemySkill::Rush:
                return Run(Rush());
            case eEnemySkill::SummonStone:
                return Run(SummonStone(pattern.amount));
            case eEnemySkill::SummonPillar:
                return Run(SummonPilar());
            default:
                return MasterDungeonBoss::ExecuteSkill(pattern);
        }
    }

    // Begins every cast of the bull. If `Hold` refuses, the cast is dropped before any pose or
    // sound. After true, the caller owes a `Release`: the charge does it itself, the stamp and the
    // leap through `Land`.
    bool WindUp() {
        if (!Hold()) return false;
        Pose(eState::Ready);
        ZTSound::PlaySound("sfx_boss_bull_ready");
        return true;
    }

    void Land() {
        ZTSound::PlaySound("sfx_boss_bull_landing");
        Relax();
        Release();
    }

    HitPtr HeavyHit(int percent) const {
        const HitPtr hit = HitBuilder(_entity->GetHitInfo(false, false)).KnockBack(6);
        hit->_fontSize = 70;
        hit->_criticalPer = 70;
        // A percentage of the normal hit: 250 turns 1000 into 2500.
        hit->_damage = PercentOf(hit->_damage, percent);
        return hit;
    }

    // ---- The charge

    void EveryFrame() override {
        // While the lane is shown it keeps following the hero; the direction of the charge is
        // settled later, in `MoveToDirection`.
        if (lane->ActiveSelf()) TurnTowards(*lane, HeroUnit().GetPosition());
    }

    Routine Rush() {
        if (!WindUp()) co_return;
        lane->SetActive(true);
        co_await Seconds(kWindUp);
        lane->SetActive(false);
        // Released before the charge starts. From here on the pose `Spell_1` is what keeps the
        // charge going.
        Release();
        Pose(eState::Spell_1, true);
        ZTSound::PlaySound("sfx_boss_bull_rush");
        // With a target already in reach, the headbutt comes at once and no distance is run.
        if (_entity->GetTargetAtkColl()) co_return OnRushSuccess();
        _entity->fxMove->SetActive(true);
        // Kept in a variable so that the same routine can be started and then awaited. The move
        // effect goes off however the charge ends.
        const Routine charge = MoveToDirection();
        Run(charge);
        co_await charge;
        _entity->fxMove->SetActive(false);
    }

    Routine MoveToDirection() {
        const double speed =
            _entity->GetMoveSpeed() * SpecDataManager::GetOptionValue("MASTER_COW_RUSH_SPEED_PER") / 100;
        // Taken once, before the first step, so the charge runs straight and the hero can step
        // aside.
        const Vec2 way = Vec2(HeroUnit().GetPosition() - _entity->GetPosition()).Unit();
        // Any other pose ends the loop, for instance when something else changes the bull's state.
        for (int step = 1; _entity->_state == eState::Spell_1; step++) {
            co_await NextStep;
            // Tested before the hero, so a pillar within reach saves the hero even when both are
            // near enough.
            if (Pillar* pillar = PillarInTheWay()) co_return Run(OnRushFailed(pillar));
            if (DistanceToHero() < kHornReach) co_return OnRushSuccess();
            if (step % 61 == 0) Utils::StartNewEarthQuakeRepeat(0.3, 0, 0.4, 0.05);
            const Vec3 next = _entity->GetPosition() + Vec3(way * (speed * Clock::gameFrame));
            // If `EndPosCheck` would alter the next place, the charge ends and the bull stays
            // where it is.
            if (Utils::EndPosCheck(next) != next) co_return Relax();
            node->SetWorldPosition(next);
        }
    }

    Pillar* PillarInTheWay() const {
        // In phase 1 the pillars stand there but do not stop a charge.
        if (MasterTrial::Phase() == 1) return nullptr;
        Pillar* nearest = nullptr;
        // Starting at the reach lets one comparison find the nearest and rule out the distant: of
        // pillars at 4.0 and 3.2 the second wins, and one at 4.5 is ignored.
        double least = kHornReach;
        for (Pillar* pillar : pillars) {
            const double distance = Distance(pillar->Place(), _entity->GetPosition());
            if (!pillar->IsStanding() || distance >= least) continue;
            nearest = pillar;
            least = distance;
        }
        return nearest;
    }

    void OnRushSuccess() {
        Utils::StartNewEarthQuakeRepeat(0.5, 0, 0.8, 0.05);
        Pose(eState::Spell_1_Success);
        ShowEffect("FX_BossBull_Headbutt", {.at = HeroUnit().GetPosition() + Vec3(0, 1)});
        const HitPtr hit = HeavyHit(250);
        // With a resistance of 30, a draw of 30 or more stuns and a lower one does not. The
        // builder works on the same hit, so the stun must be added before `BeHit`.
        if (Random::Below(0, 100) >= ValueOf(SkinSkill::ResistsRushStun)) HitBuilder(hit).Inflict(eCCType::Stun, 2);
        HeroUnit().BeHit(*hit);
    }

    Routine OnRushFailed(Pillar* pillar) {
        Utils::StartNewEarthQuakeRepeat(0.5, 0, 0.8, 0.05);
        fxStun->SetActive(true);
        Pose(eState::Spell_1_Fail, true);
        // Keeps the bull in place through the stun; it has to be undone after the wait below.
        _entity->_moveLock = true;
        // Rubble no longer counts as standing, so this pillar cannot stop another charge.
        pillar->BreakPillar();
        ZTSound::PlaySound("sfx_boss_bull_rush_fail");
        co_await Seconds(OptionOfPhase("MASTER_COW_STUN_DURATION") / 100.0);
        _entity->_moveLock = false;
        fxStun->SetActive(false);
        Relax();
    }

    // ---- The stamp and the leap

    Routine SummonStone(int summonCount) {
        if (!WindUp()) co_return;
        co_await Seconds(kWindUp);
        Pose(eState::Spell_2);
        co_await Seconds(0.6);
        Utils::StartNewEarthQuakeRepeat(0.8, 0, 0.7, 0.06);
        // Frees the bull before the stones come, so it can move on while they are still falling.
        Land();
        for (int i = 0; i < summonCount; i++) {
            // The hero's position is read anew for each stone, so the stones follow a hero who
            // runs, up to 4 off on either axis.
            const Vec3 aside{Random::Real(-4, 4), Random::Real(-4, 4)};
            Place<Cavein>("Boss_Bull_Cavein", {.at = HeroUnit().GetPosition() + aside}, _entity);
            co_await Seconds(0.35);
        }
    }

    Routine SummonPilar() {
        constexpr double kHalfLeap = 0.5665;
        if (!WindUp()) co_return;
        co_await Seconds(kWindUp);
        Pose(eState::Spell_3);
        co_await Seconds(kHalfLeap);
        // Marks the place the bull is about to land on; the hero has the second half of the leap,
        // 0.5665 s, to get away.
        ShowEffect("Boss_Bull_JumpMark", {.at = HeroUnit().GetPosition()});
        MoveWorldTo(node, HeroUnit().GetPosition(), kHalfLeap).Curve(Ease::Linear);
        co_await Seconds(kHalfLeap);
        // Measured at the landing, and a distance of exactly 5 is a miss.
        if (DistanceToHero() < kLandingReach) HeroUnit().BeHit(*HeavyHit(OptionOfPhase("MASTER_COW_JUMP_DAMAGE")));
        ShowEffect("Boss_Bull_JumpAttack", {.at = _entity->GetPosition()});
        Utils::StartNewEarthQuakeRepeat(1, 0, 1, 0.06);
        Land();
        // Up to three pillars, 0.15 s apart, and fewer once the slots run out.
        for (int i = 0; i < 3 && SpawnPillar(); i++) co_await Seconds(0.15);
    }

    bool SpawnPillar() {
        // Broken pillars stay in the list, so their slots are not filled again in this battle.
        if (pillars.size() == std::size(kPillarSlots)) return false;
        // The length before the push is the index of the next free slot: with two pillars placed,
        // the third goes to slot 2.
        pillars.push_back(Place<Pillar>("Boss_Bull_Pillars", {.at = Vec3(kPillarSlots[pillars.size()])}));
        return true;
    }

    Node *fxStun{}, *lane{};  // the lane shows where it is about to charge
    SCENE(MasterDungeonBoss, fxStun, lane)

    std::vector<Pillar*> pillars;  // of this battle, by slot
};
COMPONENT(MasterCow)
