/*
 * Plays toast messages on one reusable object: the message selects one of three layouts, and an
 * animation moves the object from a fixed start position. A message can arrive before the toast is
 * attached to its layer. It then waits in `msg_` until `SetParent` sets `startPos_`, which also
 * serves as the sign that the toast is ready. New messages and forced hiding both go through
 * `ReplaceMotion`, so the running animation is stopped before the next one starts.
 */
#include "ui/notices/UISingleFloatTips.h"

#include "core/resources/ResourceDict.h"
#include "core/resources/ResourceMgr.h"
#include "ui/actions/UIActionCreator.h"
#include "ui/actions/UIActionMgr.h"
#include "ui/widgets/QeltImage.h"
#include "ui/widgets/text/QeltText.h"

namespace UI {
namespace {

using Qelt::UIActionCreator;

/// The toast disappears in the last two steps of its animation: the second rise and the fade-out.
constexpr int kLeavingSteps = 2;

struct ToastLayout {
    const char* root;
    const char* text;
};

constexpr ToastLayout kNormal{"Cont1", "Cont1/Animation/Txt"};
constexpr ToastLayout kIcon{"Cont2", "Cont2/Animation/BG/Txt"};
constexpr ToastLayout kShadow{"Cont3", "Cont3/Animation/Txt"};

const ToastLayout& LayoutOf(FloatTips::TipsType type) {
    if (type == FloatTips::TipsType::Icon) return kIcon;
    return type == FloatTips::TipsType::Shadow ? kShadow : kNormal;
}

}  // namespace

void UISingleFloatTips::SetParent() {
    const Ref<SceneObject> layer = FloatTips::I().GetTipsParent();
    if (!layer || !IsLoaded()) return;
    gameObject()->SetParent(layer);
    gameObject()->SetLocalPosition({});
    startPos_ = gameObject()->LocalPosition();
    // An empty text means that no message is waiting.
    if (!msg_.Str.empty()) FloatMsg(msg_);
}

void UISingleFloatTips::FloatMsg(const FloatTips::Msg& msg) {
    msg_ = msg;
    if (!startPos_) return;
    ShowLayout();
    // The previous animation may have left the object elsewhere, so each message starts again from
    // the stored position.
    gameObject()->SetLocalPosition(*startPos_);
    ReplaceMotion(UIActionCreator::FloatTipsAction(*startPos_));
}

void UISingleFloatTips::ForceHideFloatMsg() {
    if (!motion_) return;
    // With a count of 3 or more, the hiding animation replaces the current one. With 2 or less,
    // the toast is already leaving and goes on undisturbed. `startPos_` is set here, because
    // `FloatMsg` creates no motion without it.
    if (motion_->GetLastActionCount() > kLeavingSteps) ReplaceMotion(UIActionCreator::HideFloatTipsAction(*startPos_));
    FloatTips::I().ClearCurSingleTip(*this);
}

bool UISingleFloatTips::IsActionEnd() const { return !motion_ || motion_->IsEnd(); }

void UISingleFloatTips::ShowLayout() {
    const ToastLayout& chosen = LayoutOf(msg_.TipsType);
    // This compares addresses, so `LayoutOf` must return references to these constants. With a
    // copy, no layout would match and all three would be hidden.
    for (const ToastLayout* layout : {&kNormal, &kIcon, &kShadow}) ShowChild(layout->root, layout == &chosen);
    GetComponent<Qelt::UI::QeltText>(chosen.text)->SetText(msg_.Str);
    if (&chosen != &kIcon) return;
    const auto iconId = static_cast<int32_t>(msg_.DisplayKey);
    Qelt::ResourceMgr::LoadImage(GetComponent<Qelt::UI::QeltImage>("Cont2/Animation/LeftIcon/Icon"),
                                 ResourceDict::GetProxyAssetPath(ProxyAssetType::Icon, iconId), /*asyncMode=*/true);
}

void UISingleFloatTips::ReplaceMotion(std::shared_ptr<Qelt::Sequence> motion) {
    if (motion_) {
        // Call `Stop` too, because `RemoveAction` does not find an action before its first tick.
        motion_->Stop();
        Qelt::UIActionMgr::RemoveAction(motion_);
    }
    motion_ = std::move(motion);
    Qelt::UIActionMgr::RunAction(gameObject(), motion_);
}

}  // namespace UI
