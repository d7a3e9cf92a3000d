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
#include "ui/notices/FloatTips.h"

namespace Qelt::Map {

REGISTER_TYPE(TestTools);

void TestTools::AddItems() {
    const auto exists = [this](Ref<SceneObject> TestTools::*object) {
        return [tools = Ref(this), object] { return tools && (*tools).*object; };
    };
    ToolItems::AddLiveSwitch("Resource", exists(&TestTools::spot_), Bind(this, &TestTools::ShowResource));
    ToolItems::AddLiveSwitch("City", exists(&TestTools::city_), Bind(this, &TestTools::ShowCity));
    ToolItems::AddLiveSwitch("Follow", exists(&TestTools::sphere_), Bind(this, &TestTools::Follow));
    ToolItems::AddSwitch("Volcano", Bind(this, &TestTools::ShowVolcano));
}

// Removes the sphere when the camera no longer follows it, for example after a drag.
void TestTools::EachFrame() {
    if (!sphere_ || MapCameraMgr::IsFollowing()) return;
    Destroy(std::exchange(sphere_, nullptr));
}

bool TestTools::IsAnyShown() const {
    return spot_ || city_ || sphere_ || (volcanoPart_ && volcanoPart_->IsActiveItself());
}

void TestTools::SaveCamera() {
    if (IsAnyShown()) return;
    cameraBefore_ = MapCameraMgr::MapCameraRoot()->Position();
    minimumHeightBefore_ = MapCameraMgr::currentMinimumHeight;
}

void TestTools::RestoreCamera() {
    // Restore the camera's minimum height first. Removing a city can raise the minimum height above the saved position.
    MapCameraMgr::DisableChangeCameraHeight();
    MapCameraMgr::currentMinimumHeight = minimumHeightBefore_;
    MapCameraMgr::MoveCameraToTargetInstantly(cameraBefore_, {});
}

std::optional<Vector3> TestTools::FlyToFreeGround(float radius) {
    const std::optional<Vector3> place = FindFreeGround(MapMgr::GetLookAtPosition(), radius);
    if (place) {
        SaveCamera();
        ToolItems::FlyTo(*place, MapCameraMgr::GetCameraHeight("city"));
    } else {
        UI::FloatTips::I().FloatMsg("No free land near here");
    }
    return place;
}

void TestTools::ShowResource(bool shown) {
    if (shown) {
        const std::optional<Vector3> place = FlyToFreeGround(/*radius=*/1.5f);
        if (place) spot_ = ResourceBuildingLODTest::Test(*place, /*newOne=*/false).testPrefab;
    } else {
        ResourceBuildingLODTest::Test({}, /*newOne=*/false);
        spot_ = nullptr;
        RestoreCamera();
    }
}

void TestTools::ShowCity(bool shown) {
    if (shown) {
        if (const std::optional<Vector3> place = FlyToFreeGround(/*radius=*/3)) city_ = CityLODTest::Test(*place);
    } else {
        city_->GetComponent<CityLODManager>()->Cleanup();
        Destroy(std::exchange(city_, nullptr));
        RestoreCamera();
    }
}

void TestTools::Follow(bool follows) {
    if (follows) {
        SaveCamera();
        sphere_ = CameraFollowTargetTest::Test(MapMgr::GetLookAtPosition()).Owner();
        sphere_->SetLocalScale(Vector3::One() * 0.4f);
        sphere_->GetComponent<Renderer>()->Overrides().SetColor(Material::kMainColor,
                                                                Color32{0xFF, 0xB3, 0x1F}.ToColor());
    } else {
        RestoreCamera();
        MapCameraMgr::StopFollowTarget();
        Destroy(std::exchange(sphere_, nullptr));
    }
}

void TestTools::ShowVolcano(bool shown) {
    if (!volcanoPart_) {
        // Part 0 of the volcano is the most detailed part. The vertices of the part are relative to the map's centre.
        // The volcano's root is at the map's centre, so make the part a child of the root.
        const VolcanoTest& test = VolcanoTest::Test(MapMgr::GetLookAtPosition());
        volcanoPart_ = test.part(0);
        volcanoPart_->SetParent(test.volcanoRoot());
    }
    if (shown) SaveCamera();
    volcanoPart_->SetActive(shown);
    if (!shown) return RestoreCamera();
    ToolItems::FlyTo({MapMgr::GetMapSize().x / 2, 0, MapMgr::GetMapSize().y}, /*height=*/1500);
}

}  // namespace Qelt::Map
