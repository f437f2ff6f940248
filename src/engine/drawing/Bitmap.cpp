/*
 * Reads and writes PNG files and makes new bitmaps from old ones by cutting, scaling and growing.
 * Reading turns bytes into premultiplied Ink, so the other methods can average pixels by plain
 * sums without dark or coloured fringes. The source bitmap is left unchanged, and what lies
 * outside it counts as clear.
 */
#include "engine/drawing/Bitmap.h"

#include <png.h>

#include <algorithm>
#include <stdexcept>

#include "engine/base/Faults.h"

static png_image PngImage() {
    png_image image{};
    // libpng refuses an image without this version, and expects the other fields to start at zero.
    image.version = PNG_IMAGE_VERSION;
    return image;
}

Bitmap Bitmap::FromPng(const std::string& file) {
    png_image image = PngImage();
    if (!png_image_begin_read_from_file(&image, file.c_str())) throw std::runtime_error(file + ": " + image.message);
    image.format = PNG_FORMAT_RGBA;
    // The first call reads only the header, which gives the size. The format has to be chosen
    // before the second call writes the colours.
    Bitmap bitmap(int(image.width), int(image.height));
    std::vector<Color> colors(bitmap.pixels.size());
    if (!png_image_finish_read(&image, nullptr, colors.data(), 0, nullptr))
        throw std::runtime_error(file + ": " + image.message);
    std::ranges::transform(colors, bitmap.pixels.begin(), Ink::Of);
    return bitmap;
}

bool WritePng(const std::string& file, const std::vector<Color>& pixels, int width, int height) {
    png_image image = PngImage();
    image.width = unsigned(width);
    image.height = unsigned(height);
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    if (png_image_write_to_file(&image, file.c_str(), 0, pixels.data(), 0, nullptr)) return true;
    Faults::Log(file + ": " + image.message);
    return false;
}

Ink Bitmap::Sample(double x, double y) const {
    if (!(x > -0.5 && y > -0.5 && x < width + 0.5 && y < height + 0.5)) return {};
    // Pixel centres lie at halves: x = 2.5 gives left 2 and right 0, which is pixel 2 alone. For x
    // = 0.2, left is -1 and right 0.7, so the edge fades into the clear outside. Adding 0.5 before
    // the cast keeps it from truncating a negative number.
    const int left = int(x + 0.5) - 1, top = int(y + 0.5) - 1;
    const float right = float(x - 0.5 - left), down = float(y - 0.5 - top);
    const auto at = [this](int i, int j) { return i < 0 || j < 0 || i >= width || j >= height ? Ink() : At(i, j); };
    const auto along = [&](int j) { return at(left, j).Toward(at(left + 1, j), right); };
    return along(top).Toward(along(top + 1), down);
}

Bitmap Bitmap::Window(int left, int top, int newWidth, int newHeight) const {
    Bitmap part(newWidth, newHeight);
    // Only the overlap is copied; the rest stays clear. A window from -1 starts writing at 1,
    // which leaves a margin.
    for (int y = std::max(0, -top); y < std::min(newHeight, height - top); y++)
        for (int x = std::max(0, -left); x < std::min(newWidth, width - left); x++)
            part.At(x, y) = At(x + left, y + top);
    return part;
}

Bitmap Bitmap::Trimmed() const {
    int left = width, right = -1, top = height, bottom = -1;
    for (int y = 0; y < height; y++) {
        for (int x = 0; x < width; x++) {
            if (At(x, y).a == 0) continue;
            left = std::min(left, x), right = std::max(right, x);
            top = std::min(top, y), bottom = y;
        }
    }
    return right < 0 ? Bitmap() : Window(left, top, right - left + 1, bottom - top + 1);
}

// Each new pixel is the mean of what it covers, or of one old pixel's length when it is smaller. The result is
// transposed, so that a second call does the other direction.
static Bitmap ResizedRows(const Bitmap& from, int length) {
    Bitmap to(from.height, length);
    const double step = double(from.width) / length, reach = std::max(step, 1.0) / 2;
    for (int i = 0; i < length; i++) {
        // From 5 pixels to 2, step is 2.5 and the first result covers 0 to 2.5, with weights 0.4,
        // 0.4 and 0.2. At the borders the range is cut short, and dividing by what is left keeps
        // the weights' sum at 1, so edges do not darken.
        const double start = std::max(0.0, (i + 0.5) * step - reach);
        const double end = std::min<double>(from.width, (i + 0.5) * step + reach);
        for (int x = int(start); x < end; x++) {
            const auto weight = float((std::min<double>(x + 1, end) - std::max<double>(x, start)) / (end - start));
            for (int y = 0; y < from.height; y++) to.At(y, i) = to.At(y, i) + from.At(x, y) * weight;
        }
    }
    return to;
}

Bitmap Bitmap::Resized(int newWidth, int newHeight) const {
    return ResizedRows(ResizedRows(*this, newWidth), newHeight);
}

// Two sweeps hand each pixel the nearest covered one from its neighbours. A half-covered pixel lies further away than
// a full one, which keeps the new edge as smooth as the old.
Bitmap Bitmap::Spread(double by) const {
    struct Nearest {
        float x = -1e6, y = -1e6, gap = 0, distance = 1e6;
    };
    // One step to a neighbour changes the distance by at most 1.42, so from beyond by + 2.5 it
    // stays above by + 1, where the cover is 0 anyway.
    const auto tooFar = float(by + 2.5);  // for any neighbour to lie within the new edge
    std::vector<Nearest> nearest(pixels.size());
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
            if (const float cover = At(x, y).a; cover > 0.3f)
                nearest[size_t(y * width + x)] = {float(x), float(y), 1 - cover, 1 - cover};

    const auto learn = [&](int x, int y, int fromX, int fromY) {
        if (fromX < 0 || fromY < 0 || fromX >= width || fromY >= height) return;
        Nearest& own = nearest[size_t(y * width + x)];
        const Nearest& other = nearest[size_t(fromY * width + fromX)];
        if (other.distance > tooFar || (other.x == own.x && other.y == own.y)) return;
        const float dx = other.x - float(x), dy = other.y - float(y);
        const float distance = std::sqrt(dx * dx + dy * dy) + other.gap;
        if (distance < own.distance) own = {other.x, other.y, other.gap, distance};
    };
    // A fully covered pixel has distance 0, which no neighbour can improve.
    const auto isOpen = [&](int x, int y) { return nearest[size_t(y * width + x)].distance > 0; };
    // A sweep carries knowledge only in its own direction, from the row just finished and along
    // the row both ways. The opposite sweep is needed for shapes that lie on the other side.
    const auto sweep = [&](int way) {
        for (int y = way > 0 ? 0 : height - 1; y >= 0 && y < height; y += way) {
            for (int x = 0; x < width; x++) {
                if (!isOpen(x, y)) continue;
                learn(x, y, x - 1, y);
                for (int side = -1; side <= 1; side++) learn(x, y, x + side, y - way);
            }
            for (int x = width - 1; x >= 0; x--)
                if (isOpen(x, y)) learn(x, y, x + 1, y);
        }
    };
    sweep(1);
    sweep(-1);
    Bitmap grown(width, height);
    // Growing by 3, a distance of 3 gives full cover, 3.5 gives half and 4 none. The size stays
    // the same, so growth ends at the bitmap's edges.
    for (size_t i = 0; i < pixels.size(); i++)
        grown.pixels[i] = Ink::White(std::clamp(float(by) + 1 - nearest[i].distance, 0.f, 1.f));
    return grown;
}
