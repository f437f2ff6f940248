/*
 * Keeps painted pictures on shared pages and finds them again by key. Add stores a picture in a
 * slot from MakeRoom, which searches the shelves, adds pages or drops pictures that were not drawn
 * lately. Find stamps a picture with the current frame, and that stamp decides what may be
 * dropped, so BeginFrame has to be called once per frame.
 */
#include "engine/drawing/Atlas.h"

#include <algorithm>
#include <utility>

// Takes the first gap that is long enough: with 0 to 100 and 140 to 200 taken, a length of 40
// starts at 100.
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

Atlas::Pixels::Pixels(const GlyphPicture& painted)
    : width(painted.bitmap.width), height(painted.bitmap.height), corner(painted.corner) {
    // Left without bytes, which Add takes as a picture with nothing to store.
    if (painted.bitmap.pixels.empty() || std::max(width, height) > kLargest) return;
    bytes.reserve(size_t((width + 2) * (height + 2)));
    // Runs one pixel past each side and clamps, which doubles the outermost pixels: 3 by 2 becomes
    // 5 by 4.
    for (int y = -1; y <= height; y++)
        for (int x = -1; x <= width; x++)
            bytes.push_back(painted.bitmap.At(std::clamp(x, 0, width - 1), std::clamp(y, 0, height - 1)).Bytes());
}

// The pointer holds until the picture is dropped, which a later Add may do.
const Atlas::Entry* Atlas::Find(uint64_t key) {
    const auto found = pictures.find(key);
    if (found == pictures.end()) return nullptr;
    found->second.drawn = frame;
    return &found->second.entry;
}

const Atlas::Entry* Atlas::FindKin(uint64_t kin) {
    const auto found = lastOfKin.find(kin);
    // The key may belong to a picture dropped since; Find then returns null.
    return found == lastOfKin.end() ? nullptr : Find(found->second);
}

Atlas::Entry Atlas::Add(PictureName name, const Pixels& painted) {
    if (const Entry* known = Find(name.key)) return *known;
    // Remembered without a slot, so that Find knows it and it is not painted again.
    if (painted.bytes.empty()) return (pictures[name.key] = {.drawn = frame}).entry;

    const Slot slot = MakeRoom(painted.width + 2, painted.height + 2);
    const PixelRect area{slot.left, slot.shelf->top, painted.width + 2, painted.height + 2};
    surface.Store(slot.shelf->page, area, painted.bytes.data());
    const PixelRect inner{area.x + 1, area.y + 1, painted.width, painted.height};
    lastOfKin[name.kin] = name.key;
    return (pictures[name.key] = {{slot.shelf->page, inner, painted.corner, name.size}, slot, frame}).entry;
}

void Atlas::Refresh(uint64_t key, const Texture& texture) {
    Picture& picture = pictures.at(key);
    // Stores the new version and uploads only if it differs from the old one.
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
    // Two frames spare whatever was drawn in this frame or the last.
    for (const int64_t frames : {10 * kSecond, kSecond, int64_t(2)}) drop(frames);
    // Must come before drop(0), which gives up even pictures that this frame has used and lets
    // their pixels be overwritten.
    if (!slot) flush();
    drop(0);
    return slot.value();
}

std::optional<Atlas::Slot> Atlas::FindRoom(int width, int height) {
    for (auto shelf = shelves.begin(); shelf != shelves.end(); ++shelf) {
        // Bounds the waste: a height of 20 accepts shelves from 20 to 38.
        if (shelf->height < height || shelf->height > height * 3 / 2 + 8) continue;
        if (const auto left = shelf->columns.Take(width)) return Slot{shelf, *left};
    }
    // Rounded up to a multiple of 8, 21 to 24, so that similar heights can share a shelf.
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
    // Runs after the columns were freed. An empty shelf has no picture left whose slot points to
    // it, and a list keeps the iterators to the others valid.
    shelves.remove_if([this](const Shelf& shelf) {
        if (shelf.columns.Empty()) pages[size_t(shelf.page)].Free(shelf.top);
        return shelf.columns.Empty();
    });
}
