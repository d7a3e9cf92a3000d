/*
 * Checks a layer whose decorations can cover several grid cells, each decoration being visible as
 * long as one of its cells is. The tests change the record or the layer, move the viewport and
 * count the scene objects that are shown. Adding, removing and LOD changes are mixed with moves,
 * because hiding has to undo exactly what showing did.
 */
#include "map/layers/decoration/ComplexGridModelLayer.h"
#include "sdk/device/Foundation.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Map {
namespace {

class DecorationLayerTest : public MapTest {
protected:
    static constexpr char kDecorations[] = "LayerDecoration";

    ComplexGridModelLayer& Load() { return LoadOnly<ComplexGridModelLayer>(kDecorations); }
    // Returns the record inside `model`; the tests change it before they load the map.
    config::ComplexGridModelLayerData& Record() {
        return SmallWorld::LayerIn<config::ComplexGridModelLayerData>(model);
    }
    static int ShownCount() { return static_cast<int>(ShownObjects(kDecorations).size()); }
};

TEST_F(DecorationLayerTest, ADecorationIsVisibleWhileOneOfItsCellsIsInTheViewport) {
    // The remaining decoration covers all 256 cells.
    Record().objects.resize(1);
    Record().objects[0]->position = {240, 0, 240};
    Record().objects[0]->scale = Vector3::One() * 239;
    Load();
    for (const Rect& view : {Rect{0, 0, 480, 480}, {470, 470, 50, 50}, {-50, -50, 51, 51}, {0, 0, 480, 480}}) {
        ShowView(view);
        EXPECT_EQ(ShownCount(), 1);
    }
    // This viewport ends at x = -50 + 49.5 = -0.5, just short of the grid.
    ShowView({-50, 0, 49.5f, 480});
    EXPECT_EQ(ShownCount(), 0);
}

TEST_F(DecorationLayerTest, CellsAreHiddenAtTheLODAtWhichTheyWereShown) {
    ComplexGridModelLayer& layer = Load();
    const Rect three{0, 0, 89, 89};
    // The two messages expected below depend on this switch, so it has to come before the first
    // view.
    Zorv::Foundation::SetDebugLogEnable("ComplexGridObjectLayerData", /*isJsonString=*/false);
    ShowView(three);
    EXPECT_TRUE(log.Contains("Show Grid 2_2") && log.Contains("Data Show Grid 1"));
    layer.AddObject(1, SmallWorld::PathOf("House_lod0"), {{40, 0, 40}}, 1);
    layer.AddObject(2, SmallWorld::PathOf("Rock"), {{40, 0, 40}}, 1);
    EXPECT_EQ(Shown(kDecorations), (Counts{{"Flower", 3}}));

    ShowView(three, 1.5f);
    EXPECT_EQ(Shown(kDecorations), (Counts{{"Flower", 3}})) << "the viewport has not changed";
    // The rectangle differs slightly from the last one, which is enough for the new zoom to take
    // effect. The flowers of LOD 0 must go although their cells stay in view.
    ShowView({1, 1, 88, 88}, 1.5f);
    EXPECT_EQ(Shown(kDecorations), (Counts{{"House_lod1", 1}}));
    ShowView(three, 2.5f);
    EXPECT_EQ(Shown(kDecorations), Counts()) << "this LOD hides all objects";
    ShowView({31, 31, 58, 58}, 0.5f);
    EXPECT_EQ(Shown(kDecorations), (Counts{{"Flower", 2}}));

    layer.OnLODCountChanged(3, 1);
    EXPECT_EQ(layer.objectCount(), 16);
}

TEST_F(DecorationLayerTest, ADecorationThatIsAddedInTheViewportIsHiddenWithItsLastCell) {
    ComplexGridModelLayer& layer = Load();
    layer.RemoveAllObjects();
    ShowView({0, 0, 89, 89});
    // It covers two cells, so it survives the move to x = 61 and disappears only at x = 91, when
    // both cells are out of view.
    const auto wide =
        BaseObject::Create<ComplexGridModelData>(77, kNoObjectFlag, Placement{{60, 0, 45}}, SmallWorld::kHouse, 2);
    EXPECT_TRUE(layer.AddObject(0, wide));
    EXPECT_FALSE(layer.AddObject(0, wide));
    EXPECT_EQ(layer.AddObject(0, SmallWorld::PathOf("Rock"), {{480, 0, 0}}, 1), 0);
    EXPECT_EQ(wide->activeGridCount(), 2);
    EXPECT_EQ(layer.FindObjectAtPosition(0, {56, 0, 45}), wide.get());
    EXPECT_EQ(layer.FindObjectAtExactSamePosition(0, {56, 0, 45}), nullptr);

    ShowView({61, 0, 89, 89});
    EXPECT_EQ(ShownCount(), 1);
    ShowView({91, 0, 89, 89});
    EXPECT_EQ(ShownCount(), 0);
    ShowView({0, 0, 89, 89});
    EXPECT_TRUE(layer.RemoveObject(77));
    EXPECT_EQ(ShownCount(), 0);
    ShowView({91, 0, 89, 89});
    EXPECT_EQ(TheMap().FindObject(77), nullptr);
}

TEST_F(DecorationLayerTest, ASmallFileCannotFillTheMemory) {
    // A million cells and flowers scaled by a million would need a huge number of entries; loading
    // must end with exactly one error.
    Record().xTileCount = Record().zTileCount = 1000;
    for (const auto& flower : Record().objects) flower->scale = Vector3::One() * 1e6f;
    LoadWorld();
    EXPECT_THAT(log.Errors(), testing::ElementsAre(testing::HasSubstr("too many cells")));
}

}  // namespace
}  // namespace Qelt::Map
