#include "engine/canvas/TextLayout.h"

#include <algorithm>
#include <charconv>
#include <limits>
#include <span>
#include <unordered_map>

#include "engine/base/Text.h"

namespace {

constexpr double kLineHeight = 1.25, kBaseLine = 0.98;  // shares of the size; capitals stand in the middle of a line
constexpr double kSlack = 0.01;                         // a text fits the width that was measured for it
constexpr size_t kMostKept = 4000;

// The tags that are open at a place in a text.
class Markup {
public:
    explicit Markup(const TextStyle& style) : sizes{style.size}, bold(style.bold), italic(style.italic) {}

    // False: what stands in front is no tag of ours, and is shown as it is.
    bool TakeTag(std::string_view& text) {
        constexpr size_t kLongestTag = 32;
        const size_t end = text[0] == '<' ? text.substr(0, kLongestTag).find('>') : text.npos;
        if (end == text.npos || !Apply(text.substr(1, end - 1))) return false;
        text.remove_prefix(end + 1);
        return true;
    }

    std::vector<std::optional<Color>> colors{std::nullopt};
    std::vector<double> sizes;
    int bold, italic;

private:
    bool Apply(std::string_view tag) {
        if (tag == "b" || tag == "/b") bold = std::max(0, bold + (tag == "b" ? 1 : -1));
        else if (tag == "i" || tag == "/i") italic = std::max(0, italic + (tag == "i" ? 1 : -1));
        else if (tag == "/color") Close(colors);
        else if (tag == "/size") Close(sizes);
        else if (tag.starts_with("color=")) colors.push_back(ColorOf(ValueOf(tag)));
        else if (tag.starts_with("size=")) sizes.push_back(SizeOf(ValueOf(tag)));
        else return false;
        return true;
    }

    static void Close(auto& open) {
        if (open.size() > 1) open.pop_back();
    }

    static std::string ValueOf(std::string_view tag) {
        std::string value(Trim(tag.substr(tag.find('=') + 1)));
        std::erase(value, '"');
        return value;
    }

    std::optional<Color> ColorOf(const std::string& value) const {
        if (!value.starts_with('#')) return Theme::FindColour(value.substr(value.starts_with('$')));
        std::string digits = "#";
        for (const char digit : value.substr(1)) digits.append(value.size() <= 5 ? 2 : 1, digit);
        try {
            Color color;
            Parse(digits, color);
            return color;
        } catch (const std::invalid_argument&) {
            return colors.back();  // a translator's slip must not cost the text
        }
    }

    double SizeOf(const std::string& value) const {
        constexpr double kLargest = 300;
        double size = 0;
        std::from_chars(value.data(), value.data() + value.size(), size);
        if (value.ends_with('%')) size *= sizes.front() / 100;
        return size > 0 ? std::min(size, kLargest) : sizes.back();
    }
};

struct Token {
    LaidText::Letter letter;
    char32_t code;
};

std::vector<Token> Tokens(std::string_view text, const TextStyle& style) {
    std::vector<Token> tokens;
    tokens.reserve(text.size());
    Markup markup(style);
    while (!text.empty()) {
        if (markup.TakeTag(text)) continue;
        std::string_view rest = text;
        const char32_t code = Fonts::TakeCode(rest);
        const Glyph glyph = Fonts::Take(text, markup.bold, style.font);
        if (code != '\r')
            tokens.push_back({{glyph, markup.sizes.back(), markup.colors.back(), markup.italic > 0}, code});
    }
    return tokens;
}

bool IsSpace(char32_t code) { return code == ' ' || code == U'\u3000'; }

// Chinese and Japanese have no spaces; Korean has, and wraps at them.
bool StandsAlone(char32_t code) {
    return (code >= 0x2e80 && code < 0x3130) || (code >= 0x3190 && code < 0xa000) ||
           (code >= 0xf900 && code < 0xfb00) || (code >= 0xff00 && code < 0xffa0) || code >= 0x1f000;
}

constexpr std::u32string_view kPunctuation = U"、。，．・：；？！）」』】〉》〕”….,:;?!)]%";

bool IsLetter(char32_t code) { return !IsSpace(code) && kPunctuation.find(code) == kPunctuation.npos; }

bool MayBreakBetween(char32_t before, char32_t after) {
    constexpr std::u32string_view kNeverFirst = U"ー～々％ぁぃぅぇぉっゃゅょァィゥェォッャュョ";
    constexpr std::u32string_view kNeverLast = U"（「『【〈《〔“([";
    if (IsSpace(after)) return false;
    if (IsSpace(before) || (before == '-' && after > '9')) return true;
    if (!StandsAlone(before) && !StandsAlone(after)) return false;
    return IsLetter(after) && kNeverFirst.find(after) == kNeverFirst.npos && kNeverLast.find(before) == kNeverLast.npos;
}

// "5 s", "20 min", "5秒": a number and the short word behind it.
bool PartsNumberFromUnit(std::span<const Token> tokens, size_t at) {
    constexpr ptrdiff_t kLongestUnit = 4;
    const auto isDigit = [&](size_t i) { return tokens[i].code >= '0' && tokens[i].code <= '9'; };
    if (isDigit(at - 1)) return true;
    if (at < 2 || !IsSpace(tokens[at - 1].code) || !isDigit(at - 2)) return false;
    const auto word = tokens.subspan(at);
    const auto endsWord = [](const Token& token) { return !IsLetter(token.code); };
    return std::ranges::find_if(word, endsWord) - word.begin() <= kLongestUnit;
}

bool IsHiragana(char32_t code) { return code > 0x3040 && code < 0x30a0; }
bool IsKatakana(char32_t code) { return code > 0x30a0 && code < 0x3100; }
bool IsKana(char32_t code) { return IsHiragana(code) || IsKatakana(code); }

double WidthOf(const Token& token) { return token.letter.glyph.advance * token.letter.size; }

// A paragraph ends its lines where they and the breaks between them cost the least.
constexpr double kSplitWord = 1e9, kPartedNumber = 1e7, kLine = 1e5, kPartedWord = 3e3, kPartedEnding = 2e3,
                 kScrap = 1e3;
// As much as a line that leaves this share of the width free.
constexpr double kPartedCompound = 0.3, kPartedPhrase = 0.1;

// Japanese has no spaces, but its words are runs of kanji or katakana, often with an ending in hiragana.
double CostOfJapaneseBreak(char32_t before, char32_t after) {
    const bool isPrefix = before == U'お' || before == U'ご';
    if (IsHiragana(after)) return kPartedEnding;
    if (IsHiragana(before) && !isPrefix) return 0;
    const bool isOneRun = StandsAlone(before) && StandsAlone(after) && IsKatakana(before) == IsKatakana(after);
    return isOneRun ? kPartedWord : kPartedPhrase;
}

double CostOfBreak(std::span<const Token> tokens, size_t at, bool isJapanese) {
    const char32_t before = tokens[at - 1].code, after = tokens[at].code;
    if (!MayBreakBetween(before, after)) return kSplitWord;
    if (PartsNumberFromUnit(tokens, at)) return kPartedNumber;
    const char32_t last = IsSpace(before) && at > 1 ? tokens[at - 2].code : before;
    if (!IsLetter(last) && last != ',' && last != '%') return 0;
    if (isJapanese && !IsSpace(before)) return CostOfJapaneseBreak(before, after);
    const bool isCompound = before == '-' || (StandsAlone(before) && StandsAlone(after));
    return isCompound ? kPartedCompound : kPartedPhrase;
}

// It would look left over: a line of a few letters.
bool IsScrap(std::span<const Token> line, bool last) {
    // Times the size: two Chinese or three Latin letters, or at the end three or seven.
    const bool isHan = StandsAlone(line[0].code);
    const double shortest = isHan ? (last ? 3.9 : 2.5) : (last ? 4.5 : 2.1);
    double letters = 0;
    for (const Token& token : line)
        if (IsLetter(token.code) && (letters += token.letter.glyph.advance) > shortest) return false;
    return true;
}

// Centred lines are to be about as long, and others full. `share`: of the width.
double CostOfLine(std::span<const Token> line, double share, bool last, bool centred) {
    const double evenness = centred ? share * share : last ? share : 0;
    return kLine + evenness + (IsScrap(line, last) ? kScrap : 0);
}

// Where the lines of a paragraph end. Of equal choices the one with the longest first line.
std::vector<size_t> LineEnds(std::span<const Token> tokens, double scale, double width, bool centred) {
    struct Rest {
        double cost = std::numeric_limits<double>::infinity();
        size_t firstEnd = 0;
    };
    double whole = 0;
    for (const Token& token : tokens) whole += WidthOf(token) * scale;
    if (width <= 0 || whole <= width + kSlack) return {tokens.size()};

    const bool isJapanese = std::ranges::any_of(tokens, IsKana, &Token::code);
    std::vector<Rest> rests(tokens.size() + 1);  // what begins with each token
    rests.back().cost = 0;
    for (size_t from = tokens.size(); from-- > 0;) {
        Rest& rest = rests[from];
        double x = 0;
        for (size_t end = from + 1; end <= tokens.size(); end++) {
            x += WidthOf(tokens[end - 1]) * scale;
            if (x > width + kSlack && end > from + 1 && !IsSpace(tokens[end - 1].code)) break;
            const bool last = end == tokens.size();
            const double cost =
                rests[end].cost + CostOfLine(tokens.subspan(from, end - from), x / width, last, centred);
            if (cost <= rest.cost) rest = {cost, end};
        }
        if (from > 0) rest.cost += CostOfBreak(tokens, from, isJapanese);
    }
    std::vector<size_t> ends;
    for (size_t at = 0; at < tokens.size(); at = rests[at].firstEnd) ends.push_back(rests[at].firstEnd);
    return ends;
}

void AddLine(LaidText& laid, std::span<const Token> tokens, double scale, double emptySize) {
    LaidText::Line& line = laid.lines.emplace_back();
    double tallest = tokens.empty() ? emptySize * scale : 0;
    for (const Token& token : tokens) {
        LaidText::Letter letter = token.letter;
        letter.size *= scale;
        letter.x = line.width;
        line.width += letter.glyph.advance * letter.size;
        tallest = std::max(tallest, letter.size);
        if (!IsSpace(token.code)) line.letters.push_back(letter);
    }
    line.base = laid.size.y + tallest * kBaseLine;
    laid.size = {std::max(laid.size.x, line.width), laid.size.y + tallest * kLineHeight};
}

LaidText Arrange(std::span<const Token> tokens, const TextStyle& style, double scale, double width) {
    LaidText laid;
    while (true) {
        const auto paragraph = tokens.first(size_t(std::ranges::find(tokens, U'\n', &Token::code) - tokens.begin()));
        size_t from = 0;
        for (const size_t end : LineEnds(paragraph, scale, width, style.align == Align::Center)) {
            const bool wrapped = end < paragraph.size();
            laid.splitsWords |= wrapped && !MayBreakBetween(paragraph[end - 1].code, paragraph[end].code);
            size_t shown = end;
            while (wrapped && shown > from && IsSpace(paragraph[shown - 1].code)) shown--;
            AddLine(laid, paragraph.subspan(from, shown - from), scale, style.size);
            from = end;
        }
        if (paragraph.size() == tokens.size()) return laid;
        tokens = tokens.subspan(paragraph.size() + 1);
    }
}

LaidText Fitted(std::string_view text, const TextStyle& style, Vec2 room) {
    const std::vector<Token> tokens = Tokens(text, style);
    for (double size = style.size;; size = std::max(style.smallest, size - 1)) {
        LaidText laid = Arrange(tokens, style, size / style.size, style.wrap ? room.x : 0);
        const double inkHeight = laid.size.y - size * (kLineHeight - 1);
        const bool fits = laid.size.x <= room.x + kSlack && (room.y <= 0 || inkHeight <= room.y) && !laid.splitsWords;
        if (fits || style.smallest <= 0 || size <= style.smallest || room.x <= 0) return laid;
    }
}

std::unordered_map<std::string, LaidText> kept;

}  // namespace

const LaidText& TextLayout::Lay(std::string_view text, const TextStyle& style, Vec2 room) {
    const bool shrinks = style.smallest > 0;
    const double facts[] = {style.size, style.smallest, style.wrap || shrinks ? room.x : 0, shrinks ? room.y : 0,
                            double(style.bold | style.italic << 1 | style.wrap << 2 |
                                   (style.align == Align::Center) << 3 | style.font << 4)};
    static std::string key;
    key.assign(reinterpret_cast<const char*>(facts), sizeof facts).append(text);
    if (const auto found = kept.find(key); found != kept.end()) return found->second;
    if (kept.size() >= kMostKept) kept.clear();
    return kept.emplace(key, Fitted(text, style, room)).first->second;
}

Vec2 TextLayout::Measure(std::string_view text, const TextStyle& style, double width) {
    TextStyle whole = style;
    whole.wrap = width > 0;
    whole.smallest = 0;
    return Lay(text, whole, {width, 0}).size;
}

std::string TextLayout::WithoutTags(std::string_view text) {
    std::string plain;
    Markup markup({});
    while (!text.empty()) {
        if (markup.TakeTag(text)) continue;
        plain += text[0];
        text.remove_prefix(1);
    }
    return plain;
}

void TextLayout::Use(HanForms forms) {
    Fonts::Use(forms);
    Forget();
}

void TextLayout::Forget() { kept.clear(); }
