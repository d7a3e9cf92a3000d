// Opens a video file, decodes it forwards and backwards, and reads its sound. Corrects the checksums of the pages
// first, because otherwise hardly any change would reach the decoder.

#include <ogg/ogg.h>

#include <array>
#include <numeric>

#include "engine/audio/VorbisStream.h"
#include "engine/video/Film.h"

namespace {

void MendChecksums(Bytes& file) {
    constexpr size_t kFixedHeader = 27;
    for (size_t start = 0; start + kFixedHeader < file.size();) {
        const size_t body = start + kFixedHeader + file[start + kFixedHeader - 1];
        if (body > file.size()) return;
        const size_t end = std::accumulate(file.data() + start + kFixedHeader, file.data() + body, body);
        if (end > file.size()) return;
        ogg_page page{file.data() + start, static_cast<long>(body - start), file.data() + body,
                      static_cast<long>(end - body)};
        ogg_page_checksum_set(&page);
        start = end;
    }
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Bytes file(data, data + size);
    MendChecksums(file);
    const Result<std::shared_ptr<Film>> opened = Film::Open(file);
    if (!opened) return 0;
    Film& film = **opened;
    for (const int frame : {0, 1, 5, 2}) static_cast<void>(film.Decode(std::min(frame, film.FrameCount() - 1)));
    if (Result<VorbisStream> sound = VorbisStream::Open(film.Sound()); sound && sound->Seek(0.05)) {
        std::array<int16_t, 512> samples;
        sound->Read(samples);
    }
    return 0;
}
