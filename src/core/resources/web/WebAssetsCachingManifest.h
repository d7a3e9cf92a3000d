#pragma once

#include <string>
#include <vector>

#include "base/Bytes.h"
#include "base/Result.h"

namespace Qelt {

struct WebAssetCache {
    std::string url;
    std::string version;
    /// Part of the stored form; never set.
    int64_t cacheTime = 0;
    int32_t expiration = 0;

    bool operator==(const WebAssetCache&) const = default;
};

/// Which version of which URL lies in the web-asset cache.
struct WebAssetsCachingManifest {
    std::vector<WebAssetCache> assetCaches;

    bool IsVersionCached(std::string_view url, std::string_view version) const;
    /// A URL has one entry: a known one gets the new version.
    void WriteCache(const std::string& url, const std::string& version);

    static Bytes Serialize(const WebAssetsCachingManifest& manifest);
    static Result<WebAssetsCachingManifest> Deserialize(ByteView bytes);
};

}  // namespace Qelt
