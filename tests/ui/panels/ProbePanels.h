/*
 * Provides panels that write each hook call into a string, so that a test can compare the whole
 * sequence at once. Probe returns its public settings from the virtual methods that UIBase asks,
 * and ProbeOf fixes the panel kind and way of loading in the type. ProbeTest registers the
 * template that the default path refers to.
 */
#pragma once

#include "core/resources/ResourceDict.h"
#include "tests/support/PanelTest.h"

enum class Loading { AtOnce, InBackground };

/// A panel that records the calls of its hooks.
class Probe : public UI::UIBase {
public:
    using UIBase::GetChild;
    using UIBase::PendingParentPath;

    void Refresh() override { calls += "refresh "; }
    bool HidesOnMask() const override { return hidesOnMask; }
    UI::ESortingOrder SortingOrder() const override { return order; }

    std::string calls;
    // This and the settings below are read through the overrides, so set them before Initialize.
    // Another path needs a template of its own.
    std::string path = "Test/Probe";
    UI::ESortingOrder order = UI::ESortingOrder::Auto;
    bool hidesOnMask = true;
    bool topBar = false;
    bool hideOnZoom = false;

protected:
    Probe(UI::EPopPanelType kind, Loading loading) : UIBase(kind), loading_(loading) {}

    std::string assetPath() const override { return path; }
    bool SyncLoad() const override { return loading_ == Loading::AtOnce; }
    bool IsShowTopBar() const override { return topBar; }
    bool HideOnZoom() const override { return hideOnZoom; }
    void OnInit() override { calls += "init "; }
    void OnLoad_G() override { calls += "bind "; }
    void OnLoad() override { calls += "load "; }
    void OnShown() override {
        // The entry is added before the base class runs, so anything the base class calls appears
        // after "shown ".
        calls += "shown ";
        UIBase::OnShown();
    }
    void OnHidden() override { calls += "hidden "; }
    void Update(float) override { calls += "update "; }

private:
    Loading loading_;
};

// Each combination is a type with a default constructor, which lets WndMgr create and find a probe
// by its type alone.
template <UI::EPopPanelType kKind, Loading kLoading = Loading::AtOnce>
struct ProbeOf : Probe {
    ProbeOf() : Probe(kKind, kLoading) {}
};

using PlainProbe = ProbeOf<UI::EPopPanelType::PopupNoMask>;
using SlowProbe = ProbeOf<UI::EPopPanelType::PopupNoMask, Loading::InBackground>;
using PopUpProbe = ProbeOf<UI::EPopPanelType::PopUp>;
using ScreenProbe = ProbeOf<UI::EPopPanelType::FullScreen>;

/// Provides the template of the probes: a green button in the middle of the screen.
class ProbeTest : public PanelTest {
protected:
    // The middle of a 360 by 640 screen lies on the template's button, and the corner below lies
    // outside it.
    static constexpr Vector2 kMiddle{180, 320};
    static constexpr Vector2 kCorner{20, 20};

    ProbeTest() {
        AddTemplate(ResourceDict::UIWndVt6("Test/Probe"), R"({"name": "Probe", "include": "Assets/UI/Kit/Panel.prefab",
            "children": [{"name": "Root", "components": {"UiRect": {}}, "children": [{"name": "Button", "components":
                {"UiRect": {"size": [300, 300]}, "Image": {"color": "#00FF00"}, "EventTriggerListener": {}}}]}]})");
    }
};
