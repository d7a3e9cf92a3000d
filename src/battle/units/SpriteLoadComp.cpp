/*
 * Keeps one model per unit and swaps it when the path changes. A new path releases the old model,
 * loads the next one and announces it by an event, while stored actions wait until they are
 * flushed.
 */
#include "battle/units/SpriteLoadComp.h"

#include "battle/effects/TSEffect1.h"
#include "battle/units/ContentFaults.h"
#include "battle/units/TActor.h"
#include "core/resources/ResourceMgr.h"
#include "engine/content/Content.h"
#include "engine/scene/SceneObject.h"

void SpriteLoadComp::Load(const std::string& path) {
    if (path == currShowModelPath) {
        if (isLoadDone_) OnLoadResDoneAction();
        return;
    }
    ReleaseModel();
    currShowModelPath = path;
    go = Qelt::ResourceMgr::ExistsPrefab(path) ? Qelt::ResourceMgr::LoadGameObject(path) : nullptr;
    if (!go) return ContentFaults::Report(" 加载不到资源 " + path);
    go->SetName(Content::NameOf(path));
    OnLoadResDone(go);
}

void SpriteLoadComp::OnLoadResDone(Ref<SceneObject> model) {
    // Listeners run before the flag is set, so an action they register now is stored, not called.
    DispatchEvent(EVENT_LOAD_CONTENT_OK, model);
    isLoadDone_ = true;
}

void SpriteLoadComp::RegisterResLoadDoneAction(DoneAction action, std::any parameter) {
    if (action) doneActions_.emplace_back(std::move(action), std::move(parameter));
    if (isLoadDone_) OnLoadResDoneAction();
}

void SpriteLoadComp::OnLoadResDoneAction() {
    // The list is emptied before the calls, so an action that registers another one does not
    // change the list being walked.
    for (const auto& [action, parameter] : std::exchange(doneActions_, {})) action(parameter);
}

void SpriteLoadComp::Dispose() {
    ClearLoadResDoneAction();
    ReleaseModel();
    currShowModelPath.clear();
}

void SpriteLoadComp::ReleaseModel() {
    isLoadDone_ = false;
    if (!go) return;
    // Effects attached to the model leave it before the model is unloaded.
    Game::Effect::TSEffect1::DetachAllFrom(*go, actor.EffectComp().EffectRoot());
    Qelt::ResourceMgr::Unload(std::exchange(go, nullptr));
}
