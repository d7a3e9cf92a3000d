/*
 * Opens an .ogg file once to learn its length, then returns a maker that creates each clip from
 * the same shared compressed bytes.
 */
#include "engine/audio/SoundClip.h"

#include "engine/audio/VorbisStream.h"
#include "engine/content/Content.h"

namespace {

AssetMaker DecodeSound(const std::string&, Bytes bytes) {
    const SharedBytes file = SharedBytes::Own(std::move(bytes));
    const auto seconds = static_cast<float>(VorbisStream::Open(file)->Seconds());
    return [file, seconds]() -> Ref<Object> { return Asset::Create<SoundClip>(file, seconds); };
}

const AssetKind kSoundKind(TypeOf<SoundClip>(), {".ogg"}, DecodeSound);

}  // namespace
