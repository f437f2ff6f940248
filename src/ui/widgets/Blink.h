// Fades the text, picture or panel of its node, and another picture, out and in again for as long as it is shown:
// <text with="Blink"/>.
#pragma once

#include "engine/canvas/Widgets.h"

class Blink : public Component {
public:
    void Shown() override;
    void Hidden() override;

    double endValue = 0;  // the lowest alpha
    double duration = 1;  // out and in
    Optional<Image> image;
    SCENE(Component, endValue, duration, image)

private:
    void SetAlpha(double alpha);
    std::string TweenId() const { return "blink" + std::to_string(node->id); }
};
