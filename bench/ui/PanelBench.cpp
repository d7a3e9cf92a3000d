/*
 * Times how long a panel takes to close and open again once its objects exist. The setup builds
 * the catalogue once and passes it to the first `Show` in a `UIData`; the loop then hides and
 * shows the same panel, prepares the frame and draws the canvas into one draw list. Cleanup hides
 * the panels before it destroys the catalogue and the camera.
 */
#include <benchmark/benchmark.h>

#include "engine/bundles/BuiltInBundle.h"
#include "engine/graphics/pipeline/Batch.h"
#include "engine/ui/UiFrame.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/panels/WndMgr.h"

namespace {

constexpr int kButtons = 50;

class Catalogue final : public UI::UIBase {
public:
    Catalogue() : UIBase(UI::EPopPanelType::PopUp) {}

private:
    std::string assetPath() const override { return ""; }
};

/// A hundred objects: images with one label each.
Ref<SceneObject> BuildCatalogue() {
    const Ref<SceneObject> root = SceneObject::Create("Catalogue");
    root->AddComponent<Canvas>();
    for (int index = 0; index < kButtons; ++index) {
        const Ref<Image> button = SceneObject::Create("Button", root)->AddComponent<Image>();
        button->GetRect().SetSizeDifference({300, 24});
        // Centres the column around zero: index 0 gives -25 * 25 = -625 and index 49 gives 24 * 25
        // = 600. A step of 25 leaves a gap of 1 between buttons that are 24 high.
        button->GetRect().SetAnchoredPosition({0, static_cast<float>(index - kButtons / 2) * 25});
        const Ref<Text> label = SceneObject::Create("Label", button->Owner())->AddComponent<Text>();
        label->GetRect().StretchOverParent();
        label->SetText("Soldier number " + std::to_string(index));
    }
    return root;
}

/// Closes and shows a panel, up to the draw list for the graphics card. Should take less than 2 ms.
void OpenCachedPanel(benchmark::State& state) {
    if (const Status opened = BuiltInBundle::Open(); !opened) return state.SkipWithError(opened.Error().c_str());
    const Ref<Camera> camera = SceneObject::Create("Camera")->AddComponent<Camera>();
    const auto data = std::make_shared<UI::UIData>();
    data->gameObject = BuildCatalogue();
    const Ref<Catalogue> panel = UI::WndMgr::Show<Catalogue>(data);
    DrawList frame;
    for (auto _ : state) {
        UI::WndMgr::Hide<Catalogue>();
        UI::WndMgr::Show<Catalogue>();
        UiFrame::Prepare();
        // Without this, the vertices of earlier rounds would stay in the list, and the counter
        // below would grow with the number of rounds.
        frame.Clear();
        panel->canvas()->Draw(*camera, frame);
    }
    state.counters["vertices"] = static_cast<double>(frame.Vertices().size());
    UI::WndMgr::HideAll();
    DestroyNow(data->gameObject);
    DestroyNow(&camera->Owner());
}
BENCHMARK(OpenCachedPanel)->Unit(benchmark::kMicrosecond);

}  // namespace
