/*
 * Registers an asset kind that keeps a file's bytes as they are. `Text` decodes them anew at each
 * call.
 */
#include "engine/content/TextAsset.h"

#include "base/TextDecoding.h"
#include "engine/content/Content.h"

namespace {

AssetMaker KeepBytes(const std::string&, Bytes bytes) {
    // Moving the bytes out empties the capture, hence `mutable`.
    return [bytes = std::move(bytes)]() mutable -> Ref<Object> { return Asset::Create<TextAsset>(std::move(bytes)); };
}

constexpr std::string_view kAnyOtherEnding = "";
const AssetKind kTextKind(TypeOf<TextAsset>(), {kAnyOtherEnding}, KeepBytes);

}  // namespace

std::string TextAsset::Text() const { return DecodeText(bytes_); }
