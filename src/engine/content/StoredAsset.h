#pragma once

#include "engine/content/Content.h"
#include "engine/object/Asset.h"

// Assets that consist only of their described fields, stored as JSON. A file with the extension ".asset" contains the
// name of its class, which must be registered: {"type": "TrackAssets", "fields": {...}}.

/// Throws if `fields` is not a JSON object. Logs other problems with `path` and line, and still returns the asset.
Ref<Asset> ReadStoredAsset(const ObjectType& type, const Json& fields, const std::string& path);

/// The decoder for files whose extension determines the class. Unlike an ".asset" file, the file contains only the
/// fields.
template <std::derived_from<Asset> T>
AssetMaker DecodeStoredAsset(const std::string& path, Bytes bytes) {
    return
        [path, json = Content::ParseJson(bytes)]() -> Ref<Object> { return ReadStoredAsset(TypeOf<T>(), json, path); };
}
