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
        GetTestOn<CameraFollowTargetTest>([] { return Primitives::Create(Primitives::Shape::Sphere, "Sphere"); });
    test.Create(position);
    return test;
}

void CameraFollowTargetTest::Create(Vector3 cityPosition) {
    Owner().SetPosition(next_ = cityPosition);
    end_ = {0, 10000, 0};
    MapCameraMgr::StartFollowTarget(cityPosition.x, cityPosition.y, cityPosition.z, /*catchDuration=*/0,
                                    /*lookAtHeight=*/3);
}

// Moves the sphere one frame late, because the camera also follows one frame late. The sphere therefore stays in the
// middle of the picture.
void CameraFollowTargetTest::EachFrame() {
    Owner().SetPosition(next_);
    next_ = MoveTowards(next_, end_, speed * Time::Delta());
    MapCameraMgr::UpdateFollowTarget(next_.x, next_.y, next_.z, /*lookAtHeight=*/0);
}

}  // namespace Qelt::Map
