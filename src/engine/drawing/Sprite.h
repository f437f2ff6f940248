// Pictures by name, from assets/sprites.csv: layers of emoji glyphs, shapes and frames (see docs/art.md); or a PNG file
// that an artist put in their place.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Geometry.h"

struct SpriteRow {
    std::string name;
    Vec2 size{100, 100};
    std::string picture;  // its layers; read when it is first painted
};

// A handle that is cheap to copy and to compare; empty: no picture.
class Sprite {
public:
    Sprite() = default;
    explicit Sprite(std::string_view name);  // an unknown name: a clear error in the log and a visible "?" picture

    explicit operator bool() const { return row != nullptr; }
    const std::string& Name() const;
    Vec2 Size() const;  // its native size in canvas units
    bool operator==(const Sprite&) const = default;

    const SpriteRow* row = nullptr;
};
void Parse(std::string_view text, Sprite& sprite);  // an unknown name throws

namespace Sprites {
bool Exists(std::string_view name);
std::vector<std::string> Names();
enum class Naming { AsWritten, LowerCase };
void Load(std::string_view csv, Naming naming = Naming::AsWritten);  // adds rows, or replaces those of the same name
}  // namespace Sprites
