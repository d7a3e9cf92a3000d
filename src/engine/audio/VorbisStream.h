#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "base/Result.h"
#include "base/SharedBytes.h"

/// Decodes an Ogg Vorbis file in parts, so a false length in the file cannot cause a large allocation.
class VorbisStream {
public:
    /// Does not decode the sound. Fails unless the file contains a single mono or stereo stream that is not empty and
    /// has a sample rate of 8 to 192 kHz.
    static Result<VorbisStream> Open(SharedBytes file);

    VorbisStream(VorbisStream&&) noexcept;
    ~VorbisStream();

    int Channels() const;
    int SampleRate() const;
    /// The length stated in the file. The sound in a damaged file may be shorter.
    double Seconds() const;

    /// Fills `samples` with interleaved channels and returns their count, which is smaller than the span only at the
    /// end or after an error. Skips damaged pages.
    size_t Read(std::span<int16_t> samples);
    bool Rewind();
    bool Seek(double seconds);

private:
    struct Decoder;
    explicit VorbisStream(std::unique_ptr<Decoder> decoder);

    std::unique_ptr<Decoder> decoder_;
};
