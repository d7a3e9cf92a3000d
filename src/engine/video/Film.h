#pragma once

#include <memory>

#include "base/Result.h"
#include "base/SharedBytes.h"
#include "engine/graphics/assets/Picture.h"

/// An Ogg file with Theora pictures and, perhaps, Vorbis sound. For one thread at a time.
class Film {
public:
    static constexpr size_t kMaxFileSize = 128 << 20;
    static constexpr int kMaxPixels = 3840 * 2176;

    /// Decodes no picture yet. A file that is cut off or has lost a piece is the film up to there.
    static Result<std::shared_ptr<Film>> Open(ByteView file);
    ~Film();

    /// At least one.
    int FrameCount() const { return static_cast<int>(frames_.size()); }
    double FramesPerSecond() const { return framesPerSecond_; }
    /// Whether the file goes on to the proper end of its pictures.
    bool IsWhole() const { return isWhole_; }
    /// An Ogg Vorbis file of its own; empty for a silent film.
    const SharedBytes& Sound() const { return sound_; }

    /// Quick for the frame after the one decoded last; any other is decoded from the key frame before it.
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
