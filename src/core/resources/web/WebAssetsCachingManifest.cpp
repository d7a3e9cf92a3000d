/*
 * Finds and records cached versions by URL, and converts the manifest to bytes and back with the
 * `Nrbf` functions. `Serialize` first describes a class by its member names and types and then
 * lists the values in the same order. `Deserialize` looks the members up by name, so a name must
 * be changed in both functions, and files with the old name can then no longer be read.
 */
#include "core/resources/web/WebAssetsCachingManifest.h"

#include "core/nrbf/Collections.h"
#include "core/nrbf/Reader.h"
#include "core/nrbf/Writer.h"

namespace Qelt {
namespace {

// Written into the file and required when it is read. A manifest with another root class is
// rejected.
constexpr char kRootClass[] = "Qelt.WebAssetsCachingManifest";

}  // namespace

bool WebAssetsCachingManifest::IsVersionCached(std::string_view url, std::string_view version) const {
    return std::ranges::any_of(
        assetCaches, [&](const WebAssetCache& entry) { return entry.url == url && entry.version == version; });
}

void WebAssetsCachingManifest::WriteCache(const std::string& url, const std::string& version) {
    const auto known = std::ranges::find(assetCaches, url, &WebAssetCache::url);
    if (known == assetCaches.end()) {
        // `cacheTime` and `expiration` start at 0. The branch below leaves them as they are.
        assetCaches.push_back({url, version});
    } else {
        known->version = version;
    }
}

Bytes WebAssetsCachingManifest::Serialize(const WebAssetsCachingManifest& manifest) {
    const auto entryClass =
        Nrbf::FrameworkClass("Qelt.WebAssetCache", {{"url", {Nrbf::BinaryType::String}},
                                                    {"version", {Nrbf::BinaryType::String}},
                                                    {"cacheTime", Nrbf::Type::Of(Nrbf::PrimitiveType::Int64)},
                                                    {"expiration", Nrbf::Type::Of(Nrbf::PrimitiveType::Int32)}});
    std::vector<Nrbf::Value> entries;
    for (const auto& [url, version, cacheTime, expiration] : manifest.assetCaches) {
        entries.push_back({Nrbf::Object{entryClass, {{url}, {version}, {cacheTime}, {expiration}}}});
    }
    Nrbf::Object list = Nrbf::MakeList(*entryClass, std::move(entries));
    // The list must exist before this line, because the root's member is declared with the name of
    // the list's type.
    const auto rootClass = Nrbf::FrameworkClass(kRootClass, {{"assetCaches", Nrbf::Type::OfClass(list.type->name)}});
    return Nrbf::Write({rootClass, {{std::move(list)}}});
}

Result<WebAssetsCachingManifest> WebAssetsCachingManifest::Deserialize(ByteView bytes) {
    try {
        const Nrbf::Value root = Nrbf::Read(bytes);
        if (!root.IsObjectOf(kRootClass)) return Failure{std::string("the root is not a ") + kRootClass};
        WebAssetsCachingManifest manifest;
        for (const Nrbf::Value& entry : Nrbf::ItemsOf(root["assetCaches"])) {
            manifest.assetCaches.push_back({entry["url"].Text(), entry["version"].Text(), entry["cacheTime"].Integer(),
                                            static_cast<int32_t>(entry["expiration"].Integer())});
        }
        return manifest;
    } catch (const Nrbf::Error& error) {
        // Turns a format error into a result, so that `ReadManifest` can log it and the cache can
        // start empty.
        return Failure{error.what()};
    }
}

}  // namespace Qelt
