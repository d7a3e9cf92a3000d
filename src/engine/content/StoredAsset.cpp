/*
 * Builds assets from JSON in two stages: a decoder parses the bytes at once, and the maker that it
 * returns creates the object when it is called. The maker for ".asset" finds the class by its name
 * and leaves the rest to `ReadStoredAsset`.
 */
#include "engine/content/StoredAsset.h"

#include "base/Format.h"
#include "engine/content/ContentReader.h"

namespace {

const Json& MemberOf(const Json& settings, std::string_view name) {
    const Json* member = settings.Find(name);
    return member ? *member : throw std::runtime_error(Format("line {0}: \"{1}\" is missing", settings.Line(), name));
}

AssetMaker DecodeSettings(const std::string& path, Bytes bytes) {
    return [path, json = Content::ParseJson(bytes)]() -> Ref<Object> {
        const Json& name = MemberOf(json, "type");
        const ObjectType* type = ObjectType::Find(name.AsString());
        if (!type || type->isComponent) {
            throw std::runtime_error(Format("line {0}: unknown kind of settings {1}", name.Line(), name));
        }
        return ReadStoredAsset(*type, MemberOf(json, "fields"), path);
    };
}

const AssetKind kSettingsKind(TypeOf<Asset>(), {".asset"}, DecodeSettings);

}  // namespace

Ref<Asset> ReadStoredAsset(const ObjectType& type, const Json& fields, const std::string& path) {
    // The cast is unchecked, so `type` must create objects derived from `Asset`.
    std::unique_ptr<Asset> asset(static_cast<Asset*>(type.create().release()));
    ContentReader reader(path);
    // The reader has no origin here, so references resolve to assets only.
    type.fields().Read(asset.get(), fields, reader);
    return Asset::Adopt(std::move(asset));
}
