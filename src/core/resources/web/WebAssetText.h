/*
 * Keeps the bytes of a web asset also as decoded text, in the same way for downloaded and cached
 * bytes.
 */
#pragma once

#include "base/TextDecoding.h"
#include "core/resources/web/WebAsset.h"

namespace Qelt {

class WebAssetText : public WebAsset {
public:
    std::optional<std::string> text;

private:
    Status OnAssetDownloaded(ByteView body) override {
        text = DecodeText(body);
        return {};
    }
    Status OnAssetLoadedFromCaching(ByteView bytes) override { return OnAssetDownloaded(bytes); }
};

}  // namespace Qelt
