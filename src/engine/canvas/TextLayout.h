// Where each letter of a text stands. Only the painter needs this; measuring is declared beside the text styles.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/canvas/Theme.h"
#include "engine/drawing/Fonts.h"

struct LaidText {
    struct Letter {
        Glyph glyph;
        double size = 0;
        std::optional<Color> color;  // from a tag
        bool italic = false;
        double x = 0;  // from the start of its line
    };
    struct Line {
        std::vector<Letter> letters;
        double width = 0;
        double base = 0;  // how far its base line lies below the top of the text
    };
    std::vector<Line> lines;
    Vec2 size;
    bool splitsWords = false;
};

namespace TextLayout {
constexpr double kSmallest = 16;  // canvas units: what can still be read on a phone

// Wrapped and shrunk to `room` as far as the style asks for it. The answer holds until the next call.
const LaidText& Lay(std::string_view text, const TextStyle& style, Vec2 room);
void Forget();  // the layouts that it keeps for later frames
}  // namespace TextLayout
