#pragma once

#include <map>

#include "base/Json.h"
#include "packer/BuildCache.h"
#include "packer/Problems.h"

namespace Packer {

/// An asset to pack into a bundle.
struct PackedAsset {
    std::string path;
    /// The content file from which the asset is made. Problems are reported for this file.
    std::string source;
    /// Must change whenever `make` would return other bytes; see `Fingerprint`.
    std::string fingerprint;
    /// Returns the asset's bytes, or throws. Called on any thread, and possibly several times.
    BuildCache::Maker make;
    /// The path of the atlas that contains this picture, if any.
    std::string atlasPath;
    /// For a picture in an atlas: an asset with the picture's own pixels. Otherwise null.
    std::shared_ptr<const PackedAsset> separate;
    /// The parsed file if it contains a JSON object, for example a template or a scene. Null for other assets.
    std::shared_ptr<const Json> document;

    /// The path's extension in lower case, for example ".png".
    std::string Kind() const;
};

/// All assets by path, ignoring letter case. `AddFolder` adds the content's files. The packing steps then convert some
/// of them, for example drawings to pictures.
class AssetSet {
public:
    explicit AssetSet(Problems& problems) : problems_(problems) {}

    /// Adds each file below `root` under its relative path, except hidden files and notes (*.md).
    void AddFolder(const std::filesystem::path& root);
    /// If another asset has the same path, reports a problem and does not add the asset.
    void Add(PackedAsset asset);
    void Remove(std::string_view path);

    const PackedAsset* Find(std::string_view path) const;
    /// Sorted by path. Pointers stay valid until the asset is removed.
    std::vector<const PackedAsset*> All() const;
    std::vector<const PackedAsset*> OfKind(std::string_view kind) const;
    std::vector<PackedAsset> ExtractKind(std::string_view kind);

private:
    Problems& problems_;
    std::map<std::string, PackedAsset> assets_;
};

}  // namespace Packer
