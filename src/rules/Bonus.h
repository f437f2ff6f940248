// The one way to ask what the player's growth adds to a rule. What the player lacks adds nothing, so a formula never
// has to test first. Cheap enough for every hit of a battle.
//
//     const float factor = 1 + Bonus::Of(Relic::WaveGold).Share() + Bonus::Of(Mastery::WaveGold).Share();
//     if (const auto rune = Bonus::Of(RuneEffect::VolleyHaste)) damage -= rune.Second().Share();
#pragma once

#include <cstdint>

#include "core/Truncate.h"

struct Stat;
enum class Mastery : int;  // these four have headers of their own, so that a new name rebuilds only its readers
enum class Relic : int;
enum class RuneEffect : int;
enum class SkinSkill : int;
enum class eMonsterCardSetBuff : int;
enum class eSynergy : int;

struct Bonus {
    bool owned = false;
    float value = 0;   // 0 unless owned
    float value2 = 0;  // runes, card sets and the third area have a second number

    explicit operator bool() const { return owned; }
    float Share() const { return value * 0.01f; }  // of a figure in percent
    int32_t Whole() const { return Truncate<int32_t>(value); }
    int32_t Thousandths() const { return Truncate<int32_t>(10 * value); }  // of a figure in percent
    Bonus Second() const { return {owned, value2}; }

    static Bonus Of(Relic effect);
    static Bonus RelicOfFineWeapon(Relic effect, int weaponIndex = -1);  // if that weapon is of grade S or better
    static Bonus Of(Mastery node);                                       // owned from level 1 on
    static Bonus Of(SkinSkill skill);
    static Bonus CardSet(eMonsterCardSetBuff buff);
    static Bonus Of(RuneEffect rune);  // owned while it is equipped; from 65 on only with the card variant of its skill
    static const Stat& Cached();       // the hero's final stat; zero while there is no game

    // ---- What the equipped monster cards bring about together
    static bool HasCardVariant(int skillType);  // of a skill, or the variant's own type
    static Bonus CardArea(eSynergy area);       // owned from two cards on, stronger from four
};

// Where the answers come from: the player's record, unless a test has put numbers of its own in its place.
class BonusSource {
public:
    static const BonusSource* current;

    virtual Bonus Of(Relic effect) const = 0;
    virtual Bonus Of(Mastery node) const = 0;
    virtual Bonus Of(SkinSkill skill) const = 0;
    virtual Bonus CardSet(eMonsterCardSetBuff buff) const = 0;
    virtual Bonus Of(RuneEffect rune) const = 0;
    virtual const Stat& Cached() const = 0;
    virtual int SynergyCount(eSynergy synergy) const = 0;

protected:
    ~BonusSource() = default;
};

inline Bonus Bonus::Of(Relic effect) { return BonusSource::current->Of(effect); }
inline Bonus Bonus::Of(Mastery node) { return BonusSource::current->Of(node); }
inline Bonus Bonus::Of(SkinSkill skill) { return BonusSource::current->Of(skill); }
inline Bonus Bonus::CardSet(eMonsterCardSetBuff buff) { return BonusSource::current->CardSet(buff); }
inline Bonus Bonus::Of(RuneEffect rune) { return BonusSource::current->Of(rune); }
inline const Stat& Bonus::Cached() { return BonusSource::current->Cached(); }
