/*
 * Checks how moving entities are sorted into square regions and shown by viewport and LOD. An
 * entity gets its region when it is added, and adding the same entity again after a change updates
 * its region, place and scale. Most tests therefore change an entity, call `AddObject` once more
 * and compare the scene object. The last test uses the whole world and creates its entities
 * through the host.
 */
#include "map/hosts/MapHost.h"
#include "map/layers/dynamic/DynamicObjectLayer.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Map {
namespace {

class DynamicLayerTest : public MapTest {
protected:
    static constexpr char kName[] = "LayerDynamicObject";
    /// In the region (2, 2), which is between 120 and 180.
    static constexpr Rect kCorner{125, 125, 20, 20};

    /// An entity whose bounds follow its position.
    struct Walker : DynamicEntity {
        using DynamicEntity::DynamicEntity;
        // The bounds reach 5 to each side, so an entity at x = 118 covers 113 to 123 and extends
        // into the region that begins at 120.
        Rect GetBounds() const override { return {GetPosition().x - 5, GetPosition().z - 5, 10, 10}; }
    };

    // Returns the record that the layer holds, so that a test can change it and add it again.
    std::shared_ptr<DynamicEntity> Add(float x, float z, Vector3 scale = Vector3::One()) {
        const auto entity = BaseObject::Create<Walker>(TheMap().nextCustomObjectID(), kAddToObjectList,
                                                       Placement{{x, 0, z}, {}, scale}, SmallWorld::kHouse);
        layer.AddObject(entity);
        return entity;
    }

    // This initializer loads the map while the fixture is constructed, so a change to the model in
    // a test body comes too late for it.
    DynamicObjectLayer& layer = LoadOnly<DynamicObjectLayer>(kName);
};

TEST_F(DynamicLayerTest, RegionIndicesAreRoundedTowardsZero) {
    EXPECT_EQ(layer.horizontalTileCount(), 8);
    // Regions are 60 wide and the index is row * 8 + column. For (-10, 70), -10 / 60 becomes
    // column 0 and 70 / 60 row 1, which gives 8; (485, 0) is column 8 of row 0 and also gives 8.
    // (10, 480) would be 64, one past the last region, and so becomes -1.
    const std::pair<Vector2, int> cases[] = {{{-10, 70}, 8},  {{485, 0}, 8},        {{479, 479}, 63},
                                             {{-70, 10}, -1}, {{1e30f, 1e30f}, -1}, {{10, 480}, -1}};
    for (const auto& [place, region] : cases) {
        const auto entity = Add(place.x, place.y);
        EXPECT_EQ(entity->GetGridIndex(), region) << place.x;
        // Removal has to work for entities without a region too.
        EXPECT_TRUE(layer.RemoveObject(entity->id()));
        EXPECT_FALSE(layer.Contains(entity->id()));
    }
    EXPECT_FALSE(layer.RemoveObject(SmallWorld::kHouse));
}

TEST_F(DynamicLayerTest, EntitiesAreShownByTheViewportAndTheLOD) {
    ShowView(kCorner);
    Add(130, 130);
    Add(400, 400);
    EXPECT_EQ(Shown(kName), (Counts{{"House_lod0", 1}}));
    ShowView({100, 100, 350, 350}, 1.5f);
    EXPECT_EQ(Shown(kName), (Counts{{"House_lod1", 2}}));
    ShowView({0, 0, 480, 480}, 2.5f);
    Add(200, 200);
    EXPECT_EQ(Shown(kName), Counts()) << "this LOD hides all objects";
    ShowView(kCorner, 0.5f);
    EXPECT_EQ(Shown(kName), (Counts{{"House_lod0", 1}}));
}

TEST_F(DynamicLayerTest, AMovedEntityKeepsItsSceneObjectAndARemovedOneIsHidden) {
    ShowView({100, 100, 100, 100});
    const auto entity = Add(130, 130, Vector3::Zero());
    const Ref<SceneObject> object = layer.GetObjectGameObject(entity->id());
    // Counts how often the scene object is disabled. The count must stay 0 when the entity changes
    // its region, which shows that the object was moved and not hidden and shown again.
    struct Restarts : Component {
        void WhenDisabled() override { ++count; }
        int count = 0;
    };
    const auto restarts = object->AddComponent<Restarts>();

    // The new position alone does not change the region; the second `AddObject` moves the entity
    // from column 2 (130 / 60) to column 3 (190 / 60).
    entity->SetPosition({190, 0, 130});
    layer.AddObject(entity);
    EXPECT_EQ(object->Position(), entity->GetPosition());
    EXPECT_EQ(object->LocalScale(), Vector3::One()) << "a scale of 0 keeps the template's";
    EXPECT_EQ(restarts->count, 0);
    ShowView({185, 125, 20, 20});
    EXPECT_TRUE(object->ActiveInHierarchy()) << "the entity is in another region now";

    layer.RemoveObject(entity->id());
    ShowView({100, 100, 100, 100});
    EXPECT_EQ(Shown(kName), Counts());
}

TEST_F(DynamicLayerTest, AnEntityThatDiffersFromItsRegionIsShownByItsOwnBounds) {
    // The view covers x from 121 to 141. The entity at 170 is in a visible region, but its bounds
    // begin at 165; the one at 118 is in the region before, but its bounds end at 123.
    ShowView({121, 125, 20, 20});
    const auto beyondTheView = Add(170, 130);
    const auto reachingIn = Add(118, 130);
    const auto removed = Add(118, 130);
    EXPECT_FALSE(beyondTheView->IsObjActive());
    EXPECT_TRUE(reachingIn->IsObjActive());
    layer.RemoveObject(removed->id());
    // The view still overlaps the bounds of the removed entity, so only its removal can keep it
    // inactive.
    ShowView({122, 125, 20, 20});
    EXPECT_FALSE(removed->IsObjActive());
    ShowView({150, 125, 20, 20});
    EXPECT_TRUE(beyondTheView->IsObjActive());
    EXPECT_FALSE(reachingIn->IsObjActive());
}

TEST_F(DynamicLayerTest, AnEntityWithoutAScaleHasTheScaleOfItsTemplateEvenInAReusedObject) {
    ShowView(kCorner);
    // Leaves a scene object with a scale of 5 behind, which the next entity must not inherit.
    layer.RemoveObject(Add(130, 130, Vector3::One() * 5)->id());
    const auto entity = Add(130, 130, Vector3::Zero());
    for (const float scale : {0, 5, 6, 0, 0}) {
        entity->SetScale(Vector3::One() * scale);
        layer.AddObject(entity);
        EXPECT_EQ(layer.GetObjectGameObject(entity->id())->LocalScale().x, scale == 0 ? 1 : scale);
    }
}

TEST_F(DynamicLayerTest, AReplacedTemplateIsVisibleImmediatelyAndAtEachLOD) {
    // The entity is shown at both LODs before the replacement, so models that already exist for
    // either of them must not reappear.
    ShowView(kCorner, 1.5f);
    const auto entity = Add(130, 130, Vector3::One() * 5);
    ShowView(kCorner, 0.5f);
    MapMgr::ReplacePrefab(SmallWorld::PathOf("House_lod0"), SmallWorld::PathOf("Rock"));
    EXPECT_EQ(Shown(kName), (Counts{{"Rock", 1}}));
    EXPECT_EQ(layer.GetObjectGameObject(entity->id())->LocalScale(), Vector3::One() * 5);
    ShowView(kCorner, 1.5f);
    EXPECT_EQ(Shown(kName), (Counts{{"Rock", 1}}));
}

TEST_F(DynamicLayerTest, AnEntityCanReplaceItselfWhileItsTemplateIsReplaced) {
    ShowView(kCorner);
    const int id = Add(130, 130)->id();
    struct Successor : Component {
        // The callback is moved out before it is called, so it runs once and survives even if its
        // own component is destroyed meanwhile.
        void WhenDisabled() override { std::exchange(add, nullptr)(); }
        Callback<> add;
    };
    layer.GetObjectGameObject(id)->AddComponent<Successor>()->add = [&] {
        // The new record has the same id, so the position 135 checked below tells it from the old
        // one at 130.
        layer.AddObject(BaseObject::Create<Walker>(id, kAddToObjectList, Placement{{135, 0, 135}}, SmallWorld::kHouse));
    };
    MapMgr::ReplacePrefab(SmallWorld::PathOf("House_lod0"), SmallWorld::PathOf("Rock"));
    ASSERT_EQ(Shown(kName), (Counts{{"Rock", 1}}));
    EXPECT_EQ(layer.GetObjectGameObject(id)->Position().x, 135);
}

TEST_F(DynamicLayerTest, OverlapsAreFoundAcrossRegions) {
    const auto near = Add(118, 130);
    Add(100, 130);
    std::vector<DynamicEntity*> found;
    // The search covers x from 123 to 127 and just touches the bounds that end at 123, although
    // that entity belongs to the region before.
    layer.layerData().GetOverlappedObjects({125, 0, 130}, 2, found);
    EXPECT_THAT(found, testing::ElementsAre(near.get()));
    layer.layerData().GetOverlappedObjects({}, 1e30f, found);
    // `found` is not cleared by the call: one entry from the first search and two from this one
    // make 3.
    EXPECT_EQ(found.size(), 3);
}

using CreateEntityTest = MapTest;

TEST_F(CreateEntityTest, TheHostPutsASoldierOnTheMap) {
    assets[MapOffline::kEntityTemplate] = R"({"name": "Boss", "scale": [3, 3, 3]})";
    LoadWorld();
    RunMapFrames();
    MapOffline::CreateEntity({240, 0, 240});
    MapOffline::CreateEntity({241, 0, 240});
    ASSERT_EQ(Shown("LayerDynamicObject"), (Counts{{"Boss", 2}}));
    EXPECT_EQ(ShownObjects("LayerDynamicObject")[0]->LocalScale(), Vector3::One() * 3);
}

}  // namespace
}  // namespace Qelt::Map
