#include "engine/drawing/Atlas.h"

#include <algorithm>

Atlas::Entry Atlas::Add(uint64_t key, const GlyphPicture& picture) {
    const Bitmap& bitmap = picture.bitmap;
    if (bitmap.pixels.empty() || std::max(bitmap.width, bitmap.height) + 2 > Surface::kAtlasSize)
        return entries[key] = {};

    // The outermost pixels are stored twice, or neighbours would shine through at the edges.
    const PixelRect area = Reserve(bitmap.width + 2, bitmap.height + 2);
    std::vector<Color> bytes;
    bytes.reserve(size_t(area.width * area.height));
    for (int y = -1; y <= bitmap.height; y++)
        for (int x = -1; x <= bitmap.width; x++)
            bytes.push_back(bitmap.At(std::clamp(x, 0, bitmap.width - 1), std::clamp(y, 0, bitmap.height - 1)).Bytes());
    surface.Store(area, bytes.data());
    return entries[key] = {{area.x + 1, area.y + 1, bitmap.width, bitmap.height}, picture.corner};
}

PixelRect Atlas::Reserve(int width, int height) {
    auto shelf = std::ranges::find_if(shelves, [&](const PixelRect& other) {
        return other.height >= height && other.height <= height * 3 / 2 + 8 &&
               other.width + width <= Surface::kAtlasSize;
    });
    if (shelf == shelves.end()) {
        int top = shelves.empty() ? 0 : shelves.back().y + shelves.back().height;
        const int rounded = (height + 7) / 8 * 8;
        if (top + rounded > Surface::kAtlasSize) {
            beforeReset();
            entries.clear();
            shelves.clear();
            top = 0;
        }
        shelf = shelves.insert(shelves.end(), {0, top, 0, rounded});
    }
    shelf->width += width;
    return {shelf->width - width, shelf->y, width, height};
}
