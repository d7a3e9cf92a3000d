/*
 * Checks the ground, which is made of single tiles from near and of large blocks from afar. The
 * tests request a view and compare the kinds, numbers and places of the shown objects; some spoil
 * the record or its assets first to see what remains visible. Others edit tiles by their corners,
 * resize the grid, or create the distant levels from the loaded tiles. The last one needs no layer
 * and drives a material through the camera's height.
 */
#include "engine/graphics/MeshRenderer.h"
#include "engine/graphics/assets/Material.h"
#include "map/layers/ground/BlendTerrainLayer.h"
#include "map/layers/ground/MapGroundLOD.h"
#include "map/layers/ground/RenderTextureTerrainLODDataCreator.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Map {
namespace {

class GroundLayerTest : public MapTest {
protected:
    static constexpr char kGround[] = "LayerGround";

    BlendTerrainLayer& Load() { return LoadOnly<BlendTerrainLayer>(kGround); }
    // Gives access to the record that is loaded later, so changes have to be made before `Load`.
    config::BlendTerrainLayerData& Record() { return SmallWorld::LayerIn<config::BlendTerrainLayerData>(model); }
};

TEST_F(GroundLayerTest, ShowsTilesFromNearAndBlocksFromAfar) {
    Load();
    RequestView({10, 10, 50, 40});
    EXPECT_EQ(Shown(kGround), (Counts{{"Grass", 2}})) << "a tile that begins at the edge is visible";
    RequestView({10, 10, 100, 100}, 1.5f);
    EXPECT_EQ(Shown(kGround), (Counts{{"Grass", 4}}));
    RequestView({10, -50, 100, 50}, 2.5f);
    EXPECT_EQ(Shown(kGround), (Counts{{"Block", 2}})) << "one more column is visible";
    RequestView({250, 250, 1e9f, 1e9f}, 2.5f);
    ASSERT_EQ(Shown(kGround), (Counts{{"Block", 1}}));
    // A block is placed by its middle: the last one covers 240 to 480 and stands at 360. A tile is
    // placed by its corner, so the last tile below stands at 7 * 60 = 420.
    EXPECT_EQ(ShownObjects(kGround)[0]->Position(), (Vector3{360, 0, 360}));
    EXPECT_EQ(ShownObjects(kGround)[0]->Forward(), Vector3::Back());
    RequestView({430, 430, 100, 100}, 0.5f);
    ASSERT_EQ(Shown(kGround), (Counts{{"Grass", 1}}));
    EXPECT_EQ(ShownObjects(kGround)[0]->Position(), (Vector3{420, 0, 420}));
}

TEST_F(GroundLayerTest, DistantLODsThatDoNotMatchAreIgnored) {
    // Cuts the file short, so that its contents no longer fit. The tiles then stay visible even at
    // the farthest zoom.
    assets[SmallWorld::kFarLevelsPath].resize(40);
    Load();
    RequestView({10, 10, 100, 100}, 2.5f);
    EXPECT_EQ(Shown(kGround), (Counts{{"Grass", 4}}));
    EXPECT_THAT(log.Errors(), testing::ElementsAre(testing::HasSubstr(SmallWorld::kFarLevelsPath)));
}

TEST_F(GroundLayerTest, ATileWithoutATemplateIsInvisible) {
    assets.erase(SmallWorld::PathOf("Shore"));
    // The view shows tiles 0, 1, 8 and 9. The first three are spoilt in different ways, by a
    // missing asset, an unknown type and an index out of range, and only tile 9 remains.
    Record().tiles[0]->index = 3;
    Record().tiles[1]->type = 9;
    Record().tiles[8]->index = 500;
    BlendTerrainLayer& layer = Load();
    RequestView({10, 10, 100, 100});
    EXPECT_EQ(layer.GetTile(0, 0)->GetModelTemplateID(), 0);
    EXPECT_EQ(Shown(kGround), (Counts{{"Grass", 1}}));
    // The three failures are reported together in one message.
    EXPECT_EQ(log.Count("3 objects of the map layer LayerGround"), 1);
}

TEST_F(GroundLayerTest, TilesWithAFractionalSizeStayInTheirCells) {
    // 0.7 and 33.3 have no exact float value, so a cell computed from a position could end up one
    // too low.
    Record().tileWidth = Record().tileHeight = 0.7f;
    Record().offset = {33.3f, 0, 0.1f};
    BlendTerrainLayer& layer = Load();
    ForEachCell({0, 0, 7, 7}, [&](int x, int y) { EXPECT_TRUE(layer.GetTile(x, y)) << x << ", " << y; });
}

TEST_F(GroundLayerTest, PushedAndPoppedCornersAreVisibleImmediately) {
    // Makes room for index 20, which lies beyond the 16 corner combinations and serves as a
    // variant of the full tile.
    model.terrainPrefabManager.groups[0].prefabPaths.resize(21);
    model.terrainPrefabManager.groups[0].prefabPaths[20] = SmallWorld::PathOf("Flower");
    BlendTerrainLayer& layer = Load();
    RequestView({10, 10, 10, 10});
    layer.SetTile(0, 0, 3, 0);
    // Corners are bits of the index: 3 | 4 = 7.
    layer.PushTile(0, 0, 4, 0, /*changeRandomTile=*/true);
    EXPECT_EQ(layer.GetTile(0, 0)->index(), 7);
    EXPECT_EQ(Shown(kGround), (Counts{{"Shore", 1}}));

    // 7 | 8 = 15 is a full tile, which may be replaced by a variant. Since 15 is excluded, only 20
    // is left. With another type the old corners do not count, and the result is 8.
    EXPECT_EQ(layer.GetPushTileResult(0, 0, 8, 0, true, std::array{15}), 20);
    EXPECT_EQ(layer.GetPushTileResult(0, 0, 8, 1, true), 8);
    EXPECT_EQ(layer.GetPushTileResult(8, 0, 8, 0, true), std::nullopt);
    // Fixes the choice between 15 and 20, which would otherwise be random.
    TheMap().data().terrainPrefabManager().SetPrefabFixedIndex(0, 20);
    layer.PushTile(0, 0, 8, 0, /*changeRandomTile=*/true);
    EXPECT_EQ(Shown(kGround), (Counts{{"Flower", 1}}));

    // Index 20 counts as a full tile, so taking corner 1 away leaves 15 - 1 = 14. Taking the
    // remaining corners away removes the tile.
    layer.PopTile(0, 0, 1);
    EXPECT_EQ(layer.GetTile(0, 0)->index(), 14);
    layer.PopTile(0, 0, 14);
    EXPECT_EQ(layer.GetTile(0, 0), nullptr);
    EXPECT_EQ(Shown(kGround), Counts());

    layer.SetTile(0, 0, 15, 0);
    RequestView({70, 10, 10, 10});
    EXPECT_EQ(Shown(kGround), (Counts{{"Grass", 1}}));
}

TEST_F(GroundLayerTest, ResizingKeepsTheMiddleInPlace) {
    BlendTerrainLayer& layer = Load();
    const Rect everything{-500, -500, 1500, 1500};
    RequestView(everything);
    const BlendTerrainTileData* middle = layer.GetTile(4, 4);
    // Two cells are added on each side, (12 - 8) / 2, so tile 4 becomes tile 6. The new cells stay
    // empty, which is why 64 tiles are still shown.
    layer.Resize(12);
    EXPECT_EQ(layer.GetTile(6, 6), middle);
    layer.SetTile(11, 11, 1, 0);
    EXPECT_EQ(Shown(kGround), (Counts{{"Grass", 64}, {"Shore", 1}}));
    // Four cells go on each side, so tile 6 becomes tile 2. Its position stays 4 * 60 = 240.
    layer.Resize(4);
    EXPECT_EQ(layer.GetTile(2, 2), middle);
    EXPECT_EQ(layer.layerView().GetGameObject(middle->id())->Position(), (Vector3{240, 0, 240}));
    EXPECT_EQ(Shown(kGround), (Counts{{"Grass", 16}}));
}

TEST_F(GroundLayerTest, CreatesDistantLODsWhoseBlocksDivideTheGrid) {
    const MapLayerData& ground = Load().layerData();
    RenderTextureTerrainLODDataCreator creator;
    // Blocks of 2 give 4 columns, which 3 does not divide. One bad level discards the whole set.
    creator.CreateLODDatas(ground, {{100, 2}, {200, 3}});
    EXPECT_THAT(creator.Levels().grids, testing::IsEmpty());
    creator.CreateLODDatas(ground, {{100, 2}, {200, 2}});
    // Block 5 is the second of the second row. It covers 120 to 240, so its middle is at 180.
    EXPECT_EQ(creator.Levels().grids.at(0).blocks.at(5).position, (Vector3{180, 0, 180}));
    // Each level groups the blocks of the one before: 8 / 2 / 2 = 2 columns.
    EXPECT_EQ(creator.Levels().grids.at(1).cols, 2);
}

TEST_F(GroundLayerTest, TheTextureTilingDependsOnTheCamerasHeight) {
    LoadWithoutLayers();
    const Ref<SceneObject> ground =
        Build(R"({"name": "Ground", "components": {"MeshRenderer": {}, "MapGroundLOD": {}}})");
    const Ref<Material> material = Material::Create({});
    ground->GetComponent<MeshRenderer>()->SetSharedMaterial(material);
    const auto tiling = ground->GetComponent<MapGroundLOD>()->textureTiling = Asset::Create<TextureTilingConfig>();
    // The curve rises from 0 to 10 over 1000 units, so a height of 200 gives 2. At 500 it would
    // give 5, but the inactive object must leave the material alone.
    tiling->curve = Curve::Linear(0, 0, 1000, 10);
    MoveCamera(0, 0, 200);
    EXPECT_NEAR(material->GetFloat("_Tiling"), 2, 1e-3f);
    ground->SetActive(false);
    MoveCamera(0, 0, 500);
    EXPECT_NEAR(material->GetFloat("_Tiling"), 2, 1e-3f);
}

}  // namespace
}  // namespace Qelt::Map
