/*
 * Loads a Theora film from an Ogg file and decodes single frames on request. Opening splits the
 * file into pages, stores the picture packets in one block with an index of offsets and key
 * frames, and copies the pages of a Vorbis stream as the sound. The stream's headers must be read
 * before the decoder can be created from them. Decoding runs forward from the last decoded frame
 * or from a key frame, so `decodedFrame_` must match the decoder's state.
 */
#include "engine/video/Film.h"

#include <theora/theoradec.h>

#include <algorithm>
#include <cstring>
#include <optional>

#include "base/Format.h"

namespace {

constexpr size_t kMaxFrames = 1'000'000;
constexpr double kFewestFramesPerSecond = 1;
constexpr double kMostFramesPerSecond = 240;

bool BeginsStream(const ogg_page& page, std::string_view signature) {
    // Only the first page of a stream counts, so the same bytes later in a stream do not match.
    return ogg_page_bos(&page) && AsText(ByteView(page.body, page.body_len)).starts_with(signature);
}

/// Converts a pixel from YCbCr (ITU-R BT.601, studio range) to RGB. The factors are multiplied by 256.
Color32 ToRgb(int luma, int blue, int red) {
    // Adding 128, half of 256, makes the shift round to nearest. Luma 235 without colour gives
    // 65390, which becomes 255.
    const int base = 298 * (luma - 16) + 128;
    const auto channel = [](int value) { return static_cast<uint8_t>(std::clamp(value >> 8, 0, 255)); };
    return {channel(base + 409 * (red - 128)), channel(base - 100 * (blue - 128) - 208 * (red - 128)),
            channel(base + 516 * (blue - 128))};
}

}  // namespace

struct Film::Codec {
    th_info info;
    th_comment comment;
    th_setup_info* setup = nullptr;
    th_dec_ctx* decoder = nullptr;

    Codec() {
        th_info_init(&info);
        th_comment_init(&comment);
    }

    ~Codec() {
        // If opening fails early, `decoder` and `setup` may still be null, which both functions
        // accept.
        th_decode_free(decoder);
        th_setup_free(setup);
        th_comment_clear(&comment);
        th_info_clear(&info);
    }
};

/// Reads the picture packets and the sound of an Ogg file into a `Film`.
class Film::Reader {
public:
    explicit Reader(Film& film) : film_(film) { ogg_sync_init(&sync_); }

    ~Reader() {
        ogg_stream_clear(&pictures_);
        ogg_sync_clear(&sync_);
    }

    void Read(ByteView file) {
        char* room = ogg_sync_buffer(&sync_, std::ssize(file));
        if (!room) return;
        std::ranges::copy(file, room);
        ogg_sync_wrote(&sync_, std::ssize(file));
        ogg_page page;
        // The loop stops at the end of the data or at damaged data, and the frames found so far
        // are kept.
        while (ogg_sync_pageout(&sync_, &page) == 1 && ReadPage(page)) {
        }
        film_.sound_ = SharedBytes::Own(std::move(sound_));
    }

private:
    /// Returns false if the rest of the file cannot be used.
    bool ReadPage(ogg_page& page) {
        const int serial = ogg_page_serialno(&page);
        if (!soundSerial_ && BeginsStream(page, "\x01vorbis")) soundSerial_ = serial;
        if (!pictureSerial_ && BeginsStream(page, "\x80theora")) {
            pictureSerial_ = serial;
            ogg_stream_init(&pictures_, serial);
        }
        // An empty optional equals no serial number, so this is false until a sound stream has
        // been found.
        if (serial == soundSerial_) {
            // The page headers are kept too, so the sound remains an Ogg stream of its own.
            sound_.insert(sound_.end(), page.header, page.header + page.header_len);
            sound_.insert(sound_.end(), page.body, page.body + page.body_len);
        }
        // After the last picture page, reading continues for the sound that may follow.
        if (serial != pictureSerial_ || film_.isWhole_) return true;

        if (ogg_stream_pagein(&pictures_, &page) != 0) return false;
        ogg_packet packet;
        // A packet can continue on the next page. The result is then 0, and the loop resumes with
        // that page. A negative result means that data is missing.
        while (const int found = ogg_stream_packetout(&pictures_, &packet)) {
            if (found < 0 || !AddPacket(packet)) return false;
        }
        // This stays false if the file is cut off before the last picture page.
        film_.isWhole_ = ogg_page_eos(&page);
        return true;
    }

    bool AddPacket(ogg_packet& packet) {
        std::vector<Frame>& frames = film_.frames_;
        if (frames.empty()) {
            Codec& codec = *film_.codec_;
            const int header = th_decode_headerin(&codec.info, &codec.comment, &codec.setup, &packet);
            // A positive result is a header and a negative one an error. Zero means that this
            // packet is already the first picture, so it must be stored below.
            if (header != 0) return header > 0;
        }
        const bool isKey = th_packet_iskeyframe(&packet) == 1;
        // The first frame must be a key frame, because decoding has to start at one and the next
        // statement relies on an earlier frame otherwise.
        if (frames.size() == kMaxFrames || (frames.empty() && !isKey)) return false;
        // Offsets stay valid when `packets_` grows, unlike pointers. Packets of 500 and 200 bytes
        // get the offsets 0 and 500.
        frames.push_back({film_.packets_.size(), static_cast<size_t>(packet.bytes),
                          isKey ? film_.FrameCount() : frames.back().keyFrame});
        film_.packets_.insert(film_.packets_.end(), packet.packet, packet.packet + packet.bytes);
        return true;
    }

    Film& film_;
    ogg_sync_state sync_{};
    // Zeroed, so that it can be cleared even if there was no picture stream.
    ogg_stream_state pictures_{};
    std::optional<int> pictureSerial_;
    std::optional<int> soundSerial_;
    Bytes sound_;
};

Film::Film() : codec_(std::make_unique<Codec>()) {}

Film::~Film() = default;

Result<std::shared_ptr<Film>> Film::Open(ByteView file) {
    if (file.size() > kMaxFileSize) return Failure{"the file is too large"};
    const std::shared_ptr<Film> film(new Film);
    Reader(*film).Read(file);
    if (film->frames_.empty()) return Failure{"it contains no Theora pictures"};

    Codec& codec = *film->codec_;
    const th_info& info = codec.info;
    // The 64-bit product cannot overflow for damaged headers with huge sizes.
    if (int64_t{info.frame_width} * info.frame_height > kMaxPixels ||
        !Picture::IsValidSize(info.pic_width, info.pic_height) || info.pic_width == 0 || info.pic_height == 0) {
        return Failure{Format("pictures of {0} by {1} cannot be shown", info.frame_width, info.frame_height)};
    }
    // For example, 30000 / 1001 gives about 29.97. A denominator of 0 counts as 1.
    film->framesPerSecond_ = static_cast<double>(info.fps_numerator) / std::max(info.fps_denominator, 1u);
    if (film->framesPerSecond_ < kFewestFramesPerSecond || film->framesPerSecond_ > kMostFramesPerSecond) {
        return Failure{"its frame rate is unusable"};
    }
    codec.decoder = th_decode_alloc(&info, codec.setup);
    if (!codec.decoder) return Failure{"its headers are damaged"};
    return film;
}

Result<Picture> Film::Decode(int frame) {
    const int keyFrame = frames_.at(frame).keyFrame;
    // With key frames 0 and 30 and frame 12 decoded, a request for 15 continues at 13, one for 10
    // restarts at 0, and one for 40 skips ahead to 30.
    if (decodedFrame_ < keyFrame || decodedFrame_ > frame) decodedFrame_ = keyFrame - 1;
    while (decodedFrame_ < frame) {
        const Frame& next = frames_[decodedFrame_ + 1];
        const ogg_packet packet{.packet = packets_.data() + next.offset, .bytes = static_cast<long>(next.size)};
        if (th_decode_packetin(codec_->decoder, &packet, nullptr) < 0) {
            // The message names the frame after the last good one. Storing -1 makes the next call
            // restart at a key frame.
            return Failure{Format("frame {0} is damaged", std::exchange(decodedFrame_, -1) + 1)};
        }
        ++decodedFrame_;
    }
    return DecodedPicture();
}

Picture Film::DecodedPicture() {
    const th_info& info = codec_->info;
    th_ycbcr_buffer planes;
    th_decode_ycbcr_out(codec_->decoder, planes);
    // The colour planes have full width only in 4:4:4 and half the height only in 4:2:0. There,
    // the pixel at (5, 3) takes its colour from (2, 1).
    const int acrossShift = info.pixel_fmt == TH_PF_444 ? 0 : 1;
    const int downShift = info.pixel_fmt == TH_PF_420 ? 1 : 0;

    Picture picture(static_cast<int>(info.pic_width), static_cast<int>(info.pic_height));
    for (int row = 0; row < picture.Height(); ++row) {
        // The visible picture is a part of the coded frame. Its offset is added before the shift,
        // so that colour and luma stay aligned.
        const ptrdiff_t y = row + info.pic_y;
        const uint8_t* luma = planes[0].data + y * planes[0].stride;
        const uint8_t* blue = planes[1].data + (y >> downShift) * planes[1].stride;
        const uint8_t* red = planes[2].data + (y >> downShift) * planes[2].stride;
        size_t x = info.pic_x;
        for (Color32& pixel : picture.Row(row)) {
            pixel = ToRgb(luma[x], blue[x >> acrossShift], red[x >> acrossShift]);
            ++x;
        }
    }
    return picture;
}
