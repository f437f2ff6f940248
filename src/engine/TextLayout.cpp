#include "engine/Theme.h"

std::string TextLayout::WithoutTags(std::string_view text) { return std::string(text); }
Vec2 TextLayout::Measure(std::string_view text, const TextStyle& style, double) {
    return {double(text.size()) * style.size / 2, style.size * 1.3};
}
