/*
 * Places the main camera for the battle when the component is enabled, then keeps the plants
 * turned like the camera in each late update. Without a main camera, both steps do nothing.
 */
#include "battle/scene/BattlefieldView.h"

#include "battle/scene/BattleLens.h"
#include "battle/scene/GameConfig.h"
#include "core/scenes/GameInstance.h"
#include "engine/maths/MathsFields.h"

using Game::Config::GameConfig;
using Game::Config::GameInstance;

REGISTER_TYPE(BattlefieldView);

void BattlefieldView::Describe(Fields& fields) { fields.Field("beyond", &BattlefieldView::beyond_); }

void BattlefieldView::WhenEnabled() {
    const Ref<Camera> camera = GameInstance::MainCamera();
    if (!camera) return;
    camera->background = beyond_;
    camera->Owner().SetLocalPosition(GameConfig::MAIN_CAMERA_DEFAULT_POS());
    camera->Owner().SetLocalEulerAngles(GameConfig::MAIN_CAMERA_DEFAULT_EULER);
    camera->Owner().GetOrAddComponent<BattleLens>();
}

void BattlefieldView::LateInFrame() {
    const Ref<SceneObject> plants = Owner().Find("Plants");
    const Ref<Camera> camera = GameInstance::MainCamera();
    // Compares with the rotation that was applied last, so the children are visited only after the
    // camera has turned. A plant added later keeps its own rotation until then.
    if (!plants || !camera || camera->Owner().Rotation() == plantsFace_) return;
    plantsFace_ = camera->Owner().Rotation();
    for (const Ref<SceneObject>& plant : plants->Children()) plant->SetRotation(plantsFace_);
}
