#include "sdk/modules/SDKSettings.h"

#include "base/Immortal.h"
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

SettingsState& State() { return Immortal<SettingsState>(); }

}  // namespace

void SDKSettings::Describe(Fields& fields) {
    fields.Field("mApplyMacroAfterChange", &SDKSettings::applyMacroAfterChange_);
    fields.Field("mMacroNodeList", &SDKSettings::macroNodeList_);
}

Ref<SDKSettings> SDKSettings::NullableInstance() {
    if (!State().instance) {
        State().instance = Content::Load<SDKSettings>(
            Format("Assets/{0}/{1}{2}", SettingsPath, SettingsAssetName, SettingsAssetExtension));
    }
    return State().instance;
}

Ref<SDKSettings> SDKSettings::Instance() {
    if (!NullableInstance()) {
        State().instance = Asset::Create<SDKSettings>();
        D::Error("SDKSettings Instance instance == null.");
    }
    return State().instance;
}

bool SDKSettings::ApplyMacroAfterChange() { return Instance()->applyMacroAfterChange_; }

void SDKSettings::SetApplyMacroAfterChange(bool apply) {
    if (std::exchange(Instance()->applyMacroAfterChange_, apply) != apply) SettingsChanged();
}

const std::vector<SDKMacroSettingNode>& SDKSettings::MacroNodeList() { return Instance()->macroNodeList_; }

void SDKSettings::SetMacroNodeList(std::vector<SDKMacroSettingNode> nodes) {
    if (nodes == MacroNodeList()) return;
    Instance()->macroNodeList_ = std::move(nodes);
    SettingsChanged();
}

void SDKSettings::RegisterChangeEventCallback(OnSettingsChangeCallback callback) {
    State().onChangeCallbacks.Add(std::move(callback));
}

void SDKSettings::UnregisterChangeEventCallback(const OnSettingsChangeCallback& callback) {
    State().onChangeCallbacks.Remove(callback);
}

void SDKSettings::ClearAllEventCallback() { State().onChangeCallbacks.Clear(); }

void SDKSettings::SettingsChanged() {
    if (std::exchange(State().notifyPending, true)) return;
    State().onChangeCallbacks.Invoke();
    State().notifyPending = false;
}

}  // namespace Qelt
