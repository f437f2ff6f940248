// Components that draw. In space they are sorted by layer, then order, then their place in the tree; on a canvas by
// their place in the tree alone.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Notice.h"
#include "engine/canvas/Theme.h"
#include "engine/drawing/Painter.h"
#include "engine/scene/Scene.h"

class Visual : public Component {
public:
    Color color;
    int layer = 0, order = 0;                 // in space only
    virtual void Draw(Painter& painter) = 0;  // `painter.place` is the node's place
    SCENE(Component, color, layer, order)

protected:
    double FrameSeconds() const;  // game time in space, real time on a canvas
};

// A picture in space.
class Picture : public Visual {
public:
    Sprite sprite;
    Vec2 size{1, 1};
    Vec2 pivot{0.5, 0.5};  // the point of it that lies at the node
    Look look = Look::Normal;
    double glow = 0;  // 1: adds its light to what lies below
    void Draw(Painter& painter) override;
    SCENE(Visual, sprite, size, pivot, look, glow)
};

// A text in space: damage numbers, speech.
class Label : public Visual {
public:
    std::string text, style = "damage";
    double height = 0.5;  // of a line, in units of the world
    std::string panel;    // of the theme, behind it and as large as it needs
    void Draw(Painter& painter) override;
    SCENE(Visual, text, style, height, panel)
};

// The trace of a flying thing. It begins anew whenever its node is shown.
class Trail : public Visual {
public:
    double seconds = 0.2, width = 0.2, glow = 0.5;
    void Clear();
    void Shown() override { Clear(); }
    void AfterFrame() override;
    void Draw(Painter& painter) override;
    SCENE(Visual, seconds, width, glow)

private:
    struct Point {
        Vec2 at;
        double time;
    };
    std::vector<Point> points;
    double now = 0;
};

// Short-lived little pictures that fly off, in the units of their node. No rule reads anything back.
class Particles : public Visual {
public:
    Sprite sprite;    // none: a soft dot
    int burst = 8;    // at once, when it begins to play
    double rate = 0;  // per second, for `duration` seconds or while it is looping
    double duration = 0.5;
    bool looping = false, onShow = true;  // looping without a rate repeats the burst after each `duration`

    double seconds = 0.5, speed = 2, size = 0.3;  // of each
    double variety = 0.4;                         // the share by which these three may fall short
    double direction = 90, spread = 360;          // degrees
    Vec2 area;                                    // the size of the ellipse in which they begin
    double gravity = 0, drag = 0;
    double grow = 0.5;     // the size at the end, as a share of the first
    double spin = 0;       // degrees a second, either way
    bool aligned = false;  // turned the way they fly
    std::optional<Color> endColor;
    double glow = 0;

    void Play();
    void Stop();  // those in the air fly on
    bool Playing() const { return playing; }
    void Shown() override;
    void Hidden() override;
    void EveryFrame() override;
    void Draw(Painter& painter) override;
    SCENE(Visual, sprite, burst, rate, duration, looping, onShow, seconds, speed, size, variety, direction, spread,
          area, gravity, drag, grow, spin, aligned, endColor, glow)

private:
    struct Bit {
        Vec2 from;
        double heading, speed, size, spin, born, life;
    };
    void Emit(int count);
    std::vector<Bit> bits;
    bool playing = false;
    double now = 0, began = 0, due = 0;
};
