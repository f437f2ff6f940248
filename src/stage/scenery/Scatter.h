// Scenery without end: a grid whose cells hold a picture or none, each by a luck of its own that never changes. Only
// the cells that the camera sees are drawn, and none of them is a node.
#pragma once

#include <vector>

#include "engine/world/Visual.h"

class Scatter : public Visual {
public:
    struct Piece {
        Sprite sprite;
        Vec2 at;
        double scale;
        bool flipped;
        double phase;  // degrees, of its sway and twinkle
    };
    std::vector<Piece> PiecesIn(Rect view) const;  // from back to front

    void TemplateFilled() override;
    void Created() override;
    void Draw(Painter& painter) override;

private:
    std::optional<Piece> PieceAt(int column, int row) const;
    void DrawPiece(Painter& painter, const Piece& piece) const;
    double Opacity(const Piece& piece, Rect area) const;

    std::vector<Sprite> sprites;  // named twice: twice as frequent
    Vec2 cell{2, 2};
    int rows = 0;            // upward from its node; 0: without end, both ways
    double clearWithin = 0;  // nothing stands nearer than this to its node in x
    double chance = 1;
    double jitter = 1;  // the share of its cell in which a piece may lie
    int seed = 0;       // layers of one grid and one seed lie on each other

    Vec2 size{1, 1}, pivot{0.5, 0.5};
    double variety = 0.3;  // the share by which a size may fall short
    bool flips = true;
    double glow = 0;
    bool standing = false;  // sorted among the units by its node's y; fades before the hero

    Vec2 drift;          // units a second
    double sway = 0;     // degrees either way
    double twinkle = 0;  // the share by which a piece fades, and comes back
    SCENE(Visual, sprites, cell, rows, clearWithin, chance, jitter, seed, size, pivot, variety, flips, glow, standing,
          drift, sway, twinkle)
};
