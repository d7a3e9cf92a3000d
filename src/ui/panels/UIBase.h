#pragma once

#include <map>

#include "engine/scene/SceneObject.h"
#include "net/events/EventMgr.h"
#include "ui/input/UIEvent.h"
#include "ui/panels/EPopPanelType.h"
#include "ui/panels/ESortingOrder.h"
#include "ui/panels/UIData.h"

class Canvas;
class Task;
class UiRect;

namespace UI {

using UILoadedEvent = Callback<>;

/// A panel: one template and one small class, opened by `WndMgr::Show<UIAbout>()`.
///
///     class UIAbout final : public UIBase {
///     public:
///         UIAbout() : UIBase(EPopPanelType::PopUp) {}
///
///     private:
///         std::string assetPath() const override { return "Settings/UIAbout"; }
///         void OnLoad() override { AddClick("Root/Close", Bind(this, &UIAbout::Hide)); }
///     };
///
/// It loads its object once and keeps it, inactive while hidden. What was bound to a panel is skipped after its end.
class UIBase : public Object {
public:
    using PointerHandler = Qelt::UIEvent::Listener;

    /// A panel that no manager knows, initialized under the data's name and shown.
    template <std::derived_from<UIBase> T>
    static std::unique_ptr<T> Create(const UIDataPtr& data) {
        auto panel = std::make_unique<T>();
        panel->Open(data->name, data);
        return panel;
    }
    /// Takes its object along, unless that was adopted.
    ~UIBase() override;

    /// Marks the panel as shown, calls `OnInit` and gets the object.
    void Initialize(std::string name, UIDataPtr data);
    /// Adopts or loads the object; false when there is one already.
    bool Restart();
    /// False when there is an object, no path or a load under way, and when a synchronous load fails.
    bool Load();
    /// While the object is missing this only marks the panel. `data` is dropped if it was marked already.
    void Show(UIDataPtr data = nullptr);
    /// Runs none of the manager's closing rules, unless the panel `LeavesWhenHidden`.
    void Hide();
    /// Does nothing: a closed panel is kept for its next opening.
    void Destroy() {}
    virtual void Refresh() {}
    /// Puts a panel without a canvas into a loaded one, below the child at `path`.
    void SetParent(Ref<UIBase> parent, const std::string& path);

    /// False while loading, and while covered by a full-screen panel.
    virtual bool IsShow() const;
    /// Also after a synchronous load has failed, which is not tried again.
    bool IsLoading() const { return loading_ == LoadState::UnderWay || loading_ == LoadState::FailedForGood; }
    bool IsLoaded() const { return static_cast<bool>(gameObject_); }
    bool IsDestroyed() const { return !IsAlive(); }

    const std::string& Name() const { return name_; }
    std::string UIPath() const { return assetPath(); }
    Ref<SceneObject> gameObject() const { return gameObject_; }
    Ref<UiRect> rectTransform() const { return rect_; }
    Ref<Canvas> canvas() const { return canvas_; }
    Ref<Object> uITopResource() const { return topBar_; }

    virtual EPopPanelType PopPanelType() const { return kind_; }
    void SetPopPanelType(EPopPanelType kind) { kind_ = kind; }
    virtual bool LFullScreen() const { return RulesOf(PopPanelType()).fullScreen; }
    virtual bool IsPopBubbleType() const { return false; }
    /// False for a panel that must be answered: its mask then closes nothing, and no mask closes it.
    virtual bool HidesOnMask() const { return true; }
    /// True for a panel that the manager forgets whenever it is hidden: what it covered comes back, the background goes
    /// with the last one that needs it, and its next showing is an opening like the first.
    virtual bool LeavesWhenHidden() const { return false; }
    /// False for what only floats over the screen below, which then answers all the while. Otherwise nothing below
    /// answers the pointer from the showing on, though the template may still be loading.
    virtual bool CoversScreen() const { return true; }
    virtual ESortingOrder SortingOrder() const { return ESortingOrder::Auto; }
    int CanvasOrder() const;
    void SetCanvasOrder(int order);
    /// Whether `Update` is called in every frame, shown or not.
    bool UpdateEnable() const { return !updateKey_.empty(); }
    void SetUpdateEnable(bool enable);

    /// An object without an `EventTriggerListener` is warned of.
    static void AddListener(Qelt::EventTriggerType type, Ref<SceneObject> target, PointerHandler handler);
    /// Removes all handlers of the type. An object without an `EventTriggerListener` is warned of.
    static void RemoveListener(Qelt::EventTriggerType type, Ref<SceneObject> target);
    /// Finds the child as `GetComponent` does, and gives it back.
    Ref<SceneObject> AddListener(Qelt::EventTriggerType type, std::string_view childPath, PointerHandler handler);
    /// Finds the child as `GetComponent` does, and gives it back.
    Ref<SceneObject> AddClick(std::string_view childPath, Callback<> handler);
    /// Finds the child as `GetComponent` does, and removes all handlers of the type.
    void RemoveListener(Qelt::EventTriggerType type, std::string_view childPath);

    void RegisterEvent(TEventType type, Callback<EventArgs&> handler) { EventMgr::RegisterEvent(type, handler, this); }
    void RegisterEvent(TEventType type, Callback<> handler) { EventMgr::RegisterEvent(type, handler, this); }
    void UnregisterEvent(TEventType type) { EventMgr::UnregisterEvent(type, this); }
    void UnregisterEvent() { EventMgr::UnregisterEvent(this); }

    /// The data of the last opening; may be null.
    UIDataPtr InitData;
    /// When set at the end of the set-up, `Refresh` is called.
    bool DirtyFlag = false;
    /// The last step of the set-up.
    CallbackList<> UILoaded;
    /// Units of the root to one screen pixel, at the set-up.
    Vector2 scale = Vector2::One();
    /// What `SetParent` gives the root.
    Vector3 localScale = Vector3::One();

protected:
    explicit UIBase(EPopPanelType kind = EPopPanelType::Other) : kind_(kind) {}

    /// Below the game's panel folder, or else the shared one: "Shop/UIShop". Empty loads nothing.
    virtual std::string assetPath() const = 0;
    virtual bool SyncLoad() const { return false; }
    virtual bool IsShowTopBar() const { return false; }
    /// Whether a change of the map's zoom closes the top panel of the stack, from this panel's set-up on.
    virtual bool HideOnZoom() const { return false; }
    virtual bool IsUnique() const { return true; }
    virtual bool ResponseZoom() const { return false; }

    /// Called before anything is loaded.
    virtual void OnInit() {}
    /// Called once, when the object is there, before `OnLoad`.
    virtual void OnLoad_G() {}
    /// Called once, when the object is there: the place to find children and add listeners.
    virtual void OnLoad() {}
    /// An override calls this one. It comes twice at the first opening of a panel that gets its object at once.
    virtual void OnShown();
    virtual void OnHidden() {}
    /// Called at a tap or drag on a mask that closes. Unless overridden it hides the top of the stack.
    virtual void OnMaskTouched();
    virtual void Update(float /*deltaTime*/) {}
    /// For panels to call themselves; the manager never does.
    virtual void OnFocus() {}
    /// For panels to call themselves; the manager never does.
    virtual void OnLostFocus() {}
    /// For panels to call themselves; the manager never does.
    virtual void OnDestroyed() {}

    /// `InitData` if it is a `T`, else null.
    template <class T>
    std::shared_ptr<T> DataAs() const {
        return std::dynamic_pointer_cast<T>(InitData);
    }
    /// The root for an empty path; nothing before the load. With `fuzzy`, each name may lie at any depth.
    Ref<SceneObject> GetChild(std::string_view path, bool fuzzy = true) const;
    void ShowChild(std::string_view path, bool show);
    /// Empty when the child or its component is missing.
    template <class T>
    Ref<T> GetComponent(std::string_view path) const {
        const Ref<SceneObject> child = GetChild(path);
        return child ? child->GetComponent<T>() : nullptr;
    }

    /// Meant to be visible, loaded or not.
    bool Showed() const { return showed_; }
    bool InitWithLoadedObj() const { return adopted_; }
    Ref<UIBase> Parent() const { return parent_; }
    /// The path of a `SetParent` that came before the load. Nothing attaches the panel later.
    const std::string& PendingParentPath() const { return pendingParentPath_; }

    std::map<std::string, Ref<UIBase>> m_Children;

private:
    friend class WndMgr;

    /// An opening that waits for the blurred background is `Due`; hiding the panel meanwhile calls it off.
    enum class Deferral { None, Due, CalledOff };
    /// How far the load of the panel's own object is. `Failed` may be tried again; `FailedForGood` is a synchronous
    /// load's failure.
    enum class LoadState { Idle, UnderWay, Failed, FailedForGood };

    void Open(std::string name, UIDataPtr data);
    /// Blocks the pointer until the end of the panel's first frame. A notice appears if loading takes over a second.
    void RaiseShield();
    static Task KeepShield(Ref<UIBase> panel);
    bool IsOpening() const;
    std::string TemplatePath() const;
    void ReceiveLoaded(const std::string& path, Ref<SceneObject> object);
    void FinishLoad(SceneObject& object);
    void SetUp(SceneObject& object);
    void SetUpCanvas();
    void SetUpMask();
    void OnMaskClicked(Ref<SceneObject> mask, const PointerEvent& event);
    void OnMaskDragged(Ref<SceneObject> mask, const PointerEvent& event);
    void OnZoomChanged(float zoom);

    EPopPanelType kind_;
    std::string name_;
    Ref<SceneObject> gameObject_;
    Ref<UiRect> rect_;
    Ref<Canvas> canvas_;
    Ref<Object> topBar_;
    Ref<UIBase> parent_;
    std::string pendingParentPath_;
    Deferral deferral_ = Deferral::None;
    LoadState loading_ = LoadState::Idle;
    Ref<SceneObject> shield_;
    // These depend neither on each other nor on the states above.
    bool showed_ = false;
    /// The object came with the opening's data, and belongs to whoever gave it.
    bool adopted_ = false;
    /// What `Update` is registered under, empty while it is off. Each time another, since a key that leaves and comes
    /// back within a frame is absent.
    std::string updateKey_;
};

}  // namespace UI
