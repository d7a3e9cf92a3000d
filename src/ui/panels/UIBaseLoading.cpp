// The part of `UIBase` that loads and sets up the panel's object.

#include "base/Guard.h"
#include "core/log/D.h"
#include "core/resources/ResourceDict.h"
#include "core/resources/ResourceMgr.h"
#include "core/scenes/GameInstance.h"
#include "engine/content/Content.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Templates.h"
#include "engine/tasks/Scheduler.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "ui/panels/GameHooks.h"
#include "ui/panels/WndMgr.h"
#include "ui/root/QeltUIMaskLayer.h"
#include "ui/root/UIMgr.h"

namespace UI {

using Qelt::D;
using Qelt::ResourceMgr;

namespace {

constexpr char kMaskName[] = "QeltUIMask";
constexpr char kShield[] = "Assets/UI/Loading/PanelShield.prefab";

}  // namespace

// Returns true when an attempt was made, not when it succeeded: the result of `Load` is dropped,
// and an asynchronous load is still running at that point.
bool UIBase::Restart() {
    if (gameObject_) return false;
    if (adopted_ && InitData && InitData->gameObject)
        SetUp(*InitData->gameObject);
    else
        Load();
    return true;
}

bool UIBase::Load() {
    if (gameObject_ || assetPath().empty() || IsLoading()) return false;
    loading_ = LoadState::Loading;
    const std::string path = TemplatePath();
    // An object kept from an earlier asynchronous load of this name may still belong to another
    // panel, so it is copied and not taken over. With such an object the load is synchronous,
    // whatever `SyncLoad` returns.
    const Ref<SceneObject> earlier = WndMgr::LoadedObject(name_);
    if (!earlier && !SyncLoad()) {
        // The panel can be destroyed before the template arrives. The callback therefore holds a
        // `Ref` and tests it; with the panel gone, nothing here would take the object, so it is
        // unloaded.
        ResourceMgr::LoadGameObjectAsync(path, [panel = Ref(this)](const std::string& from, Ref<SceneObject> object) {
            if (panel)
                panel->ReceiveLoaded(from, object);
            else
                ResourceMgr::Unload(object);
        });
        return true;
    }
    const Ref<SceneObject> object = earlier ? Templates::Copy(*earlier) : ResourceMgr::LoadGameObject(path);
    if (!object) {
        D::Error("UIBase Load SyncLoad, ResourceMgr.LoadGameObject go == null, fullResPath: " + path);
        loading_ = LoadState::FailedPermanently;
        return false;
    }
    FinishLoad(*object);
    return IsLoaded();
}

std::string UIBase::TemplatePath() const {
    const std::string own = ResourceDict::UIWndVt6Demo(assetPath());
    return ResourceMgr::Exists(own) ? own : ResourceDict::UIWndVt6(assetPath());
}

void UIBase::ReceiveLoaded(const std::string& path, Ref<SceneObject> object) {
    if (!object) {
        D::Error("The template of the panel {0} is missing: {1}", name_, path);
        loading_ = LoadState::Failed;
        return WndMgr::WithdrawIfFailed(*this);
    }
    if (Ref<SceneObject>& kept = WndMgr::LoadedObject(name_); !kept) kept = object;
    FinishLoad(*object);
    WndMgr::WithdrawIfFailed(*this);
}

void UIBase::FinishLoad(SceneObject& object) {
    // Removes the loading notice now, because a `UIBlur` in the panel captures the screen at the end of this frame.
    if (shield_) DestroyNow(shield_->Find("Notice"));
    object.SetParent(Qelt::UIMgr::UIRoot());
    SetUp(object);
    // `Discard` may have set `Broken` during `SetUp`, and that state must survive for
    // `WithdrawIfFailed` to see.
    if (loading_ == LoadState::Loading) loading_ = LoadState::Idle;
}

void UIBase::BlockPointer() {
    if (!shield_ && CoversScreen()) Scheduler::Start(BlockPointerWhileOpening(this));
}

// Runs as a task that can outlive the panel, so it takes a `Ref` by value. The local `shield`
// keeps the object reachable for the final `DestroyNow` when the panel is already gone.
Task UIBase::BlockPointerWhileOpening(Ref<UIBase> panel) {
    const Ref<SceneObject> shield = Templates::Copy(*Content::Load<SceneObject>(kShield), Qelt::UIMgr::UIRoot());
    panel->shield_ = shield;
    const Ref<Canvas> canvas = shield->GetComponent<Canvas>();
    canvas->SetCamera(Game::Config::GameInstance::UICamera());
    canvas->sortingOrder = static_cast<int>(ESortingOrder::MaxOrder);
    canvas->Fit();

    co_await Wait::Until([panel] { return !panel || !panel->IsOpening(); });
    // From the next frame on, the panel's own objects block the pointer.
    co_await Wait::EndOfFrame();
    DestroyNow(shield);
}

// Covers two phases: the wait for the blurred background, and the load of a visible panel. A panel
// hidden during its load no longer counts, which lets the shield go before the load ends.
bool UIBase::IsOpening() const { return deferral_ == Deferral::Pending || (showed_ && loading_ == LoadState::Loading); }

void UIBase::SetUp(SceneObject& object) {
    gameObject_ = object;
    // `WndMgr` makes covered full-screen panels invisible through this group, so it must exist. A
    // copied object may also bring along an alpha of 0 from a covered panel.
    if (LFullScreen()) object.GetOrAddComponent<CanvasGroup>()->SetAlpha(1);
    rect_ = object.GetComponent<UiRect>();
    canvas_ = object.GetComponent<Canvas>();
    if (canvas_) SetUpCanvas();
    // The ratio of panel size to screen size: a panel 960 wide on a screen 1920 wide gives 0.5. A
    // screen size of 0 would divide by zero, so `scale` then keeps its value.
    if (const Vector2 screen = Screen::Size(); rect_ && screen.x > 0 && screen.y > 0)
        scale = {rect_->Size().x / screen.x, rect_->Size().y / screen.y};
    if (RulesOf(PopPanelType()).mask) SetUpMask();

    object.SetActive(showed_);
    const auto load = [&] {
        OnLoad_G();
        OnLoad();
    };
    if (!Guard(load)) return Discard(object);
    if (HideOnZoom()) GameHooks::Get().map.zoomChanged.Add(Bind(this, &UIBase::OnZoomChanged));
    object.SetActive(showed_);
    if (showed_) Guard([&] { OnShown(); });
    if (DirtyFlag) Guard([&] { Refresh(); });
    UILoaded.Invoke();
}

// Undoes a set-up whose load functions failed. Events and updates that they may have turned on go
// first, while the object still exists. An adopted object belongs to the caller and is only
// deactivated. `Broken` makes `WndMgr::Open` create a new panel instead of reusing this one.
void UIBase::Discard(SceneObject& object) {
    UnregisterEvent();
    SetUpdateEnable(false);
    if (adopted_)
        object.SetActive(false);
    else
        DestroyNow(&object);
    gameObject_ = nullptr;
    rect_ = nullptr;
    canvas_ = nullptr;
    loading_ = LoadState::Broken;
}

void UIBase::SetUpCanvas() {
    canvas_->space = CanvasSpace::Screen;
    canvas_->SetCamera(Game::Config::GameInstance::UICamera());
    // `Auto` takes the next number at set-up, not at opening: after a panel with 100, this one
    // gets 101 and is drawn above it.
    canvas_->sortingOrder = SortingOrder() == ESortingOrder::Auto ? WndMgr::Order() : static_cast<int>(SortingOrder());
    canvas_->Fit();
}

void UIBase::SetUpMask() {
    // The object may be a copy of another panel's object, including that panel's mask. Remove the copied mask.
    DestroyNow(gameObject_->Find(kMaskName));
    const Ref<SceneObject> mask = SceneObject::Create(kMaskName, gameObject_);
    mask->SetLayer(gameObject_->Layer());
    const auto layer = mask->AddComponent<Qelt::UI::QeltUIMaskLayer>();

    const PanelRules rules = RulesOf(PopPanelType());
    if (rules.blocksClicks) layer->SetBlockClick(true);
    layer->BlockDrag = rules.blocksDrags;
    if (rules.clickHides) AddListener(Qelt::EventTriggerType::Click, mask, Bind(this, &UIBase::OnMaskClicked));
    if (rules.dragHides) AddListener(Qelt::EventTriggerType::Drag, mask, Bind(this, &UIBase::OnMaskDragged));
}

void UIBase::OnMaskClicked(Ref<SceneObject>, const PointerEvent& event) {
    if (!event.dragging) OnMaskTouched();
}

void UIBase::OnMaskDragged(Ref<SceneObject>, const PointerEvent&) { OnMaskTouched(); }

// Passes this panel only as the owner of the mask; the panel that gets hidden is the top of the
// stack.
void UIBase::OnMaskTouched() { WndMgr::HideTopByMask(*this); }

void UIBase::OnZoomChanged(float /*zoom*/) {
    if (HideOnZoom()) WndMgr::Hide();
}

}  // namespace UI
