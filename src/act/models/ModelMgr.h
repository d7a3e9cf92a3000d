#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "act/models/ModelConfigInfo.h"

namespace Qelt {

/// The models in "Assets/Res/Combat/Data/model_config.xml", by id. ModelTable.h shows the format. Models with errors
/// are logged and skipped.
class ModelMgr {
public:
    using Record = std::shared_ptr<const ModelConfigInfo>;

    static constexpr std::string_view PREWARNING = "[ModelMgr] ";

    static void Init();
    /// Loads the file again. The default model remains the one that `Init` found.
    static void ReloadModelConfig() { LoadAllModelConfig(); }

    static bool Contains(const std::string& id) { return GetMci(id) != nullptr; }
    /// Returns null if the id is unknown.
    static Record GetMci(const std::string& id);
    /// Returns null if there is no default model.
    static Record DefaultMci();
    /// Returns the ids in the order of the file.
    static std::vector<std::string> GetAllModelIDs();

    // If the id is unknown, the next two functions use the default model. If there is none, they return an empty text.
    static std::string GetModelName(const std::string& id);
    static std::string GetModelResName(const std::string& id, ModelQuality quality);

    /// Logs a warning and returns 0 if the id or the name is unknown.
    static float GetHitTime(const std::string& id, const std::string& hitName);
    static std::optional<std::string> GetAttackSet(const std::string& id, const std::string& attName);
    /// Returns an empty text if the id is unknown or the action has no sound.
    static std::string GetActionSoundName(const std::string& id, const std::string& actionName);

private:
    static void LoadAllModelConfig();
};

}  // namespace Qelt
