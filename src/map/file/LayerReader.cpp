/*
 * Decodes one map layer from a sequential byte stream into the matching record type. LoadLayer
 * reads the common header, LoadBody picks the record type, and Next creates the record and fills
 * it through the Load overload for that type. Nothing marks the fields in the stream, so a field
 * read too much, too little or out of order shifts everything after it. Fields that came with
 * later minor versions are read only if the file's minor version has them, and otherwise keep a
 * fallback value.
 */
#include "map/file/LayerReader.h"

#include "map/file/MapBinaryImporterV1.h"
#include "map/file/Primitives.h"

namespace Qelt::Map {
namespace {

/// Each `Load` reads one kind of record. The fields are in the order of the file.
class LayerReader {
public:
    LayerReader(ByteReader& reader, int minorVersion) : reader_(reader), minor_(minorVersion) {}

    std::unique_ptr<config::MapLayerData> LoadLayer() {
        const auto type = reader_.Read<MapLayerType>();
        // Kept in a member because the tiles of a blend terrain layer copy it while the body is
        // read, before the layer's own id is set.
        layerID_ = Int();
        std::string name = Utils::ReadString(reader_);
        const Vector3 offset = Utils::ReadVector3(reader_);
        std::unique_ptr<config::MapLayerData> layer = LoadBody(type);
        // Only the header has been consumed at this point, so the reader stands at whatever
        // follows it.
        if (!layer) return nullptr;
        layer->id = layerID_;
        layer->name = std::move(name);
        layer->offset = offset;
        return layer;
    }

private:
    // The minimum sizes of the records in the file.
    static constexpr size_t kCellBytes = 4;
    // The smallest object has the id 0 and consists of that id and the template's id: 4 + 4 bytes.
    static constexpr size_t kObjectBytes = 8;
    // Two floats. The flag and the shader LOD are missing from older files and so do not count
    // towards the minimum.
    static constexpr size_t kLODBytes = 8;
    // Three integers of 4 bytes and a flag of one byte.
    static constexpr size_t kGroupBytes = 13;

    int Int() { return reader_.Read<int>(); }
    float Float() { return reader_.Read<float>(); }
    bool Bool() { return Utils::ReadBool(reader_); }

    template <class Record>
    std::unique_ptr<Record> Next() {
        auto record = std::make_unique<Record>();
        // The overload is chosen by the static type. A derived record without an overload of its
        // own would be read as its base without a compile error, and its additional fields would
        // stay in the stream.
        Load(*record);
        return record;
    }

    template <class Record>
    config::ObjectList NextObjects() {
        // The lambda names its return type so that the list holds base class pointers, whichever
        // Record is read.
        return Utils::ReadList(reader_, kObjectBytes,
                               [&](ByteReader&) -> std::unique_ptr<config::MapObjectData> { return Next<Record>(); });
    }

    // A new layer type with a body needs a case here and a Load overload for its record.
    std::unique_ptr<config::MapLayerData> LoadBody(MapLayerType type) {
        switch (type) {
            case MapLayerType::kGridModelLayer: return Next<config::GridModelLayerData>();
            case MapLayerType::kModelLayer: return Next<config::ModelLayerData>();
            case MapLayerType::kBlendTerrainLayer: return Next<config::BlendTerrainLayerData>();
            case MapLayerType::kRailwayLayer: return Next<config::RailwayLayerData>();
            case MapLayerType::kLODLayer: return Next<config::LODLayerData>();
            case MapLayerType::kCircleBorderLayer: return Next<config::CircleBorderLayerData>();
            case MapLayerType::kRiverLayer: return Next<config::RiverLayerData>();
            case MapLayerType::kComplexGridModelLayer: return Next<config::ComplexGridModelLayerData>();
            default: return nullptr;
        }
    }

    config::MapLayerLODConfig LoadMapLayerLODConfig() {
        return {Utils::ReadList(reader_, kLODBytes, [&](ByteReader&) {
            // Braced initializers are evaluated from left to right, so the reads follow the file's
            // order. For a version without hideObject, the && stops before Bool() and no byte is
            // consumed. Without a shader LOD in the file the value is 0, not the record's default
            // of 100.
            return config::MapLayerLODConfigItem{.changeZoom = Float(),
                                                 .changeZoomThreshold = Float(),
                                                 .hideObject = minor_ >= MinorVersion::kHideObject && Bool(),
                                                 .shaderLOD = minor_ >= MinorVersion::kShaderLOD ? Int() : 0};
        })};
    }

    /// Returns false for an object with the id 0, which has no placement.
    bool LoadMapObjectBaseData(config::MapObjectData& object) {
        object.id = Int();
        if (object.id == 0) return false;
        object.position = Utils::ReadVector3(reader_);
        // The flags are inverted: true means that the value is left out of the file and the record
        // keeps its default.
        if (const bool isUnturned = Bool(); !isUnturned) object.rotation = Utils::ReadQuaternion(reader_);
        if (const bool isUnscaled = Bool(); !isUnscaled) object.scale = Utils::ReadVector3(reader_);
        return true;
    }

    void LoadModelData(config::MapObjectData& object) {
        // The result is ignored on purpose: the template's id follows even if the object has no
        // placement.
        LoadMapObjectBaseData(object);
        object.modelTemplateID = Int();
    }

    void Load(config::ModelData& object) { LoadModelData(object); }

    void Load(config::GridModelData& object) {
        // This flag belongs to the placement, so it is absent for the id 0, while the template's
        // id is still there.
        if (LoadMapObjectBaseData(object)) object.isDefaultPosition = Bool();
        object.modelTemplateID = Int();
    }

    void Load(config::ComplexGridModelData& object) {
        LoadModelData(object);
        object.occupiedGridCount = reader_.Read<uint8_t>();
    }

    // The version tests must stay in this order, because it is the order of the fields in the
    // file.
    void Load(config::RailObjectData& rail) {
        LoadModelData(rail);
        if (minor_ >= MinorVersion::kRailType) rail.type = reader_.Read<RailObjectType>();
        if (minor_ >= MinorVersion::kRailGroups) {
            rail.isGroupLeader = Bool();
            rail.groupID = Int();
            rail.railIndex = Int();
        }
        if (minor_ >= MinorVersion::kRailSegments) rail.segmentIndex = Int();
    }

    void Load(config::CircleBorderData& piece) {
        LoadModelData(piece);
        if (minor_ >= MinorVersion::kBorderPieceFlag) piece.isAlwaysVisibleAtHigherLODs = Bool();
    }

    // Rivers store no rotation or scale, and their position is present even for the id 0, so
    // LoadMapObjectBaseData does not fit here.
    void Load(config::RiverData& piece) {
        piece.id = Int();
        piece.position = Utils::ReadVector3(reader_);
        piece.modelTemplateID = Int();
    }

    void Load(config::BlendTerrainTileData& tile) {
        // The file does not repeat the layer's id for each tile.
        tile.layerID = layerID_;
        tile.id = Int();
        tile.templateID = Int();
        tile.type = Int();
        tile.index = Int();
    }

    config::ModelLODGroup LoadModelLODGroup() {
        config::ModelLODGroup group;
        group.id = Int();
        group.combineModels = Bool();
        group.leaderObjectID = Int();
        group.lod = Int();
        return group;
    }

    /// An empty cell is stored as a single number, in the place of an object's id.
    std::nullptr_t SkipEmptyCell() {
        // PeekID left this number in the stream, so it has to be consumed before the next cell.
        Int();
        return nullptr;
    }

    void LoadGrid(config::GridObjectLayerData& layer) {
        // The row count comes first in the file, then the column count.
        layer.zTileCount = Int();
        layer.xTileCount = Int();
        layer.tileWidth = Float();
        layer.tileHeight = Float();
    }

    void Load(config::GridModelLayerData& layer) {
        LoadGrid(layer);
        layer.gridType = reader_.Read<GridType>();
        // No length precedes the cells; their number is rows times columns. A grid of 3 by 4 has
        // 12 cells and takes at least 48 bytes, even if they are all empty.
        const size_t cells = Utils::CheckCellCount(reader_, layer.zTileCount, layer.xTileCount, kCellBytes);
        layer.objects = Utils::ReadItems(reader_, cells, [&](ByteReader&) -> std::unique_ptr<config::MapObjectData> {
            return Utils::PeekID(reader_) == 0 ? SkipEmptyCell() : Next<config::GridModelData>();
        });
        layer.config = LoadMapLayerLODConfig();
    }

    // Differs from the plain grid in two ways: the objects are a list with its own length, and no
    // grid type is read, so it stays Rectangle.
    void Load(config::ComplexGridModelLayerData& layer) {
        LoadGrid(layer);
        layer.objects = NextObjects<config::ComplexGridModelData>();
        layer.config = LoadMapLayerLODConfig();
    }

    void Load(config::BlendTerrainLayerData& layer) {
        layer.rows = Int();
        layer.cols = Int();
        layer.tileWidth = Float();
        layer.tileHeight = Float();
        const size_t cells = Utils::CheckCellCount(reader_, layer.rows, layer.cols, kCellBytes);
        layer.tiles = Utils::ReadItems(reader_, cells, [&](ByteReader&) {
            // Negative ids also mark an empty cell here, whereas in a grid of models only 0 does.
            return Utils::PeekID(reader_) < 1 ? SkipEmptyCell() : Next<config::BlendTerrainTileData>();
        });
        layer.config = LoadMapLayerLODConfig();
    }

    void Load(config::LODLayerData& layer) {
        layer.mapWidth = Float();
        layer.mapHeight = Float();
        layer.config = LoadMapLayerLODConfig();
    }

    // Covers the part that four layer types share. What a railway or a border adds comes after the
    // LOD configuration, so their overloads call this first.
    template <class Record>
    void LoadObjectLayer(config::MapObjectLayerData& layer) {
        layer.width = Float();
        layer.height = Float();
        layer.objects = NextObjects<Record>();
        layer.config = LoadMapLayerLODConfig();
    }

    void Load(config::ModelLayerData& layer) { LoadObjectLayer<config::ModelData>(layer); }

    void Load(config::RiverLayerData& layer) { LoadObjectLayer<config::RiverData>(layer); }

    void Load(config::CircleBorderLayerData& layer) {
        LoadObjectLayer<config::CircleBorderData>(layer);
        // Older files keep the record's default of 1.
        if (minor_ >= MinorVersion::kCombineBorderLOD) layer.combineBorderLOD = Int();
    }

    void Load(config::RailwayLayerData& layer) {
        LoadObjectLayer<config::RailObjectData>(layer);
        // Created for older files too, so a railway layer read here has a manager, if only with an
        // empty list of groups.
        layer.lodGroupManager.emplace();
        if (minor_ >= MinorVersion::kRailGroups) {
            layer.lodGroupManager->groups =
                Utils::ReadList(reader_, kGroupBytes, [&](ByteReader&) { return LoadModelLODGroup(); });
        }
        layer.count = Int();
        layer.railWidth = Float();
        layer.railTotalLength = Float();
        layer.center = Utils::ReadVector3(reader_);
        // Older files keep the record's default length of 50.
        if (minor_ >= MinorVersion::kRailSegments) layer.railPrefabLength = Float();
    }

    ByteReader& reader_;
    int minor_;
    int layerID_ = 0;
};

}  // namespace

std::unique_ptr<config::MapLayerData> LoadMapLayer(ByteReader& reader, int minorVersion) {
    return LayerReader(reader, minorVersion).LoadLayer();
}

}  // namespace Qelt::Map
