#pragma once

#include <string>

#include "engine/scene/Scenes.h"

namespace Qelt {

/// The current scene, the target scene, and the progress from 0 to 1.
using SceneLoadingEvent = CallbackList<const std::string&, const std::string&, float>;

enum class SceneLoading { AtOnce, InBackground };

/// Loads one scene at a time and reports the progress. Ignores scenes that were loaded by other means.
class GameSceneMgr {
public:
    /// Removes all listeners and cancels a running load.
    static void Init();

    /// Returns false if another load is running or the name is empty. Does nothing if the scene is already the current
    /// one. If the scene cannot be loaded, logs an error and keeps the current one: `IsLoading` becomes false without
    /// an `onSceneLoaded`.
    static bool LoadScene(const std::string& sceneName, SceneLoading async, std::string_view assetPath, SceneMode mode);

    static bool IsLoading();
    static float LoadingProgress();
    static const std::string& CurrentLevelScene();
    static const std::string& TargetLevelScene();

    static SceneLoadingEvent& onSceneStartLoading();
    /// Called in each frame of a load in the background.
    static SceneLoadingEvent& onSceneLoading();
    /// Called at the end of the frame in which the load finished. `IsLoading` is already false.
    static SceneLoadingEvent& onSceneLoaded();

    // These functions do nothing: the manager listens to no events and owns no objects.
    static void AddListener() {}
    static void RemoveListener() {}
    static void DestroyAll() {}
};

}  // namespace Qelt
