/*
 * Keeps started actions in two lists and ticks them once per `Update`. `RunAction` puts an action
 * into `ready`, and the next `Update` moves it to `running`, where it stays until it ends, is
 * removed or loses its target. Removing, pausing and continuing look only at `running`.
 */
#include "ui/actions/UIActionMgr.h"

#include <algorithm>
#include <vector>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "engine/scene/SceneObject.h"

namespace Qelt {
namespace {

struct UIActionItem {
    Ref<SceneObject> target;
    UIActionPtr action;
};

struct ActionLists {
    std::vector<UIActionItem> ready;
    /// A removed action leaves an empty item, because `Update` may be iterating over the list. `Update` erases the
    /// empty items at its end.
    std::vector<UIActionItem> running;
};

Immortal<ActionLists> gActionLists;

template <class Change>
void ForItemsOf(const Ref<SceneObject>& target, Change change) {
    for (UIActionItem& item : gActionLists->running) {
        // An emptied item has a null target and a null action. Without the first test, a null
        // `target` could match such an item, and the callback would use the null action.
        if (target && item.target == target) change(item);
    }
}

}  // namespace

void UIActionMgr::Init() { *gActionLists = {}; }

void UIActionMgr::Update() {
    auto& [ready, running] = *gActionLists;
    running.insert(running.end(), ready.begin(), ready.end());
    ready.clear();
    // Uses an index and reads the size again in each round, because a tick may call `AddAction`,
    // which can reallocate the list. An action added this way gets its first tick in the same
    // pass.
    for (size_t index = 0; index < running.size(); ++index) {
        // This copy keeps the action alive if its own tick removes it from the list.
        const UIActionPtr action = running[index].action;
        // Stops an action whose update fails, so that it is erased below and does not fail again
        // in the next frame.
        if (action && !Guard([&] { action->Update(action->GetDeltaTime()); })) action->Stop();
    }
    // The target is tested first, because an emptied item has no action to ask.
    std::erase_if(running, [](const UIActionItem& item) { return !item.target || item.action->IsEnd(); });
}

void UIActionMgr::RunAction(Ref<SceneObject> target, UIActionPtr ac) {
    if (!target || !ac) return;
    ac->StartWithGameObject(target);
    gActionLists->ready.push_back({target, std::move(ac)});
}

void UIActionMgr::AddAction(Ref<SceneObject> target, UIActionPtr ac) {
    if (ac) gActionLists->running.push_back({target, std::move(ac)});
}

void UIActionMgr::RemoveAction(const UIActionPtr& ac) {
    const auto item = std::ranges::find(gActionLists->running, ac, &UIActionItem::action);
    if (item != gActionLists->running.end()) *item = {};
}

void UIActionMgr::RemoveTargetAllAction(Ref<SceneObject> target) {
    // Must come before the items are emptied, because afterwards the actions can no longer be
    // found by their target.
    PauseAction(target);
    ForItemsOf(target, [](UIActionItem& item) { item = {}; });
}

void UIActionMgr::PauseAction(Ref<SceneObject> target) {
    ForItemsOf(target, [](UIActionItem& item) { item.action->SetPause(true); });
}

void UIActionMgr::ContinueAction(Ref<SceneObject> target) {
    ForItemsOf(target, [](UIActionItem& item) { item.action->SetPause(false); });
}

}  // namespace Qelt
