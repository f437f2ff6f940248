// A text of any length, as a list of its lines: only those in view are laid out and drawn.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/canvas/Widgets.h"

// <list is="TextScroller"> with one paragraph, the pattern of a line.
class TextScroller : public RecyclingList {
public:
    void InitScroller(std::string_view text);  // from its top

    void TemplateFilled() override;

private:
    double HeightOf(int index) const;

    Text* line{};
    SCENE(RecyclingList, line)

    std::vector<std::string> lines;
};
