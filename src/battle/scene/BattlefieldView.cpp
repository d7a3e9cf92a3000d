#include "battle/scene/BattlefieldView.h"

#include "battle/scene/GameConfig.h"
#include "core/scenes/GameInstance.h"

using Game::Config::GameConfig;
using Game::Config::GameInstance;

REGISTER_TYPE(BattlefieldView);

void BattlefieldView::Describe(Fields& fields) {
    fields.Field("leastWidth", &BattlefieldView::leastWidth_);
    fields.Field("leastHeight", &BattlefieldView::leastHeight_);
}

void BattlefieldView::WhenCreated() {
    if (const Ref<SceneObject> camera = GameInstance::MainCameraTran()) {
        camera->SetLocalPosition(GameConfig::MAIN_CAMERA_DEFAULT_POS());
        camera->SetLocalEulerAngles(GameConfig::MAIN_CAMERA_DEFAULT_EULER);
    }
}

void BattlefieldView::LateInFrame() {
    const Ref<Camera> camera = GameInstance::MainCamera();
    if (!camera || camera->Aspect() <= 0 || camera->Aspect() == fittedAspect_) return;
    fittedAspect_ = camera->Aspect();
    camera->orthographicSize = std::max(leastHeight_, leastWidth_ / fittedAspect_) / 2;
}
