#include "developer/maptests/CameraFollowTargetTest.h"

#include "developer/maptests/TestObject.h"
#include "engine/graphics/Primitives.h"
#include "engine/loop/Time.h"
#include "map/camera/MapCameraMgr.h"

namespace Qelt::Map {

REGISTER_TYPE(CameraFollowTargetTest);

void CameraFollowTargetTest::Describe(Fields& fields) { fields.Field("speed", &CameraFollowTargetTest::speed); }

CameraFollowTargetTest& CameraFollowTargetTest::Test(Vector3 position) {
    auto& test =
        TheTestOn<CameraFollowTargetTest>([] { return Primitives::Create(Primitives::Shape::Sphere, "Sphere"); });
    test.Create(position);
    return test;
}

void CameraFollowTargetTest::Create(Vector3 cityPosition) {
    Owner().SetPosition(next_ = cityPosition);
    end_ = {0, 10000, 0};
    MapCameraMgr::StartFollowTarget(cityPosition.x, cityPosition.y, cityPosition.z, /*catchDuration=*/0,
                                    /*lookAtHeight=*/3);
}

// The map's host has moved the camera earlier in this frame, to where it was sent in the last. The sphere keeps step
// with it: this close, one frame's way would take it to the edge of the picture.
void CameraFollowTargetTest::EachFrame() {
    Owner().SetPosition(next_);
    next_ = MoveTowards(next_, end_, speed * Time::Delta());
    MapCameraMgr::UpdateFollowTarget(next_.x, next_.y, next_.z, /*lookAtHeight=*/0);
}

}  // namespace Qelt::Map
