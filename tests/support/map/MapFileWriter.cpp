/*
 * Turns map models into the binary files that the map reader loads, so that tests can produce a
 * file of any minor version. Write walks through the model in file order and passes each value to
 * Put, which picks the PutOne overload for its type; overloads for records call Put again for
 * their fields. PutFrom does the same for fields that came with a later version. Since bytes are
 * only appended, the order of the calls is the layout of the file. The functions at the end wrap
 * such a file in a compressed container and write the separate terrain file.
 */
#include "tests/support/map/MapFileWriter.h"

#include "base/Compression.h"
#include "map/file/Primitives.h"

namespace Qelt::Map {
namespace {

/// Writes version numbers and layer types as literals, so that a wrong constant in the reader is found.
class MapFileWriter {
public:
    explicit MapFileWriter(int minorVersion) : minor_(minorVersion) {}

    Bytes Write(const PlivetData& model) {
        Put(std::string(), 1, minor_);
        const Vector2 range = model.setting.cameraMoveRange;
        // Before version 3 the range is spread over two vectors, with range.y in the middle of the
        // first and range.x in the middle of the second. A range of (5, 60) becomes (30, 60, 40)
        // and (10, 5, 20). The other components differ from each other, so reading the wrong one
        // gives a noticeably different range.
        if (minor_ >= 3)
            Put(range);
        else
            Put(Vector3{30, range.y, 40}, Vector3{10, range.x, 20});
        PutFrom(4, model.setting.dataFolder);
        Put(model.modelTemplates.modelTemplates, model.terrainPrefabManager.groups);

        const config::MapData& map = model.map;
        Put(map.camera.position, map.camera.rotation, map.camera.orthographic, map.camera.orthongonalSize,
            map.camera.verticalFov);
        Put(map.width, map.height);
        PutFrom(7, map.borderHeight);
        PutFrom(9, map.isCircle);
        Put(map.mapLayers, map.lodConfig.lods);

        const auto& local = model.localObstacleManager;
        Put(local.regionWidth, local.regionHeight, local.tiles, local.obstacles, local.obstacleMaterialPath);
        const auto& global = model.globalObstacleManager;
        PutFrom(10, global.obstacleMaterialPath, global.obstacleVertices, global.obstacleIndices);
        const bool hasCollider = !model.cameraCollider.vertices.empty();
        // From version 17 on, the flag is always written, and the two lists follow only if it is
        // true.
        PutFrom(17, hasCollider);
        if (hasCollider) PutFrom(17, model.cameraCollider.vertices, model.cameraCollider.indices);
        return writer_.Finish();
    }

private:
    // The fold over the comma operator writes the values from left to right, so the order of the
    // arguments is the order in the file.
    void Put(const auto&... values) { (PutOne(values), ...); }
    // Writes the values if the file has at least this minor version. In a file of version 8,
    // PutFrom(7, ...) writes its values and PutFrom(9, ...) adds nothing, not even a placeholder.
    void PutFrom(int version, const auto&... values) {
        if (minor_ >= version) Put(values...);
    }

    template <class T>
    requires std::is_scalar_v<T>
    void PutOne(T value) { writer_.Write(value); }
    void PutOne(const std::string& text) { Utils::WriteString(writer_, text); }
    void PutOne(Vector2 v) { Utils::WriteVector2(writer_, v); }
    void PutOne(Vector3 v) { Utils::WriteVector3(writer_, v); }
    void PutOne(Quaternion q) { Utils::WriteQuaternion(writer_, q); }
    void PutOne(const Rect& rect) { Utils::WriteRect(writer_, rect); }
    void PutOne(const Bounds& box) { Utils::WriteBounds(writer_, box); }
    template <class T>
    void PutOne(const std::vector<T>& items) {
        // An empty list is just the count 0.
        Put(static_cast<int>(items.size()));
        for (const T& item : items) PutOne(item);
    }

    void PutOne(const config::PrefabGroup& group) { Put(group.prefabPaths); }
    void PutOne(const config::MapLOD& lod) { Put(lod.cameraHeight); }
    void PutOne(const config::MapPrefabObstacle& shape) { Put(shape.id, shape.vertices, shape.triangleIndices); }
    void PutOne(const config::ModelLODGroup& group) {
        Put(group.id, group.combineModels, group.leaderObjectID, group.lod);
    }

    // The model keeps one list for each property, while the file keeps the properties of a child
    // together. The list of paths sets the count, so the other five lists need at least as many
    // entries.
    void PutOne(const config::ModelTemplateChildrenPrefabInfo& lod) {
        Put(static_cast<int>(lod.childrenPrefabPaths.size()));
        for (size_t child = 0; child < lod.childrenPrefabPaths.size(); ++child) {
            Put(lod.childrenPrefabPaths[child], lod.childrenPrefabBounds[child], lod.childrenPrefabTags[child],
                lod.childrenPrefabPosition[child], lod.childrenPrefabScaling[child], lod.childrenPrefabRotation[child]);
        }
    }

    void PutOne(const config::ModelTemplate& record) {
        Put(record.id, record.bounds, record.prefabPath);
        PutFrom(2, record.isTileModelTemplate);
        // The children depend on both the flag and the version, so an ordinary template has only
        // the flag, and a file before version 2 has neither.
        if (record.isTileModelTemplate) PutFrom(2, record.childrenPrefabs);
        // A template without this info is written with a default one, so the fields are present in
        // either case.
        const config::ModelTemplateLODInfo variants = record.lodInfo.value_or(config::ModelTemplateLODInfo());
        PutFrom(14, variants.lodPrefabPaths, variants.existedLODs);
        PutFrom(15, record.preload);
    }

    void PutOne(const config::MapLayerLODConfigItem& lod) {
        Put(lod.changeZoom, lod.changeZoomThreshold);
        PutFrom(13, lod.hideObject);
        PutFrom(16, lod.shaderLOD);
    }

    // Rotation and scale are each preceded by a flag that is true if the value is the default and
    // therefore left out. An unturned object with a scale of 2 is written as position, true,
    // false, scale.
    void PutPlacement(const config::MapObjectData& object) {
        const bool isUnturned = Identical(object.rotation, Quaternion::Identity());
        const bool isUnscaled = Identical(object.scale, Vector3::One());
        Put(object.position, isUnturned);
        if (!isUnturned) Put(object.rotation);
        Put(isUnscaled);
        if (!isUnscaled) Put(object.scale);
    }

    void PutOne(const std::unique_ptr<config::MapObjectData>& stored) {
        // A missing object takes up a single 0 in the place of the id, which keeps the following
        // objects of a list or grid in their positions.
        if (!stored) return Put(0);
        const config::MapObjectData& object = *stored;
        // Rivers have a short record without the flags for rotation and scale, so they leave
        // before the common part.
        if (typeid(object) == typeid(config::RiverData)) return Put(object.id, object.position, object.modelTemplateID);

        Put(object.id);
        if (object.id != 0) PutPlacement(object);
        // Comparing typeid matches the exact class only. An object of a derived class does not get
        // this flag, unlike in the dynamic_cast checks below, which accept derived classes too.
        if (typeid(object) == typeid(config::GridModelData))
            Put(static_cast<const config::GridModelData&>(object).isDefaultPosition);
        Put(object.modelTemplateID);
        if (const auto* decoration = dynamic_cast<const config::ComplexGridModelData*>(&object)) {
            Put(decoration->occupiedGridCount);
        } else if (const auto* piece = dynamic_cast<const config::CircleBorderData*>(&object)) {
            PutFrom(5, piece->isAlwaysVisibleAtHigherLODs);
        } else if (const auto* rail = dynamic_cast<const config::RailObjectData*>(&object)) {
            PutFrom(8, rail->type);
            PutFrom(11, rail->isGroupLeader, rail->groupID, rail->railIndex);
            PutFrom(12, rail->segmentIndex);
        }
    }

    void PutOne(const std::unique_ptr<config::MapLayerData>& stored) {
        // These are the four header values that putHeader writes for other layers, and no body
        // follows them.
        if (!stored) return Put(12, 9999, std::string("LayerRuin"), Vector3());
        const config::MapLayerData* layer = stored.get();
        const LayerGrid grid = layer->Grid();
        const auto& lods = layer->config->lodConfigs;
        const auto putHeader = [&](int type) { Put(type, layer->id, layer->name, layer->offset); };

        // The casts pick the layout of the body, and the literal in putHeader has to fit it. All
        // layers write the level-of-detail list, but at the end of the part they share with
        // similar layers, so additions for a special layer come after it.
        if (const auto* front = dynamic_cast<const config::GridModelLayerData*>(layer)) {
            putHeader(1);
            Put(grid.rows, grid.cols, grid.tileWidth, grid.tileHeight, grid.gridType);
            // The cells are written without a count, so their number has to follow from the
            // header: 2 rows and 3 columns need 6 entries, with a null cell as 0.
            for (const auto& cell : front->objects) Put(cell);
            Put(lods);
        } else if (const auto* ground = dynamic_cast<const config::BlendTerrainLayerData*>(layer)) {
            putHeader(6);
            Put(grid.rows, grid.cols, grid.tileWidth, grid.tileHeight);
            // An empty tile is a single -1 where the id would be, so the tiles after it keep their
            // places in the grid.
            for (const auto& tile : ground->tiles)
                if (tile)
                    Put(tile->id, tile->templateID, tile->type, tile->index);
                else
                    Put(-1);
            Put(lods);
        } else if (const auto* decorations = dynamic_cast<const config::ComplexGridModelLayerData*>(layer)) {
            putHeader(15);
            // Unlike the cells of the first kind of layer, these objects go through the list
            // overload and have a count in front.
            Put(grid.rows, grid.cols, grid.tileWidth, grid.tileHeight, decorations->objects, lods);
        } else if (const auto* models = dynamic_cast<const config::MapObjectLayerData*>(layer)) {
            const auto* railway = dynamic_cast<const config::RailwayLayerData*>(layer);
            const auto* border = dynamic_cast<const config::CircleBorderLayerData*>(layer);
            // Railways, borders and rivers share the body of a plain object layer, so one branch
            // serves them all and only the type number tells them apart. Type 2 is left for the
            // plain layer.
            putHeader(railway ? 8 : border ? 10 : dynamic_cast<const config::RiverLayerData*>(layer) ? 13 : 2);
            Put(models->width, models->height, models->objects, lods);
            if (border) PutFrom(6, border->combineBorderLOD);
            // Other object layers end here, and the rest is written for railways alone.
            if (!railway) return;
            PutFrom(11, railway->lodGroupManager->groups);
            Put(railway->count, railway->railWidth, railway->railTotalLength, railway->center);
            PutFrom(12, railway->railPrefabLength);
        } else {
            // Takes each layer that matched no cast above. It has no objects, only the tile size
            // and the level-of-detail list.
            putHeader(9);
            Put(grid.tileWidth, grid.tileHeight, lods);
        }
    }

    int minor_;
    ByteWriter writer_;
};

}  // namespace

Bytes WriteMapFile(const PlivetData& model, int minorVersion) { return MapFileWriter(minorVersion).Write(model); }

// Puts a header in front of the packed data: the text "comp", the unpacked size and the packed
// size. The first four bytes of the plain file are neither packed nor counted in the unpacked
// size, so the input must have at least that many.
Bytes CompressMapFile(ByteView plainFile, int padding) {
    const ByteView content = plainFile.subspan(sizeof(int));
    const Bytes packed = Compression::PackGzip(content);
    ByteWriter writer;
    Utils::WriteString(writer, "comp");
    Utils::WriteVector2Int(writer, {static_cast<int>(content.size()), 0});
    writer.Append(Bytes(padding, 0xEE));
    writer.Append(packed);
    // Replaces the 0 of the pair written above. The text with its four-byte length fills bytes 0
    // to 7 and the unpacked size bytes 8 to 11, so the packed size belongs at 12. With a padding
    // of 8, the gzip data starts at byte 24.
    Utils::WriteAndJump(writer, 12, static_cast<int>(packed.size()));
    return writer.Finish();
}

Bytes WriteTerrainLODFile(const TerrainLODFile& file) {
    ByteWriter writer;
    Utils::WriteList(writer, file.paths, Utils::WriteString);
    Utils::WriteList(writer, file.grids, [](ByteWriter& out, const TerrainLODGrid& grid) {
        Utils::WriteVector2Int(out, {grid.rows, grid.cols});
        // The blocks follow without a count of their own, so their number has to match rows and
        // cols.
        for (const auto& [position, prefabIndex] : grid.blocks) {
            Utils::WriteVector3(out, position);
            out.Write(prefabIndex);
        }
    });
    Utils::WriteList(writer, file.settings, [](ByteWriter& out, const TerrainRenderTextureLODSetting& setting) {
        out.Write(setting.cameraHeight);
        Utils::WriteVector2Int(out, {setting.blockSize, setting.realBlockSize});
    });
    return writer.Finish();
}

}  // namespace Qelt::Map
