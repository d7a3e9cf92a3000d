/*
 * Builds a scene whose host object loads the shipped map, aims the camera by a point on the
 * ground, and finds, taps and reads objects by path; the map is unloaded when the test object is
 * destroyed.
 */
#include "tests/support/map/ShippedMapTest.h"

#include "engine/scene/Scenes.h"
#include "map/camera/MapCameraMgr.h"
#include "map/hosts/MapMgr.h"

using Qelt::Map::MapCameraMgr;
using Qelt::Map::MapMgr;

ShippedMapTest::~ShippedMapTest() { MapMgr::UnloadMap(); }

void ShippedMapTest::LoadWorld() {
    Build(R"({"name": "Host", "components": {"MapScene": {}, "MapOffline": {}}})");
    RunFrames(2);
    LookAt(5160, 2045, 15);
    RunFrames(3);
}

void ShippedMapTest::LookAt(float x, float z, float height) {
    MapCameraMgr::MoveCameraToTargetInstantly(MapMgr::CalculateCameraPositionFromLookAtPosition(x, z, height), {});
}

Ref<SceneObject> ShippedMapTest::Named(std::string_view path) { return Scenes::Find(path); }

void ShippedMapTest::TapOn(std::string_view path) {
    // A failed assertion returns from this method only, so the calling test goes on.
    ASSERT_TRUE(Named(path)) << path;
    Tap(Named(path));
    RunFrame();
}

std::string ShippedMapTest::TextOf(std::string_view path) {
    std::string text;
    for (const Ref<Text>& label : Named(path)->GetComponentsBelow<Text>(Among::Active)) text += label->GetText();
    return text;
}
