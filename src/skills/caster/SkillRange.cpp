/*
 * Shows where a held stick will send a skill. An indicator is taken from the pool for a press,
 * refreshed with the stick's direction and the seconds pressed, and put back by RemoveObject. Each
 * refresh first reads the rune and skin bonuses anew and then draws what the range type calls for.
 * A charge is also left in _value1, where the bow's cast picks it up.
 */
#include "skills/caster/SkillRange.h"

#include <algorithm>

#include "battle/field/Positions.h"
#include "battle/field/ZTEntity.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/units/HeroEntity.h"
#include "data/spec/FixedTables.h"
#include "engine/scene/Template.h"
#include "rules/BonusTotals.h"
#include "rules/RuneEffect.h"
#include "rules/SkinSkill.h"

COMPONENT(SkillRange)

using enum eSkillType;

static void Scale(const Optional<Node>& part, double scale) {
    if (part) part->scale = {scale, scale, scale};
}

static float SizeBonus(eSkillType type) {
    if (type == Skill_2) return ShareOf(RuneEffect::BladeFlurrySize, SkinSkill::BladeFlurrySize);
    if (type == RollingSpear) return ShareOf(RuneEffect::FangFlurrySize, SkinSkill::FangFlurrySize);
    if (type == PoisonBall)
        return ShareOf(RuneEffect::VenomFlaskSize, RuneEffect::WitchsBrewSize, SkinSkill::VenomFlaskSize);
    if (type == Thunder)
        return ShareOf(RuneEffect::TempestSize, RuneEffect::ThunderheadSize, SkinSkill::ThunderheadSize);
    if (type == Meteor) return ShareOf(RuneEffect::MeteorSize, RuneEffect::FallingSunSize, SkinSkill::MeteorSize);
    return 0;
}

// A tap casts before the first refresh, and must not find the aim or the charge of the press before it.
SkillRange* SkillRange::CreateSkillRange(eSkillType type) {
    const HeroEntity* hero = ZTEntity::GetHeroEntity();
    Node* made = hero ? ZTObjectPool::PopFromPool(std::string(NameOf(type)) + "Range", hero->node) : nullptr;
    if (!made) return nullptr;
    made->SetWorldPosition(hero->GetCenterPos());
    auto* indicator = made->Get<SkillRange>();
    // The type has to stand before the refresh, which picks bonuses by it; a pooled indicator may
    // still have an earlier one.
    indicator->_skilLType = type;
    indicator->OnRefresh({}, 0, false);
    return indicator;
}

void SkillRange::OnRefresh(Vec2 direction, float pressedTime, bool autoCharge) {
    using enum eSkillRangeType;
    RefreshRuneRange();
    if (tsRange) tsRange->SetActive(!autoCharge);
    const double push = direction.Length();
    node->SetActive(push >= Utils::SKILL_AUTO_TARGET_RANGE || _skillRangeType == Charge);

    if (_skillRangeType == Circle) return;
    if (_skillRangeType == CircleInCircle) {
        if (!notSize) Scale(ts1, range);
        // With a range of 6, a stick pushed half way puts the point 3 away.
        ts2->position = direction * range;
        return;
    }
    // With sizes from 2 to 8 a push of 0.5 draws 4, and one of 0.1 is lifted to 2.
    if (_skillRangeType == Straight) DrawLine(std::min(std::max(push * maxSize, minSize), maxSize));
    if (_skillRangeType == Charge) FillGauge(pressedTime);
    node->turn = Utils::GetZangleFromTwoPosition({}, direction) + 90;
}

void SkillRange::FillGauge(float pressedTime) {
    const bool atOnce = (_skilLType == Skill_3 && Owns(SkinSkill::MaelstromChargedAtOnce)) ||
                        (_skilLType == ChainShot && Owns(SkinSkill::PowerShotChargedAtOnce));
    const double full = maxSize + _addMaxSize;
    // At a speed of 0.5 and a bonus factor of 1.2, one second charges 0.6. A mere tap still counts
    // as 0.1.
    _value1 = atOnce ? 1 : float(std::clamp(pressedTimeSpeed * _pressedTimeSpeedPer * pressedTime, 0.1, 1.0));
    Scale(ts1, full);
    Scale(ts2, std::lerp(minSize, full, double(_value1)));
}

void SkillRange::DrawLine(double length) {
    if (line) line->size.x = length;
    if (lineTip) lineTip->position = {length, 0};
}

void SkillRange::RefreshRuneRange() {
    if (_skilLType == ChainShot) _pressedTimeSpeedPer = 1 + ShareOf(RuneEffect::PowerShotCharge);
    if (_skilLType == Skill_3) {
        _pressedTimeSpeedPer = 1 + ShareOf(RuneEffect::MaelstromCharge);
        // The bonus is a share of the smallest size: 0.5 of a minSize of 2 adds 1 to the full
        // charge.
        _addMaxSize = minSize * ShareOf(RuneEffect::MaelstromSize, SkinSkill::MaelstromSize);
    }
    if (const double scale = baseRange + SizeBonus(_skilLType); !notSize && scale != 0) Scale(node, scale);
}

void SkillRange::RemoveObject() {
    // Whoever wants the charge has to read it before this.
    _value1 = 0;
    ZTObjectPool::PushToPool(node);
}
