// The one way to ask what the player's growth adds to a rule. What the player lacks adds nothing, so a formula never
// has to test first. Cheap enough for every hit of a battle.
//
//     const float factor = 1 + Bonus::Relic(8).Share() + Bonus::Mastery(106).Share();
//     if (const auto rune = Bonus::Rune(21)) arrows += rune.Second().Whole();
#pragma once

#include <cstdint>

#include "rules/Truncate.h"

struct Stat;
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

    static Bonus Relic(int effect);
    static Bonus RelicOfFineWeapon(int effect);  // counts only with a weapon of grade S or better in hand
    static Bonus Mastery(int node);              // owned from level 1 on
    static Bonus SkinSkill(int number);          // of "skill_113": 113
    static Bonus CardSet(eMonsterCardSetBuff buff);
    static Bonus Rune(int id);    // owned while it is equipped; from 65 on only with the card variant of its skill
    static const Stat& Cached();  // the hero's final stat; zero while there is no game

    // ---- What the equipped monster cards bring about together
    static bool HasCardVariant(int skillType);  // of a skill, or the variant's own type
    static Bonus CardArea(eSynergy area);       // owned from two cards on, stronger from four
};

// Where the answers come from: the player's record, unless a test has put numbers of its own in its place.
class BonusSource {
public:
    static const BonusSource* current;

    virtual Bonus Relic(int effect) const = 0;
    virtual Bonus Mastery(int node) const = 0;
    virtual Bonus SkinSkill(int number) const = 0;
    virtual Bonus CardSet(eMonsterCardSetBuff buff) const = 0;
    virtual Bonus Rune(int id) const = 0;
    virtual const Stat& Cached() const = 0;
    virtual int SynergyCount(eSynergy synergy) const = 0;

protected:
    ~BonusSource() = default;
};

inline Bonus Bonus::Relic(int effect) { return BonusSource::current->Relic(effect); }
inline Bonus Bonus::Mastery(int node) { return BonusSource::current->Mastery(node); }
inline Bonus Bonus::SkinSkill(int number) { return BonusSource::current->SkinSkill(number); }
inline Bonus Bonus::CardSet(eMonsterCardSetBuff buff) { return BonusSource::current->CardSet(buff); }
inline Bonus Bonus::Rune(int id) { return BonusSource::current->Rune(id); }
inline const Stat& Bonus::Cached() { return BonusSource::current->Cached(); }
