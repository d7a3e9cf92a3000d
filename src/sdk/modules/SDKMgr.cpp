/*
 * Keeps the list of registered modules, passes application events to them and runs queued actions
 * on the main thread. `Init` creates the scene object whose `SDKBehaviour` drives `Update`, then
 * sorts and initialises the modules. Each `Update` first updates the modules and then runs the
 * queue until it is empty. The list holds plain pointers, so a module must stay alive until it is
 * unregistered.
 */
#include "sdk/modules/SDKMgr.h"

#include <algorithm>
#include <utility>

#include "base/ActionQueue.h"
#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "core/log/D.h"
#include "engine/device/AndroidBridge.h"
#include "engine/device/Device.h"
#include "engine/scene/SceneObject.h"
#include "sdk/modules/SDKBehaviour.h"

namespace Qelt {

namespace {

struct ModuleState {
    std::vector<SDKBase*> modules;
    Ref<SceneObject> root;
    ActionQueue actions;

    /// Protects the next two fields. Not held while an action runs, because the action may wait for a thread that adds
    /// an action.
    std::mutex drainLock;
    /// True while `SDKMgr::Update` runs the actions. Other threads then add to `forNextDrain`. Otherwise,
    /// `SDKMgr::Update` might never finish.
    bool isDraining = false;
    std::vector<SDKAction> forNextDrain;
};

Immortal<ModuleState> gModules;

void Queue(SDKAction action) {
    gModules->actions.Add([action = std::move(action)] { action.Run(); });
}

// Changes the flag and empties the waiting list under one lock, so an action from another thread
// goes either to the queue or to the list. At the end of a drain, this moves the waiting actions
// to the queue, where the next `Update` finds them.
void SetDraining(bool isDraining) {
    const std::lock_guard lock(gModules->drainLock);
    gModules->isDraining = isDraining;
    for (SDKAction& action : std::exchange(gModules->forNextDrain, {})) Queue(std::move(action));
}

/// Calls `visit` for each module. Modules may be registered and unregistered during the call.
void ForEachModule(const std::function<void(SDKBase&)>& visit) {
    // Searches from the start after each visit, because a visit may change the vector and
    // invalidate its iterators. For example, if A and B are registered and A replaces itself by C,
    // then B and C are visited next. A module that is removed before its turn is skipped.
    const std::vector<SDKBase*>& modules = gModules->modules;
    std::vector<SDKBase*> visited;
    const auto isLeft = [&](SDKBase* sdk) { return std::ranges::count(visited, sdk) == 0; };
    for (;;) {
        const auto next = std::ranges::find_if(modules, isLeft);
        if (next == modules.end()) return;
        visit(*visited.emplace_back(*next));
    }
}

bool HasActivity() {
    try {
        return !AndroidBridge::Current().Activity().IsNull();
    } catch (const AndroidError&) {
        return false;
    }
}

}  // namespace

void SDKMgr::Init() {
    // A second call keeps the existing root, because another `SDKBehaviour` would run every update
    // twice.
    if (!Root()) {
        gModules->root = SceneObject::Create("SDKRoot");
        gModules->root->AddComponent<SDKBehaviour>();
        gModules->root->SurviveSceneLoads();
    }
    // The result is not used: the modules are initialised even without an activity.
    PlatformInit();
    // Modules of equal order keep their order of registration. One that is registered later stays
    // at the end until the next `Init`.
    std::ranges::stable_sort(gModules->modules, {}, &SDKBase::Order);
    ForEachModule(&SDKBase::SDKInit);
}

Ref<SceneObject> SDKMgr::Root() { return gModules->root; }

bool SDKMgr::PlatformInit() {
    D::Log("SDKMgr InitAndroid...");
    if (!HasActivity()) {
        D::Warning("SDKMgr InitContext Faild! context == null!");
        return false;
    }
    D::Log("SDKMgr InitAndroid...Success!");
    return true;
}

bool SDKMgr::RegisterSDK(SDKBase& baseSDK) {
    D::Log("RegisterSDK... [{0}]", baseSDK.IdentifyID());
    if (std::ranges::count(gModules->modules, &baseSDK) > 0) {
        D::Error("RegisterSDK BaseSDK [{0}] Aready Registered!", baseSDK.IdentifyID());
        return false;
    }
    gModules->modules.push_back(&baseSDK);
    return true;
}

bool SDKMgr::UnRegisterSDK(SDKBase& baseSDK) { return std::erase(gModules->modules, &baseSDK) > 0; }

void SDKMgr::Update() {
    ForEachModule(&SDKBase::SDKUpdate);
    SetDraining(true);
    // An action that the main thread adds during this loop still runs in the same drain.
    Guard([] {
        while (gModules->actions.RunNext()) continue;
    });
    SetDraining(false);
}

void SDKMgr::AppFocusChange(bool isFocus) {
    ForEachModule([isFocus](SDKBase& sdk) { sdk.SDKAppFocusChange(isFocus); });
}

void SDKMgr::AppPauseChange(bool isPause) {
    ForEachModule([isPause](SDKBase& sdk) { sdk.SDKAppPauseChange(isPause); });
}

void SDKMgr::Release() {
    // Works on a reversed copy, so a module can unregister itself in `SDKRelease` without
    // disturbing the loop.
    const std::vector<SDKBase*> lastFirst(gModules->modules.rbegin(), gModules->modules.rend());
    for (SDKBase* sdk : lastFirst) sdk->SDKRelease();
}

void SDKMgr::RunOnMainThread(SDKAction action) {
    if (!OnMainThread()) return RunInNextDrain(std::move(action));
    Queue(std::move(action));
}

// The flag is tested under the lock, so the drain cannot start or end between the test and the
// adding of the action.
void SDKMgr::RunInNextDrain(SDKAction action) {
    const std::lock_guard lock(gModules->drainLock);
    if (!gModules->isDraining) return Queue(std::move(action));
    gModules->forNextDrain.push_back(std::move(action));
}

bool SDKMgr::InEditor() {
    const DevicePlatform platform = Device::RunningPlatform();
    return platform == DevicePlatform::WindowsEditor || platform == DevicePlatform::MacEditor;
}

}  // namespace Qelt
