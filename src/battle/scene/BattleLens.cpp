/*
 * Chooses the lens whose height is nearest to the camera's local height, then sizes the view from
 * that lens's pixels per unit.
 */
#include "battle/scene/BattleLens.h"

#include <algorithm>

#include "battle/scene/GameConfig.h"
#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"

namespace {

constexpr Vector2 kDesignedScreen{720, 1280};

struct LensOfPose {
    /// The camera's local y. Does not change while the camera follows the army or is dragged.
    float height;
    float pixelsPerUnit;
};

constexpr LensOfPose kLenses[] = {
    {-3, 80}, {-2, 70}, {-1, 62}, {Game::Config::GameConfig::MAIN_CAMERA_FORMATION_POS.y, 80}};

}  // namespace

void BattleLens::Fit() {
    const Ref<Camera> camera = Owner().GetComponent<Camera>();
    if (!camera) return;
    const float height = Owner().LocalPosition().y;
    const LensOfPose& lens =
        *std::ranges::min_element(kLenses, {}, [=](const LensOfPose& each) { return std::abs(each.height - height); });
    const Vector2 least = kDesignedScreen / lens.pixelsPerUnit;
    // At 80 pixels per unit, the least area is 9 by 16 units. An aspect of 0.5625 gives a size of
    // 8. A narrower aspect of 0.45 needs 9 / 0.45 = 20 units of height, so 10.
    camera->orthographicSize = std::max(least.y, least.x / camera->Aspect()) / 2;
}
