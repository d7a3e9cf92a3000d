#pragma once

#include "core/resources/web/WebAsset.h"
#include "engine/graphics/assets/Texture.h"

namespace Qelt {

/// A PNG or JPEG file. Each loaded version is a new texture, so the previous texture can still be shown.
class WebAssetTexture : public WebAsset {
public:
    Ref<Texture> texture;

private:
    Status OnAssetDownloaded(ByteView body) override {
        const Result<Ref<Texture>> decoded = Texture::FromFile(url, body);
        if (!decoded) return Failure{decoded.Error()};
        texture = *decoded;
        return {};
    }
    Status OnAssetLoadedFromCaching(ByteView bytes) override { return OnAssetDownloaded(bytes); }
};

}  // namespace Qelt
