#pragma once

#include "ui/panels/UIBase.h"

namespace UI {

/// Opens panels by type, keeps them by name for the rest of the run, and applies the rules of their kinds. An empty
/// name stands for the name of the type.
///
/// The stack lists names in the order of their first opening. Showing a panel again does not move it, hiding leaves it
/// there, and only `Pop` and `HideAll` take names off. Main thread only.
class WndMgr {
public:
    /// Needs the UI root, the event bus and the bundles. Without its shared background the manager still works.
    static void Initialize();

    /// The panel may still be loading, or waiting for the blurred background. One that is showing, loading or waiting
    /// keeps its data. Empty when the name belongs to a panel of another type.
    template <std::derived_from<UIBase> T>
    static Ref<T> Show(const std::string& name, UIDataPtr data = nullptr) {
        return Open(Name<T>(name), Make<T>, std::move(data)).template As<T>();
    }
    template <std::derived_from<UIBase> T>
    static Ref<T> Show(UIDataPtr data = nullptr) {
        return Show<T>("", std::move(data));
    }
    /// Does nothing: a panel's type must be known where it is opened.
    static void Show(const std::type_info& /*type*/, const UIDataPtr& /*args*/) {}

    /// As the name stays on the stack, the full-screen panel below stays invisible and the background stays too.
    template <std::derived_from<UIBase> T>
    static Ref<T> Hide(const std::string& name = "") {
        const Ref<T> panel = Get<T>(name);
        if (panel) Close(*panel, Name<T>(name));
        return panel;
    }
    /// An empty name is the top of the stack. False when the stack is empty or the name unknown.
    static bool Hide(const std::string& name = "");
    /// Closes the top panel and takes it off the stack, which brings back the full-screen panel below.
    static bool Pop();
    /// Hides and forgets all that was opened; nothing while the stack is empty.
    static void HideAll();

    /// Hidden panels are found too.
    template <std::derived_from<UIBase> T = UIBase>
    static Ref<T> Get(const std::string& name = "") {
        return FindOpened(Name<T>(name)).template As<T>();
    }
    static bool HasUIShowed();
    /// From the bottom up.
    static const std::vector<std::string>& Stack();

    /// A proxy stands outside the stack and its rules. Each call makes a new one, in place of any of that name.
    template <std::derived_from<UIBase> T>
    static Ref<T> AddProxy(const std::string& name = "", UIDataPtr data = nullptr) {
        return OpenProxy(Name<T>(name), Make<T>, std::move(data)).template As<T>();
    }
    static bool RemoveProxy(const std::string& name);
    /// By exactly this name.
    template <std::derived_from<UIBase> T>
    static Ref<T> GetProxy(const std::string& name) {
        return FindProxy(name).template As<T>();
    }

    template <class T>
    static std::string Name(const std::string& name = "") {
        return name.empty() ? ShortTypeName(typeid(T)) : name;
    }
    /// Hands out the next canvas order: 100, 101 and so on, each once.
    static int Order();

    /// Opens the panel and hides it at once; it stays on the stack.
    template <std::derived_from<UIBase> T>
    static void PreLoad() {
        if (const Ref<UIBase> panel = Show<T>()) panel->Hide();
    }
    static void PreLoadUI();

    /// `onToggle` comes when the background is on screen or gone; without a background, at once.
    static void ToggleCommonBluredBackground(bool show, bool reblur = false, Callback<> onToggle = nullptr);
    static bool IsShowCommonBluredBackground();
    static Ref<SceneObject> GetCommonBluredBackgroundObj();

    /// Lets the events `WndShowGlobalMask` and `WndHideGlobalMask` work the global screen mask.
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

    /// Takes an opened panel off the stack, wherever it stands, and brings back what it covered.
    static void Withdraw(UIBase& panel);
    /// Takes a panel whose template is missing off the stack, and hides it.
    static void WithdrawIfFailed(UIBase& panel);
    static void HideTopByMask(const UIBase& maskOwner);
    /// What an asynchronous load gave to a panel of this name. Further panels of the name copy it.
    static Ref<SceneObject>& LoadedObject(const std::string& name);
};

}  // namespace UI
