/*
 * Decodes pictures and clips from memory with the FFmpeg libraries. A picture passes through one
 * decoder, is scaled to RGBA and copied into a texture. A clip is first split into packets by
 * Container; its sound is decoded at once, while VideoClip::Frames keeps the packed pictures and
 * unpacks them as a time is asked for. Approach moves the decoder on, and Draw only copies its
 * result. Need turns a failed check into an exception, on which the owning pointers release what
 * was made so far.
 */
#include "promo/crosspromotion/media/Decoding.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include <algorithm>
#include <climits>
#include <cstring>
#include <span>
#include <stdexcept>
#include <utility>

#include "engine/sound/Synth.h"

namespace Quarix::CrossPromotion {
namespace {

constexpr int64_t kMostPixels = 4096 * 2304;
// 64 MiB, checked for clips before anything in them is parsed.
constexpr size_t kLargestFile = 64 << 20;
constexpr int kLongestClip = 180;  // seconds

// The libraries' free functions want the address of the pointer, to set it to null. The deleter
// gets the pointer by value and passes the address of its own copy.
template <auto Free>
struct FreedAt {
    void operator()(auto* handle) const { Free(&handle); }
};
template <class T, auto Free>
using Owned = std::unique_ptr<T, FreedAt<Free>>;

void FreeScaler(SwsContext** scaler) { sws_freeContext(*scaler); }
// The buffer is freed through the reader, because the library may have replaced the one that it
// was given, and avio_context_free leaves it alone.
void FreeReader(AVIOContext** reader) {
    av_freep(&(*reader)->buffer);
    avio_context_free(reader);
}

using Packet = Owned<AVPacket, av_packet_free>;
using Frame = Owned<AVFrame, av_frame_free>;
using Decoder = Owned<AVCodecContext, avcodec_free_context>;
using Scaler = Owned<SwsContext, FreeScaler>;

void Need(bool holds, const char* failure) {
    if (!holds) throw std::runtime_error(failure);
}

// The libraries would write a line for every oddity of a file; we report its failure once.
[[maybe_unused]] const bool silenced = (av_log_set_level(AV_LOG_QUIET), true);

// A few bytes of a file may claim an index, a list or a sound of any length. While one of these lives, the libraries
// get no larger piece of memory than an honest file needs. The limit holds for the whole program: pictures and frames,
// which need more, must not be decoded on another thread meanwhile.
struct SmallPieces {
    // 2 MiB for one piece. The destructor lifts the limit when an exception passes, too. Two of
    // these must not overlap: the end of the first would lift the limit for both.
    SmallPieces() { av_max_alloc(2 << 20); }
    ~SmallPieces() { av_max_alloc(INT_MAX); }
};

// The parameters are what the container knows of a stream, such as the decoder's setup. Pictures
// come without them, as their bytes describe themselves.
Decoder OpenDecoder(AVCodecID id, const AVCodecParameters* parameters = nullptr) {
    const AVCodec* codec = avcodec_find_decoder(id);
    Need(codec, "there is no decoder for it");
    Decoder decoder(avcodec_alloc_context3(codec));
    Need(decoder && (!parameters || avcodec_parameters_to_context(decoder.get(), parameters) >= 0), "no decoder");
    // These limits must be in place before avcodec_open2 starts the decoder. A frame with more
    // pixels is refused, and damage that the decoder detects counts as an error.
    decoder->max_pixels = kMostPixels;
    decoder->err_recognition = AV_EF_EXPLODE;
    Need(avcodec_open2(decoder.get(), codec, nullptr) == 0, "its decoder does not start");
    return decoder;
}

std::pair<int, int> TextureSize(const AVFrame& frame) {
    // The scale never exceeds 1, so small pictures keep their size. With a limit of 2048, 4096 by
    // 1000 become 2048 by 500; 8000 by 2 would lose their height, which max keeps at 1.
    const double scale = std::min(1.0, double(Texture::kLargest) / std::max(frame.width, frame.height));
    return {std::max(1, int(frame.width * scale)), std::max(1, int(frame.height * scale))};
}

Frame Scaled(const AVFrame& frame, Scaler& scaler, std::pair<int, int> size) {
    const auto [width, height] = size;
    // sws_getCachedContext returns the old context if nothing has changed, or else frees it and
    // makes another. The owner must let go of it first, or it would be freed twice.
    scaler.reset(sws_getCachedContext(scaler.release(), frame.width, frame.height, AVPixelFormat(frame.format), width,
                                      height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr));
    Frame scaled(av_frame_alloc());
    Need(scaler && scaled && sws_scale_frame(scaler.get(), scaled.get(), &frame) >= 0, "unknown pixels");
    return scaled;
}

void Copy(const AVFrame& picture, Texture& target) {
    Need(picture.width == target.width && picture.height == target.height, "the texture has another size");
    Color* row = target.Rewrite();
    // Row by row, since a row of the frame may be padded: linesize can be more than the width
    // times four.
    for (int y = 0; y < target.height; y++, row += target.width)
        std::memcpy(row, picture.data[0] + y * picture.linesize[0], size_t(target.width) * sizeof(Color));
}

// An MP4 file in memory.
class Container {
public:
    // Only a view is kept, so the bytes must outlive the container. The library holds this as the
    // handle for Read and Seek, so the object must also stay at its address.
    explicit Container(std::string_view file) : bytes(file) {
        constexpr int kBuffer = 32 << 10, kMostStreams = 8;
        const SmallPieces whileOpening;
        reader.reset(
            avio_alloc_context(static_cast<uint8_t*>(av_malloc(kBuffer)), kBuffer, 0, this, Read, nullptr, Seek));
        AVFormatContext* opened = avformat_alloc_context();
        Need(reader && opened, "no memory");
        opened->pb = reader.get();
        opened->max_streams = kMostStreams;
        // On failure avformat_open_input frees the context itself. That is why format takes
        // ownership only afterwards.
        Need(avformat_open_input(&opened, "", av_find_input_format("mp4"), nullptr) == 0, "it is no MP4 file");
        format.reset(opened);
    }

    // The first stream of that kind, or null. It belongs to format and is gone with the container.
    AVStream* Stream(AVMediaType type) const {
        for (unsigned i = 0; i < format->nb_streams; i++)
            if (format->streams[i]->codecpar->codec_type == type) return format->streams[i];
        return nullptr;
    }

    Packet Next() {  // null at the end
        Packet packet(av_packet_alloc());
        // An error looks like the end here. VideoClip finds a file that stopped early by counting
        // its packets.
        if (av_read_frame(format.get(), packet.get()) < 0) return nullptr;
        handedOut += size_t(packet->size);  // an index may name the same bytes again and again
        // A file of 10 MB may hand out 20 MB in all, whatever its index claims.
        Need(!(packet->flags & AV_PKT_FLAG_CORRUPT) && handedOut <= 2 * bytes.size(), "it is damaged");
        return packet;
    }

private:
    static int Read(void* self, uint8_t* to, int most) {
        auto& file = *static_cast<Container*>(self);
        // A Seek may have gone beyond the end, where string_view's copy would throw.
        if (file.at >= file.bytes.size()) return AVERROR_EOF;
        const size_t count = file.bytes.copy(reinterpret_cast<char*>(to), size_t(most), file.at);
        file.at += count;
        return int(count);
    }
    static int64_t Seek(void* self, int64_t to, int whence) {
        auto& file = *static_cast<Container*>(self);
        // The library asks for the size in this way; the position stays where it is.
        if (whence & AVSEEK_SIZE) return int64_t(file.bytes.size());
        if (whence != SEEK_SET || to < 0) return -1;
        file.at = size_t(to);
        return to;
    }

    const std::string_view bytes;
    size_t at = 0, handedOut = 0;
    // Must stand before format: members are destroyed in reverse order, and format has to be
    // closed while its reader still exists.
    Owned<AVIOContext, FreeReader> reader;
    Owned<AVFormatContext, avformat_close_input> format;
};

std::vector<float> DecodeSound(const AVStream& stream, const std::vector<Packet>& packets) {
    const SmallPieces whileDecoding;
    const Decoder decoder = OpenDecoder(stream.codecpar->codec_id, stream.codecpar);
    // Made without settings: swr_convert_frame configures it from the first pair of frames. If a
    // later frame has another layout or rate, it fails, and the sound ends with what was gathered
    // so far.
    const Owned<SwrContext, swr_free> resampler(swr_alloc());
    const Frame decoded(av_frame_alloc());
    std::vector<float> samples;
    for (const Packet& packet : packets) {
        avcodec_send_packet(decoder.get(), packet.get());  // a bad packet is a short gap
        while (avcodec_receive_frame(decoder.get(), decoded.get()) == 0) {
            const Frame mono(av_frame_alloc());
            // Only layout, rate and format are named; the conversion allocates the samples itself.
            av_channel_layout_default(&mono->ch_layout, 1);
            mono->sample_rate = Synth::kRate;
            mono->format = AV_SAMPLE_FMT_FLT;
            if (swr_convert_frame(resampler.get(), mono.get(), decoded.get()) < 0) return samples;
            const auto* first = reinterpret_cast<const float*>(mono->data[0]);
            samples.insert(samples.end(), first, first + mono->nb_samples);
            // The length that VideoClip checks is the video's, so the sound needs a limit of its
            // own. At a rate of 48000 it would be 8,640,000 samples.
            if (samples.size() > size_t(kLongestClip) * Synth::kRate) return samples;
        }
    }
    return samples;
}

}  // namespace

std::shared_ptr<Texture> DecodePicture(std::string_view bytes) {
    const bool png = bytes.starts_with("\x89PNG");
    Need(png || bytes.starts_with("\xff\xd8"), "it is neither PNG nor JPEG");
    // The end mark may stand anywhere, so further bytes behind it do no harm to a picture.
    Need(bytes.find(png ? "IEND" : "\xff\xd9") != bytes.npos, "it is cut");
    const Decoder decoder = OpenDecoder(png ? AV_CODEC_ID_PNG : AV_CODEC_ID_MJPEG);
    const Packet packet(av_packet_alloc());
    // The decoder may read a little beyond its input. av_new_packet adds the padding for that,
    // which the caller's bytes need not have.
    Need(av_new_packet(packet.get(), int(bytes.size())) == 0, "it is too large");
    std::memcpy(packet->data, bytes.data(), bytes.size());
    const Frame frame(av_frame_alloc());
    Need(
        avcodec_send_packet(decoder.get(), packet.get()) == 0 && avcodec_receive_frame(decoder.get(), frame.get()) == 0,
        "it is damaged");

    Scaler scaler;
    const Frame scaled = Scaled(*frame, scaler, TextureSize(*frame));
    auto texture = std::make_shared<Texture>(scaled->width, scaled->height);
    Copy(*scaled, *texture);
    // Colours are multiplied by their alpha, while alpha itself keeps its value. Opaque pixels
    // would not change and are passed over.
    for (Color& pixel : std::span(texture->Rewrite(), texture->Pixels().size()))
        if (pixel.a < 255) pixel = pixel * Color{pixel.a, pixel.a, pixel.a, 255};
    return texture;
}

// Holds the packed frames, and decodes one ahead of the one that is shown.
class VideoClip::Frames {
public:
    // The stream is needed only during construction: the decoder copies its parameters and tick
    // its time base, so the container may go afterwards.
    Frames(const AVStream& stream, std::vector<Packet> all)
        : decoder(OpenDecoder(AV_CODEC_ID_H264, stream.codecpar)),
          packets(std::move(all)),
          tick(av_q2d(stream.time_base)) {
        Approach(0);
        Need(picture != nullptr, "it does not begin with a frame");
    }

    bool Approach(double seconds) {
        const size_t key = KeyFrameBefore(seconds);
        // The decoder starts afresh when time runs backwards or when a key frame lies beyond what
        // it has got. With 20 packets fed and the nearest key frame at 120, it skips to 120; with
        // 130 fed it simply goes on. Repeating a call with the same time thus continues the work.
        if (seconds < std::exchange(asked, seconds) || key > fed) StartAt(key);
        const bool reached = DecodeUntil(seconds);
        // Several frames may have passed in DecodeUntil, but only the last is scaled. It takes the
        // size of the first picture, even if the stream changes its own, because Draw insists on
        // the texture's size.
        if (std::exchange(shownIsNew, false)) {
            picture =
                Scaled(*shown, scaler, picture ? std::pair(picture->width, picture->height) : TextureSize(*shown));
            // No texture holds the new picture yet, so the next Draw will copy it.
            drawnInto = 0;
        }
        return reached;
    }

    void Draw(Texture& target) {
        if (std::exchange(drawnInto, target.id) != target.id) Copy(*picture, target);
    }

    Frame picture;  // the shown frame, as a texture takes it

private:
    size_t KeyFrameBefore(double seconds) const {
        for (size_t i = packets.size(); i-- > 0;)
            if (packets[i]->flags & AV_PKT_FLAG_KEY && double(packets[i]->pts) * tick <= seconds) return i;
        return 0;
    }
    void StartAt(size_t packet) {
        // Flushing drops the frames of the old place, and lets a drained decoder take packets
        // again. The scaled picture stays, so there is still something to draw meanwhile.
        avcodec_flush_buffers(decoder.get());
        fed = packet;
        shown.reset();
        ahead.reset();
    }
    bool DecodeUntil(double seconds) {
        constexpr int kMostAtOnce = 20;  // packets; a decoder may hold back 16 frames before it hands out the first
        // At the end shown is the last frame not after the asked time, and ahead the one that
        // follows. For frames at 0, 0.04 and 0.08 and a time of 0.05, shown is 0.04 and ahead
        // 0.08. Only packets lower left, not frames.
        for (int left = kMostAtOnce; !shown || !ahead || double(ahead->best_effort_timestamp) * tick <= seconds;) {
            if (ahead) {
                shown = std::move(ahead);
                shownIsNew = true;
            }
            ahead = Decoded();
            if (ahead) continue;
            // One more than the packets there are: the decoder has been drained as well, and the
            // last frame stays.
            if (fed > packets.size()) return true;
            if (left-- == 0) return false;
            avcodec_send_packet(decoder.get(), fed < packets.size() ? packets[fed].get() : nullptr);  // null drains it
            fed++;
        }
        return true;
    }
    Frame Decoded() {  // null: it wants another packet
        Frame frame(av_frame_alloc());
        return avcodec_receive_frame(decoder.get(), frame.get()) == 0 ? std::move(frame) : nullptr;
    }

    const Decoder decoder;
    const std::vector<Packet> packets;
    const double tick;  // seconds in a unit of the time stamps
    Frame shown, ahead;
    Scaler scaler;
    size_t fed = 0;    // packets that the decoder has got
    double asked = 0;  // the time of the last Approach
    bool shownIsNew = false;
    int64_t drawnInto = 0;  // the texture that holds the picture
};

VideoClip::VideoClip(std::string_view bytes) {
    Need(bytes.size() <= kLargestFile, "it is too large");
    Container file(bytes);
    const AVStream *video = file.Stream(AVMEDIA_TYPE_VIDEO), *audio = file.Stream(AVMEDIA_TYPE_AUDIO);
    Need(video && video->codecpar->codec_id == AV_CODEC_ID_H264, "it holds no H.264 video");

    std::vector<Packet> pictures, sounds;
    while (Packet packet = file.Next()) {
        if (packet->stream_index == video->index) pictures.push_back(std::move(packet));
        else if (audio && packet->stream_index == audio->index) sounds.push_back(std::move(packet));
    }
    // The index lists the samples that the file should hold; fewer packets mean that it ended
    // early.
    Need(std::ssize(pictures) >= avformat_index_get_entries_count(video), "it is cut");
    length = double(video->duration) * av_q2d(video->time_base);
    // An unknown duration is a negative number in the library and is refused as well.
    Need(length >= 0 && length <= kLongestClip, "it is too long");

    // Built outside any SmallPieces, since frames need large pieces of memory, and while the file
    // that owns the stream is still open.
    frames = std::make_unique<Frames>(*video, std::move(pictures));
    width = frames->picture->width;
    height = frames->picture->height;
    if (audio) sound = DecodeSound(*audio, sounds);
}

// Defined here because Frames is a complete type only in this file.
VideoClip::~VideoClip() = default;

bool VideoClip::Approach(double seconds) { return frames->Approach(seconds); }
void VideoClip::Draw(Texture& target) { frames->Draw(target); }

}  // namespace Quarix::CrossPromotion
