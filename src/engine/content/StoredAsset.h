#pragma once

#include "engine/content/Content.h"
#include "engine/object/Asset.h"

// Assets that are stored as JSON. The JSON contains the fields that the class lists in `Describe`. A file with the
// extension ".asset" also contains the name of the class, which must be registered: {"type": "TrackAssetList",
// "fields": {...}}.

/// Throws if `fields` is not a JSON object. Logs other problems with `path` and line, and still returns the asset.
Ref<Asset> ReadStoredAsset(const ObjectType& type, const Json& fields, const std::string& path);

/// Decodes a file whose extension determines the class. Unlike an ".asset" file, such a file contains only the fields.
template <std::derived_from<Asset> T>
AssetMaker DecodeStoredAsset(const std::string& path, Bytes bytes) {
    return
        [path, json = Content::ParseJson(bytes)]() -> Ref<Object> { return ReadStoredAsset(TypeOf<T>(), json, path); };
}
