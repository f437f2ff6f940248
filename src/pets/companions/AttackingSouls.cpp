// The pets that harm enemies. SoulN belongs to the species N; names and colours stand in pets/Souls.xml.
#include "battle/field/ColliderAttack.h"
#include "battle/field/HeroArrowProjectile.h"
#include "battle/field/Positions.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/ZTEntity.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/hits/CCEntity.h"
#include "battle/hits/HitBuilder.h"
#include "battle/units/HeroEntity.h"
#include "core/NumberText.h"
#include "data/ZTSound.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "pets/companions/SoulEntity.h"
#include "skills/effects/PetEffects.h"

// ---- Bursts of piercing shots at the hero's target

class ShootingSoul : public SoulEntity {
public:
    std::string shot;
    SCENE(SoulEntity, shot)

protected:
    virtual int Shots() const = 0;
    virtual void Shoot(HeroArrowProjectile& arrow, Vec3 aim) = 0;

private:
    // Without a target nothing is shown or shot, but CheckAction empties the count all the same,
    // so the trigger must fill anew.
    void OnAction() override {
        if (!_entity->_target) return;
        SoulEntity::OnAction();
        // The shots follow each other by a tenth of a second: three leave after 0, 0.1 and 0.2.
        for (int i = 0; i < Shots(); i++) After(i * 0.1, [this] { ShootOnce(); }).For(this);
    }
    void ShootOnce() {
        // Tested again for each shot, as the pet may have been hidden or the target lost since the
        // burst began.
        if (!Active() || !_entity->_target) return;
        auto* arrow = ZTObjectPool::Take<HeroArrowProjectile>(shot, SpritePosition());
        if (!arrow) return;
        Shoot(*arrow, _entity->_target->GetCenterPos());
        arrow->_isSpear = true;
        ZTSound::PlaySingleSound("sfx_soul_arrow");
    }
};

class Soul1 : public ShootingSoul {
    void Refreshed() override { ShortenThreshold(); }
    // The base number comes from the B row at every grade, and SS adds its own. With 3 and 2 that
    // is three shots below SS and five at SS.
    int Shots() const override { return int(Row(B).condition_value) + From(SS); }
    void Shoot(HeroArrowProjectile& arrow, Vec3 aim) override {
        arrow.node->SetWorldPosition(NearSprite());
        // The angle is taken from the sprite's own place, not from the shifted start, so shots at
        // an unmoved target fly side by side and do not converge on one point. The SS value is
        // already spent on the number of shots; hence From(C) and not Power().
        arrow.InitArrow(_entity.Get(), HeroHit(From(C)), Utils::GetZangleFromTwoPosition(SpritePosition(), aim));
        arrow.speed = 38;
    }
};

class Soul8 : public ShootingSoul {
    int Shots() const override { return 1 + From(A) + From(SS); }
    void Shoot(HeroArrowProjectile& arrow, Vec3 aim) override {
        arrow.InitGuidShot(_entity.Get(), HeroHit(From(C)), aim);
        arrow.speed = 45;
        arrow._homingAngle = 800;
    }
};

class Soul11 : public ShootingSoul {
    // SS adds no shot here; it raises the damage through Power().
    int Shots() const override { return 1 + From(A); }
    void Shoot(HeroArrowProjectile& arrow, Vec3 aim) override {
        arrow.InitGuidShot(_entity.Get(), HeroHit(Power()), aim);
        arrow.speed = 38;
    }
};

// ---- A strike on all around the hero, who wears an aura meanwhile

class AuraSoul : public SoulEntity {
public:
    void Hidden() override {
        SoulEntity::Hidden();
        // The aura belongs to the hero and would outlast the pet. The hero may still be missing if
        // the pet is hidden before SetUp.
        if (_entity) Aura().SetActive(false);
    }

protected:
    virtual Node& Aura() const = 0;

private:
    void Refreshed() override {
        Aura().SetActive(true);
        // A From(A) of 20 gives a scale of 1.2; below A it is 1.
        Aura().scale = Vec3(1, 1, 1) * Reach();
    }
    void OnAction() override {
        ColliderAttack::CreateColliderAt(_entity->GetCenterPos(), _entity.Get(), HeroHit(Power()), {.collSize = 4});
        Utils::CreateFxAt(Format("FX_Soul{0}_Wave", petId), _entity->GetCenterPos());
    }
};

class Soul3 : public AuraSoul {
    Node& Aura() const override { return *_entity->goPetFx3; }
};

class Soul13 : public AuraSoul {
    Node& Aura() const override { return *_entity->goPetFx13; }
};

// ---- Lobbed shots that leave something on the nearest enemies

class LobbingSoul : public SoulEntity {
public:
    std::string shot;
    SCENE(SoulEntity, shot)

protected:
    // Called on arrival, for an enemy that still lives and has a CCEntity, while the pet is
    // active.
    virtual void Land(CCEntity& holder, HitPtr hit) = 0;

private:
    void OnAction() override {
        if (!_entity->_target) return;
        SoulEntity::OnAction();
        std::vector<Ref<Entity>> picked;
        // Each round takes the nearest living enemy not yet picked. With a From(A) of 2 up to
        // three are chosen, fewer if no more are found. The hero's target only decides whether the
        // pet acts at all.
        while (std::ssize(picked) < 1 + From(A)) {
            Entity* nearest = NearestLiving(ZTEntity::ins->_enemyTeamList, node->WorldPosition(), -1, picked);
            if (!nearest) break;
            picked.emplace_back(nearest);
            Lob(nearest);
        }
    }
    void Lob(Ticket<Entity> target) {
        Node* flying = ZTObjectPool::PopFromPool(shot);
        if (!flying) return;
        flying->SetWorldPosition(SpritePosition());
        flying->SetActive(true);
        const auto lives = [target] { return target && !target->IsDeath(); };
        const auto watch = [=] {
            if (lives()) return;
            // Stopped first, so that no tween still moves the node once the pool has handed it out
            // again.
            Tweens::KillAll(flying);
            ZTObjectPool::PushToPool(flying);
        };
        const auto arrive = [=, this] {
            // The node goes back in any case; only the effect depends on the pet and the enemy.
            ZTObjectPool::PushToPool(flying);
            if (Active() && lives() && target->_ccEntity) Land(*target->_ccEntity, HeroHit(Power()));
        };
        // The goal is fixed at the throw, so the shot does not follow a moving enemy, yet Land
        // still applies to that enemy.
        JumpTo(flying, target->GetHpPosition(), 3, 0.65).Curve(Ease::Linear).OnUpdate(watch).OnEnd(arrive).For(this);
    }
};

class Soul4 : public LobbingSoul {
    void Land(CCEntity& holder, HitPtr hit) override {
        hit->_fontSize = 70;
        // Read from the B row at every grade, C included.
        holder.PushCnt(eCCType::DeathBoom, Row(B).n_value_1);
        holder.PushHitInfo(eCCType::DeathBoom, hit);
        ZTSound::PlaySingleSound("sfx_soul_deathboom_1");
    }
};

class Soul6 : public LobbingSoul {
    void Land(CCEntity& holder, HitPtr hit) override {
        holder.PushCnt(eCCType::PoisonDot, 5);
        holder.PushHitInfo(eCCType::PoisonDot, hit);
    }
};

// ---- Areas under an enemy

class PoisoningSoul : public SoulEntity {
protected:
    void Poison(std::string_view cloudName, int percent, float defenceDecrease) {
        if (!_entity->_target) return;
        SoulEntity::OnAction();
        auto* cloud = ZTObjectPool::Take<FX_AroundPoison>(cloudName, _entity->_target->GetPosition());
        if (!cloud) return;
        cloud->node->scale = Vec3(1, 1, 1) * Reach();
        cloud->node->SetActive(true);
        cloud->Init(_entity.Get(), HeroHit(percent), this, defenceDecrease);
    }
};

class Soul7 : public PoisoningSoul {
    void OnAction() override { Poison("FX_AroundPoison1", Power(), 0); }
};

class Soul9 : public PoisoningSoul {
    // An SS value of 15 becomes 0.15; below SS it is 0. As that number lowers the defence, the
    // damage uses From(C) alone.
    void OnAction() override { Poison("FX_AroundPoison", From(C), float(From(SS)) / 100); }
};

// A whirlpool. Only the first waits for the trigger: each later one follows as soon as the last has gone.
class Soul12 : public SoulEntity {
    void OnAction() override {
        if (!_entity->_target || wheel) return;
        SoulEntity::OnAction();
        // From now on any count reaches the threshold, so CheckAction calls again at the next one,
        // and the tests of target and wheel alone set the pace.
        _actionDelay = 0;
        auto* started = ZTObjectPool::Take<FX_WheelWave>("FX_WheelWave", _entity->_target->GetPosition());
        if (!started) return;
        wheel = started;
        started->node->SetActive(true);
        started->Init(_entity.Get(), HeroHit(Power()), _petGrade >= SS, Row(B).condition_value);
        started->node->scale = {};
        ScaleTo(started->node, Reach(), 0.5);
        ZTSound::PlaySingleSound("sfx_soul_wheelwave");
    }

    Ticket<FX_WheelWave> wheel;
};

// Ice. Its percentage comes on top of the hero's damage.
class Soul14 : public SoulEntity {
    void OnAction() override {
        // Picks a target of its own, so it does not depend on the hero's.
        const Entity* target = ZTEntity::ins->GetTarget(_entity.Get(), {}, eTargetFindType::Radnom, 5);
        if (!target) return;
        SoulEntity::OnAction();
        const Vec3 place = target->GetPosition() + Vec3(1, 1, 1) * Random::Real(-0.5, 0.5);
        auto* ice = ZTObjectPool::Take<FX_AroundIce>("FX_AroundIce", place);
        if (!ice) return;
        ice->node->SetActive(true);
        // A Power() of 50 makes 150 percent of the hero's hit.
        ice->Init(this, HitBuilder(HeroHit(100 + Power())).Inflict(eCCType::Freeze, 1));
        ZTSound::PlaySingleSound("sfx_soul_aroundice");
    }
};

COMPONENT(Soul1)
COMPONENT(Soul3)
COMPONENT(Soul4)
COMPONENT(Soul6)
COMPONENT(Soul7)
COMPONENT(Soul8)
COMPONENT(Soul9)
COMPONENT(Soul11)
COMPONENT(Soul12)
COMPONENT(Soul13)
COMPONENT(Soul14)
