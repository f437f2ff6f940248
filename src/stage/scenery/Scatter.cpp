#include "stage/scenery/Scatter.h"

#include <algorithm>

#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"
#include "stage/scenery/BackgroundSpawner.h"

COMPONENT(Scatter)

namespace {

// Numbers from 0 to below 1 that depend on nothing but the cell (SplitMix64).
class Luck {
public:
    Luck(int seed, int column, int row) {
        for (const int part : {seed, column, row}) state = Next() + uint32_t(part);
    }
    double operator()() { return double(Next() >> 11) * 0x1p-53; }

private:
    uint64_t Next() {
        uint64_t bits = state += 0x9e3779b97f4a7c15;
        bits = (bits ^ bits >> 30) * 0xbf58476d1ce4e5b9;
        bits = (bits ^ bits >> 27) * 0x94d049bb133111eb;
        return bits ^ bits >> 31;
    }
    uint64_t state = 0;
};

double Wave(double phase) {
    constexpr double kDegreesPerSecond = 110;
    return Heading(phase + kDegreesPerSecond * Clock::game).y;
}

}  // namespace

void Scatter::TemplateFilled() {
    if (!(cell.x > 0 && cell.y > 0)) throw std::invalid_argument("cell: must be above 0");
    if (standing) order = int(-node->position.y * 1000);
}

void Scatter::Created() {
    if (const Background* land = node->GetAbove<Background>()) seed += land->seed;
}

std::optional<Scatter::Piece> Scatter::PieceAt(int column, int row) const {
    Luck luck(seed, column, row);
    if (luck() >= chance) return {};
    const Vec2 at{(column + (luck() - 0.5) * jitter) * cell.x, (row + (luck() - 0.5) * jitter) * cell.y};
    if (std::abs(at.x) < clearWithin) return {};
    return Piece{sprites[size_t(luck() * double(sprites.size()))], at, 1 - variety * luck(), luck() < 0.5 && flips,
                 360 * luck()};
}

std::vector<Scatter::Piece> Scatter::PiecesIn(Rect view) const {
    if (sprites.empty()) return {};
    const Rect reach = view.Grown(std::max(size.x, size.y));
    int bottom = int(std::floor(reach.y / cell.y)), top = int(std::ceil((reach.y + reach.height) / cell.y));
    if (rows > 0) bottom = std::max(bottom, 0), top = std::min(top, rows - 1);
    const int left = int(std::floor(reach.x / cell.x)), right = int(std::ceil((reach.x + reach.width) / cell.x));

    std::vector<Piece> pieces;
    for (int row = bottom; row <= top; row++)
        for (int column = left; column <= right; column++)
            if (const auto piece = PieceAt(column, row)) pieces.push_back(*piece);
    std::ranges::stable_sort(pieces, std::greater(), [](const Piece& piece) { return piece.at.y; });
    return pieces;
}

void Scatter::Draw(Painter& painter) {
    const PainterState before(painter);
    const Vec2 drifted = drift * Clock::game;
    painter.place = painter.place * Transform{.at = drifted};
    painter.glow = glow;
    const Rect view = Camera::Main()->View();
    for (const Piece& piece :
         PiecesIn(Rect::Around(view.Center() - node->World().at - drifted, {view.width, view.height})))
        DrawPiece(painter, piece);
}

void Scatter::DrawPiece(Painter& painter, const Piece& piece) const {
    const PainterState before(painter);
    const Rect area = Rect::Pivoted(size * piece.scale, pivot);
    painter.place = painter.place * Transform::Place(piece.at, sway * Wave(piece.phase), piece.flipped ? -1 : 1, 1);
    painter.Picture(piece.sprite, area, color * Color().WithAlpha(Opacity(piece, area)));
}

double Scatter::Opacity(const Piece& piece, Rect area) const {
    constexpr double kFaintest = 0.4;
    const HeroEntity* hero = standing ? ZTEntity::GetHeroEntity() : nullptr;
    if (!hero) return 1 - twinkle * (1 + Wave(piece.phase)) / 2;
    const double distance = Distance(node->World()(piece.at + area.Center()), hero->GetPosition());
    return std::clamp(distance / area.height, kFaintest, 1.0);
}
