/*
 * Keeps the sprite rows in one table, read from sprites.csv at the first use, and hands out
 * Sprites that point into it. Entries of a std::map stay at their address when others are added,
 * and none is removed, so these pointers remain valid. Sprites::Load writes under the exclusive
 * lock, while threads that paint share it.
 */
#include "engine/drawing/Sprite.h"

#include <map>
#include <mutex>
#include <stdexcept>

#include "engine/base/Faults.h"
#include "engine/base/Fields.h"
#include "engine/drawing/SpriteRowsGuard.h"
#include "engine/io/Storage.h"

namespace {

struct SpriteLine {
    std::string name, size, picture;
    FIELDS(name, size, picture)
};

using SpriteTable = std::map<std::string, SpriteRow, std::less<>>;

void AddRows(SpriteTable& table, std::string_view csv, Sprites::Naming naming = Sprites::Naming::AsWritten) {
    for (SpriteLine& line : ReadTable<SpriteLine>(csv)) {
        if (naming == Sprites::Naming::LowerCase) line.name = ToLower(line.name);
        SpriteRow row{.name = line.name, .picture = std::move(line.picture)};
        // Without a size the row keeps its default of 100 by 100. A bad size throws before this
        // row reaches the table, but the rows before it stay added.
        if (!line.size.empty()) Within(line.name + ": size", [&] { Parse(line.size, row.size); });
        // Assigns into an existing entry instead of replacing the node, so sprites made earlier
        // show the new row.
        table[line.name] = std::move(row);
    }
}

SpriteTable& Table() {
    // When reading throws, the table stays unset and the next call tries again.
    static SpriteTable table = [] {
        SpriteTable rows;
        Within("sprites.csv", [&] { AddRows(rows, Files::ReadAsset("sprites.csv")); });
        return rows;
    }();
    return table;
}

std::string NoSuchSprite(std::string_view name) { return "sprites.csv has no picture '" + std::string(name) + "'"; }

}  // namespace

Sprite::Sprite(std::string_view name) {
    const auto found = Table().find(name);
    if (found == Table().end()) Faults::Log(NoSuchSprite(name));
    // The table must have a row named "missing", or at() throws here.
    row = found == Table().end() ? &Table().at("missing") : &found->second;
}

const std::string& Sprite::Name() const {
    static const std::string none;
    return row ? row->name : none;
}

Vec2 Sprite::Size() const { return row ? row->size : Vec2(); }

void Parse(std::string_view text, Sprite& sprite) {
    // Checked before the assignment, so `sprite` keeps its old value when this throws. Empty text
    // clears it.
    if (!text.empty() && !Sprites::Exists(text)) throw std::invalid_argument(NoSuchSprite(text));
    sprite = text.empty() ? Sprite() : Sprite(text);
}

bool Sprites::Exists(std::string_view name) { return Table().contains(name); }

std::vector<std::string> Sprites::Names() {
    std::vector<std::string> names;
    for (const auto& [name, row] : Table()) names.push_back(name);
    return names;
}

void Sprites::Load(std::string_view csv, Naming naming) {
    const std::lock_guard lock(spriteRowsGuard);
    AddRows(Table(), csv, naming);
}
