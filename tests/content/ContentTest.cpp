// The validator on the game's own content. docs/content.md says where to mend what these tests report.
#include <algorithm>
#include <ranges>
#include <regex>

#include "PlayerTest.h"
#include "content/Validator.h"
#include "core/DateText.h"
#include "data/spec/ContentFolder.h"
#include "data/spec/SpecDataManager.h"
#include "engine/drawing/Sprite.h"
#include "engine/io/Storage.h"
#include "engine/scene/Blueprint.h"
#include "engine/sound/SoundTable.h"
#include "net/content/AssetPack.h"
#include "progression/model/QuestSystem.h"
#include "rules/MonsterFormulas.h"
#include "shop/model/OfferSpecs.h"
#include "ui/widgets/GameResourceManager.h"

using namespace Validator;

// Reads the shipped files anew at each call and leaves the tables of SpecDataManager alone, so
// these tests do not hang on which tables were set before.
static GameSpec Tables() { return ContentFolder::ReadTables(ContentFolder::Shipped()); }

// Puts the whole list of problems into one failure, so that a single run shows all there is to
// mend. It expects and does not assert, so a test with several checks goes on to the next.
static void ExpectNone(const Problems& problems, const char* what) {
    std::string lines;
    for (const std::string& problem : problems) lines += "\n  " + problem;
    EXPECT_TRUE(problems.empty()) << what << ":" << lines;
}

static Names OptionKeys(const GameSpec& spec) {
    Names keys;
    for (const auto& row : spec.spec_option) keys.insert(row.option_id);
    return keys;
}

TEST(Content, EveryFileIsATableWithAllItsColumns) { ExpectNone(CheckFiles(ContentFolder::Shipped()), "content/"); }

TEST(Content, TheRowsKeepTheirRules) { ExpectNone(CheckRows(Tables()), "content/"); }

TEST(Content, EveryBonusThatTheCodeReadsCanBeHad) { ExpectNone(CheckBonuses(Tables()), "content/"); }

TEST(Content, NothingBecomesFree) { ExpectNone(CheckDiscounts(Tables()), "content/"); }

TEST(Content, TheRowsThatTheCodeNamesExist) {
    const GameSpec spec = Tables();
    for (const int id : {20, 24, 33, 60, 61, 62, 63, 64, 65, 66, 67, 80, 114})
        EXPECT_TRUE(FirstRow(spec.spec_shop, &ShopSpecData::id, id)) << id;
    // Goes through the names of the enum itself, so a package added there is asked for without a
    // change here. None and Vip12 are left out.
    for (const auto& [name, value] : NamesOf(SpecialPackageType{}).entries)
        if (name != "None" && name != "Vip12")
            EXPECT_TRUE(FirstRow(spec.spec_shop, &ShopSpecData::pid, ShopSpecData::GetPID(SpecialPackageType(value))))
                << name;
    for (const int id : {1201, 1202, 1203, 1299}) EXPECT_TRUE(FirstRow(spec.spec_cage, &CageSpecData::id, id)) << id;
    for (const int step : {1, 2, 3, 4, 5, 24, 29, 37, 56, 57})
        EXPECT_TRUE(FirstRow(spec.spec_dialogue, &DialogueSpecData::group, step)) << step;
    // Each outfit lists its pieces in the order of their type, and `part` starts again at 1 for
    // each: 4 must be of type 1, 9 of type 2 and 14 of type 3. An id that exists with another type
    // fails as well.
    for (const auto& outfit : {std::array{4, 9, 14}, std::array{108, 113, 114}})
        for (int part = 1; const int id : outfit)
            EXPECT_TRUE(FirstRow(spec.spec_skin, &SkinSpecData::id, id, &SkinSpecData::type, part++)) << id;
}

// A guardian's stage that is tuned takes the hero's words about his fall along.
TEST(Content, EachFallOfTheAshenKingGetsAWord) {
    constexpr int kAshenKing = 7;
    const GameSpec spec = Tables();
    // The word is spoken on entering the stage after his: a guardian at wave 50 needs a row for
    // "51". The condition's parameter is text, hence the to_string.
    for (const auto& guardian : spec.spec_wave_reward)
        if (guardian.monster_id == kAshenKing)
            EXPECT_TRUE(FirstRow(spec.spec_trigger, &TriggerSpecData::condition, "first_enter_stage",
                                 &TriggerSpecData::condition_param_1, std::to_string(guardian.wave + 1)))
                << "spec_trigger, stage " << guardian.wave + 1;
}

// Finds the deeds that one source file counts and notes the file with each. Only a deed written
// out in the call is seen; one passed in a variable would be reported as not counted.
static Needs CountedDeeds(const std::string& file, std::string_view code) {
    // Static, so that the pattern is built once and not for each source file.
    static const std::regex kCount(R"(\bDeeds::Count\(Deed::(\w+))");
    Needs counted;
    for (std::cregex_iterator at(code.data(), code.data() + code.size(), kCount), end; at != end; ++at)
        counted.push_back({(*at)[1], file});
    return counted;
}

// A quest of any other type would stand at 0 for ever, and a pass would promise points that never come.
TEST(Content, EveryQuestIsOfATypeThatTheGameCounts) {
    const GameSpec spec = Tables();
    Names counted;
    for (const Need& deed : InCode(CountedDeeds)) counted.insert(deed.name);
    Needs types;
    for (const auto& row : spec.spec_season_event_pass_quest) types.push_back({row.quest_type, "a festival's pass"});
    // Both kinds of quest need a type that is counted, but only those of spec_quest must also have
    // a notice in QuestSystem.
    for (const auto& row : spec.spec_quest) {
        types.push_back({row.quest_type, "spec_quest"});
        EXPECT_TRUE(QuestSystem::NoticeOf(row.quest_type)) << row.quest_type << " is not for quests";
    }
    ExpectNone(Unmet(types, counted), "Nothing in src/ counts");
}

TEST(Content, EventsFollowEachOtherWithoutAGapForYears) {
    const GameSpec spec = Tables();
    const auto date = Utils::ConvertStringToDateTime;
    // Both dates move on along the rows: one that starts no later than the date reached carries it
    // to its own end. After a gap nothing moves it, so the date stays where the chain broke. This
    // needs rows in the order of their start.
    DateTime biweekly(2026, 1, 1), season = biweekly;  // covered until then
    for (const auto& row : spec.spec_biweekly_event)
        if (date(row.event_start) <= biweekly) biweekly = date(row.event_end);
    // The grace period includes its last second, so one second is added: an end at 23:59:59 meets
    // a start at 00:00:00 without a gap.
    for (const auto& row : spec.spec_season_event)
        if (date(row.start_date) <= season) season = date(row.grace_period_date).AddSeconds(1);
    // The chain that breaks first decides.
    EXPECT_GE(std::min(biweekly, season).Year(), 2032);
}

// Else the rest of a festival earns, and sells, coins for nothing.
TEST(Content, EachFestivalTradesSomethingWithoutEnd) {
    const GameSpec spec = Tables();
    // A limit of 999 is the sign of an offer without end, and the row has to carry exactly that
    // number.
    for (const auto& festival : spec.spec_season_event)
        EXPECT_TRUE(FirstRow(spec.spec_season_event_exchange, &SeasonEventExchangeSpecData::event_id, festival.id,
                             &SeasonEventExchangeSpecData::limit_count, 999))
            << "spec_season_event_exchange, event " << festival.id;
}

TEST(Content, EveryTextThatIsAskedForExistsOnce) {
    const auto texts = ContentFolder::ReadTexts(ContentFolder::Shipped());
    // Stops here if the texts could not be read, or each key asked for below would be reported as
    // lacking.
    ASSERT_TRUE(!texts.empty() && texts.front().IsValid());
    Names keys;
    // One set takes the keys of both tables, so a key that stands once in each is reported too.
    for (const auto& table : {texts, SpecDataManager::TitleTexts()})
        for (const auto& row : table)
            EXPECT_TRUE(keys.insert(row.key).second && !row.en.empty())
                << row.key << " is there twice, or has no English";
    // Keys are asked for from three sides: the tables, the source code and the templates. Each
    // list is checked by itself against the same set.
    for (const Needs& needs :
         {TextsOfTables(Tables()), InCode(TextsOfCode), InFiles("assets/templates", ".xml", TextsOfTemplate)})
        ExpectNone(Unmet(needs, keys), "content/spec_localizing.csv lacks");
}

TEST(Content, EveryTextIsInAllTenLanguages) {
    for (const char* file :
         {"../content/spec_localizing.csv", "../content/spec_localizing_generated.csv", "resources/title_texts.csv"})
        ExpectNone(CheckTranslations(Files::Read(Files::Asset(file)).value()), file);
}

TEST(Content, EveryRowHasItsPictureOnce) {
    ExpectNone(CheckPictures(Tables()), "assets/sprites.csv lacks");
    ExpectNone(CheckPictureNames(Files::ReadAsset("sprites.csv")), "assets/sprites.csv");
}

// Tells whether a picture uses a character of a font, directly or through another sprite. The
// words of a picture are looked at one by one: a byte with its high bit set belongs to a character
// outside ASCII, and a word that names another sprite is followed into that sprite's row. A row
// that names itself is not followed, as that would never end.
static bool HoldsGlyph(const SpriteRow& row) {
    return std::ranges::any_of(Split(row.picture, ' '), [&](std::string_view word) {
        const bool isGlyph = std::ranges::any_of(word, [](char c) { return c & 0x80; });
        return isGlyph || (word != row.name && Sprites::Exists(word) && HoldsGlyph(*Sprite(word).row));
    });
}

// A font's helmets and coats are those of our days.
TEST(Content, WhatTheHeroWearsIsDrawnFromShapes) {
    const GameSpec spec = Tables();
    // A set, since pieces may share a picture, and each needs only one look.
    std::set<std::string> worn;
    for (const auto& row : spec.spec_equipment)
        worn.insert(GameResourceManager::GetEquipmentIcon(row.group, row.grade).Name());
    for (const auto& row : spec.spec_skin) worn.insert(GameResourceManager::GetSkinIcon(row.id).Name());
    for (const std::string& name : worn) EXPECT_FALSE(HoldsGlyph(*Sprite(name).row)) << name;
}

// The game passes over a sound or an effect that is not there without a word.
TEST(Content, EverySoundPictureAndPoolItemThatIsNamedExists) {
    const auto set = [](const std::vector<std::string>& names) { return Names(names.begin(), names.end()); };
    // Templates name sounds as well, so the same search runs over the XML files.
    for (const Needs& needs : {InCode(SoundsOfCode), InFiles("assets", ".xml", SoundsOfCode)})
        ExpectNone(Unmet(needs, set(Sounds::Names())), "assets/sounds.csv lacks");
    ExpectNone(Unmet(InCode(PicturesOfCode), set(Sprites::Names())), "assets/sprites.csv lacks");
    ASSERT_TRUE(AssetPackBundleManager::LoadAssetPackInstallTime());  // the monsters are in it
    Names items;
    // Pool items are asked for without their folder, so "units/Monster" counts as "Monster". Only
    // the part up to the first slash is cut off.
    for (const std::string& name : Blueprints::Names())
        if (name.starts_with("effects/") || name.starts_with("units/")) items.insert(name.substr(name.find('/') + 1));
    ExpectNone(Unmet(InCode(PoolItemsOfCode), items), "assets/templates/effects and units lack");
}

// Gathers the keys of a template from the node down through its children, as a control can sit at
// any depth. Both attributes go into one set, because a dialogue's target may be either.
static void CollectTargets(const Blueprint& node, Names& keys) {
    for (const char* attribute : {"tutorialEventKey", "navigationKey"}) keys.emplace(node.Value(attribute));
    for (const Blueprint& child : node.children) CollectTargets(child, keys);
}

// A row whose target is unknown shows without a pointer, and teaches nothing.
TEST(Content, EveryControlThatADialoguePointsAtExists) {
    // The game gives these keys to the slots of pieces and cards while it runs.
    Names keys{"dim",
               "eq_slot_grade_up",
               "eq_detail_slot_grade_up",
               "eq_detail_slot_2",
               "pet_inventory_item_1",
               "monster_card_inventory_item_1"};
    for (const std::string& name : Blueprints::Names()) CollectTargets(Blueprints::Get(name), keys);
    ExpectNone(Unmet(TargetsOfDialogues(Tables()), keys), "No template has the tutorial's target");
}

TEST(Content, EveryOptionThatIsReadExists) {
    const GameSpec game = Tables(), tests = TestTables::Make();
    // What the code reads must be in the game's options and in those of the tests; a key in only
    // one of them would pass here and fail there, or the reverse.
    const Needs read = InCode(OptionsOfCode);
    ExpectNone(Unmet(read, OptionKeys(game)), "tools/tables/options.py lacks");
    ExpectNone(Unmet(read, OptionKeys(tests)), "tests/tables/Options.cpp lacks");
    // The tests' options include those whose key reaches the call through a variable.
    Needs needs = OptionsOfTables(game);
    // Each option of the tests has to exist in the game too, so a test cannot lean on one that
    // players do not have.
    for (const std::string& key : OptionKeys(tests)) needs.push_back({key, "the tests' tables"});
    ExpectNone(Unmet(needs, OptionKeys(game)), "tools/tables/options.py lacks");
}

using ContentPlayer = PlayerTest;

TEST_F(ContentPlayer, ANewPlayerIsMadeAndComesBack) {
    // The shipped tables must be in place before the player is made, since his record is filled
    // from them.
    ASSERT_TRUE(SpecDataManager::SetSpecData(Tables()));
    Player::CreateNewPlayerData();
    Player::Save();
    // Drops what is in memory, so the checks below see only what Save wrote.
    Restart();
    EXPECT_EQ(Record().masteryDataSet._marsteryData.size(), SpecDataManager::GetMasteryArray().size());
    EXPECT_NE(Player::Weapon1(), nullptr);
}

// tools/tables/ladder.py repeats the curve of the monsters' hit points.
TEST_F(ContentPlayer, LaterGuardiansHaveTheHitPointsOfAnOrdinaryBoss) {
    ASSERT_TRUE(SpecDataManager::SetSpecData(Tables()));
    // The first four guardians are left out; the curve binds those after them.
    for (const auto& guardian : SpecDataManager::Spec().spec_wave_reward | std::views::drop(4)) {
        const int64_t ordinary = Utils::GetMonsterHp(eStageType::Wave, uint64_t(guardian.wave), true);
        // Compares the ratio, so the room of one percent means the same at small and at huge
        // numbers: against 1,000 ordinary hit points, 990 to 1,010 will do.
        EXPECT_NEAR(double(guardian.hp) / double(ordinary), 1, 0.01) << "spec_wave_reward, stage " << guardian.wave;
    }
}
