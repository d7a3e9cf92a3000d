#include "tools/map/developer/TestTools.h"

#include "developer/maptests/CameraFollowTargetTest.h"
#include "developer/maptests/CityLODTest.h"
#include "developer/maptests/ResourceBuildingLODTest.h"
#include "developer/maptests/VolcanoTest.h"
#include "engine/graphics/Renderer.h"
#include "map/buildings/CityLODManager.h"
#include "map/camera/MapCameraMgr.h"
#include "map/hosts/MapMgr.h"
#include "tools/map/developer/FreeGround.h"
#include "tools/map/developer/ToolItems.h"

namespace Qelt::Map {
namespace {

/// Flies to free ground near the middle of the view, and gives that place.
Vector3 FlyToRoomFor(float radius) {
    const Vector3 place = FindFreeGround(MapMgr::GetLookAtPosition(), radius);
    ToolItems::FlyTo(place, MapCameraMgr::GetCameraHeight("city"));
    return place;
}

}  // namespace

REGISTER_TYPE(TestTools);

void TestTools::AddItems() {
    ToolItems::AddSwitch("Resource", Bind(this, &TestTools::ShowResource));
    ToolItems::AddSwitch("City", Bind(this, &TestTools::ShowCity));
    const auto follows = [tools = Ref(this)] { return tools && tools->sphere_; };
    ToolItems::AddLiveSwitch("Follow", follows, Bind(this, &TestTools::Follow));
    ToolItems::AddSwitch("Volcano", Bind(this, &TestTools::ShowVolcano));
}

// A drag or a flight ends the following too, and then the camera stays where that has taken it.
void TestTools::EachFrame() {
    if (!sphere_ || MapCameraMgr::IsFollowing()) return;
    Destroy(std::exchange(sphere_, nullptr));
    --testsShown_;
}

void TestTools::KeepCamera(bool begins) {
    testsShown_ += begins ? 1 : -1;
    if (begins) {
        if (testsShown_ > 1) return;
        cameraBefore_ = MapCameraMgr::MapCameraRoot()->Position();
        leastHeightBefore_ = MapCameraMgr::currentMinimumHeight;
        return;
    }
    // Leaving a city has set the camera limits that would keep it from its old place.
    MapCameraMgr::DisableChangeCameraHeight();
    MapCameraMgr::currentMinimumHeight = leastHeightBefore_;
    MapCameraMgr::MoveCameraToTargetInstantly(cameraBefore_, {});
}

void TestTools::ShowResource(bool shown) {
    KeepCamera(shown);
    ResourceBuildingLODTest::Test(shown ? FlyToRoomFor(/*radius=*/1.5f) : Vector3(), /*newOne=*/false);
}

void TestTools::ShowCity(bool shown) {
    if (city_) city_->GetComponent<CityLODManager>()->Cleanup();
    Destroy(std::exchange(city_, nullptr));
    KeepCamera(shown);
    if (shown) city_ = CityLODTest::Test(FlyToRoomFor(/*radius=*/3));
}

void TestTools::Follow(bool follows) {
    KeepCamera(follows);
    if (follows) {
        sphere_ = CameraFollowTargetTest::Test(MapMgr::GetLookAtPosition()).Owner();
        sphere_->SetLocalScale(Vector3::One() * 0.4f);
        sphere_->GetComponent<Renderer>()->Overrides().SetColor(Material::kMainColor,
                                                                Color32{0xFF, 0xB3, 0x1F}.ToColor());
    } else {
        MapCameraMgr::StopFollowTarget();
        Destroy(std::exchange(sphere_, nullptr));
    }
}

void TestTools::ShowVolcano(bool shown) {
    KeepCamera(shown);
    if (!volcanoPart_) {
        // Under the root, the finest part lies where a border would: beyond the map's far edge.
        const VolcanoTest& test = VolcanoTest::Test(MapMgr::GetLookAtPosition());
        volcanoPart_ = test.part(0);
        volcanoPart_->SetParent(test.volcanoRoot());
    }
    volcanoPart_->SetActive(shown);
    if (shown) ToolItems::FlyTo({MapMgr::GetMapSize().x / 2, 0, MapMgr::GetMapSize().y}, /*height=*/1500);
}

}  // namespace Qelt::Map
