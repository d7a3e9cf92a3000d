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

    /// Returns null if the asset does not exist, unless `Instance` has created settings.
    static Ref<SDKSettings> NullableInstance();
    /// Like `NullableInstance`, but creates empty settings and logs an error if the asset does not exist.
    static Ref<SDKSettings> Instance();

    static bool ApplyMacroAfterChange();
    static void SetApplyMacroAfterChange(bool apply);
    static const std::vector<SDKMacroSettingNode>& MacroNodeList();
    static void SetMacroNodeList(std::vector<SDKMacroSettingNode> nodes);

    /// The callbacks are called after each change, except after changes by a callback.
    static void RegisterChangeEventCallback(OnSettingsChangeCallback callback);
    static void UnregisterChangeEventCallback(const OnSettingsChangeCallback& callback);
    static void ClearAllEventCallback();

private:
    static void SettingsChanged();

    bool applyMacroAfterChange_ = false;
    std::vector<SDKMacroSettingNode> macroNodeList_;
};

}  // namespace Qelt
