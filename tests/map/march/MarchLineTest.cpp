/*
 * Tests the ribbon mesh of a march line and the values it sets in its material. The constructor
 * cuts the ends off the route, while RebuildMesh takes its points as they are. Each point becomes
 * a pair of vertices, and the walked share is passed to the material in the units of the texture's
 * v coordinate. Routes that give no ribbon must leave an empty mesh and a split of 0.
 */
#include "map/march/MarchLine.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Map {
namespace {

class MarchLineTest : public MapTest {
protected:
    MarchLineTest() { ShipAssets(); }

    MarchLine LineAlong(std::vector<Vector3> points, float width = 2, std::string_view look = "Rock") {
        return {7, SmallWorld::PathOf(look), material, Color::White(), points, 0, 3, width};
    }

    static Ref<Mesh> MeshOf(const MarchLine& line) { return line.gameObject()->GetComponent<MeshRenderer>()->mesh; }

    Ref<Material> material = Material::Create(nullptr);
};

TEST_F(MarchLineTest, TheRibbonIsShortenedAndSetsTheWalkedPartInItsMaterial) {
    MarchLine line = LineAlong({{0, 0, 0}, {0, 0, 10}});
    EXPECT_EQ(line.gameObject()->Name(), "MarchLine-7");
    // Half a unit is cut from each end, so the ribbon runs from z 0.5 to 9.5. Its v coordinate is
    // length / width = 9 / 2 = 4.5, and half of that is the split of 2.25.
    EXPECT_EQ(line.Length(), 9);
    EXPECT_EQ(MeshOf(line)->Vertices()[0].position, (Vector3{1, 0, 0.5f}));
    EXPECT_EQ(MeshOf(line)->Vertices()[3].uv, (Vector2{1, 4.5f}));
    line.SetMarchedPercent(0.5f);
    EXPECT_EQ(material->GetFloat("_Split"), 2.25f);
    EXPECT_EQ(material->GetFloat("_SpeedV"), 3);
}

TEST_F(MarchLineTest, RebuildingKeepsTheEndsAveragesCornersAndDestroysTheOldMesh) {
    MarchLine line = LineAlong({{0, 0, 0}, {0, 0, 10}});
    const Ref<Mesh> first = MeshOf(line);
    const Vector3 corner[] = {{0, 0, 0}, {0, 0, 10}, {10, 0, 10}};
    line.RebuildMesh(corner);
    const Ref<Mesh> second = MeshOf(line);
    EXPECT_EQ(line.Length(), 20);
    // The directions (0, 0, 1) and (1, 0, 0) average to a diagonal, so the vertex is moved from
    // (0, 0, 10) by half the width, 1, across it: 0.7071 in x and -0.7071 in z.
    EXPECT_LT(Distance(second->Vertices()[2].position, {0.7071f, 0, 9.2929f}), 0.001f);
    EXPECT_THAT(second->SubMeshes()[0].indices, testing::ElementsAre(0, 1, 2, 1, 3, 2, 2, 3, 4, 3, 5, 4));
    line.Destroy();
    RunFrame();
    // Both the replaced mesh and the current one are destroyed, once a frame has run.
    EXPECT_FALSE(first || second);
}

TEST_F(MarchLineTest, InvalidRoutesAreInvisible) {
    // No point, one point, two equal points, a route shorter than the two cut ends together, and a
    // width of 0, by which v could not be divided.
    const std::pair<std::vector<Vector3>, float> cases[] = {
        {{}, 2}, {{{1, 0, 1}}, 2}, {{{1, 0, 1}, {1, 0, 1}}, 2}, {{{}, {0.8f, 0, 0}}, 2}, {{{}, {9, 0, 0}}, 0}};
    for (const auto& [points, width] : cases) {
        MarchLine line = LineAlong(points, width);
        line.SetMarchedPercent(1);
        EXPECT_TRUE(MeshOf(line)->Vertices().empty());
        EXPECT_EQ(material->GetFloat("_Split"), 0);
    }
    // Without a prefab there is no object, and each later call must do nothing.
    MarchLine missing = LineAlong({{}, {9, 0, 0}}, 2, "Missing");
    missing.SetMarchedPercent(1);
    missing.RebuildMesh({});
    missing.SetActive(false);
    EXPECT_FALSE(missing.gameObject());
}

}  // namespace
}  // namespace Qelt::Map
