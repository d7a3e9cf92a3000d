#include "sdk/modules/SDKSettings.h"

#include "base/Immortal.h"
#include "base/SetIfNew.h"
#include "core/log/D.h"
#include "engine/content/Content.h"
#include "engine/object/CallbackList.h"

namespace Qelt {

REGISTER_TYPE(SDKSettings);

namespace {

struct SettingsState {
    Ref<SDKSettings> instance;
    CallbackList<> onChangeCallbacks;
    bool notifyPending = false;
};

Immortal<SettingsState> gSdkSettings;

}  // namespace

void SDKSettings::Describe(Fields& fields) {
    fields.Field("mApplyMacroAfterChange", &SDKSettings::applyMacroAfterChange_);
    fields.Field("mMacroNodeList", &SDKSettings::macroNodeList_);
}

Ref<SDKSettings> SDKSettings::NullableInstance() {
    if (!gSdkSettings->instance) {
        gSdkSettings->instance = Content::Load<SDKSettings>(
            Format("Assets/{0}/{1}{2}", SettingsPath, SettingsAssetName, SettingsAssetExtension));
    }
    return gSdkSettings->instance;
}

Ref<SDKSettings> SDKSettings::Instance() {
    if (!NullableInstance()) {
        gSdkSettings->instance = Asset::Create<SDKSettings>();
        D::Error("SDKSettings Instance instance == null.");
    }
    return gSdkSettings->instance;
}

bool SDKSettings::ApplyMacroAfterChange() { return Instance()->applyMacroAfterChange_; }

void SDKSettings::SetApplyMacroAfterChange(bool apply) {
    if (SetIfNew(Instance()->applyMacroAfterChange_, apply)) SettingsChanged();
}

const std::vector<SDKMacroSettingNode>& SDKSettings::MacroNodeList() { return Instance()->macroNodeList_; }

void SDKSettings::SetMacroNodeList(std::vector<SDKMacroSettingNode> nodes) {
    if (nodes == MacroNodeList()) return;
    Instance()->macroNodeList_ = std::move(nodes);
    SettingsChanged();
}

void SDKSettings::RegisterChangeEventCallback(OnSettingsChangeCallback callback) {
    gSdkSettings->onChangeCallbacks.Add(std::move(callback));
}

void SDKSettings::UnregisterChangeEventCallback(const OnSettingsChangeCallback& callback) {
    gSdkSettings->onChangeCallbacks.Remove(callback);
}

void SDKSettings::ClearAllEventCallback() { gSdkSettings->onChangeCallbacks.Clear(); }

void SDKSettings::SettingsChanged() {
    if (std::exchange(gSdkSettings->notifyPending, true)) return;
    gSdkSettings->onChangeCallbacks.Invoke();
    gSdkSettings->notifyPending = false;
}

}  // namespace Qelt
