/*
 * Tests how the river and circle border layers react to the level of detail. The river test puts a
 * shader of its own on pooled models and watches the shader's detail as the zoom changes. The
 * border tests load the whole world and fly the camera up and down over a flagged and a plain
 * piece. They look up each piece's active renderer to see its prefab, its fade and whether it is
 * visible.
 */
#include "engine/graphics/MeshRenderer.h"
#include "map/layers/LayerCreation.h"
#include "map/layers/border/CircleBorderLayer.h"
#include "map/layers/river/RiverLayer.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Map {
namespace {

using RiverLayerTest = MapTest;

TEST_F(RiverLayerTest, ALODWithAShaderLimitSetsTheShadersDetail) {
    AddContent("Shaders/Water.shader", "vec4 Shade() { return color; }");
    auto& record = SmallWorld::LayerIn<config::RiverLayerData>(model);
    record.objects.at(0)->modelTemplateID = SmallWorld::kHouse;
    // Zero means no limit, so this LOD leaves the shader's detail alone.
    record.config->lodConfigs.at(0).shaderLOD = 0;
    LoadOnly<RiverLayer>("LayerRiver");
    const Ref<Shader> water = Shader::Find("Water");
    for (const char* name : {"House_lod0", "House_lod1"}) {
        // The object goes back to the pool at the end of each pass, still with the water material,
        // and the layer then takes it from there. This has to happen before the view is shown.
        const PooledObject house = TheMap().view().reusableGameObjectPool().Require(SmallWorld::PathOf(name));
        house->GetComponent<MeshRenderer>()->SetSharedMaterial(Material::Create(water));
    }

    ShowView({150, 50, 100, 100});
    EXPECT_EQ(Shown("LayerRiver"), (Counts{{"House_lod0", 1}}));
    EXPECT_GT(water->Detail(), 300);
    ShowView({150, 50, 100, 100}, 1.5f);
    EXPECT_EQ(water->Detail(), 200);
    ShowView({150, 50, 100, 100}, 2.5f);
    EXPECT_EQ(water->Detail(), 100) << "the template has no prefab for this LOD";
    // Back at the LOD without a limit, the detail keeps the last value that was set, 100, and does
    // not return to its first value.
    ShowView({150, 50, 100, 100}, 0.5f);
    EXPECT_EQ(water->Detail(), 100);
}

/// A piece at (240, 470) that is visible at distant LODs, and one at (240, 240) that is not. The distant LODs begin at
/// LOD 1, at a height of 60.
class BorderLayerTest : public MapTest {
protected:
    static constexpr char kName[] = "LayerCircleBorder";
    static constexpr int kFlagged = SmallWorld::kFirstObject + 2;
    static constexpr int kPlain = 5000;

    BorderLayerTest() {
        auto& record = SmallWorld::LayerIn<config::CircleBorderLayerData>(model);
        record.combineBorderLOD = 1;
        SmallWorld::AddObject<config::CircleBorderData>(record.objects, kPlain, SmallWorld::kHouse, {240, 0, 240});
        // The distant prefab gets a material of its own, so that the tests can read the alpha of
        // the fade from it. The assets must be in place before LoadWorld.
        assets["Assets/Test/Far.mat"] = "{}";
        assets[SmallWorld::PathOf("House_lod1")] =
            R"({"name": "Far", "components": {"MeshRenderer": {"material": "Assets/Test/Far.mat"}}})";
        LoadWorld();
    }

    void FlyTo(float height) {
        MoveCamera(240, 240, height);
        RunMapFrames(2);
    }

    /// Returns nothing if the piece is invisible.
    static Ref<MeshRenderer> LookOf(int id) {
        const Ref<SceneObject> object = TheMap().GetMapObjectGameObject(id);
        // Searching only active objects makes a piece whose model is switched off count as
        // invisible.
        return object ? object->GetComponentBelow<MeshRenderer>(Among::Active) : nullptr;
    }
};

TEST_F(BorderLayerTest, MarkedPiecesFadeInFromAfarAndAreAlwaysVisible) {
    FlyTo(20);
    EXPECT_THAT(LookOf(kPlain)->Owner().Name(), testing::StartsWith("House_lod0"));
    // The piece is at z 470 while the camera looks from z 240 at a height of only 20.
    EXPECT_TRUE(LookOf(kFlagged)) << "even outside the viewport";

    FlyTo(160);
    EXPECT_FALSE(LookOf(kPlain));
    EXPECT_NEAR(LookOf(kFlagged)->SharedMaterial()->GetFloat("_Alpha"), 0.25f, 0.001f);
    // The jumps skip the heights between, so the piece must survive a change of LOD in both
    // directions without a gradual fade. The last one ends at 20, where the plain piece is visible
    // again.
    for (const float height : {1000, 200, 1000, 20}) {
        FlyTo(height);
        EXPECT_TRUE(LookOf(kFlagged)) << height;
    }
    EXPECT_TRUE(LookOf(kPlain));
    FlyTo(1000);
    EXPECT_FALSE(LookOf(kPlain)) << "the template has no prefab for this LOD";
}

TEST_F(BorderLayerTest, ReturnsTheTemplateOfTheRing) {
    FlyTo(20);
    const auto path = MapMgr::GetMapLayer<MapLayerCircleBorder>(kName)->GetBorderPrefabPath();
    MapMgr::ReplacePrefab(path.value(), SmallWorld::PathOf("Rock"));
    // Both pieces share one template, so replacing its prefab changes both at once, without
    // another frame.
    for (const int id : {kPlain, kFlagged}) EXPECT_THAT(LookOf(id)->Owner().Name(), testing::StartsWith("Rock"));
    // A layer without pieces has no template to report.
    EXPECT_EQ(CreateCircleBorderLayer({"Another", {100, 100}})->GetBorderPrefabPath(), std::nullopt);
}

}  // namespace
}  // namespace Qelt::Map
