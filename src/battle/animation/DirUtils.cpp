#include "battle/animation/DirUtils.h"

#include "battle/scene/GameConfig.h"
#include "battle/units/TActor.h"
#include "core/scenes/GameInstance.h"
#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"

using Game::Config::GameInstance;

SpriteDirectionEnum DirUtils::GetDirNew(Vector3 targetPos, Vector3 currentPos, Ref<TActor> refActor) {
    const bool isOfIdleBattle = refActor && refActor->Data->IsOfIdleBattle();
    const Ref<Camera> camera = isOfIdleBattle ? GameInstance::FakeWarCamera() : GameInstance::MainCamera();
    if (camera && !camera->orthographic) {
        const Vector2 target = GetScreenPosition(targetPos, *camera);
        const Vector2 current = GetScreenPosition(currentPos, *camera);
        return GetDirectionByTan(target.x, target.y, current.x, current.y);
    }
    // Use only the camera's rotation, or the battle camera's default rotation if `camera` is null. The camera's
    // position and the screen must not influence the facing, because the facing influences which enemies a group skill
    // hits.
    static const Quaternion battleView = Quaternion::Euler(Game::Config::GameConfig::MAIN_CAMERA_DEFAULT_EULER);
    const Vector3 seen = (camera ? camera->Owner().Rotation() : battleView).Inverse() * (targetPos - currentPos);
    return GetDirectionByTan(seen.x, seen.y, 0, 0);
}

Vector2 DirUtils::GetScreenPosition(Vector3 worldPos, const Camera& camera) {
    return camera.WorldToScreen(worldPos).XY();
}

SpriteDirectionEnum DirUtils::GetDirectionByTan(double targetX, double targetY, double currentX, double currentY) {
    using enum SpriteDirectionEnum;
    // The tangents of 67.5 and 22.5 degrees.
    constexpr double kSteep = 2.414213562373095;
    constexpr double kFlat = 0.41421356237309503;

    const bool isUp = targetY > currentY;
    const bool isRight = targetX > currentX;
    const double slope = std::abs((targetY - currentY) / (targetX - currentX));
    if (slope <= kFlat) return isRight ? E : W;
    if (slope < kSteep) return isUp ? (isRight ? NE : NW) : (isRight ? SE : SW);
    return isUp ? N : S;
}
