#pragma once

#include <memory>

#include "engine/maths/Vector3.h"
#include "engine/scene/SceneObject.h"
#include "foundation/utilities/ObjectPool.h"

namespace Game::Level {

/// The coins that hop out of a fallen enemy of the idle battle and fly into the home screen's chest. They pay nothing.
class FakeWarDiaCoin : public Object {
public:
    void InitFakeWarCoin() { coinPool_ = ObjectPool<Ref<SceneObject>>(30); }
    /// One burst from a point of the world, if the home screen is showing. It fires `FakeWarRewardGet` now, and
    /// `FakeWarCloseGoldenChest` when its last coin has arrived.
    void BeginCoin(Vector3 position);

private:
    Ref<SceneObject> TakeCoin(Ref<SceneObject> view);
    void OnArrived(Ref<SceneObject> coin, bool isLast);

    ObjectPool<Ref<SceneObject>> coinPool_;
};

}  // namespace Game::Level
