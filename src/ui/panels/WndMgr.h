#pragma once

#include "ui/panels/UIBase.h"

namespace UI {

/// Opens panels by type and applies the rules of their kinds (`EPopPanelType`). Main thread only. Hiding a
/// panel does not destroy the panel. Only `Initialize` destroys panels. If the name of a panel is empty, most function
/// templates use the name of the type `T`.
///
/// The stack contains the names of opened panels in the order of their opening. `Show` adds the panel's name, unless
/// `Get` already finds a panel of this name. `Pop`, `HideAll` and a failed load remove names. Hiding a panel removes
/// its name only if `LeavesWhenHidden()` is true for the panel.
class WndMgr {
public:
    /// Requires the UI root, the event bus and the bundles. If the blurred background is missing, logs an error and
    /// opens panels without it.
    static void Initialize();

    /// The returned panel may still be loading or waiting for the blurred background. `data` is ignored if the panel is
    /// already visible or still being opened. Returns null if a panel of another type has this name.
    template <std::derived_from<UIBase> T>
    static Ref<T> Show(const std::string& name, UIDataPtr data = nullptr) {
        return Open(Name<T>(name), Make<T>, std::move(data)).template As<T>();
    }
    template <std::derived_from<UIBase> T>
    static Ref<T> Show(UIDataPtr data = nullptr) {
        return Show<T>("", std::move(data));
    }
    /// Does nothing: a panel can only be opened by its static type.
    static void Show(const std::type_info& /*type*/, const UIDataPtr& /*args*/) {}

    /// Hides the panel. If `LeavesWhenHidden()` is false, the panel's name stays on the stack. The full-screen panel
    /// below then stays invisible, and the blurred background stays visible.
    template <std::derived_from<UIBase> T>
    static Ref<T> Hide(const std::string& name = "") {
        const Ref<T> panel = Get<T>(name);
        if (panel) Close(*panel, Name<T>(name));
        return panel;
    }
    /// Hides the panel with this name, or the top panel of the stack if the name is empty. Returns false if the stack
    /// is empty or the name is unknown.
    static bool Hide(const std::string& name = "");
    /// Closes the top panel and removes it from the stack, so that the full-screen panel below reappears.
    static bool Pop();
    /// Hides all opened panels and clears the stack. Does nothing if the stack is empty.
    static void HideAll();

    /// Returns the opened panel with this name, or null. The panel may be hidden. However, a panel that was
    /// hidden by `HideAll` is not found, nor is a hidden panel whose `LeavesWhenHidden()` is true.
    template <std::derived_from<UIBase> T = UIBase>
    static Ref<T> Get(const std::string& name = "") {
        return FindOpened(Name<T>(name)).template As<T>();
    }
    static bool HasUIShowed();
    /// The names on the stack, from the bottom to the top.
    static const std::vector<std::string>& Stack();

    /// Opens a panel as a proxy. A proxy is not on the stack, hides no other panel and has no blurred background.
    /// Always creates a new panel and removes an older proxy of the same name.
    template <std::derived_from<UIBase> T>
    static Ref<T> AddProxy(const std::string& name = "", UIDataPtr data = nullptr) {
        return OpenProxy(Name<T>(name), Make<T>, std::move(data)).template As<T>();
    }
    static bool RemoveProxy(const std::string& name);
    /// Returns the panel that `AddProxy` opened under this name, or null. An empty name does not mean the name of the
    /// type here.
    template <std::derived_from<UIBase> T>
    static Ref<T> GetProxy(const std::string& name) {
        return FindProxy(name).template As<T>();
    }

    template <class T>
    static std::string Name(const std::string& name = "") {
        return name.empty() ? ShortTypeName(typeid(T)) : name;
    }
    /// Returns the next canvas order, counting from 100.
    static int Order();

    /// Opens the panel and hides it at once. Its name stays on the stack if `LeavesWhenHidden()` is false.
    template <std::derived_from<UIBase> T>
    static void PreLoad() {
        if (const Ref<UIBase> panel = Show<T>()) panel->Hide();
    }
    static void PreLoadUI();
    /// Returns true if the panel is loaded. If its last load has failed, first starts to load the panel again. Only
    /// for panels without a blurred background that stay on the stack when they are hidden.
    template <std::derived_from<UIBase> T>
    static bool EnsureLoaded() {
        if (!Get<T>()) PreLoad<T>();
        const Ref<T> panel = Get<T>();
        return panel && panel->IsLoaded();
    }

    /// Shows or hides the background, and then calls `onToggle`. If there is no background, calls `onToggle` at once.
    static void ToggleCommonBluredBackground(bool show, bool reblur = false, Callback<> onToggle = nullptr);
    static bool IsShowCommonBluredBackground();
    static Ref<SceneObject> GetCommonBluredBackgroundObj();

    /// Makes the events `WndShowGlobalMask` and `WndHideGlobalMask` show and hide the global screen mask.
    static void RegisterEvent();
    static void UnRegisterEvent();
    static void ShowGLobalMask();
    static void HideGLobalMask();

private:
    friend class UIBase;

    using Maker = std::unique_ptr<UIBase> (*)();

    template <class T>
    static std::unique_ptr<UIBase> Make() {
        return std::make_unique<T>();
    }

    static Ref<UIBase> Open(const std::string& name, Maker make, UIDataPtr data);
    static void OpenOverBackground(UIBase& panel, const std::string& name, UIDataPtr data);
    static void ShowAgain(UIBase& panel, const std::string& name, UIDataPtr data);
    static Ref<UIBase> OpenProxy(const std::string& name, Maker make, UIDataPtr data);
    static void Close(UIBase& panel, const std::string& name);
    static Ref<UIBase> FindOpened(const std::string& name);
    static Ref<UIBase> FindProxy(const std::string& name);

    /// Removes the panel from any position of the stack. Shows the full-screen panel that it covered, and hides the
    /// blurred background if no other panel needs it.
    static void RemoveFromStack(UIBase& panel);
    /// If the panel's template could not be loaded, removes the panel from the stack and hides it.
    static void WithdrawIfFailed(UIBase& panel);
    static void HideTopByMask(const UIBase& maskOwner);
    /// The object that was loaded asynchronously for a panel of this name. A new panel of this name copies the object
    /// instead of loading the template again. Null before the first load and after `Close`.
    static Ref<SceneObject>& LoadedObject(const std::string& name);
};

}  // namespace UI
