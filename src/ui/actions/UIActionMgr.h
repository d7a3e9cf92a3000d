#pragma once

#include "ui/actions/UIAction.h"

namespace Qelt {

/// Ticks all running actions once a frame. Actions may be started, removed, paused and continued during a tick.
class UIActionMgr {
public:
    /// Removes all actions.
    static void Init();
    static void Update();

    /// Starts the action. The first tick is in the next `Update`. Until then, the action cannot be removed, paused or
    /// continued. Does nothing without a target.
    static void RunAction(Ref<SceneObject> target, UIActionPtr ac);
    /// Adds an action that the caller has already started. An action that was never started ends at its first tick.
    static void AddAction(Ref<SceneObject> target, UIActionPtr ac);

    /// Stops ticking the action, but does not mark it as ended.
    static void RemoveAction(const UIActionPtr& ac);
    /// Removes all actions of the target and leaves them paused.
    static void RemoveTargetAllAction(Ref<SceneObject> target);
    static void PauseAction(Ref<SceneObject> target);
    static void ContinueAction(Ref<SceneObject> target);
};

}  // namespace Qelt
