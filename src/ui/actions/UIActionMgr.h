#pragma once

#include "ui/actions/UIAction.h"

namespace Qelt {

/// Ticks the running actions once a frame, in the order in which they were run. Any of this may be called from inside
/// a tick. Removing, pausing and continuing do not see the actions that were run since the last `Update`.
class UIActionMgr {
public:
    /// Forgets every action.
    static void Init();
    static void Update();

    /// Starts the action now; its first tick comes in the next `Update`. Nothing happens without a target.
    static void RunAction(Ref<SceneObject> target, UIActionPtr ac);
    /// Lists an action for ticking without starting it.
    static void AddAction(Ref<SceneObject> target, UIActionPtr ac);

    /// The action is no longer ticked, but does not count as ended.
    static void RemoveAction(const UIActionPtr& ac);
    /// The actions are left paused.
    static void RemoveTargetAllAction(Ref<SceneObject> target);
    static void PauseAction(Ref<SceneObject> target);
    static void ContinueAction(Ref<SceneObject> target);
};

}  // namespace Qelt
