/*
 * Builds the tables of entries and value fields that the console and the script command share, and
 * finds their rows by name. A field is a pair of functions around one member of
 * DebugOptions::Current or of the configuration, so both users read and write it as text. Each
 * table is built at its first use and then stays in place, which lets others keep pointers to its
 * rows. A script line goes through RunCommand to Press or Set, and from there to the row's own
 * function.
 */
#include "debug/DebugOptions.h"

#include <sstream>

#include "core/UserConfiguration.h"
#include "data/Stat.h"
#include "debug/entries/Entries.h"
#include "engine/script/Script.h"
#include "rules/BattleTypes.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/loop/ZTGame.h"

DebugOptions DebugOptions::Current;

namespace {

template <class T>
std::string TextOf(const T& value) {
    // std::boolalpha writes "true" and "false", the same words that FieldAt offers as the choices
    // of a bool. Enums are written by name for the same reason: Step looks for the present text
    // among the choices.
    std::ostringstream text;
    if constexpr (NamedEnum<T>) text << NameOf(value);
    else text << std::boolalpha << value;
    return text.str();
}

template <NamedEnum E>
std::vector<std::string> AllNames() {
    std::vector<std::string> names;
    for (const auto& entry : NamesOf(E{}).entries) names.emplace_back(entry.name);
    return names;
}

// `place` answers where the value is kept now.
template <class T>
DebugField FieldAt(std::string name, std::string category, std::function<T&()> place,
                   std::vector<std::string> choices = {}) {
    // For a bool or an enum the type decides the choices, and a list passed by the caller is
    // replaced.
    if constexpr (std::is_same_v<T, bool>) choices = {"false", "true"};
    if constexpr (NamedEnum<T>) choices = AllNames<T>();
    // The text is first checked against the choices and then parsed into a local value. The kept
    // value is assigned last, so an exception from either step leaves it as it was.
    const auto set = [=](std::string_view text) {
        if (!choices.empty() && std::ranges::count(choices, text) == 0) EnumNames::ThrowUnknown(text);
        T value{};
        ParseValue(text, value);
        place() = value;
    };
    // `place` is called anew for each read and write. No reference is stored, so the field follows
    // the object that is current at that moment.
    return {name, category, [=] { return TextOf(place()); }, set, choices};
}

template <class T>
DebugField Value(std::string name, std::string category, T DebugOptions::*member,
                 std::vector<std::string> choices = {}) {
    return FieldAt<T>(
        name, category, [member]() -> T& { return DebugOptions::Current.*member; }, choices);
}

// The same for a member of the configuration. The class in the member pointer's type decides which
// of the two overloads is taken.
template <class T>
DebugField Value(std::string name, std::string category, T UserConfiguration::*member,
                 std::vector<std::string> choices = {}) {
    return FieldAt<T>(
        name, category, [member]() -> T& { return Debug::Config().*member; }, choices);
}

// The running wave was begun by the other mode.
DebugField AndRestart(DebugField field) {
    // The lambda holds a copy of the former setter, since it takes that setter's place in the
    // field. A text that the setter refuses throws before the restart, and the stage goes on.
    field.set = [set = field.set](std::string_view text) {
        set(text);
        ZTGame::ins->RestartStage();
    };
    return field;
}

// Searches `first` before `second`, so a name that stands in both means the row in `first`. The
// result refers into the vectors passed in, which therefore have to outlive it.
template <class Row>
const Row& Named(std::string_view name, const std::vector<Row>& first, const std::vector<Row>& second) {
    for (const std::vector<Row>* rows : {&first, &second})
        if (const auto row = std::ranges::find(*rows, name, &Row::name); row != rows->end()) return *row;
    throw std::invalid_argument("the debug menu has no such entry or field: '" + std::string(name) + "'");
}

// "ENTRY", or "FIELD VALUE".
void RunCommand(std::string_view words) {
    if (!ActionArcadeSystem::Initialized) throw std::runtime_error("the game has not started yet");
    // Only the first space divides: "title a b" sets `title` to "a b". A line without a space is
    // an entry, so a field cannot be named without a value.
    const size_t gap = words.find(' ');
    if (gap == words.npos) DebugOptions::Press(words);
    else DebugOptions::Set(words.substr(0, gap), Trim(words.substr(gap)));
}

}  // namespace

// Taken from the field list of Stat, so a field added there appears here by itself. DebugStatUI
// uses the positions in this list as its row numbers.
const std::vector<std::string>& DebugStats() {
    static const std::vector<std::string> keys = [] {
        std::vector<std::string> names;
        for (const Field& field : RecordOf<Stat>().fields) names.emplace_back(field.name);
        return names;
    }();
    return keys;
}

// DebugMenu reads the flag once, when it is created, so this call has to come before the game's
// scene is built.
void DebugOptions::Offer() {
    UserConfiguration::debugMenuOffered = true;
    Script::Add("debug", RunCommand);
}

const std::vector<DebugEntry>& DebugOptions::Entries() {
    static const std::vector<DebugEntry> all = [] {
        using namespace Debug;
        std::vector<DebugEntry> entries;
        // The order of the families is the order of the table, and with it the order of the
        // buttons within a category. Where two entries share a name, Press finds the earlier one.
        for (const auto family : {ItemEntries, ProgressEntries, GrowthEntries, CollectionEntries, ShopEntries,
                                  EventEntries, StatEntries, SystemEntries})
            for (DebugEntry& entry : family()) entries.push_back(std::move(entry));
        return entries;
    }();
    return all;
}

const std::vector<DebugEntry>& DebugOptions::Tools() {
    static const std::vector<DebugEntry> tools = Debug::ToolEntries();
    return tools;
}

const std::vector<DebugField>& DebugOptions::Fields() {
// #name turns the member's identifier into the field's name, so renaming a member also changes
// what scripts must write. __VA_OPT__ adds the comma only where choices follow, as for CurStat.
#define VALUE(name, category, ...) Value(#name, category, &DebugOptions::name __VA_OPT__(, ) __VA_ARGS__)
    static const std::vector<DebugField> fields = {
        VALUE(skinID, "SkinSkill"),
        VALUE(skinValue, "SkinSkill"),
        VALUE(DungeonValue, "Dungeon_Cheat"),
        VALUE(WantAddSkillLevel, "AllSkillMaxLevel"),
        VALUE(WantAddWeaponLevel, "WeaponLevel"),
        VALUE(wantSpeed, "GameSpeed"),
        VALUE(CurStat, "StatCheat", DebugStats()),
        VALUE(CurChangeValue, "StatCheat"),
        VALUE(addValue, "DynamicSeasonEventTest"),
        VALUE(changeSeasonValue, "DynamicSeasonEventTest"),
        VALUE(seasonType, "DynamicSeasonEventTest"),
        VALUE(title, "Notification"),
        VALUE(explain, "Notification"),
        VALUE(wantSec, "Notification"),
        VALUE(itemName, "ShopCheck"),
        VALUE(itemCount, "ShopCheck"),
        VALUE(productId, "ShopCheck"),
    };
#undef VALUE
    return fields;
}

const std::vector<DebugField>& DebugOptions::Switches() {
// The same as VALUE, with members of UserConfiguration.
#define SWITCH(name, category, ...) Value(#name, category, &UserConfiguration::name __VA_OPT__(, ) __VA_ARGS__)
    static const std::vector<DebugField> switches = {
        SWITCH(dontSave, "Switches"),
        SWITCH(_moveBan, "Switches"),
        SWITCH(_heroAttackBan, "Switches"),
        SWITCH(heroPowerUp, "Switches"),
        SWITCH(cooltimeCheat, "Switches"),
        SWITCH(skipTutorial, "Switches"),
        SWITCH(dateSecAdder, "시간 테스트"),
        SWITCH(UseTimeCheat, "시간 테스트"),
        AndRestart(SWITCH(monsterTestMode, "몬스터 테스트 모드")),
        SWITCH(heroState, "몬스터 테스트 모드", AllNames<eState>()),
        SWITCH(monsterHp, "몬스터 테스트 모드"),
        SWITCH(monsterDamage, "몬스터 테스트 모드"),
        SWITCH(monsterIdx, "몬스터 테스트 모드"),
        SWITCH(monsterCreateCount, "몬스터 테스트 모드"),
        SWITCH(camDuration, "temp"),
        SWITCH(camDelay, "temp"),
        SWITCH(camFactor, "temp"),
        SWITCH(camMinus, "temp"),
    };
#undef SWITCH
    return switches;
}

// Entries come before tools, and an unknown name throws before anything runs.
void DebugOptions::Press(std::string_view entry) { Named(entry, Entries(), Tools()).run(); }

void DebugOptions::Set(std::string_view field, std::string_view value) {
    Named(field, Fields(), Switches()).set(value);
}
