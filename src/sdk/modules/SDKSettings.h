#pragma once

#include "engine/object/Asset.h"
#include "engine/object/Callback.h"
#include "sdk/modules/SDKMacro.h"

namespace Qelt {

/// The settings asset with the build switches of the platform modules.
class SDKSettings : public Asset {
public:
    using OnSettingsChangeCallback = Callback<>;

    static constexpr char SettingsAssetName[] = "SDKSettings";
    static constexpr char SettingsPath[] = "Framework/SDKConfig/Resources";
    static constexpr char SettingsAssetExtension[] = ".asset";

    static void Describe(Fields& fields);

    /// Empty if the content has no such asset.
    static Ref<SDKSettings> NullableInstance();
    /// Without the asset: an error line and empty settings.
    static Ref<SDKSettings> Instance();

    static bool ApplyMacroAfterChange();
    static void SetApplyMacroAfterChange(bool apply);
    static const std::vector<SDKMacroSettingNode>& MacroNodeList();
    static void SetMacroNodeList(std::vector<SDKMacroSettingNode> nodes);

    /// Callbacks hear of every new value, except of one that a callback sets.
    static void RegisterChangeEventCallback(OnSettingsChangeCallback callback);
    static void UnregisterChangeEventCallback(const OnSettingsChangeCallback& callback);
    static void ClearAllEventCallback();

private:
    static void SettingsChanged();

    bool applyMacroAfterChange_ = false;
    std::vector<SDKMacroSettingNode> macroNodeList_;
};

}  // namespace Qelt
