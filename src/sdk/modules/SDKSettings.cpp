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

Immortal<SettingsState> TheSettings;

}  // namespace

void SDKSettings::Describe(Fields& fields) {
    fields.Field("mApplyMacroAfterChange", &SDKSettings::applyMacroAfterChange_);
    fields.Field("mMacroNodeList", &SDKSettings::macroNodeList_);
}

Ref<SDKSettings> SDKSettings::NullableInstance() {
    if (!TheSettings().instance) {
        TheSettings().instance = Content::Load<SDKSettings>(
            Format("Assets/{0}/{1}{2}", SettingsPath, SettingsAssetName, SettingsAssetExtension));
    }
    return TheSettings().instance;
}

Ref<SDKSettings> SDKSettings::Instance() {
    if (!NullableInstance()) {
        TheSettings().instance = Asset::Create<SDKSettings>();
        D::Error("SDKSettings Instance instance == null.");
    }
    return TheSettings().instance;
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
    TheSettings().onChangeCallbacks.Add(std::move(callback));
}

void SDKSettings::UnregisterChangeEventCallback(const OnSettingsChangeCallback& callback) {
    TheSettings().onChangeCallbacks.Remove(callback);
}

void SDKSettings::ClearAllEventCallback() { TheSettings().onChangeCallbacks.Clear(); }

void SDKSettings::SettingsChanged() {
    if (std::exchange(TheSettings().notifyPending, true)) return;
    TheSettings().onChangeCallbacks.Invoke();
    TheSettings().notifyPending = false;
}

}  // namespace Qelt
