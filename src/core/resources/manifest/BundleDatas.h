#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "base/Result.h"
#include "engine/bundles/Hash128.h"

namespace AB {

/// A bundle in the manifest.
struct BundleData {
    std::string bundleHash;
    /// True if this version ships with the program and needs no download.
    bool bundleInPack = false;
    std::string bundleName;
    std::optional<std::vector<std::string>> bundleDependencies;
    int64_t bundleSize = 0;

    Hash128 bundleHash128() const { return Hash128::Parse(bundleHash); }
    void SetBundleHash128(const Hash128& hash) { bundleHash = hash.ToString(); }

    bool operator==(const BundleData&) const = default;
};

/// The location of an asset.
struct BundleName {
    bool atlasSprite = false;
    std::string bundleName;
    /// If the asset is a sprite in an atlas: the asset path of the atlas.
    std::string atlasName;
    /// If the asset is a sprite in an atlas: the name of the sprite.
    std::string spriteName;

    bool operator==(const BundleName&) const = default;
};

using BundleDataMap = OrderedMap<std::string, BundleData>;

/// The manifest: all bundles by name and all assets by path.
struct BundleDatas {
    BundleDataMap Datas;
    OrderedMap<std::string, BundleName> Names;

    /// Converts the manifest to and from the [MS-NRBF] format. Manifest files are also compressed; these functions do
    /// not compress.
    static Bytes Serialize(const BundleDatas& o);
    static Result<BundleDatas> Deserialize(ByteView arr);

    Bytes ToFile() const;
    static Result<BundleDatas> FromFile(ByteView file);
};

}  // namespace AB
