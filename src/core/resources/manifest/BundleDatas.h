#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "base/Result.h"
#include "engine/bundles/Hash128.h"

namespace AB {

/// One bundle of the store.
struct BundleData {
    std::string bundleHash;
    /// This very version ships with the program, so it is never downloaded.
    bool bundleInPack = false;
    std::string bundleName;
    std::optional<std::vector<std::string>> bundleDependencies;
    int64_t bundleSize = 0;

    Hash128 bundleHash128() const { return Hash128::Parse(bundleHash); }
    void SetBundleHash128(const Hash128& hash) { bundleHash = hash.ToString(); }

    bool operator==(const BundleData&) const = default;
};

/// Where one asset lives.
struct BundleName {
    bool atlasSprite = false;
    std::string bundleName;
    /// For a sprite in an atlas: the atlas's asset path.
    std::string atlasName;
    /// For a sprite in an atlas: its name there.
    std::string spriteName;

    bool operator==(const BundleName&) const = default;
};

using BundleDataMap = OrderedMap<std::string, BundleData>;

/// The manifest: every bundle by its name and every asset by its path.
struct BundleDatas {
    BundleDataMap Datas;
    OrderedMap<std::string, BundleName> Names;

    /// The [MS-NRBF] records alone; the manifest file holds them compressed.
    static Bytes Serialize(const BundleDatas& o);
    static Result<BundleDatas> Deserialize(ByteView arr);

    Bytes ToFile() const;
    static Result<BundleDatas> FromFile(ByteView file);
};

}  // namespace AB
