// What effect templates are drawn with, besides particles. Each begins whenever it is shown; no rule reads them.
#pragma once

#include <optional>

#include "engine/scene/Tween.h"
#include "engine/world/Visual.h"

// A picture with a short life, in which it grows, moves, turns and fades.
class Flash : public Picture {
public:
    double delay = 0, seconds = 0.4;  // 0 seconds: it stays
    double fadeIn = 0, fadeOut = -1;  // seconds; -1: over the second half of its life
    Vec2 from{1, 1}, to{1, 1};        // its scale
    Vec2 start, end;                  // its place
    double sweep = 0;                 // degrees by which it turns
    double change = 0;                // seconds that these three take; 0: its life
    Ease curve = Ease::OutCubic;
    double spin = 0;   // degrees a second
    double pulse = 0;  // the share by which its size swells and shrinks
    std::optional<Color> endColor;

    void Shown() override { age = 0; }
    void EveryFrame() override { age += FrameSeconds(); }
    void Draw(Painter& painter) override;
    SCENE(Picture, delay, seconds, fadeIn, fadeOut, from, to, start, end, sweep, change, curve, spin, pulse, endColor)

private:
    double Strength(double time) const;
    double age = 0;
};

// A flickering bolt from its node, straight up.
class Lightning : public Visual {
public:
    double length = 1, width = 0.3, seconds = 0.25;

    void Shown() override;
    void EveryFrame() override { age += FrameSeconds(); }
    void Draw(Painter& painter) override;
    SCENE(Visual, length, width, seconds)

private:
    double age = 0;
    unsigned seed = 0;
};

// Shows its children a while after it is shown itself.
class Cue : public Component {
public:
    void Shown() override;
    void Hidden() override { ShowChildren(false); }
    void TemplateFilled() override { ShowChildren(false); }

    double delay = 0;
    SCENE(Component, delay)

private:
    void ShowChildren(bool shown);
};
