#include "engine/content/StoredAsset.h"

#include "base/Format.h"
#include "engine/content/ContentReader.h"

namespace {

AssetMaker DecodeSettings(const std::string& path, Bytes bytes) {
    return [path, json = Content::ParseJson(bytes)]() -> Ref<Object> {
        const ObjectType* type = ObjectType::Find(json["type"].AsString());
        if (!type || type->isComponent) {
            throw std::runtime_error(
                Format("line {0}: unknown kind of settings {1}", json["type"].Line(), json["type"]));
        }
        return ReadStoredAsset(*type, json["fields"], path);
    };
}

const AssetKind kSettingsKind(TypeOf<Asset>(), {".asset"}, DecodeSettings);

}  // namespace

Ref<Asset> ReadStoredAsset(const ObjectType& type, const Json& fields, const std::string& path) {
    std::unique_ptr<Asset> asset(static_cast<Asset*>(type.create().release()));
    ContentReader reader(path);
    type.fields().Read(asset.get(), fields, reader);
    return Asset::Adopt(std::move(asset));
}
