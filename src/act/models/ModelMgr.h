#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "act/models/ModelConfigInfo.h"

namespace Qelt {

/// The models of "Assets/Res/Combat/Data/model_config.xml" by their ids; ModelTable.h shows the file. It is empty until
/// it is loaded. What is wrong with the file is logged, and the rest is used.
class ModelMgr {
public:
    using Record = std::shared_ptr<const ModelConfigInfo>;

    static constexpr std::string_view PREWARNING = "[ModelMgr] ";

    static void Init();
    /// The default model stays the record that `Init` found.
    static void ReloadModelConfig() { LoadAllModelConfig(); }

    static bool Contains(const std::string& id) { return GetMci(id) != nullptr; }
    /// Null for an unknown id.
    static Record GetMci(const std::string& id);
    /// Null without a default model.
    static Record DefaultMci();
    /// In the order of the file.
    static std::vector<std::string> GetAllModelIDs();

    // The default model answers for an unknown id; without one, the text is empty.
    static std::string GetModelName(const std::string& id);
    static std::string GetModelResName(const std::string& id, ModelQuality quality);

    /// An unknown id or name is warned of and gives 0.
    static float GetHitTime(const std::string& id, const std::string& hitName);
    static std::optional<std::string> GetAttackSet(const std::string& id, const std::string& attName);
    /// Empty for an action without a sound.
    static std::string GetActionSoundName(const std::string& id, const std::string& actionName);

private:
    static void LoadAllModelConfig();
};

}  // namespace Qelt
