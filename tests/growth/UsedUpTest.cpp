// What can be bought only so many times, by a player who has plenty of everything.
#include "PlayerTest.h"
#include "cards/model/CardDeck.h"
#include "data/spec/SpecDataManager.h"
#include "equipment/model/Forging.h"
#include "growth/model/Costumes.h"
#include "growth/model/MasteryTree.h"
#include "growth/model/RelicRules.h"
#include "pets/model/Purification.h"
#include "skills/model/SkillGrowth.h"

using UsedUp = PlayerTest;

// Buys each thing until it is refused and compares the count with its limit. The purse is so full
// that a refusal can only come from the limit, not from the price.
TEST_F(UsedUp, WhatIsCompleteOrEmptyIsNotSoldAgain) {
    using enum CurrencyType;
    for (const CurrencyType currency : {GOLD, GEM, REINFORCE_STONE, EQUIPMENT_STONE, SKILL_STONE})
        Player::SetCurrency(currency, 1'000'000'000);
    // Gives 29 mastery points, so the node stops at its own five levels and not for want of
    // points.
    Player::SetLevel(30);
    // Gives the reset of the lasting training something to undo.
    Player::TryRebirthLevelUpReinforceData("hp", REINFORCE_STONE);
    Skill& skill = *Player::GetSkill(1);
    // Looked up at each call, because the relic exists only after the draws in the table below.
    const auto relic = [] { return Record().relicsDataSet.GetRelicData(2); };
    // The order matters: a reset follows the purchases it undoes and works once, since afterwards
    // nothing is left to reset. Levels start at 1, so 49 purchases reach 50.
    const struct {
        const char* what;
        std::function<bool()> buy;
        int times;
    } purchases[] = {
        {"skill levels", [&] { return SkillGrowth::LevelUp(skill); }, 49},
        {"rune slots", [&] { return SkillGrowth::BuyRuneSlot(skill, skill.runes[0]); }, 7},
        {"the skills' reset", SkillGrowth::ResetAll, 1},
        {"relics of a tier", [] { return RelicRules::Draw() != nullptr; }, 2},
        {"relic levels", [&] { return RelicRules::LevelUp(*relic()); }, 49},
        {"the relics' reset", RelicRules::ResetLevel, 1},
        {"mastery levels", [] { return MasteryTree::LevelUp(*MasteryTree::NodesOf(1)[0]); }, 5},
        {"the masteries' reset", MasteryTree::Reset, 1},
        {"the lasting training's reset", [] { return Record().reinforceDataSet.TryReset(); }, 1},
        {"gear levels", [] { return Equipment::LevelUp(*Player::Weapon1()); }, Player::Weapon1()->MaxLevel() - 1},
        {"their reset", [] { return Equipment::ResetLevel(*Player::Weapon1()); }, 1},
        {"the second place for a cage", Purification::BuySlot, 1},
        {"a costume", [] { return Costumes::Buy(*SpecDataManager::GetSkinSpecData(2), false); }, 1},
    };
    for (const auto& [what, buy, times] : purchases) {
        SCOPED_TRACE(what);
        int bought = 0;
        while (bought <= times && buy()) bought++;
        // The loop tries one purchase beyond the limit, so overselling shows as times + 1 and
        // cannot run on forever.
        EXPECT_EQ(bought, times);
        const std::string before = ToJson(Record());
        EXPECT_FALSE(buy());
        // The whole record is compared, so a refusal that still took the price would show here.
        EXPECT_TRUE(ToJson(Record()) == before) << "something was taken or given";
    }
}
