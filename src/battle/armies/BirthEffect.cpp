/*
 * Runs a timed effect on a soldier's model. `Play` prepares the model once and then starts a task
 * that switches the animator and the light on, waits, and switches them off. Disabling the
 * component ends the effect early.
 */
#include "battle/armies/BirthEffect.h"

#include "battle/armies/PlayerArmy.h"
#include "core/resources/ResourceMgr.h"
#include "engine/animation/StateAnimator.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"

namespace {

constexpr char kBirthLightName[] = "bornEff";
constexpr float kBirthSeconds = 5;

}  // namespace

void BirthEffect::Play(SceneObject& model) {
    using Qelt::ResourceMgr;
    const Ref<SceneObject> body = model.Find("Anim");
    const Ref<BirthEffect> birth = model.GetOrAddComponent<BirthEffect>();
    // The animator marks a model that is already prepared. A reused model therefore gets no second
    // light, and the resting place is read before the animation can move the body.
    if (!body->GetComponent<StateAnimator>()) {
        birth->restingPlace_ = body->LocalPosition();
        body->AddComponent<StateAnimator>()->SetStates(
            ResourceMgr::LoadResource<AnimationStates>(PlayerArmy::BORN_ANIMATOR_ASSET_PATH));
        if (const Ref<SceneObject> light = ResourceMgr::LoadGameObject(PlayerArmy::BORN_EFF)) {
            light->SetName(kBirthLightName);
            light->SetParent(model);
            light->SetLocalPosition({});
            light->SetLocalScale(Vector3::One());
        }
    }
    // Without this, an older task would end the new effect too early: after a replay at 3 seconds,
    // it would last just 2 more.
    birth->StopAllTasks();
    birth->StartTask(birth->Run());
}

Task BirthEffect::Run() {
    Switch(true);
    co_await Wait::Seconds(kBirthSeconds);
    Switch(false);
}

void BirthEffect::WhenDisabled() {
    StopAllTasks();
    // The stopped task no longer reaches its own `Switch(false)`.
    Switch(false);
    // Reset the picture after an interrupted animation, because the pool reuses the soldier.
    SceneObject& body = *Owner().Find("Anim");
    body.SetLocalPosition(restingPlace_);
    body.SetLocalScale({body.LocalScale().x, 1, 1});
}

void BirthEffect::Switch(bool on) {
    Owner().Find("Anim")->GetComponent<StateAnimator>()->SetEnabled(on);
    if (const Ref<SceneObject> light = Owner().Find(kBirthLightName)) light->SetActive(on);
}
