// Components that draw. In space they are sorted by layer, order and age; on a canvas by their place in the tree.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/Notice.h"
#include "engine/Painter.h"
#include "engine/Scene.h"
#include "engine/Theme.h"

class Visual : public Component {
public:
    Color color;
    int layer = 0, order = 0;                 // in space only
    virtual void Draw(Painter& painter) = 0;  // `painter.place` is the node's place
    SCENE(Component, color, layer, order)
};

// A picture in space, so many units high or as the sprite table says.
class Picture : public Visual {
public:
    Sprite sprite;
    Vec2 size{1, 1};
    Look look = Look::Normal;
    void Draw(Painter& painter) override;
    SCENE(Visual, sprite, size)
};

// A text in space: damage numbers, speech.
class Label : public Visual {
public:
    std::string text, style = "damage";
    double height = 0.5;  // of a line, in units of the world
    void Draw(Painter& painter) override;
    SCENE(Visual, text, style, height)
};

// Clears and follows: the trace of a flying thing.
class Trail : public Visual {
public:
    double seconds = 0.2, width = 0.2;
    void Clear();
    void AfterFrame() override;
    void Draw(Painter& painter) override;
    SCENE(Visual, seconds, width)

private:
    struct Point {
        Vec2 at;
        double time;
    };
    std::vector<Point> points;
};

// Short-lived little pictures that fly off. No rule reads anything back.
class Particles : public Visual {
public:
    Sprite sprite;
    int burst = 8;
    double rate = 0;  // per second, while playing
    double seconds = 0.5, speed = 2, size = 0.3, gravity = 0, spread = 360;
    bool looping = false, onShow = true;
    void Play();
    void Stop();
    bool Playing() const { return playing; }
    void Shown() override;
    void EveryFrame() override;
    void Draw(Painter& painter) override;
    SCENE(Visual, sprite, burst, rate, seconds, speed, size, gravity, spread, looping, onShow)

private:
    struct Bit {
        Vec2 at, by;
        double age;
    };
    std::vector<Bit> bits;
    bool playing = false;
    double due = 0;
};
