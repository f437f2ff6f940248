// A hero who does nothing but cast, and dummies that note each hit they take.
#pragma once

#include "battle/BattleTest.h"
#include "core/Lists.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Tween.h"
#include "skills/caster/SkillEntity.h"
#include "skills/caster/SkillRange.h"
#include "skills/model/SkillSpecs.h"

// What of the effect pool is out, but for what units and charms keep from life to life.
inline std::vector<std::string> EffectsLeft() {
    const std::vector<std::string> kept{"effects/CCEntity", "effects/GimmickFinder"};
    std::vector<std::string> left;
    // The pool knows its objects without the folder, so the 8 characters of "effects/" are cut
    // off.
    for (const std::string& name : Blueprints::Names())
        if (name.starts_with("effects/") && !Contains(kept, name) && ZTObjectPool::Live(name.substr(8)) != 0)
            left.push_back(name);
    return left;
}

class CastTest : public BattleTest {
protected:
    struct Blow {
        double second;  // since the cast
        int64_t damage;
    };
    using Blows = std::vector<Blow>;

    // A skill deals 200, and its card variant 300.
    CastTest() {
        // Fixed numbers keep the expected blows independent of the balance table. A row without an
        // entry here, such as 29, keeps the values it has there.
        TestTables::Change([](GameSpec& spec) {
            static const std::map<int, std::pair<float, float>> kValues = {
                {17, {0.5f, 3}}, {18, {120, 0}}, {19, {400, 0}},  {20, {250, 0}}, {21, {6, 0}},
                {22, {8, 0}},    {23, {450, 0}}, {24, {6, 0.5f}}, {25, {150, 0}}, {26, {3, 5}},
                {27, {170, 0}},  {28, {600, 0}}, {30, {110, 0}},  {31, {420, 0}}};
            for (SkillSpecData& row : spec.spec_skill) {
                row.damage = row.id <= 16 ? 200 : 300;
                row.up_damage = 0;
                if (kValues.contains(row.id)) std::tie(row.value_1, row.value_2) = kValues.at(row.id);
            }
        });
        // Without speed the hero neither walks nor attacks, so the blows noted come from casts.
        hero->_stats.attack_speed = hero->_stats.move_speed = hero->_baseAttackSpeed = 0;
        hero->_updateLock = false;
    }

    void HoldCards() {
        // Enough of each weapon for the card variant to replace the plain skill when that is cast.
        for (int weapon = 1; weapon <= 4; weapon++) bonuses.synergies[eSynergy(weapon)] = 8;
    }

    // It is not knocked back.
    Entity* Noting(Vec3 place) {
        Entity* dummy = Dummy(place, 1'000'000);
        dummy->_ccProtected = true;
        // The callback keeps its own copy of the last health, and a blow is the difference:
        // 1,000,000 to 999,800 notes 200. The time is taken against castAt as it is at the hit, so
        // a later Cast restarts the count also for effects of an earlier one.
        dummy->CallBackBeHit.Add(hero, [this, hp = dummy->_hp](Entity& unit) mutable {
            blows[&unit].push_back({Clock::game - castAt, std::exchange(hp, unit._hp) - unit._hp});
        });
        return dummy;
    }

    // Goes the way of a real press: show the indicator, refresh it, release. A zero stick is a
    // tap, which seeks its own target. The indicator is removed also when the cast is refused.
    bool Cast(eSkillType type, Vec2 stick = {}, float held = 5) {
        castAt = Clock::game;
        SkillRange* indicator = caster().CreateSkillRange(type);
        indicator->OnRefresh(stick, held, false);
        const bool cast = caster().Release(type, *indicator, stick);
        indicator->RemoveObject();
        return cast;
    }

    static SkillEntity& caster() { return *SkillEntity::OfHero(); }
    static float Cooldown(eSkillType type) { return caster().GetCoolTime(type).remaining; }

    // Only dummies that were hit have an entry, so the size counts them. Reading with [] adds an
    // empty one, so count first or use contains.
    std::map<const Entity*, Blows> blows;
    double castAt = 0;
};
