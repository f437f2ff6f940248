/*
 * Splits a text at its line breaks and serves the lines to the recycling list through callbacks
 * for their number, height and content. The callbacks read the lines anew at each call, so
 * InitScroller only replaces them and reloads.
 */
#include "ui/widgets/TextScroller.h"

#include "engine/scene/Template.h"

COMPONENT(TextScroller)

void TextScroller::TemplateFilled() {
    RecyclingList::TemplateFilled();
    count = [this] { return int(lines.size()); };
    length = [this](int index) { return HeightOf(index); };
    bind = [this](Node& cell, int index) { cell.Get<Text>()->text = lines[size_t(index)]; };
}

void TextScroller::InitScroller(std::string_view text) {
    const auto parts = Split(text, '\n');
    lines.assign(parts.begin(), parts.end());
    Reload();
    SetPosition({0, 1});
}

double TextScroller::HeightOf(int index) const {
    const std::string& text = lines[size_t(index)];
    // An empty line is measured as a space. The width is what the padding leaves of the node, so
    // long lines count with their wrapping.
    return TextLayout::Measure(text.empty() ? " " : text, line->Style(), node->Size().x - padding.Sum(kX)).y;
}
