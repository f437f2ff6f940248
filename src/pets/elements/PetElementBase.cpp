/*
 * Turns one row of the element table into casts. InitializeElem finds the row and starts the timer
 * that its condition needs. ActElement reads the row's way of aiming, gathers targets or a point,
 * and hands them to one of the two virtual UseSkill overloads, which the element classes override.
 * Those classes build their strikes with the helpers at the end, for hits, pooled shots, colliders
 * and effects. _soulEntity and _spec are filled in by InitializeElem, so it has to run before a
 * cast.
 */
#include "pets/elements/PetElementBase.h"

#include <algorithm>

#include "battle/field/ColliderAttack.h"
#include "battle/field/HeroArrowProjectile.h"
#include "battle/field/Positions.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/ZTEntity.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/hits/Amounts.h"
#include "battle/units/HeroEntity.h"
#include "cards/model/CardSpecs.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Random.h"
#include "pets/companions/SoulEntity.h"
#include "rules/Bonus.h"

namespace {

using enum eMonsterCardSetBuff;
using Targets = PetElementBase::Targets;

constexpr Color kNumbers{0xff, 0xe6, 0x9e};

// Stays on a pooled shot or area, and passes on who enters it during one of its lives.
struct TouchListener : Component {
    // Replaced at each OnTouch, while the subscription to the trigger stays the same.
    std::function<void(Entity&)> touched;
};

// A point of a ball, seen from above: more often near the centre.
Vec3 GetRandomPosAroundTarget(Vec3 target, double radius) {
    // The square root is the width of a unit ball at that height. With a height of 0.6 and a
    // distance of 5, the heading is multiplied by 0.8 * 5 = 4.
    const double height = Random::Real(-1, 1), turn = Random::Real(0, 360), distance = Random::Real(0, radius);
    const Vec2 offset = Heading(turn) * (std::sqrt(1 - height * height) * distance);
    return {target.x + offset.x, target.y + offset.y, 0};
}

// Works on a copy, so that erasing and sorting leave the team's own list alone.
Targets LivingEnemies() {
    Targets enemies = ZTEntity::ins->_enemyTeamList;
    std::erase_if(enemies, [](const Ref<Entity>& enemy) { return !enemy || enemy->IsDeath(); });
    return enemies;
}

// Stable, so equals stay in list order: of 50, 80 and 80 hit points, two wanted gives both 80s,
// the earlier first. A negative number counts as 0, and too large a number gives all.
Targets HealthiestEnemies(int wanted) {
    Targets enemies = LivingEnemies();
    std::ranges::stable_sort(enemies, std::greater(), [](const Ref<Entity>& enemy) { return enemy->GetHp(); });
    enemies.resize(std::min(enemies.size(), size_t(std::max(wanted, 0))));
    return enemies;
}

// The set's second value is the chance in percent, its first the amount. With 30, a roll below 30
// gives the amount, any other gives 0.
int ByChance(eMonsterCardSetBuff buff) {
    const Bonus set = Bonus::CardSet(buff);
    return Random::Below(0, 100) < set.Second().Whole() ? set.Whole() : 0;
}

// A pet without a row counts as region 0, which has no set.
Bonus RegionBonus(int petId) {
    const PetSpecData* species = SpecDataManager::GetPetSpecData(petId);
    switch (species ? species->region : 0) {
        case 1:
            return Bonus::CardSet(region_desert_pet_elem_dmg_up);
        case 2:
            return Bonus::CardSet(region_mushroom_pet_elem_dmg_up);
        case 3:
            return Bonus::CardSet(region_frost_pet_elem_dmg_up);
        default:
            return {};
    }
}

}  // namespace

// ---- When it is cast

void PetElementBase::InitializeElem(ePetElemType elemType, SoulEntity& soulEntity) {
    _soulEntity = &soulEntity;
    _spec = SpecDataManager::GetPetElementSpecDataByType(int(elemType));
    // Without a row no timer starts, and the condition of a new element stays None.
    if (!_spec) return;
    _elemCondition = _spec->ConditionType();
    CreateConditionChecker();
}

void PetElementBase::CreateConditionChecker() {
    // value_4 is the wait here, while ActElement reads the same column as the size of casts at
    // random points.
    if (_elemCondition == ePetElemCondition::NOT_DAMAGED_SEC) UpdateNotDamagedSec();
    if (_elemCondition == ePetElemCondition::COOLTIME) _soulEntity->StartCoolTime(_spec->condition_value);
}

void PetElementBase::UpdateNotDamagedSec() { _soulEntity->StartNotDamagedSec(float(_spec->value_4)); }

void PetElementBase::UpdateNormalAttack() {
    // With a condition_value of 5, five calls only count; the sixth resets the counter and casts.
    if (++_attackCount <= int(_spec->condition_value)) return;
    _attackCount = 0;
    ActElement();
}

// ---- At what

void PetElementBase::ActElement() {
    using enum ePetElemTarget;
    // Its meaning depends on the aim: a number of targets, the size around the player, or how far
    // a random point may scatter.
    const int amount = _spec->target_value;
    const auto castAt = [this](Targets targets) {
        if (!targets.empty()) UseSkill(std::move(targets));
    };
    const auto castNear = [&](Vec3 place) { UseSkill(GetRandomPosAroundTarget(place, amount), float(_spec->value_4)); };

    switch (_spec->TargetType()) {
        case RANDOM_TARGET:
        case RANDOM_DIRECTION:
            return castAt(RandomTargets(amount + ExtraFromCards()));
        case AROUND_PLAYER:
            return UseSkill(Hero()->GetCenterPos(), float(amount));
        case MOST_HP_TARGET:
            return castAt(HealthiestEnemies(amount + ExtraFromCards()));
        case RANDOM_RANGE:
            // Draws a new point for each cast, so extra casts spread out.
            for (int casts = 1 + ExtraFromCards(); casts > 0; casts--) castNear(_soulEntity->node->WorldPosition());
            return;
        case RANDOM_TARGET_RANGE:
            // Only the first pick matters, as the centre to scatter around. No living enemy means
            // no cast.
            if (const Targets picks = RandomTargets(amount); !picks.empty()) castNear(picks.front()->GetPosition());
            return;
        case None:
            return;
    }
}

// Targets or casts. Each card set counts for one element with one way of aiming.
int PetElementBase::ExtraFromCards() const {
    using enum ePetElemTarget;
    const ePetElemTarget aim = _spec->TargetType();
    const bool atRandom = aim == RANDOM_TARGET || aim == RANDOM_DIRECTION;
    // Thunder and lightness roll for their extras at each call; darkness and flame get the set's
    // amount without a roll.
    switch (ElemType()) {
        case ePetElemType::THUNDER:
            return atRandom ? ByChance(pet_elem_thunder_count_up) : 0;
        case ePetElemType::DARKNESS:
            return atRandom ? Bonus::CardSet(pet_elem_dark_count_up).Whole() : 0;
        case ePetElemType::FLAME:
            return aim == MOST_HP_TARGET ? Bonus::CardSet(pet_elem_flame_count_up).Whole() : 0;
        case ePetElemType::LIGHTNESS:
            return aim == RANDOM_RANGE ? ByChance(pet_elem_light_count_up) : 0;
        default:
            return 0;
    }
}

// Draws without repeats, and returns fewer than wanted when the enemies run out.
Targets PetElementBase::RandomTargets(int wanted) const {
    Targets left = LivingEnemies(), picks;
    while (!left.empty() && std::ssize(picks) < wanted) {
        picks.push_back(Random::Pick(left));
        std::erase(left, picks.back());
    }
    return picks;
}

// ---- With what

Entity* PetElementBase::Hero() const { return _soulEntity->_entity.Get(); }

// Static, so that a blast can still be built when the element that shot the bolt is gone. With a
// damage of 1000, a region set of 20 and 150 percent: 1000 * 1.2 * 1.5 = 1800.
HitPtr PetElementBase::GetSoulHitInfo(const SoulEntity& soul, float percent) {
    const HitPtr hit = soul._entity->GetHitInfo(true, true);
    hit->_fontColor = kNumbers;
    if (const Bonus set = RegionBonus(soul.petId)) hit->_damage = Product(hit->_damage, 1 + set.value / 100);
    hit->_damage = Product(hit->_damage, percent / 100);
    return hit;
}

HeroArrowProjectile* PetElementBase::CreateProjectile(std::string_view name) const {
    return ZTObjectPool::Take<HeroArrowProjectile>(name, _soulEntity->NearSprite());
}

double PetElementBase::AngleTo(const Entity& target) const {
    return Utils::GetZangleFromTwoPosition(_soulEntity->SpritePosition(), target.GetCenterPos());
}

ColliderAttack* PetElementBase::CreateCollider(Vec3 position, const HitPtr& hit, float size) {
    return ColliderAttack::CreateColliderAt({position.x, position.y, 0}, hit->_entity.Get(), hit, {.collSize = size});
}

void PetElementBase::CreateFx(std::string_view name, Vec3 position, double scale) {
    if (Node* effect = Utils::CreateFxAt(name, {position.x, position.y, 0})) effect->scale = Vec3(1, 1, 1) * scale;
}

// A pooled object keeps its listener between lives. Subscribing only when there is none keeps one
// touch from being reported several times.
void PetElementBase::OnTouch(Node& pooled, AtkColl& trigger, std::function<void(Entity&)> touched) {
    auto* listener = pooled.Get<TouchListener>();
    if (!listener) {
        listener = pooled.Add<TouchListener>();
        trigger.OnUnitEnter.Add(listener, [listener](Entity& unit) { listener->touched(unit); });
    }
    listener->touched = ForThisLife(listener, std::move(touched));
}
