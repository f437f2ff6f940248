#include "engine/Sprite.h"

#include <map>
#include <stdexcept>

struct SpriteRow {
    std::string name;
    Vec2 size{100, 100};
};

static std::map<std::string, SpriteRow, std::less<>> rows;

Sprite::Sprite(std::string_view name) : row(&rows.try_emplace(std::string(name), std::string(name)).first->second) {}
const std::string& Sprite::Name() const {
    static const std::string none;
    return row ? row->name : none;
}
Vec2 Sprite::Size() const { return row ? row->size : Vec2(); }
void Parse(std::string_view text, Sprite& sprite) { sprite = text.empty() ? Sprite() : Sprite(text); }
bool Sprites::Exists(std::string_view) { return true; }
std::vector<std::string> Sprites::Names() { return {}; }
void Sprites::Load(std::string_view) {}
