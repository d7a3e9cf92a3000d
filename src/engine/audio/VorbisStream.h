#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "base/Result.h"
#include "base/SharedBytes.h"

/// Decodes an Ogg Vorbis file piece by piece, so that no memory is sized by what the file claims.
class VorbisStream {
public:
    /// Reads only the headers. Refuses all but a single, not empty, mono or stereo stream of a usual sample rate.
    static Result<VorbisStream> Open(SharedBytes file);

    VorbisStream(VorbisStream&&) noexcept;
    ~VorbisStream();

    int Channels() const;
    int SampleRate() const;
    /// As the file states it; a damaged one may end sooner.
    double Seconds() const;

    /// Fills `samples` with the channels interleaved and tells how many it wrote: fewer only at the end.
    /// Damaged pages are skipped.
    size_t Read(std::span<int16_t> samples);
    bool Rewind();
    bool Seek(double seconds);

private:
    struct Decoder;
    explicit VorbisStream(std::unique_ptr<Decoder> decoder);

    std::unique_ptr<Decoder> decoder_;
};
