/*
 * Reads the command line by one table, which also yields the usage text, so an option added there
 * is known to both. `Read` looks up a word, takes the next one too if the option needs a value,
 * and lets the entry's own function store it. Wrong words end as an `invalid_argument` with a text
 * for the user. An option given twice keeps its last value.
 */
#include "app/Arguments.h"

#include <algorithm>
#include <stdexcept>

#include "core/DateText.h"
#include "engine/base/Text.h"

namespace {

using Value = std::string_view;

double ReadDate(Value text) {
    DateTime date;
    const DateTime first = Utils::ConvertFromUnixTimestamp(0);
    // Dates before 1970 are refused, so the result is never negative: "1970/01/01 00:01:00" gives
    // 60.
    if (!Utils::TryConvertStringToDateTime(text, date) || date < first)
        throw std::invalid_argument("a date is written \"2026/01/05 12:00:00\"");
    return (date - first).TotalSeconds();
}

Vec2 ReadSize(Value text) {
    constexpr int64_t kSmallest = 160, kLargest = 8192;
    const auto sides = Split(text, 'x');
    if (sides.size() != 2) throw std::invalid_argument("a size is written 1280x720");
    Vec2 size;
    for (const int axis : {kX, kY}) {
        // A side that leaves this at 0 is refused by the lower bound. The bounds themselves are
        // allowed: 160 passes, 159 does not.
        int64_t pixels = 0;
        Parse(sides[size_t(axis)], pixels);
        if (pixels < kSmallest || pixels > kLargest) throw std::invalid_argument("a side has 160 to 8192 pixels");
        size[axis] = double(pixels);
    }
    return size;
}

Value ReadAddress(Value text) {
    if (!text.starts_with("http://") && !text.starts_with("https://"))
        throw std::invalid_argument("an address is written http://127.0.0.1:8787/");
    return text;
}

// An empty `value` marks a switch, and `take` then gets the option's own word, which it ignores.
// The functions capture nothing, so they fit a plain pointer in a constant table.
struct Option {
    std::string_view name, value, meaning;
    void (*take)(Arguments& into, Value value);
};

constexpr Option kOptions[] = {
    {"--window", "", "opens a window (the default without a script)", [](Arguments& a, Value) { a.window = true; }},
    {"--headless", "", "runs without window and sound", [](Arguments& a, Value) { a.window = false; }},
    {"--data", "DIR", "where everything is saved", [](Arguments& a, Value v) { a.data = v; }},
    {"--seed", "N", "of the random source", [](Arguments& a, Value v) { Parse(v, a.seed.emplace()); }},
    {"--now", "DATE", "the date at the start, \"2026/01/05 12:00:00\" (UTC)",
     [](Arguments& a, Value v) { a.now = ReadDate(v); }},
    {"--script", "FILE", "plays its commands (docs/script.md) and ends; - is the standard input",
     [](Arguments& a, Value v) { a.script = v; }},
    {"--size", "WxH", "of the screen in pixels", [](Arguments& a, Value v) { a.size = ReadSize(v); }},
    {"--scene", "NAME", "starts there in place of Title", [](Arguments& a, Value v) { a.scene = v; }},
    {"--server", "URL", "talks to this server in place of the one inside the game (docs/server.md)",
     [](Arguments& a, Value v) { a.server = ReadAddress(v); }},
    {"--link", "URL", "starts as if this deep link had been tapped", [](Arguments& a, Value v) { a.link = v; }},
    {"--debug-menu", "", "offers the debug console and the script's `debug` (docs/debug.md)",
     [](Arguments& a, Value) { a.debugMenu = true; }},
    {"--verbose", "", "logs more", [](Arguments& a, Value) { a.verbose = true; }},
    {"--help", "", "shows this; -h too", [](Arguments& a, Value) { a.help = true; }},
};

}  // namespace

Arguments Arguments::Read(const std::vector<std::string_view>& words) {
    Arguments arguments;
    for (size_t i = 0; i < words.size(); i++) {
        const std::string name(words[i] == "-h" ? "--help" : words[i]);
        const Option* option = std::ranges::find(kOptions, name, &Option::name);
        if (option == std::end(kOptions)) throw std::invalid_argument("there is no option " + name);
        const bool takesValue = !option->value.empty();
        // `++i` comes first and `||` stops at the end of the list, so no word past it is read. A
        // following option is not taken as a value, but a single `-` is, as `--script -` needs.
        if (takesValue && (++i == words.size() || words[i].empty() || words[i].starts_with("--")))
            throw std::invalid_argument(name + " needs " + std::string(option->value));
        try {
            option->take(arguments, words[i]);
        } catch (const std::exception& error) {
            // The option's name goes in front, as in "--size: a size is written 1280x720".
            throw std::invalid_argument(name + ": " + error.what());
        }
    }
    return arguments;
}

std::string Arguments::Usage() {
    std::string usage = "emberwake [OPTION...]\n";
    for (const Option& option : kOptions) {
        std::string line = "  " + std::string(option.name) + " " + std::string(option.value);
        // The meanings start in one column. The longest entries have 15 characters, such as
        // `--script FILE` with its indent; one of more than 18 would be cut.
        line.resize(18, ' ');
        usage += line + std::string(option.meaning) + "\n";
    }
    return usage;
}
