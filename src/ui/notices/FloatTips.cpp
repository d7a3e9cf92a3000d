/*
 * Passes toasts to a single layer panel, which `UIInstance` creates on demand and `layer_`
 * remembers. Only showing a toast needs `UIInstance`; hiding, clearing and asking for the parent
 * use `layer_` directly, so they never create a layer.
 */
#include "ui/notices/FloatTips.h"

#include "ui/notices/UIFloatTips.h"
#include "ui/panels/WndMgr.h"

namespace UI {

Ref<UIFloatTips> FloatTips::UIInstance() {
    Ref<UIFloatTips>& layer = I().layer_;
    if (!layer) layer = WndMgr::AddProxy<UIFloatTips>();
    return layer;
}

void FloatTips::TestFloatMsg() { I().FloatMsg("test -------------"); }

void FloatTips::TestFloatMsg2() { I().FloatMsg("test -------------2"); }

void FloatTips::Init() {
    WndMgr::RemoveProxy(WndMgr::Name<UIFloatTips>());
    // Makes `UIInstance` create a new layer for the next toast.
    layer_ = nullptr;
}

void FloatTips::DeInit() {
    EventMgr::UnregisterEvent(this);
    Init();
}

void FloatTips::Destroy() {
    if (layer_) layer_->Hide();
}

void FloatTips::FloatMsg(std::string str, TipsType tipsType, int64_t displayKey) {
    ShowNext({std::move(str), displayKey, tipsType});
}

void FloatTips::ShowNext(const Msg& msg) {
    const Ref<UIFloatTips> layer = UIInstance();
    // `Destroy` may have hidden the layer.
    layer->Show();
    layer->FloatMsg(msg);
}

Ref<SceneObject> FloatTips::GetTipsParent() const { return layer_ ? layer_->GetTipsParent() : nullptr; }

void FloatTips::ClearCurSingleTip(const UISingleFloatTips& tip) {
    if (layer_) layer_->ClearCurSingleTip(tip);
}

}  // namespace UI
