#pragma once

#include "tests/support/UiTest.h"
#include "ui/panels/WndMgr.h"

/// The engine with the shipped content, both cameras, sound and a panel manager. `UI::WndMgr::Initialize` adds the
/// preloaded panels and the background. Timers, UI actions and frame callbacks run.
class PanelTest : public UiTest {
protected:
    explicit PanelTest(int width = 360, int height = 640);

    /// Adds a template that can be loaded by its full asset path.
    void AddTemplate(const std::string& assetPath, const std::string& json);
    /// Runs frames, without advancing the clock, until the panel is loaded, and then its first frame.
    template <class T>
    Ref<T> Loaded(Ref<T> panel) {
        EXPECT_TRUE(RunUntil([&] { return panel->IsLoaded(); }));
        RunFrames(1);
        return panel;
    }
    /// Finds a child by a path. Each name may be at any depth below the previous one.
    static Ref<SceneObject> ChildOf(Ref<UI::UIBase> panel, std::string_view path);

    /// Shows the sprites of `AddPatch` at one unit per pixel. `camera` draws the panels above them.
    Ref<Camera> mainCamera;

private:
    TemporaryFolder store_;
};
