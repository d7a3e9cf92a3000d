#pragma once

#include "engine/content/Content.h"
#include "engine/object/Asset.h"

// Assets that are nothing but their described fields, as JSON. A file that ends in ".asset" names its class, which
// must be registered: {"type": "TrackAssets", "fields": {...}}.

/// Problems are logged with `path` and line; the asset is made all the same.
Ref<Asset> ReadStoredAsset(const ObjectType& type, const Json& fields, const std::string& path);

/// The decoder for a kind whose ending tells the class, so that its files hold only the fields.
template <std::derived_from<Asset> T>
AssetMaker DecodeStoredAsset(const std::string& path, Bytes bytes) {
    return
        [path, json = Content::ParseJson(bytes)]() -> Ref<Object> { return ReadStoredAsset(TypeOf<T>(), json, path); };
}
