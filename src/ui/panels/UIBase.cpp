/*
 * Carries a panel from opening through showing and hiding to destruction, and offers helpers for
 * finding children and attaching listeners. `Open` calls `Initialize`, which stores the data and
 * starts to adopt or load the object, and then `Show`. `showed_` holds the wanted state and
 * `gameObject_` tells whether there is an object yet. They are separate so that a panel can be
 * shown or hidden while it is still loading. The hooks `OnInit`, `OnShown` and `OnHidden` run
 * inside `Guard`, so that an exception in a subclass does not break off the change of state.
 */
#include "ui/panels/UIBase.h"

#include "base/Guard.h"
#include "core/log/D.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "foundation/frame/FrameUpdateMgr.h"
#include "foundation/utilities/SCommon.h"
#include "ui/input/EventTriggerListener.h"
#include "ui/panels/GameHooks.h"
#include "ui/panels/WndMgr.h"
#include "ui/root/UIMgr.h"

namespace UI {

using Qelt::D;
using Qelt::EventTriggerListener;
using Qelt::EventTriggerType;

namespace {

// Just below `ESortingOrder::CommonTopUi` (10010), so that panels with that order, such as message
// boxes, cover the bar.
constexpr int kTopBarOrder = 9999;

/// Logs a warning with `name` if `target` has no listener.
Ref<EventTriggerListener> ListenerOn(Ref<SceneObject> target, std::string_view name) {
    const Ref<EventTriggerListener> listener = target ? target->GetComponent<EventTriggerListener>() : nullptr;
    if (!listener) D::Warning("[UIBase] Failed to find EventTriggerListener on {0}.", name);
    return listener;
}

Ref<EventTriggerListener> ListenerOn(Ref<SceneObject> target) {
    return ListenerOn(target, target ? target->Name() : "null");
}

}  // namespace

UIBase::~UIBase() {
    // Event handlers are registered under `this`, so they must be removed before the panel is
    // gone.
    UnregisterEvent();
    if (!adopted_) ::Destroy(gameObject_);
}

void UIBase::Initialize(std::string name, UIDataPtr data) {
    name_ = std::move(name);
    // Set this before `OnInit`. If `OnInit` calls `Hide`, the flag becomes false again and `Open`
    // does not show the panel.
    showed_ = true;
    deferral_ = Deferral::None;
    scale = Vector2::One();
    localScale = Vector3::One();
    InitData = data;
    Guard([&] { OnInit(); });
    adopted_ = data && data->gameObject;
    Restart();
}

void UIBase::Open(std::string name, UIDataPtr data) {
    Initialize(std::move(name), std::move(data));
    if (showed_) Show();
}

void UIBase::Show(UIDataPtr data) {
    const bool wasShown = std::exchange(showed_, true);
    // `Open` calls `Initialize` with the data, and then calls `Show` without data. Keep the data of `Initialize` in
    // this case: `data` is null, and `wasShown` is true.
    if (gameObject_ ? data != nullptr : !wasShown) InitData = std::move(data);
    if (gameObject_) gameObject_->SetActive(true);
    BlockPointer();
    // Without an object, `OnShown` has to wait for the load; until then only the data and the
    // wanted state are kept.
    if (gameObject_ && showed_) Guard([&] { OnShown(); });
}

void UIBase::Hide() {
    if (deferral_ == Deferral::Pending) deferral_ = Deferral::Cancelled;
    // This comes before the early return, so that a panel hidden during its load leaves the stack
    // too.
    if (LeavesWhenHidden()) WndMgr::RemoveFromStack(*this);
    // The order of the operands matters: `showed_` must be cleared even if there is no object yet,
    // or the panel would still appear after the load. A second `Hide` returns here, so `OnHidden`
    // runs once for each showing.
    if (!std::exchange(showed_, false) || !gameObject_) return;
    gameObject_->SetActive(false);
    Guard([&] { OnHidden(); });
    // The exchange empties `topBar_` before the call, so the panel does not keep a reference to a
    // closed bar.
    if (IsShowTopBar()) Guard([&] { GameHooks::Get().topBar.close(std::exchange(topBar_, nullptr)); });
}

void UIBase::OnShown() {
    if (IsShowTopBar()) Guard([&] { topBar_ = GameHooks::Get().topBar.show(*gameObject_, kTopBarOrder); });
    if (InitData) Guard([&] { InitData->onShown(*this); });
}

bool UIBase::IsShow() const {
    if (!gameObject_ || !showed_) return false;
    if (!LFullScreen()) return true;
    // A full-screen panel that is covered by another one can still have `showed_` set, so the
    // alpha of its group decides. Without a `CanvasGroup` the panel counts as not shown.
    const Ref<CanvasGroup> group = gameObject_->GetComponent<CanvasGroup>();
    return group && group->Alpha() != 0;
}

void UIBase::SetParent(Ref<UIBase> parent, const std::string& path) {
    if (!parent) return D::Error("Nil parent window instance");
    if (canvas_) return D::Error("Specifing parent for a window with canvas is prohibited");
    if (!parent->IsLoaded()) return D::Error("Parent window is not loaded");
    const Ref<SceneObject> place = parent->GetChild(path);
    if (rect_ && !place) return D::Error("Child not found: {0}.", path);

    parent_ = parent;
    // Children are stored by name, so a second child with the same name replaces the first entry.
    // A panel that is not loaded yet is entered here too, although it is not attached to the
    // object at `path`.
    parent->m_Children[name_] = this;
    pendingParentPath_ = rect_ ? "" : path;
    if (!rect_) return;
    gameObject_->SetParent(place);
    // Position and scale are relative to the parent, so set them after the move.
    gameObject_->SetLocalPosition(Vector3::Zero());
    gameObject_->SetLocalScale(localScale);
}

int UIBase::CanvasOrder() const { return canvas_->sortingOrder; }
void UIBase::SetCanvasOrder(int order) { canvas_->sortingOrder = order; }

void UIBase::SetUpdateEnable(bool enable) {
    // Registering twice would overwrite `updateKey_`, and the first registration could no longer
    // be removed.
    if (enable == UpdateEnable()) return;
    if (!enable) return Qelt::FrameUpdateMgr::UnregisterRenderingUpdate(std::exchange(updateKey_, ""));
    updateKey_ = Qelt::SCommon::GetUniqueName(name_);
    Qelt::FrameUpdateMgr::RegisterRenderingUpdate(updateKey_, Bind(this, &UIBase::Update));
}

void UIBase::AddListener(EventTriggerType type, Ref<SceneObject> target, PointerHandler handler) {
    if (const auto listener = ListenerOn(target)) listener->AddListener(type, std::move(handler));
}

void UIBase::RemoveListener(EventTriggerType type, Ref<SceneObject> target) {
    if (const auto listener = ListenerOn(target)) listener->RemoveListener(type, nullptr);
}

Ref<SceneObject> UIBase::AddListener(EventTriggerType type, std::string_view childPath, PointerHandler handler) {
    const Ref<SceneObject> child = GetChild(childPath);
    if (const auto listener = ListenerOn(child, childPath)) listener->AddListener(type, std::move(handler));
    return child;
}

Ref<SceneObject> UIBase::AddClick(std::string_view childPath, Callback<> handler) {
    return AddListener(EventTriggerType::Click, childPath,
                       [handler](Ref<SceneObject>, const PointerEvent&) { handler(); });
}

void UIBase::RemoveListener(EventTriggerType type, std::string_view childPath) {
    if (const auto listener = ListenerOn(GetChild(childPath), childPath)) listener->RemoveListener(type, nullptr);
}

Ref<SceneObject> UIBase::GetChild(std::string_view path, bool fuzzy) const {
    // The first branch covers two cases: an empty path gives the panel's own object, and a panel
    // without an object gives null.
    return path.empty() || !gameObject_ ? gameObject_ : Qelt::UIMgr::GetChildByPath(gameObject_, path, fuzzy);
}

void UIBase::ShowChild(std::string_view path, bool show) {
    // `GetChild` would return the root for an empty path. Switching the root here would bypass
    // `Show` and `Hide` and leave `showed_` wrong.
    if (path.empty()) return;
    if (const Ref<SceneObject> child = GetChild(path)) child->SetActive(show);
}

}  // namespace UI
