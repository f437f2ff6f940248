// The ten elements. The first value of each row is its damage in percent; the others are named where they are read.
#include <algorithm>

#include "battle/field/ColliderAttack.h"
#include "battle/field/HeroArrowProjectile.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/hits/Amounts.h"
#include "battle/hits/CCEntity.h"
#include "battle/hits/HitBuilder.h"
#include "battle/units/HeroEntity.h"
#include "data/ZTSound.h"
#include "engine/base/Random.h"
#include "engine/scene/Tween.h"
#include "pets/companions/SoulEntity.h"
#include "pets/elements/PetElementBase.h"
#include "skills/effects/PetEffects.h"

namespace {

// An area's size is divided by this to scale its effect: a size of 6 draws at scale 2.
constexpr double kDrawnRadius = 3;  // of the areas' effects

bool Lives(const Ref<Entity>& unit) { return unit && !unit->IsDeath(); }

// The table holds the slowdown as a positive number, and the minus sign makes it one: a value_3 of
// 30 is pushed as -30, for value_2 as duration. Units that are dead or have no _ccEntity are
// passed over.
void Slow(Entity& unit, const PetElementSpecData& row, Buff::Source source, eCCType kind) {
    if (unit.IsDeath() || !unit._ccEntity) return;
    unit._ccEntity->PushBuff({._rNo = source,
                              ._ccType = kind,
                              ._duration = float(row.value_2),
                              ._value1 = -float(row.value_3),
                              ._maxCnt = 1});
}

// ---- At enemies

class PetElement_Darkness : public PetElementBase {
    void UseSkill(Targets targets) override {
        for (const auto& target : targets) {
            // The targets were alive when they were chosen, but an earlier strike of this same
            // loop may have changed that.
            if (!Lives(target)) continue;
            ZTSound::PlaySingleSound("sfx_soul_sss_darkness");
            CreateFx("FX_SSS_Darkness_Parent", target->GetCenterPos());
            target->BeHit(*Strike());
        }
    }
};

// Keeps burning the same enemies for as long as they live.
class PetElement_Flame : public PetElementBase {
    // The handed targets only fill free places in the kept list; the strikes go to the kept list,
    // so an enemy chosen at an earlier cast comes before a new one.
    void UseSkill(Targets targets) override {
        Keep(targets);
        for (const auto& target : listCurTargetEntity) {
            if (!Lives(target.Get())) continue;
            ZTSound::PlaySingleSound("sfx_soul_sss_flame");
            // One random number moves both axes, so the effect shifts along a diagonal, by up to
            // 0.5 each way.
            CreateFx("FX_SSS_Fire_Parent", target->GetCenterPos() + Vec3(1, 1, 0) * Random::Real(-0.5, 0.5));
            target->BeHit(*Strike());
        }
    }
    // The number handed over is also the number of places. With A dead and B alive in the list,
    // and C and D handed over, C takes A's place, B stays and D is left out.
    void Keep(Targets handed) {
        auto& kept = listCurTargetEntity;
        const size_t wanted = handed.size();
        auto next = handed.begin();
        // The dead are replaced where they stand, so the living keep their places. A dead entry
        // for which no new target is left stays, and the loop in UseSkill skips it.
        for (auto& burning : kept)
            if (!Lives(burning.Get()) && next != handed.end()) burning = (next++)->Get();
        // When fewer are wanted than before, entries go from the front: with four kept and three
        // wanted, the first is dropped.
        if (kept.size() > wanted) kept.erase(kept.begin(), kept.end() - std::ptrdiff_t(wanted));
        while (kept.size() < wanted && next != handed.end()) kept.emplace_back((next++)->Get());
    }

    // Carries the burning enemies from one cast to the next. It belongs to this object, so a new
    // element starts with an empty list.
    std::vector<Ticket<Entity>> listCurTargetEntity;
};

// A homing bolt, which sets off a blast around the first enemy that it touches.
class PetElement_Thunder : public PetElementBase {
    void UseSkill(Targets targets) override {
        for (const auto& target : targets) {
            HeroArrowProjectile* bolt = CreateProjectile("FX_SSS_Electricity_Projectile");
            // All bolts share one effect name, so if it is missing for one there is no point in
            // trying the rest.
            if (!bolt) return;
            ZTSound::PlaySingleSound("sfx_soul_sss_electric_01");
            bolt->InitGuidShot(Hero(), Strike(), target->GetCenterPos());
            bolt->speed = 30;
            bolt->_homingAngle = 800;
            // The bolt lands after the cast is over, and by then the element may have been
            // replaced. So the callback holds a copy of the row and a Ref to the soul, which it
            // tests, and never the element itself.
            OnTouch(*bolt->node, *bolt->atkColl, [soul = Ref(_soulEntity), row = Spec()](Entity& enemy) {
                if (soul && !enemy.IsDeath()) CreateBoom(*soul, row, enemy.GetCenterPos());
            });
        }
    }
    // Has a percentage of its own, value_2, apart from the bolt's value_1. The effect is drawn for
    // a size of 5, not kDrawnRadius: a value_4 of 10 gives scale 2.
    static void CreateBoom(const SoulEntity& soul, const PetElementSpecData& row, Vec3 place) {
        const float percent = float(row.value_2), size = float(row.value_4);
        ZTSound::PlaySingleSound("sfx_soul_sss_electric_02");
        CreateCollider(place, GetSoulHitInfo(soul, percent), size);
        CreateFx("FX_SSS_Electricity_Area_Parent", place, size / 5);
    }
};

// Stunning shots that bounce among the enemies; the targets only say how many there are.
class PetElement_Energy : public PetElementBase {
    void UseSkill(Targets targets) override {
        // value_2 goes into the hit as the stun, value_3 to the shot as its number of bounces.
        const int stun = Spec().value_2, bounces = Spec().value_3;
        // Three targets mean three shots, all starting from the hero's centre and not from the
        // pet. A shot that the pool can't give is skipped.
        for (size_t i = 0; i < targets.size(); i++)
            if (auto* shot = ZTObjectPool::Take<FX_SSS_Energy>("FX_SSS_Energy_Projectile", Hero()->GetCenterPos()))
                shot->Init(Hero(), HitBuilder(Strike()).Inflict(eCCType::Stun, stun), bounces);
    }
};

// A standing beam, as strong as the hero's recovery.
class PetElement_Vision : public PetElementBase {
    void UseSkill(Targets targets) override {
        for (const auto& target : targets) {
            HeroArrowProjectile* beam = CreateProjectile("FX_SSS_Arcane");
            if (!beam) return;
            const HitPtr hit = Strike();
            // Overwrites the damage that Strike worked out, the region's card set included, and
            // keeps the rest of the hit. Recovery is cut to a whole number first: 200.7 at 150
            // percent gives 200 * 1.5 = 300.
            hit->_damage = Product(Truncate<int64_t>(Hero()->GetHpSpd()), float(Spec().value_1) / 100);
            ZTSound::PlaySingleSound("sfx_soul_sss_arcane");
            beam->InitArrow(Hero(), hit, AngleTo(*target));
            beam->_isSpear = true;
            beam->speed = 0;
            for (AtkColl* part : beam->node->GetBelow<AtkColl>()) {  // triggers are circles, so a beam is a row of them
                // The beam's own trigger is left as InitArrow set it up. The other parts pass
                // their touches to beam->Attack, so the whole row strikes as one projectile.
                if (part == beam->atkColl) continue;
                part->Init(Hero());
                OnTouch(*part->node, *part, [beam](Entity& enemy) { beam->Attack(enemy); });
            }
            // The beam stands still, so time has to end it: it is removed after 0.7 seconds.
            After(0.7, [beam] { beam->RemoveObject(); }).For(beam);
        }
    }
};

// Sends a gust from the pet towards each target, and slows the attacks of the enemies that it
// touches.
class PetElement_Windy : public PetElementBase {
    void UseSkill(Targets targets) override {
        for (const auto& target : targets) {
            HeroArrowProjectile* gust = CreateProjectile("FX_SSS_Wind");
            if (!gust) return;
            ZTSound::PlaySingleSound("sfx_soul_sss_wind");
            gust->InitArrow(Hero(), Strike(), AngleTo(*target));
            gust->_isSpear = true;
            gust->speed = 30;
            // Starts from nothing at each cast, as a pooled gust may still have the scale of its
            // last life, and grows to full size in 0.4 seconds.
            gust->node->scale = {};
            ScaleTo(gust->node, 1, 0.4).Curve(Ease::OutBack);
            // Copies the row, as the gust may still be flying when the element has been replaced.
            OnTouch(*gust->node, *gust->atkColl, [row = Spec()](Entity& enemy) {
                Slow(enemy, row, Buff::WindSlowsAttack, eCCType::PetAtkSpeedNesting);
            });
        }
    }
};

// ---- At a place

class PetElement_Lightness : public PetElementBase {
    // Strikes an area once and slows those inside it twice over, in attack and in movement. Both
    // slows read the same two columns, but each has a source of its own, which tells them apart.
    void UseSkill(Vec3 position, float size) override {
        ColliderAttack* area = CreateCollider(position, Strike(), size);
        // Has to come before OnTouch, which needs the area's node. Without an area there is no
        // sound or effect either.
        if (!area) return;
        OnTouch(*area->node, *area->atkColl, [row = Spec()](Entity& enemy) {
            Slow(enemy, row, Buff::LightSlowsAttack, eCCType::PetAtkSpeedNesting);
            Slow(enemy, row, Buff::LightSlowsMove, eCCType::PetMoveSpeedNesting);
        });
        ZTSound::PlaySingleSound("sfx_soul_sss_light");
        CreateFx("FX_SSS_Light_Parent", position, size / kDrawnRadius);
    }
};

// Strikes the same place again and again, with a new collider for each strike.
class PetElement_Acid : public PetElementBase {
    void UseSkill(Vec3 position, float size) override {
        const int interval = Spec().value_2, seconds = Spec().value_3;
        // Whole division: an interval of 3 over 10 seconds gives 3 strikes, at 0, 3 and 6 seconds.
        // An interval of 0 would divide by zero, so it means a single strike, as does a time
        // shorter than the interval.
        const int strikes = interval == 0 ? 1 : std::max(seconds / interval, 1);
        // The hit is built once, at the cast, and shared by all the strikes, so the later ones
        // don't look at the hero again. Nothing of the element is captured; the timers are tied to
        // the soul.
        const auto strike = [position, hit = Strike(), size] { CreateCollider(position, hit, size); };
        ZTSound::PlaySingleSound("sfx_soul_sss_acid");
        CreateFx("FX_SSS_Acid_Parent", position, size / kDrawnRadius);
        for (int i = 0; i < strikes; i++) After(i * interval, strike).For(_soulEntity);
    }
};

// The stronger, the fewer hit points the hero has left.
class PetElement_Voidness : public PetElementBase {
    void UseSkill(Vec3 position, float size) override {
        const float mostFactor = float(Spec().value_2) / 100, seconds = float(Spec().value_3);
        // With 250 of 1000 hit points left the ratio is 4. If value_2 is 300, the factor stops at
        // 3, and a value_1 of 200 becomes 600 percent. At 0 hit points the ratio is set to 0 to
        // avoid the division, which leads to a factor of 1.
        const float ratio = Hero()->GetHp() > 0 ? float(Hero()->GetMaxHp()) / float(Hero()->GetHp()) : 0;
        const float factor = ratio < 1 ? 1 : std::min(ratio, mostFactor);
        // Goes past CreateCollider, which can only set a size: this area also needs to last, for
        // value_3 seconds.
        ColliderAttack::CreateColliderAt(position, Hero(), GetSoulHitInfo(*_soulEntity, factor * float(Spec().value_1)),
                                         {.collSize = size, .update = true, .duration = 20, .seconds = seconds});
        ZTSound::PlaySingleSound("sfx_soul_sss_void");
        CreateFx("FX_SSS_Void_Parent", position, size / kDrawnRadius);
    }
};

// Strikes an area once. The stun travels in the hit itself, so no touch listener is needed.
class PetElement_Earth : public PetElementBase {
    void UseSkill(Vec3 position, float size) override {
        const int stun = Spec().value_2;
        CreateCollider(position, HitBuilder(Strike()).Inflict(eCCType::Stun, stun), size);
        ZTSound::PlaySingleSound("sfx_soul_sss_earth");
        CreateFx("FX_SSS_Earth_Parent", position, size / kDrawnRadius);
    }
};

}  // namespace

// Only makes the object. InitializeElem must follow before ElemType or Spec is called, as both
// read the row. A new element class needs a case here, or its type gives null.
std::unique_ptr<PetElementBase> PetElementBase::Create(ePetElemType type) {
    switch (type) {
        case ePetElemType::DARKNESS:
            return std::make_unique<PetElement_Darkness>();
        case ePetElemType::LIGHTNESS:
            return std::make_unique<PetElement_Lightness>();
        case ePetElemType::THUNDER:
            return std::make_unique<PetElement_Thunder>();
        case ePetElemType::FLAME:
            return std::make_unique<PetElement_Flame>();
        case ePetElemType::ACID:
            return std::make_unique<PetElement_Acid>();
        case ePetElemType::ENERGY:
            return std::make_unique<PetElement_Energy>();
        case ePetElemType::VOIDNESS:
            return std::make_unique<PetElement_Voidness>();
        case ePetElemType::VISION:
            return std::make_unique<PetElement_Vision>();
        case ePetElemType::WINDY:
            return std::make_unique<PetElement_Windy>();
        case ePetElemType::EARTH:
            return std::make_unique<PetElement_Earth>();
        default:
            return nullptr;
    }
}
