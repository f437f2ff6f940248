// While it lives, all rules read their bonuses from these numbers instead of the player's record.
//
//     BonusTable bonuses;
//     bonuses.relics[Relic::WaveGold] = 50;
#pragma once

#include <map>
#include <stdexcept>
#include <utility>

#include "cards/model/CardSpecs.h"
#include "data/Stat.h"
#include "rules/Bonus.h"
#include "rules/Mastery.h"
#include "rules/Relic.h"
#include "rules/RuneEffect.h"
#include "rules/SkinSkill.h"

// Kept apart from the source as a plain aggregate, so that a test can write its numbers in braces
// and hand them to the constructor of BonusTable.
struct BonusNumbers {
    using Two = std::pair<float, float>;

    std::map<Relic, float> relics{};
    std::map<Mastery, float> mastery{};
    std::map<SkinSkill, float> skinSkills{};
    std::map<eMonsterCardSetBuff, Two> cardSets{};
    std::map<RuneEffect, Two> runes{};
    std::map<eSynergy, int> synergies{};
    // Returned as it stands; nothing here derives it from the maps.
    Stat cached{};
};

class BonusTable final : public BonusSource, public BonusNumbers {
public:
    explicit BonusTable(BonusNumbers numbers = {}) : BonusNumbers(std::move(numbers)) {}
    // A copy would take over `before` without installing itself, and its end would set `current`
    // once more.
    BonusTable(const BonusTable&) = delete;
    // Puts back the source that was in force before. Tables may therefore be nested, as long as
    // the last one made is the first to go.
    ~BonusTable() { current = before; }

    // Affects the lookup of relics alone; the other lookups still answer.
    bool broken = false;  // asking for a relic fails

    Bonus Of(Relic effect) const override { return broken ? throw std::runtime_error("broken") : Find(relics, effect); }
    Bonus Of(Mastery node) const override { return Find(mastery, node); }
    Bonus Of(SkinSkill skill) const override { return Find(skinSkills, skill); }
    Bonus CardSet(eMonsterCardSetBuff buff) const override { return Find(cardSets, buff); }
    Bonus Of(RuneEffect rune) const override { return Find(runes, rune); }
    const Stat& Cached() const override { return cached; }
    int SynergyCount(eSynergy synergy) const override {
        return synergies.contains(synergy) ? synergies.at(synergy) : 0;
    }

private:
    static Bonus Owned(float value) { return {true, value}; }
    static Bonus Owned(Two values) { return {true, values.first, values.second}; }
    template <class Key, class Value>
    static Bonus Find(const std::map<Key, Value>& table, Key key) {
        // An entry of 0 is still owned, while an absent key gives a default Bonus. With 50 under a
        // relic, the result is {true, 50}.
        return table.contains(key) ? Owned(table.at(key)) : Bonus{};
    }

    // Saves the former source and installs this one in a single step. The base with the numbers is
    // built before this member, so the table is already filled when the rules can reach it.
    const BonusSource* const before = std::exchange(current, this);
};
