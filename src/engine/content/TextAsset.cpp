#include "engine/content/TextAsset.h"

#include "base/TextDecoding.h"
#include "base/Utf.h"
#include "engine/content/Content.h"

namespace {

AssetMaker DecodeText(const std::string&, Bytes bytes) {
    return [bytes = std::move(bytes)]() mutable -> Ref<Object> { return Asset::Create<TextAsset>(std::move(bytes)); };
}

constexpr std::string_view kAnyOtherEnding = "";
const AssetKind kTextKind(TypeOf<TextAsset>(), {kAnyOtherEnding}, DecodeText);

}  // namespace

std::string TextAsset::Text() const {
    const std::string_view text = AsText(bytes_);
    return Utf::Mended(text.substr(text.starts_with(kUtf8ByteOrderMark) ? kUtf8ByteOrderMark.size() : 0));
}
