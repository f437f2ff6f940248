// The master of the staff: a goat that hides among its clones and sets bear traps.
#include "battle/field/Positions.h"
#include "battle/hits/HitBuilder.h"
#include "data/ZTSound.h"
#include "data/spec/SpecDataManager.h"
#include "dungeons/bossskills/BossSkillEntity.h"
#include "dungeons/master/MasterDungeonBoss.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "rules/MonsterFormulas.h"
#include "rules/SkinSkill.h"

using MasterTrial::OptionOfPhase;

// It snaps whenever the hero steps into it.
class BearTrap : public Effect {
public:
    void Init(int64_t trapDamage) {
        ZTSound::PlaySingleSound("sfx_boss_goat_trap_set");
        damage = trapDamage;
        snap->SetActive(false);
        atkColl->Init(eTeamType::Enemy);
    }

private:
    void Created() override {
        atkColl->OnUnitEnter.Add(this, [this](Entity& unit) {
            // Other units, the goat and its clones among them, walk over the trap without
            // springing it.
            if (unit.IsHero() && !unit.IsDeath()) OnActivated(unit);
        });
    }

    void OnActivated(Entity& hero) {
        HitInfo hit{._damage = damage, ._ccData = {{eCCType::Stun, 2}}};
        // The skin's value is a chance in percent: at 30, draws from 0 to 29 escape and the rest
        // are hit. Sound and snap play either way.
        if (Random::Below(0, 100) >= ValueOf(SkinSkill::EscapesBearTrap)) hero.BeHit(hit);
        ZTSound::PlaySound("sfx_boss_goat_trap_active");
        // Switched off first, so that switching it on is a change even when the last snap is still
        // showing.
        snap->SetActive(false);
        snap->SetActive(true);
    }

    AtkColl* atkColl{};
    Node* snap{};
    SCENE(Effect, atkColl, snap)

    int64_t damage = 0;
};
COMPONENT(BearTrap)

class MasterSheep : public MasterDungeonBoss {
    SkillSequence InitializeSkillSequence() override {
        _entity->spine->SetSkins({"01"});
        _entity->_stats.attack_speed = float(OptionOfPhase("MASTER_COW_ATTACK_SPEED"));  // it has no option of its own

        // Hundredths of a second: 800 gives 8. A circle of phase 1 has two such pauses and later
        // ones four, so 16 or 32 seconds.
        const double pause = OptionOfPhase("MASTER_SHEEP_SKILL_INTERVAL") / 100.0;
        SkillSequence all{{eEnemySkill::Wait, pause},
                          {eEnemySkill::CloningTrick, pause, OptionOfPhase("MASTER_SHEEP_SUMMON_COUNT")}};
        if (MasterTrial::Phase() == 1) return all;
        all.push_back({eEnemySkill::Wait, pause});
        all.push_back({eEnemySkill::BearTrap, pause, OptionOfPhase("MASTER_SHEEP_TRAP_SUMMON_COUNT")});
        return all;
    }

    void ExecuteSkill(const SkillPattern& pattern) override {
        if (pattern._enemySkillType == eEnemySkill::CloningTrick) Run(CloningTrick(pattern.amount));
        else if (pattern._enemySkillType == eEnemySkill::BearTrap) SpawnBearTrap(pattern.amount);
        else MasterDungeonBoss::ExecuteSkill(pattern);
    }

    // `EndPosCheck` comes last, on the finished spot, so a hero near the edge doesn't draw the
    // goat or a trap out of the field.
    static Vec3 NearHero(double least, double most) {
        const Vec2 way = Random::InDisc();
        return Utils::EndPosCheck(HeroUnit().GetPosition() + Vec3(way * Random::Real(least, most)));
    }

    Routine CloningTrick(int summonCount) {
        // Clones of the last trick die first, so the sets don't add up. The tickets of those
        // already gone are empty and passed over.
        for (const auto& clone : std::exchange(clones, {}))
            if (clone) clone->ForceDeath();
        // Not lifted in this step: `PlaySequence` does it once the pattern's pause is over.
        node->Get<BossSkillEntity>()->SetUpdateSkillLock(true);
        Pose(eState::Spell_2);
        ZTSound::PlaySound("sfx_boss_goat_clone_start");
        co_await Seconds(2);

        for (int i = 0; i < summonCount; i++) SummonClone();
        ZTSound::PlaySound("sfx_boss_goat_clone_appear");
        // Nothing waits between the clones' summoning and this jump, so goat and clones turn up in
        // the same frame and the eye can't follow the real one.
        node->SetWorldPosition(NearHero(11, 13));
        Run(Appear(_entity));
    }

    void SummonClone() {
        Entity* clone = Utils::CreateMonster(node->name + "_Clone", _entity->GetMaxHp(),
                                             _entity->GetStat().attack_damage, NearHero(11, 13));
        // Created with the goat's full health, a clone would give itself away by its bar. With 400
        // of 1000 left, it shows 400 of 1000 too; the bar needs a refresh after the direct write.
        clone->_hp = _entity->GetHp();
        clone->RefreshHpBar();
        // The goat itself wears "01", so the skins still tell it from its clones.
        clone->spine->SetSkins({MasterTrial::Phase() == 3 ? "03" : "02"});
        clones.emplace_back(clone);
        Run(Appear(clone));
    }

    // The goat must exist when this is called, but a clone may be gone after the second's wait,
    // hence the test at the end. For the master this also ends the lock that `Pose` set in
    // `CloningTrick`.
    Routine Appear(Ticket<Entity> goat) {
        SpawnFX(goat->GetPosition());
        goat->SetAnimationLock(false);
        goat->SetAnimation(eState::Spell_1, false);
        goat->SetAnimationLock(true);
        co_await Seconds(1);
        if (goat) goat->SetAnimationLock(false);
    }

    void SpawnBearTrap(int count) {
        const int64_t damage =
            PercentOf(_entity->GetStat().attack_damage, SpecDataManager::GetOptionValue("MASTER_SHEEP_TRAP_DAMAGE"));
        // Entered among the hazards, so traps still lying there leave when the battle ends.
        for (int i = 0; i < count; i++) Place<BearTrap>("Boss_Goat_Beartrap", {.at = NearHero(7, 9)}, damage);
    }

    // These are units, not hazards: `EndBattle` leaves them standing, and the next trick or the
    // clearing of the field removes them.
    std::vector<Ticket<Entity>> clones;
};
COMPONENT(MasterSheep)
