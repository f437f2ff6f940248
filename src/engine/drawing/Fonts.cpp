/*
 * Turns UTF-8 text into glyphs, and glyphs into bitmaps, with SDL_ttf. Fonts::Take cuts one letter
 * or emoji sequence off the text and picks a face for it; Fonts::Paint later renders that glyph
 * from the same face. An emoji's glyph carries an index into `sequences`, so it can be painted
 * long after its text is gone. The open fonts, `sequences` and `hanForms` are shared between
 * threads: Take and Use lock `guard` themselves, Paint and Emoji do so through Rendered, and the
 * helpers that touch this state expect the lock to be held.
 */
#include "engine/drawing/Fonts.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <bit>
#include <fstream>
#include <memory>
#include <mutex>
#include <stdexcept>
#include <unordered_map>
#include <utility>

namespace {

// The first six values index kFiles, so both lists must keep the same order. The four faces from
// kHan (6 to 9) and the four from kHanBold (10 to 13) differ by `hanForms`.
enum Face : uint8_t { kSans, kSansBold, kTitle, kSymbols, kMath, kEmoji, kHan, kHanBold = kHan + 4, kFaces = kHan + 8 };

constexpr const char* kFolder = "/usr/share/fonts/";
constexpr const char* kFiles[] = {
    "truetype/noto/NotoSans-Regular.ttf",     "truetype/noto/NotoSans-Bold.ttf",
    "truetype/noto/NotoSerif-Bold.ttf",       "truetype/noto/NotoSansSymbols2-Regular.ttf",
    "truetype/noto/NotoSansMath-Regular.ttf", "truetype/noto/NotoColorEmoji.ttf"};
constexpr const char* kHanFiles[] = {"opentype/noto/NotoSansCJK-Regular.ttc", "opentype/noto/NotoSansCJK-Bold.ttc"};

constexpr int kMeasuringSize = 1000;
constexpr int kFine = 4;  // letters are painted this much larger and then reduced, which places them between pixels
constexpr int kEmojiPixels = 136;
constexpr double kEmojiSize = 1.2, kEmojiTop = 0.96;  // as shares of the font size
constexpr char32_t kBroken = 0xfffd, kJoiner = 0x200d, kAsText = 0xfe0e, kAsEmoji = 0xfe0f, kKeycap = 0x20e3;

std::mutex guard;  // of the open fonts and all else in this file: pictures are painted on several threads
int hanForms = int(TextLayout::HanForms::Korean);
std::vector<std::string> sequences;

std::string FileOf(uint8_t face) {
    return kFolder + std::string(face >= kHan ? kHanFiles[face >= kHanBold] : kFiles[face]);
}

TTF_Font* Open(uint8_t face) {
    if (!TTF_WasInit() && TTF_Init() != 0) throw std::runtime_error(TTF_GetError());
    const std::string file = FileOf(face);
    // A Han file is a collection with one font for each of the forms: face 12 gives (12 - 6) % 4 =
    // 2, the third font of the bold file.
    TTF_Font* font = TTF_OpenFontIndex(file.c_str(), kMeasuringSize, face >= kHan ? (face - kHan) % 4 : 0);
    if (!font) throw std::runtime_error("cannot open the font " + file);
    // Unhinted letters scale evenly, so an advance measured at 1000 pixels holds as a share at
    // other sizes.
    TTF_SetFontHinting(font, TTF_HINTING_NONE);
    return font;
}

// Opens a face at its first use and keeps it open. The size belongs to the shared font, so a
// caller must finish with it before the next call for this face asks for another size.
TTF_Font* FontOf(uint8_t face, int size = kMeasuringSize) {
    static struct {
        TTF_Font* font;
        int size;
    } open[kFaces];
    if (!open[face].font) open[face] = {Open(face), kMeasuringSize};
    if (std::exchange(open[face].size, size) != size) TTF_SetFontSize(open[face].font, size);
    return open[face].font;
}

bool Has(uint8_t face, char32_t code) { return TTF_GlyphIsProvided32(FontOf(face), code); }

// `render` has the fonts to itself.
template <class Render>
Bitmap Rendered(Render&& render) {
    // The lock covers the rendering alone. The surface belongs to this call, so its pixels are
    // converted while other threads use the fonts.
    std::unique_lock lock(guard);
    const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> surface(render(), SDL_FreeSurface);
    lock.unlock();
    if (!surface) return {};
    Bitmap bitmap(surface->w, surface->h);
    for (int y = 0; y < surface->h; y++) {
        // The pitch counts bytes and a pixel has four, alpha in the highest one.
        const auto* row = static_cast<const uint32_t*>(surface->pixels) + y * surface->pitch / 4;
        for (int x = 0; x < surface->w; x++)
            if (row[x] >> 24)
                bitmap.At(x, y) =
                    Ink::Of({uint8_t(row[x] >> 16), uint8_t(row[x] >> 8), uint8_t(row[x]), uint8_t(row[x] >> 24)});
    }
    return bitmap;
}

SDL_Surface* RenderEmoji(const std::string& sequence) {
    return TTF_RenderUTF8_Blended(FontOf(kEmoji), sequence.c_str(), {255, 255, 255, 255});
}

Bitmap Squared(const Bitmap& emoji) {
    // Takes the middle rows: at a height of 160 the window begins at row 12.
    return emoji.Window(0, (emoji.height - kEmojiPixels) / 2, kEmojiPixels, kEmojiPixels);
}

// The view is a copy, so the caller's text does not move. 0 stands for the end of the text.
char32_t PeekCode(std::string_view text) { return text.empty() ? 0 : Fonts::TakeCode(text); }
bool IsFlagHalf(char32_t code) { return code >= 0x1f1e6 && code <= 0x1f1ff; }
bool IsSkinTone(char32_t code) { return code >= 0x1f3fb && code <= 0x1f3ff; }

// Takes the codes that still belong to the emoji begun by `first`. Of four flag halves in a row
// just the second is taken here, so they make two flags.
void SkipRestOfEmoji(char32_t first, std::string_view& text) {
    if (IsFlagHalf(first) && IsFlagHalf(PeekCode(text))) Fonts::TakeCode(text);
    for (char32_t next;
         next = PeekCode(text), next == kAsEmoji || next == kKeycap || next == kJoiner || IsSkinTone(next);) {
        Fonts::TakeCode(text);
        // A joiner binds whatever code follows it. Person, skin tone, joiner, laptop thus end up
        // as one sequence.
        if (next == kJoiner && !text.empty()) Fonts::TakeCode(text);
    }
}

// Sequences are appended and never removed, because glyphs already handed out refer to them by
// index.
Glyph EmojiGlyph(std::string_view sequence) {
    auto known = std::ranges::find(sequences, sequence);
    if (known == sequences.end()) known = sequences.emplace(known, sequence);
    return {char32_t(known - sequences.begin()), kEmoji, true, float(kEmojiSize)};
}

// Tries the wanted face, then the fallbacks in this order. Pictorial codes ask the emoji face
// before the others; the rest ask the Han face first, so that a letter is not taken for an emoji.
// A code that none of them has becomes U+FFFD.
Glyph Choose(char32_t code, uint8_t first) {
    const uint8_t han = uint8_t((first == kSans ? kHan : kHanBold) + hanForms);
    const bool pictorial = code >= 0x1f000 && code < 0x20000;
    for (const uint8_t face :
         {first, pictorial ? uint8_t(kEmoji) : han, uint8_t(kEmoji), uint8_t(kSymbols), uint8_t(kMath)}) {
        if (!Has(face, code)) continue;
        // The advance stays 0 here, since Take replaces this glyph by that of the whole sequence.
        if (face == kEmoji) return {code, face, true};
        int advance = 0;
        TTF_GlyphMetrics32(FontOf(face), code, nullptr, nullptr, nullptr, nullptr, &advance);
        return {code, face, false, float(advance) / kMeasuringSize};
    }
    return Choose(kBroken, kSans);
}

Glyph Find(char32_t code, uint8_t first) {
    static std::unordered_map<uint32_t, Glyph> known;
    // `first` and `hanForms` get two bits each, so both must stay below 4: 'A' (65) in kSansBold
    // with forms 2 gives 1040 + 4 + 2 = 1046. With the forms in the key, Use need not clear what
    // is known.
    const uint32_t key = code << 4 | first << 2 | hanForms;
    const auto found = known.find(key);
    return found != known.end() ? found->second : known[key] = Choose(code, first);
}

}  // namespace

void Fonts::CheckFiles() {
    for (uint8_t face = 0; face < kFaces; face++)
        if (!std::ifstream(FileOf(face))) throw std::runtime_error("the font " + FileOf(face) + " is missing");
}

// The text must not be empty. The leading ones of the first byte give the length: for E2 82 AC
// that is 3, the lead keeps its low bits 2, and the next bytes make it 130 and then 8364, U+20AC.
char32_t Fonts::TakeCode(std::string_view& text) {
    const auto lead = uint8_t(text[0]);
    const size_t length = size_t(std::countl_one(lead));
    text.remove_prefix(1);
    if (length == 0) return lead;
    if (length == 1 || length > 4) return kBroken;
    char32_t code = lead & 0xff >> (length + 1);
    for (size_t i = 1; i < length; i++, text.remove_prefix(1)) {
        // The offending byte stays in the text, since it may begin the next letter.
        if (text.empty() || (text[0] & 0xc0) != 0x80) return kBroken;
        code = code << 6 | (text[0] & 0x3f);
    }
    return code;
}

Glyph Fonts::Take(std::string_view& text, bool bold, int group) {
    const std::lock_guard lock(guard);
    const char* start = text.data();
    const char32_t code = TakeCode(text), next = PeekCode(text);
    const Glyph glyph = Find(code < ' ' ? ' ' : code, group == 1 ? kTitle : bold ? kSansBold : kSans);
    // A letter that a text face has still becomes an emoji when the selector behind it asks for
    // that, as in a keycap: digit, U+FE0F, U+20E3.
    if (glyph.emoji || (next == kAsEmoji && Has(kEmoji, code))) {
        SkipRestOfEmoji(code, text);
        return EmojiGlyph({start, text.data()});
    }
    if (next == kAsEmoji || next == kAsText) TakeCode(text);
    return glyph;
}

void Fonts::Use(TextLayout::HanForms forms) {
    const std::lock_guard lock(guard);
    hanForms = int(forms);
}

// At a pixel size of 50 an emoji is 60 pixels wide with its top 48 above the base line; outline
// and shift do not apply to it.
GlyphPicture Fonts::Paint(Glyph glyph, double pixelSize, double outline, double shift) {
    if (glyph.emoji) {
        const int side = std::max(1, int(std::lround(pixelSize * kEmojiSize)));
        return {Squared(Rendered([&] { return RenderEmoji(sequences.at(glyph.code)); })).Resized(side, side),
                {0, -std::round(pixelSize * kEmojiTop)}};
    }
    int left = 0, top = 0;
    // The metrics are read under the same lock as the rendering, before another thread can change
    // the font's size.
    const auto render = [&] {
        TTF_Font* font = FontOf(glyph.face, std::max(1, int(std::lround(pixelSize * kFine))));
        TTF_GlyphMetrics32(font, glyph.code, &left, nullptr, nullptr, &top, nullptr);
        return TTF_RenderGlyph32_Blended(font, glyph.code, {255, 255, 255, 255});
    };
    const Bitmap ink = Rendered(render).Trimmed();
    if (ink.pixels.empty()) return {};

    // Here y points down and units are fine pixels. With left 6, top 30, shift 0.5 and outline 1,
    // `from` is (8, -30), `corner` (1, -9) in whole pixels and `inset` (4, 6).
    const Vec2 from{left + std::round(shift * kFine), double(-top)};
    const Vec2 corner{std::floor(from.x / kFine - outline), std::floor(from.y / kFine - outline)};
    const Vec2 inset = from - corner * kFine;
    const int width = int(std::ceil((inset.x + ink.width) / kFine + outline));
    const int height = int(std::ceil((inset.y + ink.height) / kFine + outline));
    // The negative start leaves the inset free before the ink. Sides that are multiples of kFine
    // let each final pixel stand for a whole 4 by 4 block.
    const Bitmap fine = ink.Window(-int(inset.x), -int(inset.y), width * kFine, height * kFine);
    return {(outline > 0 ? fine.Spread(outline * kFine) : fine).Resized(width, height), corner};
}

Bitmap Fonts::Emoji(std::string_view sequence) {
    const Bitmap picture =
        Rendered([&] { return Has(kEmoji, PeekCode(sequence)) ? RenderEmoji(std::string(sequence)) : nullptr; });
    // A sequence without a picture of its own comes out as several side by side; more than 204
    // pixels of width gives that away.
    if (picture.pixels.empty() || picture.width > kEmojiPixels * 3 / 2)
        throw std::invalid_argument("the emoji font has no picture for " + std::string(sequence));
    return Squared(picture);
}
