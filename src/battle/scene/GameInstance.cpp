/*
 * Finds cameras by tag or by path on demand, and keeps each one in a variable of this file that
 * all callers share.
 */
#include "battle/scene/GameInstance.h"

#include "engine/scene/Scenes.h"

namespace Game::Config {

namespace {

constinit Ref<Camera> mainCamera;
constinit Ref<Camera> uiCamera;
constinit Ref<Camera> fakeWarCamera;

Ref<Camera> Remembered(Ref<Camera>& camera, Ref<SceneObject> (*find)(std::string_view), std::string_view key) {
    // A stored camera skips the search. A failed search leaves the variable empty, so the next
    // call tries again, and callers must handle null until an object is found.
    if (camera) return camera;
    if (const Ref<SceneObject> object = find(key)) camera = object->GetComponent<Camera>();
    return camera;
}

}  // namespace

Ref<Camera> GameInstance::MainCamera() { return Remembered(mainCamera, Scenes::FindWithTag, Camera::kMainTag); }

Ref<SceneObject> GameInstance::MainCameraTran() {
    const Ref<Camera> camera = MainCamera();
    return camera ? &camera->Owner() : nullptr;
}

Ref<Camera> GameInstance::UICamera() { return Remembered(uiCamera, Scenes::FindWithTag, Camera::kUiTag); }

Ref<Camera> GameInstance::FakeWarCamera() { return Remembered(fakeWarCamera, Scenes::Find, "Logo/Demo/FakeWarCamera"); }

}  // namespace Game::Config
