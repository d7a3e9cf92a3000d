#pragma once

#include <string>

#include "battle/units/SpriteComp.h"

/// Creates a unit's model from its template and dispatches an event.
class SpriteLoadComp final : public SpriteComp {
public:
    /// The event's data is the `Ref<SceneObject>` of the model.
    static constexpr std::string_view EVENT_LOAD_CONTENT_OK = "EVENT_LOAD_CONTENT_OK";

    using DoneAction = Callback<const std::any&>;
    using SpriteComp::SpriteComp;

    /// Replaces the model by a copy of the template `path`. Loads nothing if the last call had the same path, even if
    /// that call failed.
    void Load(const std::string& path);
    void OnLoadResDone(Ref<SceneObject> model);
    /// Does nothing: a pooled unit keeps its model.
    void UnLoadRes() {}

    /// Calls `action` immediately if the model is loaded. Otherwise stores `action` for `OnLoadResDoneAction`.
    void RegisterResLoadDoneAction(DoneAction action, std::any parameter = {});
    /// Calls and removes the stored actions. `Load` does not call this function after loading a new model.
    void OnLoadResDoneAction();
    void ClearLoadResDoneAction() { doneActions_.clear(); }

    void Dispose() override;

    std::string currShowModelPath;
    Ref<SceneObject> go;

private:
    void ReleaseModel();

    std::vector<std::pair<DoneAction, std::any>> doneActions_;
    bool isLoadDone_ = false;
};
