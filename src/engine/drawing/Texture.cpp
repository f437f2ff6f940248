/*
 * Holds pixels that their owner rewrites in place, with an id and a version by which a reader can
 * tell textures and their changes apart.
 */
#include "engine/drawing/Texture.h"

#include <algorithm>
#include <atomic>
#include <stdexcept>

#include "engine/drawing/AtlasPainter.h"

static_assert(Texture::kLargest <= Atlas::kLargest);

// Atomic, so that textures made on different threads still get different ids, starting at 1.
static std::atomic<int64_t> lastId = 0;

Texture::Texture(int wide, int high) : width(wide), height(high), id(++lastId) {
    if (std::min(wide, high) < 1 || std::max(wide, high) > kLargest)
        throw std::invalid_argument("a texture cannot have this size");
    pixels.assign(size_t(wide) * size_t(high), Color{0, 0, 0, 0});
}

Color* Texture::Rewrite() {
    version++;
    return pixels.data();
}

void Texture::Draw(Painter& painter, Rect to) const {
    if (auto* real = dynamic_cast<AtlasPainter*>(&painter)) real->Pixels(*this, to);
}
