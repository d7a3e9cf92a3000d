#pragma once

#include <memory>

#include "base/Result.h"
#include "base/SharedBytes.h"
#include "engine/graphics/assets/Picture.h"

/// An Ogg file with Theora pictures and optional Vorbis sound. Not thread-safe.
class Film {
public:
    static constexpr size_t kMaxFileSize = 128 << 20;
    static constexpr int kMaxPixels = 3840 * 2176;

    /// Reads the file without decoding pictures. If the file is truncated or pictures are missing, the film ends there.
    static Result<std::shared_ptr<Film>> Open(ByteView file);
    ~Film();

    /// At least 1.
    int FrameCount() const { return static_cast<int>(frames_.size()); }
    double FramesPerSecond() const { return framesPerSecond_; }
    /// True if no pictures are missing at the end.
    bool IsWhole() const { return isWhole_; }
    /// The sound as a separate Ogg Vorbis file; empty if the film has no sound.
    const SharedBytes& Sound() const { return sound_; }

    /// Fast if `frame` follows the last decoded frame. Otherwise, may first decode all frames since the previous key
    /// frame.
    Result<Picture> Decode(int frame);

private:
    class Reader;
    struct Codec;

    struct Frame {
        size_t offset;
        size_t size;
        int keyFrame;
    };

    Film();
    Picture DecodedPicture();

    std::unique_ptr<Codec> codec_;
    Bytes packets_;
    std::vector<Frame> frames_;
    double framesPerSecond_ = 0;
    bool isWhole_ = false;
    SharedBytes sound_;
    int decodedFrame_ = -1;
};
