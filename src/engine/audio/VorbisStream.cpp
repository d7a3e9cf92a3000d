/*
 * Wraps the vorbisfile decoder around a file held in memory. Open connects the decoder to the
 * bytes by callbacks and rejects what the players cannot use; Read, Rewind and Seek then work on
 * the same decoder position. An error while reading sets a lasting flag, after which these three
 * no longer call the decoder.
 */
#include "engine/audio/VorbisStream.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <bit>

namespace {

constexpr long kLowestRate = 8000;
constexpr long kHighestRate = 192000;

/// A file in memory, with the callbacks that the decoder needs.
struct MemoryFile {
    SharedBytes bytes;
    int64_t position = 0;

    int64_t Size() const { return std::ssize(bytes.view); }

    static size_t Read(void* target, size_t itemSize, size_t items, void* self) {
        auto& file = *static_cast<MemoryFile*>(self);
        // Seek keeps `position` between 0 and the size, so this subspan is valid and is empty at
        // the end of the file.
        const ByteView rest = file.bytes.view.subspan(file.position);
        // Copies whole items only, as fread callers expect from the count: with 10 bytes left and
        // items of 4 bytes, at most 2 items are read.
        const size_t count = std::min(items, rest.size() / itemSize);
        std::copy_n(rest.begin(), count * itemSize, static_cast<uint8_t*>(target));
        file.position += count * itemSize;
        return count;
    }

    static int Seek(void* self, ogg_int64_t offset, int origin) {
        auto& file = *static_cast<MemoryFile*>(self);
        const int64_t base = origin == SEEK_SET ? 0 : origin == SEEK_CUR ? file.position : file.Size();
        // Compares without adding `base` and `offset` first, since that sum could overflow. In a
        // file of 100 bytes at position 30, relative offsets from -30 to 70 are accepted.
        if (offset < -base || offset > file.Size() - base) return -1;
        file.position = base + offset;
        return 0;
    }

    static long Tell(void* self) { return static_cast<MemoryFile*>(self)->position; }
};

}  // namespace

// Lives on the heap because `vorbis` keeps a pointer to `file`. Moving a VorbisStream moves only
// the owning pointer, so that address stays valid.
struct VorbisStream::Decoder {
    MemoryFile file;
    OggVorbis_File vorbis{};
    /// Set after an error of the decoder, for example invalid code books. Calling the decoder again could divide by
    /// zero.
    bool failed = false;

    // Runs before the members are destroyed, so the bytes still exist while the decoder is
    // cleared.
    ~Decoder() { ov_clear(&vorbis); }
};

Result<VorbisStream> VorbisStream::Open(SharedBytes file) {
    auto decoder = std::make_unique<Decoder>();
    decoder->file.bytes = std::move(file);
    // There is no close callback, because the bytes belong to the Decoder and are released with
    // it.
    const ov_callbacks callbacks{MemoryFile::Read, MemoryFile::Seek, nullptr, MemoryFile::Tell};
    OggVorbis_File* vorbis = &decoder->vorbis;
    if (ov_open_callbacks(&decoder->file, vorbis, nullptr, 0, callbacks) != 0) return Failure{"not an Ogg Vorbis file"};
    // Chained streams may differ in channels and sample rate, but a buffer filled across their
    // border could have only one format.
    if (ov_streams(vorbis) != 1) return Failure{"more than one stream in a sound file"};
    if (vorbis->vi->channels > 2) return Failure{"more than two channels in a sound file"};
    if (vorbis->vi->rate < kLowestRate || vorbis->vi->rate > kHighestRate) return Failure{"unusable sample rate"};
    // The total is negative if the decoder cannot determine it, so this check covers errors as
    // well as empty sounds.
    if (ov_pcm_total(vorbis, -1) <= 0) return Failure{"a sound file without sound"};
    return VorbisStream(std::move(decoder));
}

VorbisStream::VorbisStream(std::unique_ptr<Decoder> decoder) : decoder_(std::move(decoder)) {}
// Defaulted here and not in the header, because deleting a Decoder through its unique_ptr needs
// the complete type.
VorbisStream::VorbisStream(VorbisStream&&) noexcept = default;
VorbisStream::~VorbisStream() = default;

int VorbisStream::Channels() const { return decoder_->vorbis.vi->channels; }

int VorbisStream::SampleRate() const { return static_cast<int>(decoder_->vorbis.vi->rate); }

double VorbisStream::Seconds() const { return ov_time_total(&decoder_->vorbis, -1); }

size_t VorbisStream::Read(std::span<int16_t> samples) {
    constexpr int kBigEndian = std::endian::native == std::endian::big;
    constexpr int kSigned = 1;
    std::span<int16_t> room = samples;
    // One call of `ov_read` may return far less than was asked for, so the loop goes on until the
    // span is full. It returns bytes: 4096 of them shorten `room` by 2048 samples.
    while (!room.empty() && !decoder_->failed) {
        const long bytes = ov_read(&decoder_->vorbis, reinterpret_cast<char*>(room.data()),
                                   static_cast<int>(room.size_bytes()), kBigEndian, sizeof(int16_t), kSigned, nullptr);
        if (bytes == OV_HOLE) continue;
        // Only a negative result is an error. The end of the stream gives 0 and leaves the flag
        // clear, so a looping sound can still be rewound.
        decoder_->failed = bytes < 0;
        if (bytes <= 0) break;
        room = room.subspan(bytes / sizeof(int16_t));
    }
    return samples.size() - room.size();
}

bool VorbisStream::Rewind() { return !decoder_->failed && ov_raw_seek(&decoder_->vorbis, 0) == 0; }

bool VorbisStream::Seek(double seconds) { return !decoder_->failed && ov_time_seek(&decoder_->vorbis, seconds) == 0; }
