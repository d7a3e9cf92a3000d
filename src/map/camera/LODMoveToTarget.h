#pragma once

#include "engine/scene/SceneObject.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {

/// Moves a building between two positions, depending on the camera's height. The start position is in world
/// coordinates. The end position is relative to `cityRoot`.
class LODMoveToTarget {
public:
    LODMoveToTarget(Ref<SceneObject> moved, Ref<SceneObject> cityRoot) : moved_(moved), cityRoot_(cityRoot) {}

    void SetMoveInfo(Vector3 worldStartPos, Vector3 localEndPos, Vector2 cameraHeightRange) {
        worldStart_ = worldStartPos;
        localEnd_ = localEndPos;
        heights_ = cameraHeightRange;
    }

    void SetStartPosition(Vector3 worldStartPos) { worldStart_ = worldStartPos; }
    Vector3 worldEndPosition() const { return cityRoot_->PointToWorld(localEnd_); }

    void Update() {
        if (!Map::currentMap()) return;
        const float share = Maths::InverseLerp(heights_.x, heights_.y, Map::Current().GetCameraHeight());
        moved_->SetPosition(Lerp(worldStart_, worldEndPosition(), share));
    }

private:
    Ref<SceneObject> moved_;
    Ref<SceneObject> cityRoot_;
    Vector3 worldStart_;
    Vector3 localEnd_;
    Vector2 heights_{20, 70};
};

}  // namespace Qelt::Map
