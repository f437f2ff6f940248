// The installed fonts. None of them has all letters, so each letter names the face that it is taken from.
#pragma once

#include <cstdint>
#include <string_view>

#include "engine/canvas/Theme.h"
#include "engine/drawing/Bitmap.h"

struct Glyph {
    char32_t code = 0;  // of an emoji: the number of its sequence
    uint8_t face = 0;
    bool emoji = false;
    float advance = 0;  // as a share of the font size, the same at every size
};

// `corner` is the picture's upper left one, in pixels from the letter's place on the base line, y down.
struct GlyphPicture {
    Bitmap bitmap;
    Vec2 corner{};
};

namespace Fonts {
void CheckFiles();  // throws when one is missing: without it there are no texts, and no fight begins

Glyph Take(std::string_view& text, bool bold, int group);  // the letter or emoji sequence in front
char32_t TakeCode(std::string_view& text);                 // U+FFFD for a broken byte
void Use(TextLayout::HanForms forms);

// In white, unless it is an emoji; grown by `outline` pixels; moved right by `shift`, a part of a pixel.
GlyphPicture Paint(Glyph glyph, double pixelSize, double outline, double shift);
Bitmap Emoji(std::string_view sequence);  // 136 pixels square; throws when the font has no single picture for it
}  // namespace Fonts
