// The master of the greatsword: a queen bee who only summons, in an arena of fire pits.
#include "battle/field/Positions.h"
#include "battle/field/Projectile.h"
#include "battle/field/ZTEntity.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/hits/CCEntity.h"
#include "battle/units/Enemy.h"
#include "core/NumberText.h"
#include "data/ZTSound.h"
#include "data/spec/SpecDataManager.h"
#include "dungeons/master/MasterDungeonBoss.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "rules/MonsterFormulas.h"

using MasterTrial::OptionOfPhase;

// Burns the hero and the queen's swarm alike.
class Firepit : public Effect {
public:
    void Init() { ApplyDamageAround(); }

private:
    static constexpr float kReach = 2.5;

    Routine ApplyDamageAround() {
        while (true) {
            // The pause comes before the burn, so a unit is not hurt in the moment the pit
            // appears.
            co_await Seconds(0.025);
            // Bosses are spared, which keeps the queen from burning in her own arena, and so are
            // units marked `_ccProtected`.
            for (Entity* unit : ZTEntity::ins->GetTargetsInRange(Place(), kReach))
                if (!unit->_ccProtected && !unit->IsBoss()) Burn(*unit);
            // The hero gets a distance test of its own. Exactly 2.5 away counts as outside.
            if (Distance(Place(), HeroUnit().GetPosition()) < kReach) Burn(HeroUnit());
        }
    }

    static void Burn(Entity& unit) {
        // A hundredth of full health by integer division: 1250 gives 12, and less than 100 gives
        // 0. Only the hero takes it as true damage.
        HitInfo hit{._damage = unit.GetMaxHp() / 100, ._trueDamage = unit.IsHero()};
        unit.BeHit(hit);
    }
};
COMPONENT(Firepit)

class PoisonStingerBee : public Enemy {
    static int Poison() { return SpecDataManager::GetOptionValue("MASTER_POISON_DURATION"); }

    int64_t GetDamage(bool isBaseAttack) const override { return PercentOf(Enemy::GetDamage(isBaseAttack), Poison()); }

    void Attack() override {
        if (_updateLock || !_target || !IsContainsEntity(_target.Get())) return;
        // The poison is attached to the sting, not to the target. `Shoot` may yield no projectile,
        // and then there is nothing to attach it to.
        if (Projectile* sting = Shoot()) sting->SetCCData({eCCType::StingerPoison, Poison(), GetHitInfo(false, false)});
    }
};
COMPONENT(PoisonStingerBee)

// It stands where it was put; the queen lets it hatch.
class HoneyComb : public Enemy {
    void UpdateMove() override {}
};
COMPONENT(HoneyComb)

class MasterBee : public MasterDungeonBoss {
    static constexpr int kFirepits = 5;

    // Sets the queen up and lists her skills for the current phase. Phase 1 has normal bees only,
    // phase 2 adds archers and honeycombs, and phase 3 puts poison bees between those two. The
    // counts are read here, once, and travel in the patterns.
    SkillSequence InitializeSkillSequence() override {
        using enum eEnemySkill;
        _entity->_stats.attack_speed = float(OptionOfPhase("MASTER_BEE_ATTACK_SPEED"));
        fxInvincible->SetActive(false);
        for (int i = 0; i < kFirepits; i++) SpawnFires();

        // The option holds hundredths: 250 becomes a pause of 2.5.
        const double pause = OptionOfPhase("MASTER_BEE_SKILL_INTERVAL") / 100.0;
        SkillSequence all{{Wait, pause}, {SummonNormalBee, pause, OptionOfPhase("MASTER_NORMAL_BEE_SUMMON_COUNT")}};
        if (MasterTrial::Phase() == 1) return all;
        all.push_back({Wait, pause});
        all.push_back({SummonArcherBee, pause, OptionOfPhase("MASTER_ARCHER_BEE_SUMMON_COUNT")});
        if (MasterTrial::Phase() == 3)
            all.push_back({SummonPoisonBee, pause, OptionOfPhase("MASTER_POISON_BEE_SUMMON_COUNT")});
        all.push_back({SummonHoneyComb, pause, OptionOfPhase("MASTER_HONEY_COMB_SUMMON_COUNT")});
        return all;
    }

    void SpawnFires() {
        // Whole-number coordinates around the origin, not around the queen. Nothing compares the
        // places, so two pits may overlap.
        const int index = Random::Within(1, 3), x = Random::Below(-10, 10), y = Random::Below(-10, 10);
        Place<Firepit>(Format("Firepit_{0}", index), {.at = Vec3(x, y)});
    }

    void ExecuteSkill(const SkillPattern& pattern) override {
        const int count = pattern.amount;
        switch (pattern._enemySkillType) {
            case eEnemySkill::SummonNormalBee:
                // The count holds for each of the two kinds, so 3 calls six bees.
                SummonBees(count, "EnemyBeeNormal_1", "NORMAL");
                SummonBees(count, "EnemyBeeNormal_2", "NORMAL");
                break;
            case eEnemySkill::SummonArcherBee:
                SummonBees(count, "EnemyBeeArcher_1", "ARCHER", Behind() * 7);
                break;
            case eEnemySkill::SummonPoisonBee:
                SummonBees(count, "EnemyBeePoison_1", "POISON");
                break;
            case eEnemySkill::SummonHoneyComb:
                // The comb is given the defenders' attack share because its defenders later copy
                // their attack from it.
                for (int i = 0; i < count; i++)
                    Run(SpawnDefenderBee(
                        Summon("EnemyBeeHive_1", "MASTER_HONEY_COMB_HP_PER", "MASTER_DEFENDER_BEE_ATK_PER")));
                break;
            default:
                // Returns at once, so the summoning sound below is kept for the queen's own
                // skills.
                return MasterDungeonBoss::ExecuteSkill(pattern);
        }
        ZTSound::PlaySound("sfx_boss_queenbee_spawnbee");
    }

    // Points from the hero to the queen. With the hero at (0, 0) and the queen at (3, 4) it is
    // (0.6, 0.8), so seven times that puts archers (4.2, 5.6) further on, with the queen in
    // between.
    Vec2 Behind() const { return Vec2(_entity->GetPosition() - HeroUnit().GetPosition()).Unit(); }

    static int64_t Share(int64_t amount, const std::string& option) {
        return PercentOf(amount, SpecDataManager::GetOptionValue(option));
    }

    // `kind` becomes part of two option names: `ARCHER` reads `MASTER_ARCHER_BEE_HP_PER` and
    // `MASTER_ARCHER_BEE_ATK_PER`. A new kind needs both options.
    void SummonBees(int count, std::string_view name, const std::string& kind, Vec2 offset = {}) {
        for (int i = 0; i < count; i++)
            Summon(name, "MASTER_" + kind + "_BEE_HP_PER", "MASTER_" + kind + "_BEE_ATK_PER", offset);
    }

    Entity* Summon(std::string_view name, const std::string& hpOption, const std::string& atkOption, Vec2 offset = {}) {
        // The offset is added before the check, so that the final place is the one checked. Effect
        // and monster share it.
        const Vec3 place = Utils::EndPosCheck(Around(_entity->GetPosition()) + Vec3(offset));
        SpawnFX(place);
        return Utils::CreateMonster(name, Share(_entity->GetMaxHp(), hpOption),
                                    Share(_entity->GetStat().attack_damage, atkOption), place);
    }

    // Hatches one defender at once and another every 5 s while the comb lives. The ticket is asked
    // again after each wait, since the comb may have died or gone in the meantime. A defender's
    // health is a share of the queen's, not of the comb's.
    Routine SpawnDefenderBee(Ticket<Entity> comb) {
        while (comb && !comb->IsDeath()) {
            comb->SetAnimation(eState::Spell_2, false, -1, true);
            Run(Defend(
                Utils::CreateMonster("EnemyBeeDefender_1", Share(_entity->GetMaxHp(), "MASTER_DEFENDER_BEE_HP_PER"),
                                     comb->GetStat().attack_damage, Utils::EndPosCheck(Around(comb->GetPosition())))));
            co_await Seconds(5);
        }
    }

    // The queen cannot be hurt while this bee lives.
    Routine Defend(Ticket<Entity> bee) {
        const auto fallen = [bee] { return !bee || bee->IsDeath(); };
        UpdateInvincible(true);
        // The shield needs the bee's `_ccEntity`, which may not be there right after creation. A
        // bee that falls before then ends the wait too and gets no shield.
        co_await Until([&] { return fallen() || bee->_ccEntity; });
        if (!fallen()) Shield(*bee.Get());
        co_await Until(fallen);
        // Takes back the one count added above, so every `Defend` must reach this line.
        UpdateInvincible(false);
    }

    static void Shield(Entity& bee) {
        const int64_t points = Share(bee.GetMaxHp(), "MASTER_DEFENDER_BEE_SHIELD_PER");
        // The count and the hit info that holds the points are pushed as a pair, one of each.
        bee._ccEntity->PushCnt(eCCType::Shield, 1);
        bee._ccEntity->PushHitInfo(eCCType::Shield,
                                   std::make_shared<HitInfo>(HitInfo{._shield = points, ._shieldCnt = 1}));
    }

    void UpdateInvincible(bool value) {
        if (!_entity->_ccEntity) return;
        // Counted rather than switched: with two defenders the count is 2, and when one falls the
        // remaining 1 still protects the queen.
        if (value) _entity->_ccEntity->PushCnt(eCCType::Invincible, 1);
        else _entity->_ccEntity->PopCnt(eCCType::Invincible, 1);
        // Follows the count and not `value`, so the effect stays on until the last defender has
        // fallen.
        fxInvincible->SetActive(_entity->GetCnt(eCCType::Invincible) > 0);
    }

    Node* fxInvincible{};
    SCENE(MasterDungeonBoss, fxInvincible)
};
COMPONENT(MasterBee)
