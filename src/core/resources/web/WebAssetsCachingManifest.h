#pragma once

#include <string>
#include <vector>

#include "base/Bytes.h"
#include "base/Result.h"

namespace Qelt {

struct WebAssetCache {
    std::string url;
    std::string version;
    // The following two fields are stored, but not used.
    int64_t cacheTime = 0;
    int32_t expiration = 0;

    bool operator==(const WebAssetCache&) const = default;
};

/// Lists the URLs in the web-asset cache with their versions.
struct WebAssetsCachingManifest {
    std::vector<WebAssetCache> assetCaches;

    bool IsVersionCached(std::string_view url, std::string_view version) const;
    /// Adds the URL, or replaces its version.
    void WriteCache(const std::string& url, const std::string& version);

    static Bytes Serialize(const WebAssetsCachingManifest& manifest);
    static Result<WebAssetsCachingManifest> Deserialize(ByteView bytes);
};

}  // namespace Qelt
