// Reads the bytes as the far levels of a small ground and shows each LOD.

#include "engine/loop/Application.h"
#include "map/kernel/Map.h"
#include "map/layers/ground/BlendTerrainLayer.h"
#include "tests/support/map/SmallWorld.h"

namespace Qelt::Map {
namespace {

// Runs once, for the static model in LookAtGround. The static folder keeps the shipped assets for
// later inputs.
PlivetData PrepareGround() {
    static const TemporaryFolder folder;
    SmallWorld::Ship(SmallWorld::AllAssets(), folder);
    return SmallWorld::Model();
}

void LookAtGround(ByteView bytes) {
    static const PlivetData model = PrepareGround();
    // The grid and the number of LODs come from the valid model, so only the contents of the far
    // levels depend on the input.
    const LayerSetup setup = LayerSetup::Of(*model.GetMapLayerData("LayerGround"));
    const Result<TerrainLODFile> farLevels =
        TerrainLODFile::Read(bytes, setup.header.grid, setup.lodConfig->lodCount());
    if (!farLevels) return;

    Map map;
    map.Load(model, {}, {});
    const auto ground = BaseObject::Create<RenderTextureBlendTerrainLayerData>(setup, *farLevels);
    BlendTerrainLayerView view(*ground, /*loadsLater=*/false);
    ground->ReportTo(view);
    // The zooms go up and down and skip levels. The viewport follows them: zoom 0.5 gives {25,
    // -20, 100, 300} and zoom 3 gives {150, -20, 600, 300}.
    for (const float zoom : {0.5f, 2.5f, 1.5f, 0.5f, 3.0f})
        ground->UpdateViewport({zoom * 50, -20, 200 * zoom, 300}, zoom);
    // The view was built on the ground, so it is shut down before the ground is destroyed.
    view.OnDestroy();
    map.DestroyObject(ground.get());
}

}  // namespace
}  // namespace Qelt::Map

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Qelt::Map::LookAtGround({data, size});
    Application::RunFrame();
    return 0;
}
