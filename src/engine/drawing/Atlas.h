// The pictures that were painted lately, packed in shelves. A full atlas starts over: what is still shown comes back.
#pragma once

#include <cstdint>
#include <cstring>
#include <functional>
#include <unordered_map>
#include <vector>

#include "engine/drawing/Fonts.h"
#include "engine/drawing/Surface.h"

// A digest of everything that a picture depends on.
template <class... Facts>
uint64_t PictureKey(const Facts&... facts) {
    uint64_t key = 0;
    const auto add = [&key](const auto& fact) {
        uint64_t bits = 0;
        static_assert(sizeof fact <= sizeof bits);
        std::memcpy(&bits, &fact, sizeof fact);
        key = (key ^ bits ^ bits >> 32) * 0x9e3779b97f4a7c15 + 1;
        key ^= key >> 29;
    };
    (add(facts), ...);
    return key;
}

class Atlas {
public:
    static constexpr int kLargest = Surface::kAtlasSize / 2;
    struct Entry {
        PixelRect area;
        Vec2 corner;  // of a letter
    };

    // `beforeReset` must draw whatever still points into the atlas.
    Atlas(Surface& surface, std::function<void()> beforeReset)
        : surface(surface), beforeReset(std::move(beforeReset)) {}

    template <class Paint>
    Entry Get(uint64_t key, Paint&& paint) {
        const auto found = entries.find(key);
        return found != entries.end() ? found->second : Add(key, {paint()});
    }

private:
    Entry Add(uint64_t key, const GlyphPicture& picture);
    PixelRect Reserve(int width, int height);

    Surface& surface;
    const std::function<void()> beforeReset;
    std::unordered_map<uint64_t, Entry> entries;
    std::vector<PixelRect> shelves;  // their width is what is taken
};
