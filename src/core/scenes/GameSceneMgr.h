#pragma once

#include <string>

#include "engine/scene/Scenes.h"

namespace Qelt {

/// Arguments: the names of the current and the target scene, and the progress from 0 to 1.
using SceneLoadingEvent = CallbackList<const std::string&, const std::string&, float>;

enum class SceneLoading { AtOnce, InBackground };

/// Loads one scene at a time and reports the progress. Scenes that are loaded with `Scenes::Load` do not change
/// `CurrentLevelScene`.
class GameSceneMgr {
public:
    /// Removes all listeners and cancels a running load.
    static void Init();

    /// Returns false if another load is running or the name is empty. Returns true and does nothing if the scene is
    /// already the current one. If the scene cannot be loaded, logs an error, keeps the current scene and does not call
    /// `onSceneLoaded`.
    static bool LoadScene(const std::string& sceneName, SceneLoading async, std::string_view assetPath, SceneMode mode);

    static bool IsLoading();
    static float LoadingProgress();
    static const std::string& CurrentLevelScene();
    static const std::string& TargetLevelScene();

    static SceneLoadingEvent& onSceneStartLoading();
    /// Called once a frame during a load in the background.
    static SceneLoadingEvent& onSceneLoading();
    /// Called at the end of the frame in which the load has finished. `IsLoading` then already returns false.
    static SceneLoadingEvent& onSceneLoaded();

    // The manager listens to no events and owns no scene objects, so these functions do nothing.
    static void AddListener() {}
    static void RemoveListener() {}
    static void DestroyAll() {}
};

}  // namespace Qelt
