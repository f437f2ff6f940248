#include <gmock/gmock.h>

#include "GameTest.h"
#include "TestTables.h"
#include "content/Validator.h"
#include "data/spec/ContentFolder.h"
#include "engine/io/Storage.h"

using namespace Validator;
using namespace testing;

TEST(Validator, FindsEachBrokenRow) {
    const GameSpec sound = TestTables::Make();
    // The unbroken tables must pass first. Otherwise a case could find its words in a problem that
    // was there before its own change.
    ASSERT_THAT(CheckRows(sound), IsEmpty());
    // A case holds part of the expected message and the change that should cause it. The changes
    // are plain function pointers, so a lambda here cannot capture anything.
    const std::pair<const char*, void (*)(GameSpec&)> cases[] = {
        {"a table is empty", [](GameSpec& spec) { spec.spec_smithy.clear(); }},
        {"spec_rune line 4: the id", [](GameSpec& spec) { std::swap(spec.spec_rune[2], spec.spec_rune[3]); }},
        {"the key is unique", [](GameSpec& spec) { spec.spec_option.push_back(spec.spec_option[0]); }},
        {"0 would stop the game", [](GameSpec& spec) { spec.spec_option[0].option_value = 0; }},
        {"row 45", [](GameSpec& spec) { spec.spec_wave_reward.pop_back(); }},
        {"spec_wave_reward line 2: a reward", [](GameSpec& spec) { spec.spec_wave_reward[0].reward_1 = 1777; }},
        {"spec_equipment line 2: the stats", [](GameSpec& spec) { spec.spec_equipment[0].stat_key_2 = "attack"; }},
        {"grades 1 to 5 in order", [](GameSpec& spec) { std::swap(spec.spec_equipment[0], spec.spec_equipment[1]); }},
        {"the card is unique", [](GameSpec& spec) { spec.spec_monster_card[1].star = 1; }},
        {"its odds exist", [](GameSpec& spec) { spec.spec_cage[0].probability_id = 77; }},
        {"no particular card",
         [](GameSpec& spec) {
             spec.spec_monster_card_option.push_back(
                 {99, "monster_card_milage_reward", 4, "40", "monster_card_id", "13", "1", "1"});
         }},
        {"ten buy all there is", [](GameSpec& spec) { spec.spec_season_event_exchange[1].limit_count = 20; }},
        {"leaves some of the gems", [](GameSpec& spec) { spec.spec_pet_quest_item[0].duration = 3600; }},
        {"aims at one", [](GameSpec& spec) { spec.spec_pet_element[0].target_type = "AROUND_PLAYER"; }},
        {"spec_daily_reward line 4", [](GameSpec& spec) { spec.spec_daily_reward[2].item_1 = "petCage77"; }},
        {"spec_quest line 4", [](GameSpec& spec) { spec.spec_quest[2].reward_type = "skillStone"; }},
        {"spec_shop line 2: 'event_dice' is no reward word",
         [](GameSpec& spec) { spec.spec_shop[0].item_1 = "event_dice"; }},
        {"its place in spec_shop_order", [](GameSpec& spec) { spec.spec_shop_order[0].pid = "gem1"; }},
        {"without a gap", [](GameSpec& spec) { spec.spec_shop[4].item_cnt_1 = 0; }},
        {"names as the last", [](GameSpec& spec) { spec.spec_shop[0].end_date = "2026/02/01 00:00:00"; }},
        {"for all monsters together", [](GameSpec& spec) { spec.spec_mission[0].object_param_2 = "3"; }},
        {"the launch funnel reports it", [](GameSpec& spec) { spec.spec_mission[1].object_key = "mission_rush"; }},
        {"neither misses it", [](GameSpec& spec) { spec.spec_mission[0].object_key = "mission_returning_count"; }},
        {"nor throws it far back",
         [](GameSpec& spec) {
             // Key and parameter are set together, because a parameter is judged by the key of its
             // mission.
             spec.spec_mission[0].object_key = "mission_reinforce";
             spec.spec_mission[0].object_param_1 = "30";
         }},
        {"a better piece may have to make way",
         [](GameSpec& spec) {
             spec.spec_mission[1].object_key = "mission_equip_equipment";
             spec.spec_mission[1].object_param_1 = "77";
         }},
        {"the dungeon is open by then",
         [](GameSpec& spec) {
             spec.spec_mission[0].object_key = "mission_complete_dungeon";
             spec.spec_mission[0].object_param_1 = "1";
         }},
        {"the dungeons are open when",
         [](GameSpec& spec) {
             // The two changes work together: the dialogue points at the dungeon tab, and the
             // trigger starts its group once mission 1 is complete, which is before the dungeons
             // open. The group is taken from the row, so the trigger still fits if the test tables
             // get another number.
             spec.spec_dialogue[0].focus_element_id = "tab_dungeon";
             spec.spec_trigger.push_back(
                 {"start_dialogue", std::to_string(spec.spec_dialogue[0].group), "", "mission_complete", "1", ""});
         }},
        {"curtains hide", [](GameSpec& spec) { spec.spec_dialogue[1].curtain = 1; }},
        {"a dialogue that exists", [](GameSpec& spec) { spec.spec_dialogue.pop_back(); }},
        {"event 3 has 16 rows", [](GameSpec& spec) { spec.spec_season_event_board.pop_back(); }},
        {"it follows the one before",
         [](GameSpec& spec) { spec.spec_season_event[1].start_date = "2025/12/05 00:00:00"; }},
    };
    for (const auto& [problem, breakIt] : cases) {
        // Each break gets its own copy, so damage does not add up from case to case.
        GameSpec spec = sound;
        breakIt(spec);
        // One break may offend several rules, so other problems beside the expected one are
        // allowed.
        EXPECT_THAT(CheckRows(spec), Contains(HasSubstr(problem)));
    }
}

TEST(Validator, FindsBonusesThatNoRowGrantsAndDiscountsThatMakeThingsFree) {
    GameSpec spec = TestTables::Make();
    // This one row replaces all other relics, so bonuses such as Relic::Stun lose their source.
    // Number 9 is the training discount, which the row does grant; 777 is a number without a name.
    spec.spec_relics = {{.id = 1, .stats_1 = 9, .n_value_1 = 26, .up_value_1 = 1, .stats_2 = 777, .max_level = 50}};
    const Problems problems = CheckBonuses(spec);
    EXPECT_THAT(problems, IsSupersetOf({"no row grants Relic::Stun", "no row grants SkinSkill::RedCrescent",
                                        "no row grants the stat pet_blood", "Relic has no name for 777"}));
    // Bonuses that have a source must stay out of the list. The stat hp is matched at the end of
    // the text, so a longer stat name that begins with hp cannot fail this line.
    EXPECT_THAT(problems, Each(Not(AnyOf(HasSubstr("TrainingCost"), HasSubstr("SpareDefense"), EndsWith("stat hp")))));

    // At level 50 the relic gives 26 + 49 * 1 = 75, and with the other 25 the discount reaches
    // 100, so training would cost nothing.
    EXPECT_THAT(CheckDiscounts(spec), ElementsAre(HasSubstr("TrainingCost")));  // 75 % and the node's 25 %
    // One level less gives 26 + 48 = 74, together 99, so something is still paid.
    spec.spec_relics[0].max_level--;
    EXPECT_THAT(CheckDiscounts(spec), IsEmpty());
}

TEST(Validator, SeesTheKeysThatCodeAndTemplatesWriteOut) {
    // The sample mixes keys with texts that only look like keys. The quote in '"' and the
    // separator in 1'000 must not open a text, or the pairing of quotes would slip for what
    // follows. ShowAlert with false as its second argument takes finished text, which is no key.
    constexpr std::string_view kCode = R"(
        // ToLocalizedString("in_a_comment")
        if (c == '"' && n > 1'000) Log::Info("no_key");
        title->text = Format(ToLocalizedString(kind == "compared" ? "one" : "other"), "argument");
        Localize(name, "pet_name_" + std::to_string(id));
        Localize(name, [] { return "getter"; });
        ShowAlert("alert");
        return item.IsMaxLevel() && Refuse("refusal");
        ToLocalizedString(Format("{0}_set_{1}", "argument", 2));
        constexpr auto kSound = "sfx_hit";
        Pool::Take<Coin>("DropGold")->Show(Sprite("coin"));
        ShowAlert("finished text", false);
        return GetOptionValue("LIMIT") + DungeonOption(kind, "_ENDING");)";
    // Of the condition only the two results count, not the text that kind is compared with. The
    // true marks an incomplete key: "pet_name_" gets a number appended, and "_set_" is what
    // remains of "{0}_set_{1}" without its placeholders.
    EXPECT_EQ(TextsOfCode("f", kCode), (Needs{{"one", "f"},
                                              {"other", "f"},
                                              {"pet_name_", "f", true},
                                              {"alert", "f"},
                                              {"refusal", "f"},
                                              {"_set_", "f", true}}));
    // The sound name stands in a constant, not in a call that plays it, and must be found all the
    // same.
    EXPECT_EQ(SoundsOfCode("f", kCode), (Needs{{"sfx_hit", "f"}}));
    EXPECT_EQ(PoolItemsOfCode("f", kCode), (Needs{{"DropGold", "f"}}));
    EXPECT_EQ(PicturesOfCode("f", kCode), (Needs{{"coin", "f"}}));
    EXPECT_EQ(OptionsOfCode("f", kCode), (Needs{{"LIMIT", "f"}, {"_ENDING", "f", true}}));
    // An @ marks a key only at the start of the attribute, so "a@b" is plain text.
    EXPECT_EQ(TextsOfTemplate("f", R"(<text text="@yes"/><text text="a@b"/><button text="@no"/>)"),
              (Needs{{"yes", "f"}, {"no", "f"}}));
}

TEST(Validator, FindsRowsWithoutAPictureAndPicturesOfOneName) {
    GameSpec spec;
    spec.spec_rune.emplace_back().icon_id = 1;
    spec.spec_rune.emplace_back().icon_id = 9999;
    EXPECT_EQ(CheckPictures(spec), Problems{"a picture for line 3 of spec_rune"});
    // Only the names count: the two eq_1 rows clash although one is a disc and the other a ring.
    EXPECT_EQ(CheckPictureNames("name,size,picture\neq_1,,disc\neq_2,,disc\neq_1,,ring\n"),
              Problems{"eq_1 is there twice"});
}

TEST(Validator, NamesEachUnmetNeedOnce) {
    // "pet_1" satisfies the incomplete "pet_" of a, but not that of b, which asks for exactly this
    // name. The two needs for "eq_" give one problem, which names the first asker, c.
    const Needs needs = {{"gem", "a"}, {"pet_", "a", true}, {"pet_", "b"}, {"eq_", "c", true}, {"eq_", "d", true}};
    EXPECT_EQ(Unmet(needs, {"gem", "pet_1"}), (Problems{"pet_, asked for by b", "eq_, asked for by c"}));
}

using ContentFiles = GameTest;

TEST_F(ContentFiles, StrayFilesAndMissingColumnsAreFound) {
    Files::Write(folder + "/spec_wave.csv", "id,wave,hp,hp\n");
    Files::Write(folder + "/spec_waves.csv", "");
    // Other problems may turn up as well, for example about tables this test writes no file for.
    EXPECT_THAT(CheckFiles(folder),
                IsSupersetOf({"spec_waves.csv: no table has this name", "spec_wave: the column atk is missing",
                              "spec_wave: the column hp is there twice"}));
}

TEST_F(ContentFiles, TheReaderSaysWhereAFileDoesNotFit) {
    const auto fault = [&](std::string_view csv) {
        Files::Write(folder + "/spec_equipment.csv", csv);
        Faults::Guard("reading", [&] { ContentFolder::ReadTables(folder); });
        return TakeFault();
    };
    EXPECT_THAT(fault("id,colour\n"), HasSubstr("spec_equipment.csv: no field for the column 'colour'"));
    EXPECT_THAT(fault("id,grade\n1,\n2,high\n"), HasSubstr("spec_equipment.csv: line 3: grade"));
    // A file with only the id column can be read, so the fault is about another file, which this
    // test never writes. Missing columns are found by CheckFiles instead.
    EXPECT_THAT(fault("id\n1\n"), HasSubstr("spec_skill.csv: cannot be read"));
}

TEST(Validator, FindsATextThatLacksALanguage) {
    // The row "gap" has nothing between g and i, which is the column cn_t. The problem names the
    // key, not the language.
    EXPECT_THAT(CheckTranslations("key,en,kr,de,es,pt,ru,cn_s,cn_t,jp,vn\n"
                                  "whole,a,b,c,d,e,f,g,h,i,j\n"
                                  "gap,a,b,c,d,e,f,g,,i,j\n"),
                ElementsAre("gap lacks a language"));
}
