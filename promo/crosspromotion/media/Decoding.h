// Pictures and videos from bytes that a server sent. Only PNG, JPEG and MP4 with H.264 are read, and only from memory:
// no file can make the decoders open another file or an address. How long decoding takes is up to the file, so it
// belongs into the background: engine/io/Worker.h.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/Texture.h"

namespace Quarix::CrossPromotion {

// Throws when it is no whole picture. One that is too large for a texture is scaled down.
std::shared_ptr<Texture> DecodePicture(std::string_view bytes);

// Its sound and its first frame are decoded at once, the other frames as they are asked for.
class VideoClip {
public:
    explicit VideoClip(std::string_view bytes);  // throws when it is no whole video
    ~VideoClip();

    // Decodes a few frames at most towards the one of that time, or the last one beyond the end. False: call it again.
    bool Approach(double seconds);
    // Copies the frame that was reached into a texture of the clip's size. Quick, but never call it during an Approach.
    void Draw(Texture& target);

    int width = 0, height = 0;  // scaled down when it is too large for a texture
    double length = 0;          // seconds
    std::vector<float> sound;   // one channel at the mixer's rate; empty: it has none

private:
    class Frames;
    std::unique_ptr<Frames> frames;
};

}  // namespace Quarix::CrossPromotion
