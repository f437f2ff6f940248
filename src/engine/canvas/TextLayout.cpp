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

constexpr std::u32string_view kPunctuation = U"、。，．・：；？！）」』】〉》〕….,:;?!)]%";

bool IsLetter(char32_t code) { return !IsSpace(code) && kPunctuation.find(code) == kPunctuation.npos; }

bool MayBreakBetween(char32_t before, char32_t after) {
    constexpr std::u32string_view kNeverFirst = U"ー～々％ぁぃぅぇぉっゃゅょァィゥェォッャュョ";
    constexpr std::u32string_view kNeverLast = U"（「『【〈《〔([";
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
    const auto endsWord = [](const Token& token) { return token.code == '\n' || !IsLetter(token.code); };
    return std::ranges::find_if(word, endsWord) - word.begin() <= kLongestUnit;
}

double WidthOf(const Token& token) { return token.letter.glyph.advance * token.letter.size; }

// How many of the tokens go on the next line.
size_t LineLength(std::span<const Token> tokens, double scale, double width, bool& splitsWord) {
    size_t lastBreak = 0, lastResort = 0;
    double x = 0;
    for (size_t i = 0; i < tokens.size(); i++) {
        if (tokens[i].code == '\n') return i;
        if (width <= 0) continue;
        if (i > 0 && MayBreakBetween(tokens[i - 1].code, tokens[i].code))
            (PartsNumberFromUnit(tokens, i) ? lastResort : lastBreak) = i;
        x += WidthOf(tokens[i]) * scale;
        if (i == 0 || x <= width + kSlack || IsSpace(tokens[i].code)) continue;
        if (lastBreak == 0) lastBreak = lastResort;
        splitsWord |= lastBreak == 0;
        return lastBreak > 0 ? lastBreak : i;
    }
    return tokens.size();
}

bool IsHiragana(char32_t code) { return code > 0x3040 && code < 0x30a0; }

// Japanese has no spaces, but its words mostly end in hiragana and begin with another script.
bool BeginsPhrase(char32_t before, char32_t after) {
    const bool isPrefix = before == U'お' || before == U'ご';
    return !IsLetter(before) || (IsHiragana(before) && !isPrefix && !IsHiragana(after));
}

constexpr double kShortestLine = 4.5;  // times the size: four Japanese or seven Latin letters are less

double LettersOf(const Token& token) { return IsLetter(token.code) ? token.letter.glyph.advance : 0; }

// It would look left over below a centred paragraph: a line of a few letters, or of a single word.
bool IsScrap(std::span<const Token> line) {
    double letters = 0;
    for (const Token& token : line) letters += LettersOf(token);
    if (letters <= kShortestLine) return true;
    for (size_t i = 1; i < line.size(); i++)
        if (MayBreakBetween(line[i - 1].code, line[i].code)) return false;
    return true;
}

struct Wrapping {
    int lines = 0;
    bool endsInScrap = false;
    bool splitsWord = false;
};

Wrapping Wrap(std::span<const Token> paragraph, double scale, double width) {
    Wrapping found;
    while (true) {
        found.lines++;
        const size_t length = LineLength(paragraph, scale, width, found.splitsWord);
        if (length < paragraph.size() && paragraph[length].code != '\n') {
            paragraph = paragraph.subspan(length);
            continue;
        }
        found.endsInScrap = IsScrap(paragraph.first(length));
        return found;
    }
}

// A centred paragraph of three lines and more would end in such a scrap: in the narrowest column that adds no line, all
// of them are about as long.
double ColumnOf(std::span<const Token> paragraph, double scale, double width) {
    constexpr double kClose = 2;
    const Wrapping whole = Wrap(paragraph, scale, width);
    if (whole.lines < 3 || !whole.endsInScrap || whole.splitsWord) return width;
    for (double tooNarrow = 0; width - tooNarrow > kClose;) {
        const double middle = (tooNarrow + width) / 2;
        const Wrapping tried = Wrap(paragraph, scale, middle);
        (tried.lines > whole.lines || tried.splitsWord ? tooNarrow : width) = middle;
    }
    return width;
}

// A paragraph that would end in a line of a few letters or, centred, in a single word, or break a Japanese phrase
// there, breaks earlier: where its last two lines are most alike when it is centred, else as late as leaves the last
// one its letters. The answer is the length of the first of them, or that of any other line as it was.
size_t Evened(std::span<const Token> tokens, size_t length, double scale, double width, bool centred) {
    constexpr double kWorthOfPhrase = 3;  // letters by which a line may be longer in order to end with a phrase
    size_t end = length;
    double rest = 0, letters = 0;
    for (; end < tokens.size() && tokens[end].code != '\n'; end++) {
        if (rest += WidthOf(tokens[end]) * scale; rest > width + kSlack) return length;  // more lines follow
        letters += LettersOf(tokens[end]);
    }
    const auto isJapanese = [](const Token& token) { return IsHiragana(token.code); };
    const bool breaksPhrase = !BeginsPhrase(tokens[length - 1].code, tokens[length].code) &&
                              std::ranges::any_of(tokens.first(end), isJapanese);
    const bool isScrap = centred ? IsScrap(tokens.subspan(length, end - length)) : letters <= kShortestLine;
    if (!isScrap && !breaksPhrase) return length;

    double first = 0, least = std::numeric_limits<double>::infinity();
    for (const Token& token : tokens.first(length)) {
        rest += WidthOf(token) * scale;
        letters += LettersOf(token);
    }
    for (size_t i = 1; i < end; i++) {
        const Token &before = tokens[i - 1], &after = tokens[i];
        first += WidthOf(before) * scale;
        rest -= WidthOf(before) * scale;
        letters -= LettersOf(before);
        const double longer = std::max(first, rest);
        if (longer > width || !MayBreakBetween(before.code, after.code) || PartsNumberFromUnit(tokens, i)) continue;
        if (!centred && letters <= kShortestLine) continue;
        const double cost = (centred ? longer : rest) +
                            (BeginsPhrase(before.code, after.code) ? 0 : kWorthOfPhrase * after.letter.size * scale);
        if (cost <= least) least = cost, length = i;
    }
    return length;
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
    const bool centred = style.align == Align::Center;
    LaidText laid;
    for (double column = 0;;) {
        if (column == 0) column = centred && width > 0 ? ColumnOf(tokens, scale, width) : width;
        size_t length = LineLength(tokens, scale, column, laid.splitsWords);
        const bool last = length == tokens.size(), wrapped = !last && tokens[length].code != '\n';
        if (wrapped) length = Evened(tokens, length, scale, column, centred);
        else column = 0;
        size_t shown = length;
        while (wrapped && shown > 0 && IsSpace(tokens[shown - 1].code)) shown--;
        AddLine(laid, tokens.first(shown), scale, style.size);
        if (last) return laid;
        tokens = tokens.subspan(wrapped ? length : length + 1);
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
