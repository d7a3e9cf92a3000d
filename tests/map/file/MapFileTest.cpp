/*
 * Tests the binary map file format by writing a small model world to bytes, reading it back
 * through ReadMapFile and comparing fields or the rewritten bytes. SmallWorld supplies a fresh
 * model for each test that needs one, and the writers from the support headers turn it into plain
 * or compressed files. Tests of bad input overwrite or cut those bytes before reading, so they
 * depend on fixed offsets in the layout. The last tests cover the primitives, path helpers and
 * terrain LOD files without a whole map.
 */
#include <gmock/gmock.h>

#include "map/file/EditorRecords.h"
#include "map/file/MapBinaryImporter.h"
#include "map/file/Paths.h"
#include "map/file/Primitives.h"
#include "tests/support/map/MapFileWriter.h"
#include "tests/support/map/SmallWorld.h"

namespace Qelt::Map {
namespace {

using SmallWorld::LayerIn;

PlivetData ReadMapFile(ByteView file) { return MapBinaryImporterManager::Read(file, "test"); }

TEST(MapFileTest, ReadsEveryMinorVersionWithAndWithoutCompression) {
    // The range runs one past both ends, so a negative minor version and one newer than the latest
    // known must be readable too.
    for (int minor = -1; minor <= kLatestMinorVersion + 1; ++minor) {
        SCOPED_TRACE(minor);
        const Bytes plain = WriteMapFile(SmallWorld::Model(), minor);
        for (const Bytes& file : {plain, CompressMapFile(plain), CompressMapFile(plain, /*padding=*/7)}) {
            // Writing the result again at the same minor version compares whole files, so a field
            // that is lost or shifted shows up even if no expectation below names it. EXPECT_TRUE
            // keeps a failure from printing both byte arrays.
            EXPECT_TRUE(WriteMapFile(ReadMapFile(file), minor) == plain);
        }

        // Features that a version does not have must have these values.
        PlivetData read = ReadMapFile(plain);
        EXPECT_EQ(read.setting.cameraMoveRange, (Vector2{5, 80}));
        EXPECT_EQ(read.setting.dataFolder, minor >= 4 ? "Assets/Test" : "Assets/Res/map/MapData");
        EXPECT_EQ(read.map.borderHeight, minor >= 7 ? 12 : 0);
        EXPECT_EQ(read.map.isCircle, minor >= 9);
        EXPECT_EQ(read.globalObstacleManager.obstacleIndices.size(), minor >= 10 ? 3u : 0u);
        EXPECT_EQ(read.cameraCollider.vertices.size(), minor >= 17 ? 3u : 0u);

        // at() throws on an empty list, which fails the test instead of reading out of bounds.
        const config::ModelTemplate& tile = read.modelTemplates.modelTemplates.at(0);
        EXPECT_EQ(tile.childrenPrefabs.size(), minor >= 2 ? 2u : 0u);
        EXPECT_EQ(tile.lodInfo.has_value(), minor >= 14);
        EXPECT_EQ(tile.preload, minor >= 15);

        const auto& border = LayerIn<config::CircleBorderLayerData>(read);
        // The cast to a reference throws std::bad_cast if the reader built another type of object,
        // so the type is checked along with the value.
        EXPECT_EQ(dynamic_cast<config::CircleBorderData&>(*border.objects.at(0)).isAlwaysVisibleAtHigherLODs,
                  minor >= 5);
        EXPECT_EQ(border.combineBorderLOD, minor >= 6 ? 2 : 1);
        EXPECT_EQ(border.config->lodConfigs.at(2).hideObject, minor >= 13);
        EXPECT_EQ(border.config->lodConfigs.at(2).shaderLOD, minor >= 16 ? 100 : 0);

        const auto& railway = LayerIn<config::RailwayLayerData>(read);
        const auto& rail = dynamic_cast<config::RailObjectData&>(*railway.objects.at(0));
        EXPECT_EQ(rail.type, minor >= 8 ? RailObjectType::Tunnel : RailObjectType::Rail);
        EXPECT_EQ(rail.isGroupLeader, minor >= 11);
        EXPECT_EQ(railway.lodGroupManager->groups.size(), minor >= 11 ? 1u : 0u);
        // Without the field the index must be -1 rather than 0, because 0 could be a real segment.
        EXPECT_EQ(rail.segmentIndex, minor >= 12 ? 3 : -1);
        EXPECT_EQ(railway.railPrefabLength, minor >= 12 ? 20 : 50);
    }
}

TEST(MapFileTest, KeepsEmptyCellsAndSlotsAndFindsRecords) {
    PlivetData model = SmallWorld::Model();
    // Emptying a slot, rather than erasing it, leaves the other cells at their indices. The checks
    // on cells 0 and 9 below would fail if the reader closed the gap.
    LayerIn<config::GridModelLayerData>(model).objects[0].reset();
    LayerIn<config::GridModelLayerData>(model).name = "LayerFront_1";
    LayerIn<config::BlendTerrainLayerData>(model).tiles[1].reset();
    auto& houses = LayerIn<config::ModelLayerData>(model).objects;
    // Two awkward records: one with ID 0, and one that repeats the ID of an object already in the
    // world. They differ in position so that the checks below can tell them apart.
    SmallWorld::AddObject<config::ModelData>(houses, 0, SmallWorld::kFlower, {1, 2, 3});
    SmallWorld::AddObject<config::ModelData>(houses, SmallWorld::kFirstObject, SmallWorld::kFlower, {});

    PlivetData read = ReadMapFile(WriteMapFile(model));
    // The layer was written as "LayerFront_1" but must still be found as "LayerFront".
    const auto cells = read.GetMapLayerData("LayerFront")->Objects();
    EXPECT_FALSE(cells[0]);
    EXPECT_EQ(cells[9]->position, (Vector3{90, 0, 90}));
    const auto& ground = LayerIn<config::BlendTerrainLayerData>(read);
    EXPECT_FALSE(ground.tiles.at(1));
    EXPECT_EQ(ground.tiles.at(2)->layerID, ground.id);
    // An empty layer slot must stay in the list as null; at(3) would throw if the reader had
    // dropped it.
    EXPECT_FALSE(read.map.mapLayers.at(3));
    EXPECT_EQ(read.GetMapLayerData("LayerRuin"), nullptr);

    const auto readHouses = read.GetMapLayerData("LayerDynamicObject")->Objects();
    // Position zero is what the record with the repeated ID was given, not the (1, 2, 3) of the
    // one with ID 0.
    EXPECT_EQ(readHouses[1]->position, Vector3::Zero());
    EXPECT_EQ(readHouses[1]->modelTemplateID, SmallWorld::kFlower);
    // With two records under one ID, the lookup must return the earlier one.
    EXPECT_EQ(read.FindObject(SmallWorld::kFirstObject), readHouses[0].get());
    read.OnDestroy();
    // After OnDestroy the lookup must answer null and not hand out the pointer it returned before.
    EXPECT_EQ(read.FindObject(SmallWorld::kFirstObject), nullptr);
}

TEST(MapFileTest, RejectsAFileThatIsTruncatedAnywhere) {
    const Bytes plain = WriteMapFile(SmallWorld::Model());
    for (const Bytes& file : {plain, CompressMapFile(plain)}) {
        // Starts with an empty file and stays below the full size, so the complete file is not
        // among the cases. Stepping by 13 keeps the number of reads down while still cutting at
        // varied places within records.
        for (size_t size = 0; size < file.size(); size += 13) {
            EXPECT_THROW(ReadMapFile(ByteView(file).first(size)), std::runtime_error) << size;
        }
    }
}

TEST(MapFileTest, ChecksEveryCountAndSize) {
    // Takes the file by value, so plain stays intact and every case damages a new copy.
    const auto patched = [](Bytes file, size_t offset, int value) {
        std::memcpy(&file.at(offset), &value, sizeof value);
        return file;
    };
    const Bytes plain = WriteMapFile(SmallWorld::Model());
    // The text takes 11 bytes, so the count is expected at offset 12 + 8 + 4 + 11 = 35. A change
    // to the fields before it or to the folder in SmallWorld moves it.
    const size_t templateCount = 12 + 8 + 4 + std::string_view("Assets/Test").size();
    // find returns the first match, so the text "LayerFront" must not occur earlier in the file.
    const size_t frontRows = AsText(plain).find("LayerFront") + std::string_view("LayerFront").size() + 12;
    for (const int value : {-1, std::numeric_limits<int>::max(), std::numeric_limits<int>::min()}) {
        SCOPED_TRACE(value);
        EXPECT_THROW(ReadMapFile(patched(plain, templateCount, value)), std::runtime_error);
        // Both neighbouring ints get the same value because a check of their product alone would
        // not do: -1 times -1 is 1, and in 32 bits the squares of the largest and smallest int
        // wrap to 1 and 0.
        EXPECT_THROW(ReadMapFile(patched(patched(plain, frontRows, value), frontRows + 4, value)), std::runtime_error);
        EXPECT_THROW(ReadMapFile(patched(CompressMapFile(plain), 8, value)), std::runtime_error);
        EXPECT_THROW(ReadMapFile(patched(CompressMapFile(plain), 12, value)), std::runtime_error);
    }
    // An unsupported version is not reported by an exception: the read returns data whose whyEmpty
    // gives the reason.
    EXPECT_THAT(ReadMapFile(patched(plain, 4, 2)).whyEmpty, testing::HasSubstr("version 2"));
}

TEST(MapFileTest, ReadsACompressedFileUpToTheSizeThatItNames) {
    const Bytes plain = WriteMapFile(SmallWorld::Model());
    // The packed data unpacks to 100,000 bytes more than the map needs. The filler is nonzero, so
    // it would be noticed if it were read as records.
    Bytes longer = plain;
    longer.resize(plain.size() + 100'000, 0xEE);
    Bytes file = CompressMapFile(longer);
    const int named = static_cast<int>(plain.size() - sizeof(int));
    // Offset 8 holds the unpacked size. Lowering it makes the reader stop before the filler, and
    // the surplus must not count as an error.
    std::memcpy(&file.at(8), &named, sizeof named);
    EXPECT_TRUE(WriteMapFile(ReadMapFile(file)) == plain);
}

TEST(MapFileTest, WritesWhatItReads) {
    ByteWriter writer;
    Utils::WriteString(writer, "地图");
    // A length of -1 with no text after it stands for a string too; it must be read as an empty
    // one.
    writer.Write(-1);
    Utils::WriteColorArray(writer, std::vector{Color::Red(), Color::Clear()});
    Utils::WriteColor32(writer, {1, 2, 3, 4});
    Utils::WriteIntArray(writer, {});
    Utils::WriteVector3List(writer, std::vector<Vector3>{{1, 2, 3}});

    const Bytes bytes = writer.Finish();
    ByteReader reader(bytes);
    // Two characters of three UTF-8 bytes each give a length of 6, so the prefix counts bytes.
    // Peeking must not advance, or the ReadString that follows would start inside the text.
    EXPECT_EQ(Utils::PeekID(reader), 6);
    EXPECT_EQ(Utils::ReadString(reader), "地图");
    EXPECT_EQ(Utils::ReadString(reader), "");
    EXPECT_THAT(Utils::ReadColorArray(reader), testing::ElementsAre(Color::Red(), Color::Clear()));
    EXPECT_EQ(Utils::ReadColor32(reader), (Color32{1, 2, 3, 4}));
    EXPECT_THAT(Utils::ReadIntArray(reader), testing::IsEmpty());
    EXPECT_THAT(Utils::ReadVector3List(reader), testing::ElementsAre(Vector3{1, 2, 3}));
    // Nothing may be left over, which shows that the readers together consume exactly what the
    // writers produced.
    EXPECT_EQ(reader.Remaining(), 0u);
}

TEST(MapFileTest, SplitsPaths) {
    // The name ends at the first dot, not the last, so ".data.bytes" goes as a whole.
    EXPECT_EQ(Utils::GetPathName("a/b/map.data.bytes", false), "map");
    EXPECT_EQ(Utils::GetPathName("map.bytes", true), "map.bytes");
    EXPECT_EQ(Utils::GetFolderPath("a/b/map.bytes"), "a/b");
    // The search for the first dot covers the folders as well, so a dot in a folder name yields a
    // piece of the path.
    EXPECT_EQ(Utils::GetExtension("a.b/c.asset"), "b/c.asset");
    EXPECT_EQ(Utils::GetNameWithLOD("a/tree_lod1.asset", true), "tree.asset");
    // The path is cut at the first "Assets", not the last; a path without it comes back unchanged.
    EXPECT_EQ(Utils::ConvertToAssetsPath("D:/x/Assets/a/Assets/b"), "Assets/a/Assets/b");
    EXPECT_EQ(Utils::ConvertToAssetsPath("x/y"), "x/y");
}

TEST(MapFileTest, DistantLODsMustMatchTheirLayer) {
    // Each entry names one fault and applies it to an otherwise good file.
    const std::vector<std::pair<const char*, std::function<void(TerrainLODFile&)>>> faults{
        {"a setting too few", [](auto& file) { file.settings.clear(); }},
        {"an unknown path", [](auto& file) { file.grids[0].blocks[3].prefabIndex = 1; }},
        {"no place", [](auto& file) { file.grids[0].blocks[0].position.x = NAN; }},
        {"blocks of no size", [](auto& file) { file.settings[0].realBlockSize = 0; }},
        {"too small a grid", [](auto& file) { file.settings[0].realBlockSize = 2; }},
        {"more blocks than bytes", [](auto& file) { file.grids[0].rows = 1 << 30; }},
    };
    const auto read = [](const TerrainLODFile& file, int lodCount = 3) {
        return static_cast<bool>(TerrainLODFile::Read(WriteTerrainLODFile(file), {8, 8, 60, 60}, lodCount));
    };
    // The undamaged file must pass first; otherwise the rejections below would prove nothing about
    // the faults. A file with no levels is valid too.
    EXPECT_TRUE(read(SmallWorld::FarLevels()));
    EXPECT_TRUE(read({}));
    EXPECT_FALSE(read(SmallWorld::FarLevels(), /*lodCount=*/0));
    for (const auto& [name, damage] : faults) {
        // A new copy for each fault keeps the damage from adding up.
        TerrainLODFile file = SmallWorld::FarLevels();
        damage(file);
        EXPECT_FALSE(read(file)) << name;
    }
}

}  // namespace
}  // namespace Qelt::Map
