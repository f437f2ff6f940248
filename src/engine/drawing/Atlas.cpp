#include "engine/drawing/Atlas.h"

#include <algorithm>
#include <utility>

std::optional<int> Atlas::Stretches::Take(int length) {
    int start = 0;
    for (const auto& [from, to] : taken) {
        if (from - start >= length) break;
        start = to;
    }
    if (start + length > Surface::kPageSize) return std::nullopt;
    taken[start] = start + length;
    return start;
}

Atlas::Picture& Atlas::Add(uint64_t key, const GlyphPicture& painted) {
    const Bitmap& bitmap = painted.bitmap;
    if (bitmap.pixels.empty() || std::max(bitmap.width, bitmap.height) > kLargest) return pictures[key] = {};

    // The outermost pixels are stored twice, or neighbours would shine through at the edges.
    const Slot slot = MakeRoom(bitmap.width + 2, bitmap.height + 2);
    const PixelRect area{slot.left, slot.shelf->top, bitmap.width + 2, bitmap.height + 2};
    std::vector<Color> bytes;
    bytes.reserve(size_t(area.width * area.height));
    for (int y = -1; y <= bitmap.height; y++)
        for (int x = -1; x <= bitmap.width; x++)
            bytes.push_back(bitmap.At(std::clamp(x, 0, bitmap.width - 1), std::clamp(y, 0, bitmap.height - 1)).Bytes());
    surface.Store(slot.shelf->page, area, bytes.data());
    const Entry entry{slot.shelf->page, {area.x + 1, area.y + 1, bitmap.width, bitmap.height}, painted.corner};
    return pictures[key] = {entry, slot};
}

void Atlas::Refresh(uint64_t key, const Texture& texture) {
    Picture& picture = pictures.at(key);
    if (std::exchange(picture.version, texture.Version()) != texture.Version())
        surface.Store(picture.entry.page, picture.entry.area, texture.Pixels().data());
}

// Tries the means in the order of what they cost.
Atlas::Slot Atlas::MakeRoom(int width, int height) {
    constexpr int64_t kSecond = 60;  // in frames
    std::optional<Slot> slot = FindRoom(width, height);
    const auto addPage = [&](size_t most) {
        if (slot || pages.size() >= most) return;
        pages.emplace_back();
        slot = FindRoom(width, height);
    };
    const auto drop = [&](int64_t undrawnFor) {
        if (slot) return;
        DropUndrawnFor(undrawnFor);
        slot = FindRoom(width, height);
    };

    addPage(kUsualPages);
    for (const int64_t seconds : {300, 120, 60, 30}) drop(seconds * kSecond);
    addPage(kMostPages);
    for (const int64_t frames : {10 * kSecond, kSecond, int64_t(2)}) drop(frames);
    if (!slot) flush();
    drop(0);
    return slot.value();
}

std::optional<Atlas::Slot> Atlas::FindRoom(int width, int height) {
    for (auto shelf = shelves.begin(); shelf != shelves.end(); ++shelf) {
        if (shelf->height < height || shelf->height > height * 3 / 2 + 8) continue;
        if (const auto left = shelf->columns.Take(width)) return Slot{shelf, *left};
    }
    const int rounded = (height + 7) / 8 * 8;
    for (size_t page = 0; page < pages.size(); page++)
        if (const auto top = pages[page].Take(rounded)) {
            const auto shelf = shelves.insert(shelves.end(), {int(page), *top, rounded, {}});
            return Slot{shelf, shelf->columns.Take(width).value()};
        }
    return std::nullopt;
}

void Atlas::DropUndrawnFor(int64_t frames) {
    std::erase_if(pictures, [&](const auto& keyed) {
        const Picture& picture = keyed.second;
        const bool stale = frame - picture.drawn >= frames;
        if (stale && picture.slot) picture.slot->shelf->columns.Free(picture.slot->left);
        return stale;
    });
    shelves.remove_if([this](const Shelf& shelf) {
        if (shelf.columns.Empty()) pages[size_t(shelf.page)].Free(shelf.top);
        return shelf.columns.Empty();
    });
}
