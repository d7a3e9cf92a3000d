#pragma once

#include "map/hosts/MapMgr.h"
#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"
#include "tests/support/EngineTest.h"
#include "tests/support/map/SmallWorld.h"

namespace Qelt::Map {

/// The small world on an upright screen. A case may change `model` and `assets` before it loads them. No time passes
/// within a frame, so queued work is done in one unless the case sets the budget to 0.
class MapTest : public EngineTest {
protected:
    /// How many objects of each template are shown.
    using Counts = std::map<std::string, int>;

    MapTest();
    ~MapTest() override;

    /// The assets as they are at the first call, with the model as the hosts' map file.
    void ShipAssets();
    /// Loads the world through `MapMgr`, looking at the middle from a height of 20.
    void LoadWorld();
    /// Loads only the layer of that name, which the case drives itself.
    template <class Layer>
    Layer& LoadOnly(std::string_view name) {
        LoadWithoutLayers();
        const auto layer = std::make_shared<Layer>();
        EXPECT_TRUE(layer->Load(*model.GetMapLayerData(name)));
        return *layer;
    }
    void LoadWithoutLayers();

    static Map& TheMap() { return Map::Current(); }
    /// As the camera's manager would.
    static void MoveCamera(float x, float z, float height);
    /// Runs frames of `MapMgr` and of the engine.
    void RunMapFrames(int count = 1);
    /// Gives the map and all its layers this viewport, without running their frame actions.
    static void RequestView(const Rect& viewport, float zoom = 0);
    /// Gives the map and all its layers this viewport, and runs their frame actions until the sweeps have come round.
    static void ShowView(const Rect& viewport, float zoom = 0);

    /// What is seen under the node of that layer.
    static std::vector<Ref<SceneObject>> ShownObjects(std::string_view layerName);
    static Counts Shown(std::string_view layerName);

    PlivetData model = SmallWorld::Model();
    SmallWorld::Assets assets = SmallWorld::AllAssets();

private:
    TemporaryFolder shipped_;
    bool hasShipped_ = false;
};

}  // namespace Qelt::Map
