#pragma once

#include <map>

#include "base/Json.h"
#include "packer/BuildCache.h"
#include "packer/Problems.h"

namespace Packer {

/// One asset on its way into a bundle.
struct PackedAsset {
    std::string path;
    /// The file that a person has to open when something is wrong with the asset.
    std::string source;
    /// Must change whenever `make` would give other bytes; see `Fingerprint`.
    std::string fingerprint;
    /// Gives the bytes, or throws. Bundling calls it only after the fingerprint changed, on any thread.
    BuildCache::Maker make;
    /// For a picture that was gathered into an atlas, the atlas's path.
    std::string atlasPath;
    /// For a picture that was gathered into an atlas, the picture as it was before.
    std::shared_ptr<const PackedAsset> ungathered;
    /// The content of a file that is one JSON object: a template, scene, settings asset, material or animation.
    std::shared_ptr<const Json> document;

    /// The ending of the path, in lower case.
    std::string Kind() const;
};

/// All assets, by path without regard to letter case. It begins as the content's files; steps then replace those
/// that are not shipped as they are.
class AssetSet {
public:
    explicit AssetSet(Problems& problems) : problems_(problems) {}

    /// Every file below `root` under its path from there, but for hidden files and notes (*.md).
    void AddFolder(const std::filesystem::path& root);
    /// A second asset of the same path is a problem.
    void Add(PackedAsset asset);
    void Remove(std::string_view path);

    const PackedAsset* Find(std::string_view path) const;
    /// In the order of their paths. They stay in place until they are removed.
    std::vector<const PackedAsset*> All() const;
    std::vector<const PackedAsset*> OfKind(std::string_view kind) const;
    /// Removes the assets of a kind and hands them over.
    std::vector<PackedAsset> TakeKind(std::string_view kind);

private:
    Problems& problems_;
    std::map<std::string, PackedAsset> assets_;
};

}  // namespace Packer
