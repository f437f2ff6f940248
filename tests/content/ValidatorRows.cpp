// The rules about rows.
#include <algorithm>
#include <functional>
#include <map>
#include <tuple>
#include <utility>

#include "content/Validator.h"
#include "core/DateText.h"
#include "data/Stat.h"
#include "data/spec/Rows.h"
#include "events/model/PassPointSpecs.h"
#include "growth/model/MasteryTree.h"
#include "rules/Hastening.h"
#include "rules/Rewards.h"

using std::to_string;

namespace {

// The rules of one table.
template <class Row>
class Rules {
public:
    // Keeps references to the list of problems and to the rows, so both must outlive this object.
    // Copies are cheap and report into the same list.
    Rules(Validator::Problems& problems, std::string name, const std::vector<Row>& rows)
        : problems(problems), name(std::move(name)), rows(rows) {}

    // For rules about the whole table. The condition is worked out before the call, and the
    // message names no line.
    Rules& That(const std::string& rule, bool holds) {
        if (!holds) problems.push_back(name + ": " + rule);
        return *this;
    }

    // Names the first line of the file that breaks the rule.
    Rules& Each(const std::string& rule, const std::function<bool(const Row&)>& holds) {
        const auto broken = std::ranges::find_if_not(rows, holds);
        if (broken != rows.end())
            problems.push_back(name + " line " + to_string(broken - rows.begin() + 2) + ": " + rule);
        return *this;
    }

    // The same for each of a row's words, which it names.
    Rules& EachWord(const std::string& rule, std::vector<std::string> (Row::*words)() const,
                    const std::function<bool(const std::string&)>& holds) {
        // Stops at the first bad word of the table. It then hands Each a rule that fails for just
        // this row, told by its address, so that the message gets its line number in the usual
        // way.
        for (const Row& row : rows)
            for (const std::string& word : (row.*words)())
                if (!holds(word)) return Each("'" + word + "' " + rule, [&](const Row& each) { return &each != &row; });
        return *this;
    }

    // Compares neighbours only, so a rule for the whole order must follow from its pairs. The
    // first row has none before it and passes. Stepping back by pointer works because Each passes
    // references into the vector, not copies.
    Rules& EachAfter(const std::string& rule, const std::function<bool(const Row& before, const Row&)>& holds) {
        return Each(rule, [&](const Row& row) { return &row == rows.data() || holds(*(&row - 1), row); });
    }

    // The row at index 0 needs id 1, the next one id 2. The position comes from the row's address
    // in the vector. Unique ids without gaps follow from this, so tables that use it need no
    // Unique for the id.
    Rules& Positions() {
        return Each("the id is the row's position", [&](const Row& row) { return row.id == &row - rows.data() + 1; });
    }

    // Takes one or more columns and compares them together as a tuple, so two rows may share a
    // grade as long as another of the named columns differs. The later row of a pair is the one
    // reported.
    template <class... Keys>
    Rules& Unique(const std::string& what, Keys Row::*... keys) {
        std::set<std::tuple<Keys...>> seen;
        return Each(what + " is unique", [&](const Row& row) { return seen.emplace(row.*keys...).second; });
    }

    // For each of the events, these rows are numbered from 1 in table order, and there are at least `least`.
    Rules& NumberedForEach(const std::set<int>& events, int least, const std::function<bool(const Row&)>& counts = {}) {
        // The last number given out for each event. Every event has its own counter, so rows of
        // different events may be mixed. The counter moves only for rows that count, because the
        // test before it ends the expression for the others.
        std::map<int, int> last;
        Each("the ids of an event count up from 1",
             [&](const Row& row) { return (counts && !counts(row)) || row.id == ++last[row.event_id]; });
        // Must come after the numbering, which fills the counters; an event without rows reads as
        // 0. Since the numbering stops at its first broken row, one wrong id can also bring the
        // message about too few rows.
        for (const int event : events)
            That("event " + to_string(event) + " has " + to_string(least) + " rows or more", last[event] >= least);
        return *this;
    }

private:
    Validator::Problems& problems;
    const std::string name;
    const std::vector<Row>& rows;
};

// Compares whole words of a list parted by spaces, so "1" doesn't match the "12" in "1 5 12".
bool Among(std::string_view word, std::string_view words) { return std::ranges::count(Split(words, ' '), word) > 0; }
// Both bounds are allowed values.
bool Between(int value, int least, int most) { return value >= least && value <= most; }

// An empty key passes, as a row may leave stat columns unused. A rule that needs a stat to be
// present must ask for that itself.
bool AreStats(std::initializer_list<std::string_view> keys) {
    return std::ranges::all_of(keys, [](std::string_view key) { return key.empty() || Stat::IsStatValue(key); });
}

// An end that is no date thus can't lie after its start, and the rules that compare the two report
// it.
DateTime DateOf(std::string_view text) {  // the earliest date when it is none
    DateTime date;
    Utils::TryConvertStringToDateTime(text, date);
    return date;
}

// Text without a leading number gives 0, and anything after the digits is ignored, so "12a" reads
// as 12.
int NumberIn(const std::string& text) { return std::atoi(text.c_str()); }

// Runs the rules of all tables over one GameSpec. Run calls the checks one by one, and each wraps
// its tables in Rules objects that add to the shared problems. The checks keep their counters and
// sets in local variables, so none depends on another having run. The spec is held by reference
// and must outlive the checker.
class Checker {
public:
    explicit Checker(const GameSpec& spec) : spec(spec) {}

    Validator::Problems Run() {
        // This has to come first and ends the run when it fails, because later checks call front()
        // and back() on tables, which is undefined for an empty vector.
        if (!spec.CheckIsValid()) return {"a table is empty, or the first notice lacks a text"};
        // The order here is the order of the messages. A new check must be listed here to run, and
        // it takes no arguments.
        for (const auto check :
             {&Checker::Options, &Checker::Ladder, &Checker::Equipment, &Checker::Skills, &Checker::Growth,
              &Checker::Pets, &Checker::Cards, &Checker::CardOptions, &Checker::Tutorial, &Checker::DailyThings,
              &Checker::Shop, &Checker::Passes, &Checker::Biweekly, &Checker::Seasons})
            (this->*check)();
        return problems;
    }

private:
    // Lets the checks name a table by its member pointer alone. The name for the messages is
    // looked up in the record of GameSpec's fields, so it can't drift from the member that is
    // checked.
    template <class Row>
    Rules<Row> Table(std::vector<Row> GameSpec::*table) {
        // The distance in bytes from the start of the spec to the table, which is what the field
        // record stores as offset.
        const auto offset =
            size_t(reinterpret_cast<const char*>(&(spec.*table)) - reinterpret_cast<const char*>(&spec));
        // The result of the search is used at once, so every table given to this method must have
        // an entry among the recorded fields.
        return {problems, std::string(std::ranges::find(RecordOf<GameSpec>().fields, offset, &Field::offset)->name),
                spec.*table};
    }

    template <class Row>
    static bool Has(const std::vector<Row>& table, int id) {
        return FirstRow(table, &Row::id, id) != nullptr;
    }

    // If a key occurs more than once, its last row wins. An absent key gives 0, which the rules
    // for ranges and ids in Options then turn down, as with WORLD_MAP_SIZE, which must be at least
    // 1.
    int Option(const std::string& key) const {
        const auto* row = LastRow(spec.spec_option, &OptionSpecData::option_id, key);
        return row ? row->option_value : 0;
    }

    // A reward of a pass, the VIP levels or the daily ladder, whose count is an id for some kinds.
    bool IsReward(const std::string& word, int count) const {
        // The word decides how the count is read. A cage's id is part of the word, so its count is
        // a real amount. For a skin the count is the id of a row.
        switch (Utils::GetStringToItemType(word)) {
            case eItemType::None:
                return false;
            case eItemType::Cage:
            case eItemType::OpenCage:
                return count > 0 && Has(spec.spec_cage, Utils::GetCageID(word));
            case eItemType::Skin:
                return Has(spec.spec_skin, count);
            case eItemType::Eq:
                // Besides the id of a row, the round thousands from 1000 to 5000 are allowed: 3000
                // passes without a row, while 3500 needs one.
                return Has(spec.spec_equipment, count) || (count % 1000 == 0 && Between(count, 1000, 5000));
            default:
                return count > 0;
        }
    }

    bool IsBiweeklyReward(const std::string& word, int count) const {
        // For the plain word the count is the id of a cage. It is handled before IsReward, which
        // would look for the id in the word and take the count as an amount.
        if (word == "cage") return Has(spec.spec_cage, count);
        return IsReward(word, count) ||
               Among(word,
                     "pick_ss_eq pick_ss_pet pick_ss_monstercard equipmentS petS monstercardS1 randomCageG "
                     "randomMonsterCardC3 randomMonsterCardC2 randomPetA");
    }

    // Judges one word of a shop product. The id is read out of the word itself. Skins and
    // equipment may come with id 0, which names no particular row, while cages and monster cards
    // must name one that exists. Words that are no item type pass only if they are listed here,
    // and the remaining item types need no row.
    bool IsProductLine(const std::string& word) const {
        int32_t id = 0;
        switch (Utils::GetShopItemToType(word, id)) {
            case eItemType::None:
                return Among(word, "stage selectable_4_grade_equipment selectable_5_grade_equipment");
            case eItemType::Cage:
            case eItemType::OpenCage:
                return Has(spec.spec_cage, id);
            case eItemType::Skin:
                return id == 0 || Has(spec.spec_skin, id);
            case eItemType::Eq:
                return id == 0 || Has(spec.spec_equipment, id);
            case eItemType::MonsterCard:
                return Has(spec.spec_monster_card, id);
            default:
                return true;
        }
    }

    void Options() {
        // Unique returns a reference to a temporary object, so the result is kept by value. A
        // reference to it would dangle after this statement.
        auto options = Table(&GameSpec::spec_option).Unique("the key", &OptionSpecData::option_id);
        options.That("WORLD_MAP_SIZE is at most the number of region bosses",
                     Between(Option("WORLD_MAP_SIZE"), 1, int(spec.spec_wave_reward.size())));
        // The row must match both pairs of column and value: the id from the option, and the
        // product type. An id that belongs to another kind of product is reported too.
        for (const std::string key : {"SHOP_FIRST_PACK1", "SHOP_FIRST_PACK2"})
            options.That(key + " is a time pack", FirstRow(spec.spec_shop, &ShopSpecData::id, Option(key),
                                                           &ShopSpecData::product_type, "timePack"));
        for (int draw = 1; draw <= 5; draw++) {
            const std::string key = "FIRST_EQ_DRAW_TARGET_ID_" + to_string(draw);
            options.That(key + " is an equipment row", Has(spec.spec_equipment, Option(key)));
        }
        // Only keys with this ending are held to it. The range settles the number of digits; it
        // doesn't judge month and day.
        options.Each("a date has eight digits", [](auto& row) {
            return !row.option_id.ends_with("_YYYYMMDD") || Between(row.option_value, 20000101, 29991231);
        });
        // The value must be above 0 if the key contains one of these pieces anywhere. The search
        // minds upper and lower case, which is why the weight stands there in both spellings.
        // Other options may be 0 or less.
        options.Each("0 would stop the game", [](auto& row) {
            const std::string& key = row.option_id;
            const auto holds = [&](std::string_view piece) { return key.find(piece) != key.npos; };
            return row.option_value > 0 ||
                   std::ranges::none_of(
                       std::array{"MAX_", "_INTERVAL", "_TIME", "NEED_", "_weight", "_WEIGHT", "THRESHOLD"}, holds);
        });
    }

    void Ladder() {
        Table(&GameSpec::spec_wave).Positions().Each("wave is the id, and monsters have hit points", [](auto& row) {
            return row.wave == row.id && row.hp > 0;
        });
        // Row 45 is looked up by id, which with Positions means that the table has at least 45
        // rows. The stages must rise strictly, so two rows can't share a wave.
        Table(&GameSpec::spec_wave_reward)
            .Positions()
            .That("the endless ladder builds on row 45", Has(spec.spec_wave_reward, 45))
            .EachAfter("the stages rise", [](auto& before, auto& row) { return row.wave > before.wave; })
            .Each("there are seven bosses", [](auto& row) { return Between(row.monster_id, 1, 7); })
            .Each("a reward is an item type or a cage", [&](auto& row) {
                // One column holds two kinds of number. Above 1000 it is the id of a cage, so 9999
                // is looked up in spec_cage. Up to and including 1000 it must be a value of
                // eItemType that has a name.
                return std::ranges::all_of(row.GetRewardIdx(), [&](int kind) {
                    return kind > 1000 ? Has(spec.spec_cage, kind) : !NameOf(eItemType(kind)).empty();
                });
            });
    }

    void Equipment() {
        // How many rows of each series have been seen so far. The rule about grades fills it, and
        // the count of ten rows below reads it.
        std::map<int, int> ranks;
        auto equipment = Table(&GameSpec::spec_equipment);
        equipment.Unique("the id", &EquipmentSpecData::id)
            .Each("a series has grades 1 to 5 in order, then grade 6 with stars 0 to 4",
                  [&](auto& row) {
                      // The rank within the series gives both numbers. Ranks 1 to 5 need that
                      // grade and star 0, rank 6 needs grade 6 with star 0, and rank 10 needs
                      // grade 6 with star 4. The rows of a series needn't be adjacent, but they
                      // must come in this order.
                      const int rank = ++ranks[row.group];
                      return row.grade == std::min(rank, 6) && row.star == rank - row.grade;
                  })
            .Each("three series of each weapon class come first, then three of each kind of armour",
                  [](auto& row) {
                      // Whole division puts three series into a kind. Series 1 to 3 are kind 0,
                      // weapon class 1, and series 12 is kind 3, class 4. From series 13 on, kind
                      // 4 means eq_type 2 with class 0, up to series 27, which is kind 8 and
                      // eq_type 6.
                      const int kind = (row.group - 1) / 3;
                      return kind < 4 ? row.eq_type == 1 && row.eq_class == kind + 1
                                      : row.eq_type == kind - 2 && row.eq_class == 0;
                  })
            .Each("the stats exist", [](auto& row) {
                return AreStats({row.stat_key_1, row.stat_key_2, row.stat_key_3, row.stat_key_4, row.stat_key_5});
            });
        // The 27 series are nine kinds of three. This relies on the ranks counted above, so it
        // can't move before that rule. If the counting stopped at a broken row, series that come
        // later are reported here as well.
        for (int group = 1; group <= 27; group++)
            equipment.That("series " + to_string(group) + " has ten rows", ranks[group] == 10);

        // Row 1 is for grade 2 and row 5 for grade 6, so five rows cover all the set grades.
        Table(&GameSpec::spec_buff_equipment)
            .Positions()
            .That("there is a buff for each set grade from 2 to 6", spec.spec_buff_equipment.size() >= 5)
            .Each("the grade follows the position, and the stat exists",
                  [](auto& row) { return row.grade == row.id + 1 && AreStats({row.buff_type}); });
        Table(&GameSpec::spec_transcendence)
            .Unique("the id", &TranscendenceSpecData::id)
            .That("sixteen stats have six grades each", spec.spec_transcendence.size() == 96)
            .Unique("a stat's grade", &TranscendenceSpecData::stat_key, &TranscendenceSpecData::grade)
            .Each("the stat exists and can be rolled", [](auto& row) {
                // The unit must be above 0, while equal bounds are fine and leave a single value.
                return AreStats({row.stat_key}) && row.min_unit > 0 && row.min_stat <= row.max_stat;
            });
        Table(&GameSpec::spec_transcendence_grade_rate)
            .Unique("the star", &TranscendenceRateSpecData::star)
            .That("stars 0 to 4 have a row", spec.spec_transcendence_grade_rate.size() == 5);
        Table(&GameSpec::spec_smithy).Unique("the id", &SmithySpecData::id).Each("the stat exists", [](auto& row) {
            return AreStats({row.stat_key});
        });
    }

    void Skills() {
        // The classes go round twice in 32 rows: ids 1 to 4 are class 1, ids 13 to 16 class 4, and
        // id 17 starts again with class 1, since (17 - 1) % 16 is 0.
        Table(&GameSpec::spec_skill)
            .Positions()
            .That("there are 32", spec.spec_skill.size() == 32)
            .Each("four skills in a row share a class",
                  [](auto& row) { return row.weapon_class == (row.id - 1) % 16 / 4 + 1; });
        // Division and remainder work from left to right. Rune 5 gives 4 / 4 % 16 + 1, which is
        // skill 2; rune 64 belongs to skill 16, and rune 65 starts again at skill 1. The 128 runes
        // thus name the skills 1 to 16, twice over.
        Table(&GameSpec::spec_rune)
            .Positions()
            .That("there are 128", spec.spec_rune.size() == 128)
            .Each("four runes in a row share a skill",
                  [](auto& row) { return row.skill_id == (row.id - 1) / 4 % 16 + 1; });
    }

    void Growth() {
        // The first and last tier are fixed, and each step between neighbours is 0 or 1. Together
        // this means that every tier from 1 to 5 occurs and that its rows stand together.
        Table(&GameSpec::spec_relics)
            .Positions()
            .That("the tiers run from 1 to 5",
                  spec.spec_relics.front().grade == 1 && spec.spec_relics.back().grade == 5)
            .EachAfter("the tiers rise without a gap",
                       [](auto& before, auto& row) { return Between(row.grade - before.grade, 0, 1); })
            .Each("a level has a price", [](auto& row) { return row.need_stone > 0 && row.max_level > 0; });
        // The latest row seen of each clover. The pointers lead into the spec's own table, which
        // doesn't change during the check.
        std::map<int, const CloverSpecData*> clovers;
        // The number of clovers is read after the first rule has filled the map, since C++17
        // evaluates the object of a call before its arguments. Put in front of that rule, it would
        // count an empty map.
        Table(&GameSpec::spec_clover)
            .Each("a clover's levels count up from 1, and their experience from 0",
                  [&](auto& row) {
                      // Stores this row as the latest and gets the one before it in a single step.
                      // A clover that is new to the map yields null, and its row must then be
                      // level 1 with experience 0. Otherwise the level must be one higher and the
                      // experience strictly greater, even if rows of other clovers stand between.
                      const auto* before = std::exchange(clovers[row.slot], &row);
                      return before ? row.lv == before->lv + 1 && row.need_exp > before->need_exp
                                    : row.lv == 1 && row.need_exp == 0;
                  })
            .That("there are five clovers", clovers.size() == 5)
            .Each("the stat exists", [](auto& row) { return AreStats({row.stat_key}); });
        Table(&GameSpec::spec_skin)
            .Positions()
            .Each("part, class and grade exist",
                  [](auto& row) {
                      return Between(row.type, 1, 3) && Between(row.weapon_type, 1, 4) && Between(row.grad, 3, 7);
                  })
            .Each("the price is in gold, gems or an event's coins",
                  [](auto& row) { return Among(row.price_type, "gold gem event"); })
            .Each("an effect is a stat or a skin skill",
                  [](auto& row) {
                      // Skin skills are known by their prefix alone; the rest of such a word isn't
                      // looked up. An empty column passes through AreStats.
                      return std::ranges::all_of(
                          std::array{row.stat_key_1, row.stat_key_2, row.stat_key_3},
                          [](auto& key) { return key.starts_with("skill_") || AreStats({key}); });
                  })
            .Each("a set has three parts", [&](auto& row) {
                // Set 0 means that the skin belongs to no set. Any other number must be shared by
                // exactly three rows.
                return row.set_id == 0 || AllRows(spec.spec_skin, &SkinSpecData::set_id, row.set_id).size() == 3;
            });
        // Class 1 takes the ids 1 to 15. Class 2 with floor 3 must be id 18, as 1 * 15 + 3.
        Table(&GameSpec::spec_title)
            .Positions()
            .That("there are 60", spec.spec_title.size() == 60)
            .Each("each class has fifteen floors in a row",
                  [](auto& row) { return row.id == (row.weapon_class - 1) * 15 + row.dungeon_level; });
        // The places taken so far, as tab and position. The same position may be used once in each
        // tab.
        std::set<std::pair<int, int>> cells;
        Table(&GameSpec::spec_mastery)
            .Unique("the id", &MarsterySpecData::id)
            .Each("a node has an icon and a place of its own in the tree", [&](auto& row) {
                // The order matters: a node takes a place only after its icon and its place have
                // been accepted. The emplace fails if an earlier node already has it.
                return row.icon_id > 0 && MasteryTree::PlaceOf(row) &&
                       cells.emplace(MasteryTree::TabOf(row), row.pos).second;
            });
    }

    void Pets() {
        // Pets 1 to 5 give region 1, pet 6 gives 10 / 5, which is region 2, and pet 15 gives 19 /
        // 5, rounded down to region 3.
        Table(&GameSpec::spec_pet)
            .Positions()
            .That("there are fifteen", spec.spec_pet.size() == 15)
            .Each("five pets in a row share a region", [](auto& row) { return row.region == (row.id + 4) / 5; });
        // Pet 10 has the ids 46 to 50, as 9 * 5 + grade. In the rules about triggers, the test for
        // a grade above 1 lets the later rows of a pet pass, so they bind the first row alone.
        Table(&GameSpec::spec_pet_ability)
            .Positions()
            .That("there are 75", spec.spec_pet_ability.size() == 75)
            .Each("each pet has grades 1 to 5 in a row",
                  [](auto& row) { return row.id == (row.pet_id - 1) * 5 + row.grade; })
            .Each("a pet's first row has a trigger",
                  [](auto& row) { return row.grade > 1 || Between(row.condition, 1, 5); })
            .Each("Mossy waits for no cool time, since each wave starts it anew",
                  [](auto& row) { return row.pet_id != 10 || row.grade > 1 || row.condition != 1; })
            .Each("Zip acts again before his last stack runs out, also beside a slow weapon",
                  [](auto& row) { return row.pet_id != 5 || row.grade > 1 || row.condition_value <= 8; })
            .Each("the second row gives its count or seconds to a pet that reads one there", [](auto& row) {
                // The columns condition and condition_value are asked of different pets here, and
                // pet 5 needs both to be above 0.
                if (row.grade != 2) return true;
                // The id is turned into text because Among compares whole words. Pet 1 is
                // therefore not mistaken for 12, 14 or 15.
                const std::string pet = to_string(row.pet_id);
                return (!Among(pet, "5 7 9") || row.condition > 0) &&
                       (!Among(pet, "1 5 12 14 15") || row.condition_value > 0);
            });
        Table(&GameSpec::spec_pet_element)
            .That("there are ten", spec.spec_pet_element.size() == 10)
            .Unique("the element", &PetElementSpecData::element_type)
            .Each("element, condition and target exist",
                  [](auto& row) {
                      return FromName<ePetElemType>(row.element_type) &&
                             FromName<ePetElemCondition>(row.condition_type) &&
                             FromName<ePetElemTarget>(row.target_type);
                  })
            .Each("an element that strikes a place aims at one, and no other does", [](auto& row) {
                // Compares two truth values, so both must hold or neither. ACID with RANDOM_RANGE
                // passes, and ACID with any target outside the second list is reported. So is an
                // element outside the first list that aims at AROUND_PLAYER.
                return Among(row.element_type, "ACID EARTH LIGHTNESS VOIDNESS") ==
                       Among(row.target_type, "AROUND_PLAYER RANDOM_RANGE RANDOM_TARGET_RANGE");
            });
        // A cage's region may be 0 as well as 1 to 3, unlike a pet's, which starts at 1. The odds
        // are tied by probability_id, so several cages may share them.
        Table(&GameSpec::spec_cage)
            .Unique("the id", &CageSpecData::id)
            .That("the starter cage 9999 exists", Has(spec.spec_cage, 9999))
            .Each("it takes time and gives pets",
                  [](auto& row) { return row.time > 0 && row.reward_count > 0 && Between(row.region, 0, 3); })
            .Each("its odds exist", [&](auto& row) {
                return FirstRow(spec.spec_cage_probability, &CageProbabilitySpecData::probability_id,
                                row.probability_id);
            });
        // The comparison starts afresh wherever probability_id changes. Within a run of rows with
        // the same id, a grade can't repeat or fall.
        Table(&GameSpec::spec_cage_probability).EachAfter("the grades of a cage rise", [](auto& before, auto& row) {
            return row.probability_id != before.probability_id || row.grade > before.grade;
        });
        Table(&GameSpec::spec_pet_quest_item)
            .Unique("the id", &PetQuestSpecData::id)
            .Each("the reward exists",
                  [&](auto& row) {
                      // The type decides what reward_id means: a row of spec_cage, a row of
                      // spec_equipment, or a number from 0 to 3 for a random pet. For gems it
                      // isn't read.
                      if (row.reward_type == "cage") return Has(spec.spec_cage, row.reward_id);
                      if (row.reward_type == "equipment") return Has(spec.spec_equipment, row.reward_id);
                      return row.reward_type == "gem" ||
                             (row.reward_type == "random_pet" && Between(row.reward_id, 0, 3));
                  })
            .Each("finishing it at once leaves some of the gems that it pays", [&](auto& row) {
                // The dearest case counts, so the price is taken for one second less than the
                // whole duration. If that makes 3 units and the option is 20, the price is 60 and
                // the quest must pay 61 gems or more. Quests with other rewards are exempt.
                const int price = Hastening::PriceUnits(TimeSpan::Seconds(row.duration - 1)) *
                                  Option("PET_QUEST_JEWEL_SUB_AMOUNT_SEC");
                return row.reward_type != "gem" || price < row.reward_count;
            });
        // Starting at 1 and rising by one makes each level equal to its row's position. The stages
        // must rise strictly.
        Table(&GameSpec::spec_pet_quest_level)
            .That("level 1 is first", spec.spec_pet_quest_level.front().level == 1)
            .EachAfter("levels count up, and stages rise", [](auto& before, auto& row) {
                return row.level == before.level + 1 && row.min_stage > before.min_stage;
            });
    }

    void Cards() {
        std::map<int, int> rowsOfType;
        // Counted before the rules run, because the very first row is already held to the total of
        // its type. The rule about card sets uses the same counts.
        for (const auto& row : spec.spec_monster_card) rowsOfType[row.monster_type]++;
        // The unique combination of type, grade and star works together with the count of 18,
        // which is six grades times three stars. Without it, a repeated card could make up the
        // number.
        Table(&GameSpec::spec_monster_card)
            .Unique("the id", &MonsterCardSpecData::id)
            .Unique("the card", &MonsterCardSpecData::monster_type, &MonsterCardSpecData::grade,
                    &MonsterCardSpecData::star)
            .Each("a type has six grades with three stars each",
                  [&](auto& row) { return rowsOfType[row.monster_type] == 18; })
            .Each("the stats exist",
                  [](auto& row) {
                      return AreStats({row.stat_key_1, row.stat_key_2, row.stat_key_3});
                  })
            .Each("the synergies exist", [](auto& row) {
                // A card may have fewer than three synergies, so empty columns pass, but a word
                // that is there must name one.
                return std::ranges::all_of(std::array{row.synergy_1, row.synergy_2, row.synergy_3},
                                           [](auto& key) { return key.empty() || FromName<eSynergy>(key); });
            });
        Table(&GameSpec::spec_monster_card_set)
            .Unique("the id", &MonsterCardSetSpecData::id)
            .Each("the cards exist",
                  [&](auto& row) {
                      // A type without cards reads as 0 and fails. The lookup adds that 0 to the
                      // map, which changes no result.
                      return rowsOfType[row.card_1_type] && rowsOfType[row.card_2_type] && rowsOfType[row.card_3_type];
                  })
            .Each("the buffs exist", [](auto& row) {
                // Unlike the synergies of a card, the buff columns have no exemption for an empty
                // word.
                return std::ranges::all_of(std::array{row.star_1_stat_key, row.star_2_stat_key, row.star_3_stat_key},
                                           [](auto& key) { return FromName<eMonsterCardSetBuff>(key).has_value(); });
            });
    }

    void CardOptions() {
        using Row = MonsterCardOptionSpecData;
        // This table holds several kinds of row, told apart by key, and the meaning of val_1 to
        // val_5 depends on that key. Each rule therefore first lets the rows of other keys pass.
        const auto& table = spec.spec_monster_card_option;
        const auto count = [&](const char* key) { return AllRows(table, &Row::key, key).size(); };
        auto options = Table(&GameSpec::spec_monster_card_option);
        // The spelling of these keys is what the lookup compares, so it must stay the same as in
        // the table.
        for (const char* key : {"monster_star_probabilty", "monster_pack_probabilty", "monster_card_milage_reward",
                                "card_point_stage_reward"})
            options.That(std::string(key) + " has a row", count(key) > 0);
        // Counts the rows with the key "synergy" only, so rows of other kinds may stand between
        // them without shifting the positions.
        int synergy = 0;
        options
            .That("there are 3 packs, 8 slots and 28 synergies",
                  count("monster_pack") == 3 && count("monster_card_slot") == 8 && count("synergy") == 28)
            .That("one slot is the leader's",
                  AllRows(table, &Row::key, "monster_card_slot", &Row::val_1, "1").size() == 1)
            .Each("four rows for each weapon come first, then two for each area",
                  [&](auto& row) {
                      if (row.key != "synergy") return true;
                      const int position = synergy++;
                      // Positions 0 to 3 give synergy 1 and 12 to 15 give 4. From 16 on, two rows
                      // share one: 16 and 17 give 16 / 2 - 3, which is 5, and the last position,
                      // 27, gives 10. The order of the rows is thus part of the data.
                      return row.val_1 == NameOf(eSynergy(position < 16 ? position / 4 + 1 : position / 2 - 3));
                  })
            .Each("a pack's odds exist",
                  [&](auto& row) {
                      // The fifth value of a pack points at its odds by their index, not by their
                      // position in the table.
                      return row.key != "monster_pack" ||
                             FirstRow(table, &Row::key, "monster_pack_probabilty", &Row::index, NumberIn(row.val_5));
                  })
            .Each("the card exists",
                  [&](auto& row) {
                      // The third value is the id of a card only if the second one says so.
                      return row.val_2 != "monster_card_id" || Has(spec.spec_monster_card, NumberIn(row.val_3));
                  })
            .That("the last step of the summoning bonus is paid over and over, so it gives no particular card", [&] {
                // The lambda is called on the spot, and its result is the condition of the rule.
                // The test for null makes a table without any such step fail instead of being
                // read.
                const Row* last = LastRow(table, &Row::key, "monster_card_milage_reward");
                return last && last->val_2 != "monster_card_id";
            }());
    }

    // That the hero has at least, once he has done the missions up to this one.
    int LevelAfterMission(int step) const {
        // Takes the highest level that the missions up to and including this one ask for, starting
        // from 1. If they ask for level 5 and later for level 10, the answer is 10. It is a lower
        // bound, which is what the rules about unlocked dungeons need.
        int level = 1;
        for (const MissionSpecData& row : spec.spec_mission)
            if (row.id <= step && row.object_key == "mission_hero_level")
                level = std::max(level, NumberIn(row.object_param_1));
        return level;
    }

    // A dialogue is made of all rows with the same group, and one row that points at the tab is
    // enough.
    bool PointsAtDungeons(int dialogue) const {
        return std::ranges::any_of(spec.spec_dialogue, [=](const DialogueSpecData& row) {
            return row.group == dialogue && row.focus_element_id == "tab_dungeon";
        });
    }

    void Tutorial() {
        Table(&GameSpec::spec_mission)
            .Positions()
            .Each("the objective exists",
                  [](auto& row) {
                      // The prefix has eight characters, which substr cuts off. The test for the
                      // prefix must stay in front, since substr throws when the text is shorter
                      // than that.
                      return row.object_key.starts_with("mission_") &&
                             Among(row.object_key.substr(8),
                                   "enemy_kill reach_stage reinforce returning_count skill_proficiency rush use_skill "
                                   "complete_dungeon "
                                   "acheive_gold swap_count equip_equipment skill_level gather_relics hero_level "
                                   "activate_auto_play");
                  })
            .Each("kills are counted for all monsters together",
                  [](auto& row) { return row.object_key != "mission_enemy_kill" || NumberIn(row.object_param_2) == 0; })
            .Each("the launch funnel reports it by the name of this objective",
                  [](auto& row) {
                      // Binds five missions by their id, so inserting or moving rows in front of
                      // them breaks this rule even if the missions themselves are unchanged.
                      // Missions that aren't in the map pass.
                      static const std::map<int, std::string_view> kReported{{2, "mission_use_skill"},
                                                                             {7, "mission_reach_stage"},
                                                                             {8, "mission_skill_proficiency"},
                                                                             {16, "mission_reach_stage"},
                                                                             {20, "mission_activate_auto_play"}};
                      const auto reported = kReported.find(row.id);
                      return reported == kReported.end() || row.object_key == reported->second;
                  })
            .Each(
                "a rebirth at any moment neither misses it nor throws it far back",
                [](auto& row) {
                    // Training goals up to 15 are accepted. Missions that count rebirths are
                    // turned down here altogether, although the list of objectives above knows the
                    // word.
                    constexpr int kSoonTrainedAgain = 15;
                    return row.object_key != "mission_returning_count" &&
                           (row.object_key != "mission_reinforce" || NumberIn(row.object_param_1) <= kSoonTrainedAgain);
                })
            .Each("the mission before gives what it has the player wear, or a better piece may have to make way",
                  [&](auto& row) {
                      // The first mission has none before it, so it can't ask the player to wear
                      // something. The two parameters are compared as text, and must therefore be
                      // written the same way.
                      if (row.object_key != "mission_equip_equipment") return true;
                      const auto before = std::ranges::find(spec.spec_mission, row.id - 1, &MissionSpecData::id);
                      return before != spec.spec_mission.end() && before->reward_key_1 == "equipment" &&
                             before->reward_param_1 == row.object_param_1;
                  })
            .Each("the dungeon is open by then",
                  [&](auto& row) {
                      // A mission for dungeon 4 asks for the option SCROLL_DUNGEON_UNLOCK_LEVEL.
                      // The test of the key comes first, so at() runs for dungeon missions only.
                      // It throws for a number outside the map, so a new kind of dungeon needs an
                      // entry here.
                      static const std::map<int, std::string> kTypes{
                          {1, "GOLD"}, {2, "JEWEL"}, {4, "SCROLL"}, {6, "EQUIPMENT"}};
                      return row.object_key != "mission_complete_dungeon" ||
                             LevelAfterMission(row.id) >=
                                 Option(kTypes.at(NumberIn(row.object_param_1)) + "_DUNGEON_UNLOCK_LEVEL");
                  })
            .Each("the reward exists", [](auto& row) {
                // The two parameters are held to the same ranges as the series and grades in
                // Equipment, 1 to 27 and 1 to 6. An empty key is allowed and means no reward; for
                // the other words the parameters aren't looked at.
                if (row.reward_key_1 == "equipment")
                    return Between(NumberIn(row.reward_param_1), 1, 27) && Between(NumberIn(row.reward_param_2), 1, 6);
                return row.reward_key_1.empty() || Among(row.reward_key_1, "gold gem vipPoint");
            });
        // A row with curtain 0 may point at any control, since nothing is covered.
        Table(&GameSpec::spec_dialogue)
            .Unique("the id", &DialogueSpecData::id)
            .Each("curtains hide the control that it points at",
                  [](auto& row) { return row.curtain == 0 || Among(row.focus_element_id, " dim"); });
        Table(&GameSpec::spec_trigger)
            .Each("the condition exists",
                  [](auto& row) {
                      return Among(row.condition,
                                   "first_enter_stage weapon_proficiency_level dialogue_end first_equip_item "
                                   "wave_fail_count mission_complete "
                                   "hero_level middle_boss_kill_count first_equipment_acquisition returning_count "
                                   "rush_count first_encounter_boss "
                                   "first_currency_acquisition unlock_shop unlock_pet unlock_monster_card "
                                   "unlock_clover first_get_title "
                                   "gather_same_grade_equpiment");
                  })
            .Each("the dungeons are open when a mission's lesson points at them",
                  [&](auto& row) {
                      // Reads the mission from the condition and the dialogue from the action.
                      // Triggers for other conditions pass, and so do dialogues that don't point
                      // at the tab. The option for the gold dungeon stands for the whole tab here.
                      return row.condition != "mission_complete" || !PointsAtDungeons(NumberIn(row.action_param_1)) ||
                             LevelAfterMission(NumberIn(row.condition_param_1)) >= Option("GOLD_DUNGEON_UNLOCK_LEVEL");
                  })
            .Each("it shows a balloon or starts a dialogue that exists", [&](auto& row) {
                // For a balloon the action's parameter isn't examined. A dialogue is found by its
                // group, not by the id of a row.
                return row.action == "show_speech_balloon_hero" ||
                       (row.action == "start_dialogue" &&
                        FirstRow(spec.spec_dialogue, &DialogueSpecData::group, NumberIn(row.action_param_1)));
            });
    }

    void DailyThings() {
        Table(&GameSpec::spec_quest)
            .Unique("the id", &QuestSpecData::id)
            .Each("it counts something",
                  [](auto& row) { return row.target > 0 && FromName<SeasonEventPassPointType>(row.quest_type); })
            .Each("the reward exists", [&](auto& row) {
                // Only a cage has its id looked up. For the other kinds the word alone is checked.
                return row.reward_type == "cage"
                           ? Has(spec.spec_cage, row.reward_id)
                           : Among(row.reward_type, "gold gem relic_stone skill_stone vipPoint equipment");
            });
        // The ids 1 to 7 follow from the position and the count together.
        Table(&GameSpec::spec_daily_reward)
            .Positions()
            .That("there are seven", spec.spec_daily_reward.size() == 7)
            .Each("the reward exists", [&](auto& row) { return IsReward(row.item_1, row.item_cnt_1); });
    }

    void Shop() {
        Table(&GameSpec::spec_shop)
            .Unique("the id", &ShopSpecData::id)
            .Unique("the pid", &ShopSpecData::pid)
            .That("two slots draw from four live time packs or more",
                  AllRows(spec.spec_shop, &ShopSpecData::product_type, "timePack", &ShopSpecData::live, 1).size() >= 4)
            .Each("it is paid for",
                  [](auto& row) {
                      // A product for an advertisement needs no price. One for real money or gems
                      // must cost more than 0.
                      return row.price_type == "ad" || (Among(row.price_type, "iap gem") && row.price_value > 0);
                  })
            .Each("the lines have a word and a count, without a gap",
                  [](auto& row) {
                      // The filled words must come first and the empty ones last: two words
                      // followed by three blanks pass, while word, blank, word doesn't. A count
                      // must be 0 exactly where the word is empty, so neither can stand without
                      // the other.
                      const std::array words = {row.item_1, row.item_2, row.item_3, row.item_4, row.item_5};
                      const std::array counts = {row.item_cnt_1, row.item_cnt_2, row.item_cnt_3, row.item_cnt_4,
                                                 row.item_cnt_5};
                      return std::ranges::is_partitioned(words, [](auto& word) { return !word.empty(); }) &&
                             std::ranges::equal(words, counts,
                                                [](auto& word, int count) { return word.empty() == (count == 0); });
                  })
            .EachWord("is no reward word", &ShopSpecData::GetItemIdList,
                      [&](const std::string& word) { return IsProductLine(word); })
            .Each("an offer runs for a time",
                  [](auto& row) { return row.product_type != "special_pack" || row.ad_timer > 0; })
            .Each("an offer has its place in spec_shop_order",
                  [&](auto& row) {
                      return row.product_type != "special_pack" ||
                             FirstRow(spec.spec_shop_order, &ShopOrderSpecData::pid, row.pid);
                  })
            .Each("one choice serves all its selectable lines, so they are of one grade",
                  [](auto& row) {
                      // The set keeps different words only. Two lines with
                      // selectable_4_grade_equipment are fine, but one of them next to
                      // selectable_5_grade_equipment makes two choices and is reported.
                      std::set<std::string> choices;
                      for (const std::string& word : row.GetItemIdList())
                          if (word.starts_with("selectable_")) choices.insert(word);
                      return choices.size() <= 1;
                  })
            .Each("a sale starts before it ends",
                  [](auto& row) { return row.end_date.empty() || DateOf(row.start_date) < DateOf(row.end_date); })
            .Each("a sale runs to the end of the day that it names as the last",
                  [](auto& row) { return row.end_date.empty() || row.end_date.ends_with(" 23:59:59"); });
        // The opposite direction of the rule above. Each special pack needs a place in the order,
        // and each place needs a product, both matched by pid.
        Table(&GameSpec::spec_shop_order).Each("the product exists", [&](auto& row) {
            return FirstRow(spec.spec_shop, &ShopSpecData::pid, row.pid);
        });
    }

    void Passes() {
        Table(&GameSpec::spec_season_pass)
            .Each("it is a step of one of the two passes",
                  [](auto& row) { return Among(row.type, "season stage") && row.condition > 0; })
            .Each("the rewards exist", [&](auto& row) {
                // Both sides of a step must hold a valid reward, so neither the free nor the paid
                // one can be left out.
                return IsReward(row.free_reward, row.free_reward_cnt) &&
                       IsReward(row.payed_reward, row.payed_reward_cnt);
            });
        // The position is the level, so levels have no gaps. The three stats may be empty, but the
        // three rewards have no such exemption.
        Table(&GameSpec::spec_vip)
            .Positions()
            .Each("a level takes points, and its stats exist",
                  [](auto& row) {
                      return row.condition_1 > 0 && AreStats({row.stat_1, row.stat_2, row.stat_3});
                  })
            .Each("all three rewards exist", [&](auto& row) {
                return IsReward(row.reward_1, row.reward_1_cnt) && IsReward(row.reward_2, row.reward_2_cnt) &&
                       IsReward(row.reward_3, row.reward_3_cnt);
            });
    }

    void Biweekly() {
        std::set<int> events;
        // The ids that the tables below must serve. An id that is scheduled several times is kept
        // once, so its rows are asked for once.
        for (const auto& row : spec.spec_biweekly_event) events.insert(row.event_id);
        Table(&GameSpec::spec_biweekly_event)
            .Each("it has a theme, and starts before it ends",
                  [](auto& row) {
                      return Between(row.event_id, 1, 3) && DateOf(row.event_start) < DateOf(row.event_end);
                  })
            .EachAfter("it follows the one before", [](auto& before, auto& row) {
                // An event may start at the very moment when the one before ends, but not earlier.
                // The rows must stand in order of time, with rising ids.
                return row.id > before.id && DateOf(row.event_start) >= DateOf(before.event_end);
            });
        using Prize = BiweeklyEventMinigameSpecdata;
        // Kept by value, because the loop below adds further rules to the same table.
        auto board = Table(&GameSpec::spec_biweekly_event_minigame);
        board.Unique("the prize", &Prize::event_id, &Prize::reward_tier, &Prize::reward_id)
            .Each("the prize exists and can be won", [&](auto& row) {
                return row.probability > 0 && IsBiweeklyReward(row.reward_type, row.reward_count);
            });
        for (const int event : events) {
            // Counts the prizes of one event in one tier. Tier 3 is the grand prize, tier 2 the
            // rare ones and tier 1 the common ones, as the message below names them.
            const auto prizes = [&](int tier) {
                return AllRows(spec.spec_biweekly_event_minigame, &Prize::event_id, event, &Prize::reward_tier, tier)
                    .size();
            };
            board.That("event " + to_string(event) + " has a grand prize, four rare ones and a common one",
                       prizes(3) >= 1 && prizes(2) >= 4 && prizes(1) >= 1);
        }
        // Fourteen numbered rows are the least for each scheduled event; more are allowed.
        Table(&GameSpec::spec_biweekly_daily_reward)
            .NumberedForEach(events, 14)
            .Each("the reward exists", [&](auto& row) { return IsBiweeklyReward(row.reward_type, row.reward_count); });
        Table(&GameSpec::spec_biweekly_event_pass)
            .NumberedForEach(events, 1)
            .Each("a step takes points, and its rewards exist", [&](auto& row) {
                return row.point > 0 && IsBiweeklyReward(row.free_reward_type, row.free_reward_count) &&
                       IsBiweeklyReward(row.payed_reward_type, row.payed_reward_count);
            });
        Table(&GameSpec::spec_biweekly_event_shop)
            .NumberedForEach(events, 1)
            .Each("the product exists", [&](auto& row) { return Has(spec.spec_shop, row.shop_id); });
    }

    void Seasons() {
        std::set<int> events;
        for (const auto& row : spec.spec_season_event) events.insert(row.id);
        // An event lasts until its grace period is over, or until its end if it has none. Both
        // rules about dates use this, so they agree on when an event is finished.
        const auto lastMoment = [](auto& row) {
            return DateOf(row.grace_period_date.empty() ? row.end_date : row.grace_period_date);
        };
        Table(&GameSpec::spec_season_event)
            .Unique("the id", &SeasonEventSpecData::id)
            .Each("start, end and grace period are in order",
                  [&](auto& row) {
                      // Without a grace period the last moment is the end itself, which is why the
                      // second comparison allows equality.
                      return DateOf(row.start_date) < DateOf(row.end_date) && DateOf(row.end_date) <= lastMoment(row);
                  })
            .EachAfter("it follows the one before",
                       [&](auto& before, auto& row) { return DateOf(row.start_date) > lastMoment(before); })
            .Each("it has pictures, texts, a coin bank, point sources and an exchange", [&](auto& row) {
                // One row in each of the five tables is enough to pass. The pass must have a row
                // of type coinbank for this event, not just any row.
                return FirstRow(spec.spec_season_automation, &SeasonAutomationSpecData::event_id, row.id) &&
                       FirstRow(spec.spec_season_localizing, &SeasonLocalizingSpecData::Event_ID, row.id) &&
                       FirstRow(spec.spec_season_event_pass, &SeasonEventPassSpecData::event_id, row.id,
                                &SeasonEventPassSpecData::type, "coinbank") &&
                       FirstRow(spec.spec_season_event_pass_quest, &SeasonEventPassQuestSpecData::event_id, row.id) &&
                       FirstRow(spec.spec_season_event_exchange, &SeasonEventExchangeSpecData::event_id, row.id);
            });
        // At least sixteen rows are asked for each event, and sixteen is also the most that an
        // arrow may move. An arrow of 0 steps is turned down.
        Table(&GameSpec::spec_season_event_board)
            .NumberedForEach(events, 16)
            .Each("an arrow leads at most once around the board",
                  [](auto& row) {
                      return !Among(row.reward_type, "BACK FORWARD") ||
                             (row.reward_count >= 1 && row.reward_count <= 16);
                  })
            .Each("the tile exists, and the start is the first", [](auto& row) {
                // Equality of two conditions: the first tile must be START, and no other tile may
                // be. The ids begin at 1 for each event, so every board has its own start.
                return FromName<eEventBoardRewardType>(row.reward_type) &&
                       (row.id == 1) == (row.reward_type == "START");
            });
        // The rows of the coin bank take no part in the numbering or in the count of steps. The
        // rule about points and rewards holds for them all the same.
        Table(&GameSpec::spec_season_event_pass)
            .NumberedForEach(events, 1, [](auto& row) { return !row.IsCoinBank(); })
            .Each("a step takes points, and its rewards exist", [&](auto& row) {
                return row.point > 0 && IsReward(row.free_reward_type, row.free_reward_count) &&
                       IsReward(row.payed_reward_type, row.payed_reward_count);
            });
        Table(&GameSpec::spec_season_event_pass_quest).Each("it counts something", [](auto& row) {
            return row.target > 0 && FromName<SeasonEventPassPointType>(row.quest_type);
        });
        // The costumes offered so far, shared by all events, so the second row that offers one is
        // reported, even within the same event.
        std::set<int> skins;
        Table(&GameSpec::spec_season_event_exchange)
            .Each("it is a currency, or a costume that no other event offers",
                  [&](auto& row) {
                      if (row.reward_type != "skin") return Among(row.reward_type, "gem skill_point relic_stone");
                      // The costume is remembered only if it exists. The insertion fails when an
                      // earlier row has already offered it.
                      return Has(spec.spec_skin, row.reward_id) && skins.insert(row.reward_id).second;
                  })
            .Each("each purchase opens a window, so ten buy all there is, unless there is no end to it",
                  [](auto& row) { return Between(row.limit_count, 1, 10) || row.limit_count == 999; });
        Table(&GameSpec::spec_season_shop).NumberedForEach(events, 1).Each("the product exists", [&](auto& row) {
            return Has(spec.spec_shop, row.shop_id);
        });
        // Different events may use the same UI_key, since the event is part of the key.
        Table(&GameSpec::spec_season_localizing)
            .Unique("an event's key", &SeasonLocalizingSpecData::Event_ID, &SeasonLocalizingSpecData::UI_key);
    }

    const GameSpec& spec;
    Validator::Problems problems;
};

}  // namespace

// The checker lives just for this call, and the problems are returned by value, so nothing refers
// to it afterwards.
Validator::Problems Validator::CheckRows(const GameSpec& spec) { return Checker(spec).Run(); }
