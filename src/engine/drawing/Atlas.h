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

struct PictureName {
    uint64_t key;
    uint64_t kin = 0;  // shared by the sizes of one sprite or letter, which can stand in for each other
    double size = 0;   // of a letter
};

class Atlas {
public:
    static constexpr int kLargest = Surface::kPageSize - 2;  // a picture has a border of one pixel
    static constexpr int kUsualPages = 4;                    // more only for what was drawn in the last seconds
    static constexpr int kMostPages = 12;
    struct Entry {
        int page = 0;
        PixelRect area;
        Vec2 corner;      // of a letter
        double size = 0;  // the same
    };
    // A picture as it is stored. The outermost pixels stand twice, or neighbours would shine through at the edges.
    struct Pixels {
        Pixels(const GlyphPicture& painted);
        int width, height;  // without that border
        Vec2 corner;
        std::vector<Color> bytes;  // none: it is empty or too large
    };

    // `flush` must draw whatever still points into the atlas: it is called when one frame alone overfills it.
    Atlas(Surface& surface, std::function<void()> flush) : surface(surface), flush(std::move(flush)) {}

    void BeginFrame() { frame++; }

    // These count as a drawing of the picture. Null: there is none.
    const Entry* Find(uint64_t key);
    const Entry* FindKin(uint64_t kin);                  // the one that was added last
    Entry Add(PictureName name, const Pixels& painted);  // one that is there already stays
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

    Slot MakeRoom(int width, int height);
    std::optional<Slot> FindRoom(int width, int height);
    void DropUndrawnFor(int64_t frames);

    Surface& surface;
    const std::function<void()> flush;
    std::unordered_map<uint64_t, Picture> pictures;
    std::unordered_map<uint64_t, uint64_t> lastOfKin;  // its key
    std::vector<Stretches> pages;                      // the rows that their shelves take
    std::list<Shelf> shelves;
    int64_t frame = 0;
};
