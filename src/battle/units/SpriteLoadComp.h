#pragma once

#include <string>

#include "battle/units/SpriteComp.h"

/// Makes a unit's model from its template and announces it.
class SpriteLoadComp final : public SpriteComp {
public:
    /// Its data is the `Ref<SceneObject>` of the model.
    static constexpr std::string_view EVENT_LOAD_CONTENT_OK = "EVENT_LOAD_CONTENT_OK";

    using DoneAction = Callback<const std::any&>;
    using SpriteComp::SpriteComp;

    /// Replaces the model, all within the call. The path that was asked for last is not loaded again, even if it
    /// failed.
    void Load(const std::string& path);
    void OnLoadResDone(Ref<SceneObject> model);
    /// The model stays for the unit's next life.
    void UnLoadRes() {}

    /// Runs at once if there is a model; otherwise when its path is asked for again.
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
