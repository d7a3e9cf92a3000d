#include "core/scenes/GameSceneMgr.h"

#include "base/Immortal.h"
#include "core/log/D.h"
#include "core/tasks/CoroutineMgr.h"
#include "engine/content/Content.h"

namespace Qelt {

namespace {

constexpr char kTaskName[] = "GameSceneLoading";

struct SceneSwitch {
    std::string current;
    std::string target;
    bool isLoading = false;
    float progress = 0;
    /// The load in the background; null if there is none.
    std::shared_ptr<Operation> load;
    SceneLoadingEvent started;
    SceneLoadingEvent loading;
    SceneLoadingEvent loaded;
};

Immortal<SceneSwitch> gSceneSwitch;

bool WarnIfLoading(const std::string& sceneName) {
    if (!GameSceneMgr::IsLoading()) return false;
    D::Warning("场景 {0} 申请加载失败，当前尚未完成 {1} 场景的加载操作.\n", sceneName, gSceneSwitch->target);
    return true;
}

/// Returns the error; an empty text on success.
TaskOf<std::string> LoadInBackground(SceneMode mode) {
    SceneSwitch& state = *gSceneSwitch;
    state.load = Scenes::LoadInBackground(state.target, mode);
    while (!state.load->IsDone()) {
        state.progress = state.load->Progress();
        state.loading.Invoke(state.current, state.target, state.progress);
        co_await Wait::NextFrame();
    }
    co_return std::exchange(state.load, nullptr)->Error();
}

Task LoadTarget(SceneLoading async, SceneMode mode) {
    SceneSwitch& state = *gSceneSwitch;
    const std::string scene = state.target;
    state.progress = 0;
    std::string error;
    if (async == SceneLoading::InBackground) {
        error = co_await LoadInBackground(mode);
    } else {
        error = Scenes::Load(scene, mode).Error();
    }
    co_await Wait::EndOfFrame();

    Content::ReleaseUnused();
    state.isLoading = false;
    if (!error.empty()) co_return D::Error("LoadScene: {0}", error);
    state.progress = 1;
    state.current = scene;
    // Free the task's name first: a listener may load the next scene, which starts a new task with this name.
    CoroutineMgr::StopCoroutine(kTaskName);
    state.loaded.Invoke(scene, scene, 1);
}

}  // namespace

void GameSceneMgr::Init() {
    CoroutineMgr::StopCoroutine(kTaskName);
    // Destroying the operation cancels the load.
    gSceneSwitch->load = nullptr;
    gSceneSwitch->isLoading = false;
    for (SceneLoadingEvent* event : {&gSceneSwitch->started, &gSceneSwitch->loading, &gSceneSwitch->loaded})
        event->Clear();
}

bool GameSceneMgr::LoadScene(const std::string& sceneName, SceneLoading async, std::string_view /*assetPath*/,
                             SceneMode mode) {
    SceneSwitch& state = *gSceneSwitch;
    if (WarnIfLoading(sceneName)) return false;
    // Cancel a load whose task was stopped.
    state.load = nullptr;
    if (sceneName.empty()) {
        D::Error("LoadScene: the scene has no name");
        return false;
    }
    if (sceneName == state.current) return true;

    state.started.Invoke(state.current, sceneName, 0);
    // A listener may have started another load.
    if (WarnIfLoading(sceneName)) return false;
    state.isLoading = true;
    state.target = sceneName;
    CoroutineMgr::StartCoroutine(LoadTarget(async, mode), kTaskName);
    return true;
}

// `CoroutineMgr::StopAllCoroutines` may have stopped the task. The scene then continues to load until the next
// `LoadScene`.
bool GameSceneMgr::IsLoading() { return gSceneSwitch->isLoading && CoroutineMgr::HasCoroutine(kTaskName); }
float GameSceneMgr::LoadingProgress() { return gSceneSwitch->progress; }
const std::string& GameSceneMgr::CurrentLevelScene() { return gSceneSwitch->current; }
const std::string& GameSceneMgr::TargetLevelScene() { return gSceneSwitch->target; }

SceneLoadingEvent& GameSceneMgr::onSceneStartLoading() { return gSceneSwitch->started; }
SceneLoadingEvent& GameSceneMgr::onSceneLoading() { return gSceneSwitch->loading; }
SceneLoadingEvent& GameSceneMgr::onSceneLoaded() { return gSceneSwitch->loaded; }

}  // namespace Qelt
