#pragma once

#include "ui/notices/FloatTips.h"
#include "ui/panels/UIBase.h"

namespace Qelt {
class Sequence;
}

namespace UI {

/// One toast. It belongs to the layer and is unknown to the panel manager.
class UISingleFloatTips final : public UIBase {
public:
    UISingleFloatTips() : UIBase(EPopPanelType::PopupNoMask) {}

    ESortingOrder SortingOrder() const override { return ESortingOrder::FloatTips; }
    bool CoversScreen() const override { return false; }

    /// Until toast and layer are both loaded the message waits, and a later one takes its place.
    void FloatMsg(const FloatTips::Msg& msg);
    /// Lets the toast rise and fade now, unless it is leaving already.
    void ForceHideFloatMsg();
    /// Moves the toast into the layer and shows the message that waits. Does nothing until both are loaded.
    void SetParent();

    const FloatTips::Msg& GetMsg() const { return msg_; }
    /// True also before the toast's first motion.
    bool IsActionEnd() const;
    /// What the motions move, for any message.
    Ref<SceneObject> GetTarget(const FloatTips::Msg& /*msg*/) const { return gameObject(); }

private:
    std::string assetPath() const override { return "public/ui_singleFloatTips"; }
    void OnLoad() override { SetParent(); }

    void ShowLayout();
    void ReplaceMotion(std::shared_ptr<Qelt::Sequence> motion);

    FloatTips::Msg msg_;
    /// Where the toast rests in the layer; nothing before it is there.
    std::optional<Vector3> startPos_;
    std::shared_ptr<Qelt::Sequence> motion_;
};

}  // namespace UI
