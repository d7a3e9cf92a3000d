#include "packer/AssetSet.h"

#include "base/Strings.h"
#include "engine/content/Content.h"
#include "engine/storage/Files.h"
#include "packer/ParallelFor.h"

namespace Packer {

std::string PackedAsset::Kind() const { return Content::EndingOf(path); }

void AssetSet::AddFolder(const std::filesystem::path& root) {
    std::vector<PackedAsset> found;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(root)) {
        const std::filesystem::path& file = entry.path();
        if (!entry.is_regular_file() || file.filename().string().starts_with('.') || file.extension() == ".md")
            continue;
        found.push_back({.path = file.lexically_relative(root), .source = file});
    }
    ParallelFor(found.size(), [&](size_t index) {
        PackedAsset& asset = found[index];
        const auto content = std::make_shared<const Bytes>(std::move(*Files::Read(asset.source)));
        asset.make = [content] { return *content; };
        asset.fingerprint = Fingerprint({AsText(*content)});
        Result<Json> json = Json::ParseHandwritten(AsText(*content));
        if (json && json->IsObject()) asset.document = std::make_shared<Json>(std::move(*json));
    });
    for (PackedAsset& asset : found) Add(std::move(asset));
}

void AssetSet::Add(PackedAsset asset) {
    if (const PackedAsset* other = Find(asset.path)) {
        return problems_.Add(asset.source, "the asset " + asset.path + " is also made from " + other->source);
    }
    assets_.emplace(Strings::ToLower(asset.path), std::move(asset));
}

void AssetSet::Remove(std::string_view path) { assets_.erase(Strings::ToLower(path)); }

const PackedAsset* AssetSet::Find(std::string_view path) const {
    const auto found = assets_.find(Strings::ToLower(path));
    return found == assets_.end() ? nullptr : &found->second;
}

std::vector<const PackedAsset*> AssetSet::All() const {
    std::vector<const PackedAsset*> all;
    for (const auto& [key, asset] : assets_) all.push_back(&asset);
    return all;
}

std::vector<const PackedAsset*> AssetSet::OfKind(std::string_view kind) const {
    std::vector<const PackedAsset*> matching;
    for (const auto& [key, asset] : assets_) {
        if (key.ends_with(kind)) matching.push_back(&asset);
    }
    return matching;
}

std::vector<PackedAsset> AssetSet::ExtractKind(std::string_view kind) {
    std::vector<PackedAsset> taken;
    for (const PackedAsset* asset : OfKind(kind)) Remove(taken.emplace_back(*asset).path);
    return taken;
}

}  // namespace Packer
