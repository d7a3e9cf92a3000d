#pragma once

#include <memory>

#include "engine/maths/Vector3.h"
#include "engine/scene/SceneObject.h"
#include "foundation/utilities/ObjectPool.h"

namespace Game::Level {

/// The effect for a dead enemy of the idle battle: coins jump out and fly into the home screen's chest. Pays no gold.
class FakeWarDiaCoin : public Object {
public:
    void InitFakeWarCoin() { coinPool_ = ObjectPool<Ref<SceneObject>>(30); }
    /// Plays the effect at a world position. Does nothing while the home screen is hidden. Fires `FakeWarRewardGet` at
    /// once and `FakeWarCloseGoldenChest` when the last coin arrives.
    void BeginCoin(Vector3 position);

private:
    Ref<SceneObject> ActivateCoin(Ref<SceneObject> view);
    void OnArrived(Ref<SceneObject> coin, bool isLast);

    ObjectPool<Ref<SceneObject>> coinPool_;
};

}  // namespace Game::Level
