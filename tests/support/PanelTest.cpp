/*
 * Builds the UI of the game on top of the drawing setup: two cameras, the shipped bundles and the
 * managers that panels use. A component in the scene passes the engine's frames on to these
 * managers. Tests can then add templates as bundles of their own and look up objects in a panel.
 */
#include "tests/support/PanelTest.h"

#include "core/resources/bundles/Bundles.h"
#include "engine/loop/Time.h"
#include "engine/scene/Templates.h"
#include "engine/storage/Folders.h"
#include "foundation/audio/AudioMgr.h"
#include "foundation/frame/FrameUpdateMgr.h"
#include "foundation/frame/NTimer.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/TestStore.h"
#include "ui/actions/TrackMgr.h"
#include "ui/actions/UIActionMgr.h"
#include "ui/root/UIMgr.h"

namespace {

constexpr int kUiLayerMask = 1 << 5;

// Calls the managers from within the frame, so `RunFrames` and `RunUntil` drive them too.
// `FixedUpdate` also runs once per frame here, with the frame's delta.
class FramePump final : public Component {
    void EachFrame() override {
        Qelt::UIActionMgr::Update();
        Qelt::FrameUpdateMgr::RenderingUpdate(Time::Delta());
        Qelt::FrameUpdateMgr::FixedUpdate(Time::Delta());
    }
    void LateInFrame() override { Qelt::FrameUpdateMgr::LateUpdate(Time::Delta()); }
};

}  // namespace

// The main camera is copied before the UI camera is changed, so it keeps the original clear mode
// and depth.
PanelTest::PanelTest(int width, int height)
    : UiTest(width, height), mainCamera(Templates::Copy(camera->Owner())->GetComponent<Camera>()) {
    mainCamera->Owner().SetTag(std::string(Camera::kMainTag));
    mainCamera->layerMask = ~kUiLayerMask;
    camera->layerMask = kUiLayerMask;
    // Clears depth but not colour, so the picture of the main camera stays visible behind the UI.
    camera->clear = CameraClear::Depth;
    camera->depth = 1;

    OpenShippedBundles();
    EventMgr::Initialize();
    Qelt::UIActionMgr::Init();
    Qelt::TrackMgr::Init(Qelt::TrackMgr::kGameTracks);
    // The UI root brings its own pointer system, so the earlier one is removed first and the
    // pointer is then set to the new one.
    DestroyNow(&pointerSystem->Owner());
    Qelt::UIMgr::Initialize();
    pointerSystem = Qelt::UIMgr::UIRoot()->GetComponentBelow<PointerSystem>(Among::All);
    Qelt::FrameUpdateMgr::Init();
    Qelt::NTimer::Init();
    AudioMgr::Initialize("AudioRoot1");
    SceneObject::Create("Pump")->AddComponent<FramePump>();
}

void PanelTest::AddTemplate(const std::string& assetPath, const std::string& json) {
    // The size of the bundle table makes the name: with 12 bundles it is `test12`.
    const std::string bundle = "test" + std::to_string(AB::Bundles::Table().Size());
    WriteStore(store_, {{bundle, {{assetPath, json}}}});
    AB::BundleDatas manifest;
    manifest.Datas.Add(bundle, {.bundleInPack = true, .bundleName = bundle});
    manifest.Names.Add(assetPath, {.bundleName = bundle});
    ASSERT_TRUE(AB::Bundles::InitBundleManifest(manifest.ToFile()));

    const auto shipped = Folders::Data();
    // The data folder points to the test's store just while the bundle loads. Afterwards the
    // shipped bundles must be found again.
    Folders::SetData(store_.Path());
    AB::Bundles::Load(bundle);
    Folders::SetData(shipped);
}

Ref<SceneObject> PanelTest::ChildOf(Ref<UI::UIBase> panel, std::string_view path) {
    return Qelt::UIMgr::GetChildByPath(panel->gameObject(), path, /*fuzzy=*/true);
}
