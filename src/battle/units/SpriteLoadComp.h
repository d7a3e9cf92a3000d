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

    /// Replaces the model before it returns. Does not load the path of the last call again, even if that call failed.
    void Load(const std::string& path);
    void OnLoadResDone(Ref<SceneObject> model);
    /// Does nothing: a pooled unit keeps its model.
    void UnLoadRes() {}

    /// Calls `action` at once if there is a model. Otherwise the first `Load` that finds its model already loaded calls
    /// it.
    void RegisterResLoadDoneAction(DoneAction action, std::any parameter = {});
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
