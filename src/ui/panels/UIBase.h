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
/// The panel loads its scene object once and keeps it, inactive while hidden. If the caller passes an object in
/// `UIData::gameObject`, the panel adopts that object: it uses the object, but does not load or destroy it. Callbacks
/// bound to a destroyed panel are skipped.
class UIBase : public Object {
public:
    using PointerHandler = Qelt::UIEvent::Listener;

    /// Creates and shows a panel that `WndMgr` does not manage. The panel's name is `data->name`.
    template <std::derived_from<UIBase> T>
    static std::unique_ptr<T> Create(const UIDataPtr& data) {
        auto panel = std::make_unique<T>();
        panel->Open(data->name, data);
        return panel;
    }
    /// Destroys the panel's object, unless the panel adopted it.
    ~UIBase() override;

    /// Marks the panel as shown and calls `OnInit`. Then adopts or loads the object, if the panel has none.
    void Initialize(std::string name, UIDataPtr data);
    /// Adopts or loads the object. Returns false if the panel already has an object.
    bool Restart();
    /// Loads the template. Returns true if this call has loaded the object or has started an asynchronous load.
    bool Load();
    /// Shows the panel at once or, if its object is not loaded yet, after the load. If the object is loaded, `data`
    /// replaces `InitData` unless `data` is null. If the object is not loaded, `data` replaces `InitData` only if
    /// `Showed` was false.
    void Show(UIDataPtr data = nullptr);
    /// Hides only this panel. If `LeavesWhenHidden()` is false, a full-screen panel below stays invisible, and the
    /// blurred background stays visible.
    void Hide();
    /// Does nothing, because hidden panels are reused.
    void Destroy() {}
    virtual void Refresh() {}
    /// Attaches this panel to the child at `path` of a loaded panel. This panel must be loaded and must not have a
    /// canvas.
    void SetParent(Ref<UIBase> parent, const std::string& path);

    /// False while loading. Also false for a full-screen panel that another full-screen panel covers.
    virtual bool IsShow() const;
    /// True during a load. Stays true after a failed synchronous load, so that `Load` does not try again.
    bool IsLoading() const { return loading_ == LoadState::Loading || loading_ == LoadState::FailedPermanently; }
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
    /// If false, a click or drag on this panel's mask hides no panel, and the mask of another panel does not hide this
    /// panel.
    virtual bool HidesOnMask() const { return true; }
    /// If true, hiding the panel also removes it from the stack of `WndMgr`: the full-screen panel below reappears, and
    /// the blurred background is hidden unless another panel needs it.
    virtual bool LeavesWhenHidden() const { return false; }
    /// If true, `Show` blocks the pointer until the end of the first frame in which the panel is visible. False for
    /// toasts and other panels that only float above a screen.
    virtual bool CoversScreen() const { return true; }
    virtual ESortingOrder SortingOrder() const { return ESortingOrder::Auto; }
    int CanvasOrder() const;
    void SetCanvasOrder(int order);
    /// If true, `Update` is called in every frame, even while the panel is hidden.
    bool UpdateEnable() const { return !updateKey_.empty(); }
    void SetUpdateEnable(bool enable);

    /// Logs a warning if `target` has no `EventTriggerListener`.
    static void AddListener(Qelt::EventTriggerType type, Ref<SceneObject> target, PointerHandler handler);
    /// Removes all handlers of the type. Logs a warning if `target` has no `EventTriggerListener`.
    static void RemoveListener(Qelt::EventTriggerType type, Ref<SceneObject> target);
    /// Adds the handler to the child at `childPath` and returns the child. Logs a warning if the child has no
    /// `EventTriggerListener`.
    Ref<SceneObject> AddListener(Qelt::EventTriggerType type, std::string_view childPath, PointerHandler handler);
    Ref<SceneObject> AddClick(std::string_view childPath, Callback<> handler);
    /// Removes all handlers of the type from the child at `childPath`.
    void RemoveListener(Qelt::EventTriggerType type, std::string_view childPath);

    void RegisterEvent(TEventType type, Callback<EventArgs&> handler) { EventMgr::RegisterEvent(type, handler, this); }
    void RegisterEvent(TEventType type, Callback<> handler) { EventMgr::RegisterEvent(type, handler, this); }
    void UnregisterEvent(TEventType type) { EventMgr::UnregisterEvent(type, this); }
    void UnregisterEvent() { EventMgr::UnregisterEvent(this); }

    /// The data that was passed to `Initialize` or `Show`. May be null.
    UIDataPtr InitData;
    /// If true, `Refresh` is called after the object has been set up.
    bool DirtyFlag = false;
    /// Invoked when the object has been set up.
    CallbackList<> UILoaded;
    /// The size of the root, in canvas units, divided by the size of the screen in pixels. Calculated at the set-up,
    /// and reset to 1 by `Initialize`.
    Vector2 scale = Vector2::One();
    /// `SetParent` applies this scale to the root.
    Vector3 localScale = Vector3::One();

protected:
    explicit UIBase(EPopPanelType kind = EPopPanelType::Other) : kind_(kind) {}

    /// The path of the panel's template, such as "Shop/UIShop": relative to the game's panel folder or, if the template
    /// is not there, to the shared panel folder. If empty, no template is loaded.
    virtual std::string assetPath() const = 0;
    virtual bool SyncLoad() const { return false; }
    virtual bool IsShowTopBar() const { return false; }
    /// If true, each change of the map's zoom hides the top panel of the stack, which may be another panel. Applies as
    /// soon as this panel is loaded, even while this panel is hidden.
    virtual bool HideOnZoom() const { return false; }
    virtual bool IsUnique() const { return true; }
    virtual bool ResponseZoom() const { return false; }

    // Exceptions of the following functions are logged. If `OnLoad_G` or `OnLoad` throws, the panel counts as not
    // loaded: its object is destroyed, `OnShown` is not called, and the next `WndMgr::Show` creates a new panel.

    /// Called by `Initialize`, before the panel adopts or loads its object.
    virtual void OnInit() {}
    /// Called once when the object is set up, before `OnLoad`.
    virtual void OnLoad_G() {}
    /// Called once when the object is set up. Find children and add listeners here.
    virtual void OnLoad() {}
    /// Called when the panel is shown. An override must call the base function. Called twice at the first opening,
    /// unless the object is loaded asynchronously.
    virtual void OnShown();
    virtual void OnHidden() {}
    /// Called at a click or a drag on this panel's mask, if the rules of the panel's kind allow it (`RulesOf`). By
    /// default, hides the top panel of the stack. Does nothing if `HidesOnMask` is false for this panel or for the top
    /// panel.
    virtual void OnMaskTouched();
    virtual void Update(float /*deltaTime*/) {}
    /// Never called.
    virtual void OnFocus() {}
    /// Never called.
    virtual void OnLostFocus() {}
    /// Never called.
    virtual void OnDestroyed() {}

    template <class T>
    std::shared_ptr<T> DataAs() const {
        return std::dynamic_pointer_cast<T>(InitData);
    }
    /// Returns the child of the panel's object at `path`, or the object itself for an empty path. Returns null before
    /// the object is loaded. With `fuzzy`, each name of the path may be found at any depth.
    Ref<SceneObject> GetChild(std::string_view path, bool fuzzy = true) const;
    void ShowChild(std::string_view path, bool show);
    template <class T>
    Ref<T> GetComponent(std::string_view path) const {
        const Ref<SceneObject> child = GetChild(path);
        return child ? child->GetComponent<T>() : nullptr;
    }

    /// True from `Initialize` or `Show` to `Hide`, even while the object is loading.
    bool Showed() const { return showed_; }
    bool InitWithLoadedObj() const { return adopted_; }
    Ref<UIBase> Parent() const { return parent_; }
    /// The path that was passed to `SetParent` before the object was loaded. `UIBase` only stores this path, and does
    /// not attach the panel after the load.
    const std::string& PendingParentPath() const { return pendingParentPath_; }

    std::map<std::string, Ref<UIBase>> m_Children;

private:
    friend class WndMgr;

    /// `Pending` while the opening waits for the blurred background. `Cancelled` if the panel was hidden during that
    /// wait.
    enum class Deferral { None, Pending, Cancelled };
    /// `Failed`: an asynchronous load has failed and can be repeated. `FailedPermanently`: a synchronous load has
    /// failed. `Broken`: `OnLoad_G` or `OnLoad` threw, so some of the panel's members may not be set.
    enum class LoadState { Idle, Loading, Failed, FailedPermanently, Broken };

    void Open(std::string name, UIDataPtr data);
    /// Blocks the pointer as described at `CoversScreen`. Shows a notice if the opening takes more than a second.
    void BlockPointer();
    static Task BlockPointerWhileOpening(Ref<UIBase> panel);
    bool IsOpening() const;
    std::string TemplatePath() const;
    void ReceiveLoaded(const std::string& path, Ref<SceneObject> object);
    void FinishLoad(SceneObject& object);
    void SetUp(SceneObject& object);
    /// Called if the panel is `Broken`. Destroys the object or, if the panel adopted it, hides it.
    void Discard(SceneObject& object);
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
    bool showed_ = false;
    /// True if the panel uses the object in `InitData`. The panel does not destroy this object.
    bool adopted_ = false;
    /// The key under which `Update` is registered, or empty. Each registration needs a new key: if a key is removed and
    /// immediately added again, `FrameUpdateMgr` removes it.
    std::string updateKey_;
};

}  // namespace UI
