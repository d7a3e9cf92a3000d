#pragma once

#include "ui/notices/FloatTips.h"
#include "ui/panels/UIBase.h"

namespace Qelt {
class Sequence;
}

namespace UI {

/// One toast. Created by `UIFloatTips`, not by `WndMgr`.
class UISingleFloatTips final : public UIBase {
public:
    UISingleFloatTips() : UIBase(EPopPanelType::PopupNoMask) {}

    ESortingOrder SortingOrder() const override { return ESortingOrder::FloatTips; }
    bool CoversScreen() const override { return false; }

    /// Shows the message as soon as the toast and its layer are loaded. If several messages arrive before that, shows
    /// only the last message.
    void FloatMsg(const FloatTips::Msg& msg);
    /// Makes the toast rise and fade out now, unless it is already disappearing.
    void ForceHideFloatMsg();
    /// Moves the toast into the layer and shows the pending message. Does nothing until the toast and the layer are
    /// loaded.
    void SetParent();

    const FloatTips::Msg& GetMsg() const { return msg_; }
    /// True if the toast's animation has ended or no message has been shown yet.
    bool IsActionEnd() const;
    /// Returns the object that the toast's animation moves, which is the same for every message.
    Ref<SceneObject> GetTarget(const FloatTips::Msg& /*msg*/) const { return gameObject(); }

private:
    std::string assetPath() const override { return "public/ui_singleFloatTips"; }
    void OnLoad() override { SetParent(); }

    void ShowLayout();
    void ReplaceMotion(std::shared_ptr<Qelt::Sequence> motion);

    FloatTips::Msg msg_;
    /// The toast's position at the start of its animation. Empty until the toast is in the layer.
    std::optional<Vector3> startPos_;
    std::shared_ptr<Qelt::Sequence> motion_;
};

}  // namespace UI
