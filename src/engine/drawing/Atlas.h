// The pictures that were painted, packed in shelves on a few pages. When room runs out, those that have not been drawn
// for the longest give up theirs, so what is on the screen is never painted again.
#pragma once

#include <cstdint>
#include <cstring>
#include <functional>
#include <list>
#include <map>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/drawing/Fonts.h"
#include "engine/drawing/Surface.h"
#include "engine/drawing/Texture.h"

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
    static constexpr int kLargest = Surface::kPageSize - 2;  // a picture has a border of one pixel
    static constexpr int kUsualPages = 4;                    // more only for what was drawn in the last seconds
    static constexpr int kMostPages = 12;
    struct Entry {
        int page = 0;
        PixelRect area;
        Vec2 corner;  // of a letter
    };

    // `flush` must draw whatever still points into the atlas: it is called when one frame alone overfills it.
    Atlas(Surface& surface, std::function<void()> flush) : surface(surface), flush(std::move(flush)) {}

    void BeginFrame() { frame++; }

    template <class Paint>
    Entry Get(uint64_t key, Paint&& paint) {
        const auto found = pictures.find(key);
        Picture& picture = found != pictures.end() ? found->second : Add(key, {paint()});
        picture.drawn = frame;
        return picture.entry;
    }
    void Refresh(uint64_t key, const Texture& texture);  // its pixels into the picture of its size that was just got

private:
    // A page's length, of which stretches are given out and taken back.
    class Stretches {
    public:
        std::optional<int> Take(int length);  // its start
        void Free(int start) { taken.erase(start); }
        bool Empty() const { return taken.empty(); }

    private:
        std::map<int, int> taken;  // from their starts to their ends
    };
    struct Shelf {
        int page, top, height;
        Stretches columns;
    };
    struct Slot {
        std::list<Shelf>::iterator shelf;
        int left;
    };
    struct Picture {
        Entry entry;
        std::optional<Slot> slot;  // none: it has no pixels
        int64_t drawn = 0;         // the frame
        int64_t version = 0;       // of a texture
    };

    Picture& Add(uint64_t key, const GlyphPicture& painted);
    Slot MakeRoom(int width, int height);
    std::optional<Slot> FindRoom(int width, int height);
    void DropUndrawnFor(int64_t frames);

    Surface& surface;
    const std::function<void()> flush;
    std::unordered_map<uint64_t, Picture> pictures;
    std::vector<Stretches> pages;  // the rows that their shelves take
    std::list<Shelf> shelves;
    int64_t frame = 0;
};
