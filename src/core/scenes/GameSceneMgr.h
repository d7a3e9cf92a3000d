#pragma once

#include <string>

#include "engine/scene/Scenes.h"

namespace Qelt {

/// The current scene, the target scene, and the progress from 0 to 1.
using SceneLoadingEvent = CallbackList<const std::string&, const std::string&, float>;

enum class SceneLoading { AtOnce, InBackground };

/// Loads one scene at a time and tells how far it is. It knows only of the scenes that it loaded itself.
class GameSceneMgr {
public:
    /// Drops all listeners, and forgets a load that is running.
    static void Init();

    /// False while another load runs, and for the empty name. The current scene is not loaded again and raises no
    /// event. A scene that cannot be loaded is logged: `IsLoading` ends without `onSceneLoaded`, and the current scene
    /// stays.
    static bool LoadScene(const std::string& sceneName, SceneLoading async, std::string_view assetPath, SceneMode mode);

    static bool IsLoading();
    static float LoadingProgress();
    static const std::string& CurrentLevelScene();
    static const std::string& TargetLevelScene();

    static SceneLoadingEvent& onSceneStartLoading();
    /// Once a frame during a load in the background.
    static SceneLoadingEvent& onSceneLoading();
    /// At the end of the frame in which the load ended; `IsLoading` is false by then.
    static SceneLoadingEvent& onSceneLoaded();

    // The manager itself listens to nothing and owns nothing.
    static void AddListener() {}
    static void RemoveListener() {}
    static void DestroyAll() {}
};

}  // namespace Qelt
