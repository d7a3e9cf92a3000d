#pragma once

#include "tests/support/UiTest.h"
#include "ui/panels/WndMgr.h"

/// The engine with the shipped content, both cameras, sound and a panel manager that has preloaded nothing and has no
/// background; call `UI::WndMgr::Initialize` for those. Timers, UI actions and frame callbacks run.
class PanelTest : public UiTest {
protected:
    explicit PanelTest(int width = 360, int height = 640);

    /// Makes a template loadable under its full asset path.
    void AddTemplate(const std::string& assetPath, const std::string& json);
    /// Runs frames, in which no time passes, until the panel has its object and has had its first frame.
    template <class T>
    Ref<T> Loaded(Ref<T> panel) {
        EXPECT_TRUE(RunUntil([&] { return panel->IsLoaded(); }));
        RunFrames(1);
        return panel;
    }
    /// A child by a path whose names may lie at any depth.
    static Ref<SceneObject> ChildOf(Ref<UI::UIBase> panel, std::string_view path);

    /// Sees what `AddPatch` makes, one unit a pixel; `camera` draws the panels over it.
    Ref<Camera> mainCamera;

private:
    TemporaryFolder store_;
};
