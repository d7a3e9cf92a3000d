#pragma once

#include "map/hosts/MapMgr.h"
#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"
#include "tests/support/EngineTest.h"
#include "tests/support/map/SmallWorld.h"

namespace Qelt::Map {

/// Loads the small world on a portrait screen. A test may change `model` and `assets` before it loads them. No time
/// passes during a frame, so all queued work is done in one frame, unless the test sets the time budget to 0.
class MapTest : public EngineTest {
protected:
    /// The number of visible objects of each template.
    using Counts = std::map<std::string, int>;

    MapTest();
    ~MapTest() override;

    /// Ships the present assets, and the model as the map file of the hosts. Only the first call has an effect.
    void ShipAssets();
    /// Loads the world through `MapMgr`. The camera looks at the centre from a height of 20.
    void LoadWorld();
    /// Loads only the layer with that name. The test must update it.
    template <class Layer>
    Layer& LoadOnly(std::string_view name) {
        LoadWithoutLayers();
        const auto layer = std::make_shared<Layer>();
        EXPECT_TRUE(layer->Load(*model.GetMapLayerData(name)));
        return *layer;
    }
    void LoadWithoutLayers();

    static Map& TheMap() { return Map::Current(); }
    /// Updates the map as `MapCameraMgr` does after a move.
    static void MoveCamera(float x, float z, float height);
    /// Updates `MapMgr` and the engine for `count` frames.
    void RunMapFrames(int count = 1);
    /// Sets the viewport of the map and updates all its layers, without running their frame actions.
    static void RequestView(const Rect& viewport, float zoom = 0);
    /// Sets the viewport of the map, updates all its layers, and runs their frame actions until all objects are
    /// updated.
    static void ShowView(const Rect& viewport, float zoom = 0);

    /// The visible objects under the node of that layer.
    static std::vector<Ref<SceneObject>> ShownObjects(std::string_view layerName);
    static Counts Shown(std::string_view layerName);

    PlivetData model = SmallWorld::Model();
    SmallWorld::Assets assets = SmallWorld::AllAssets();

private:
    TemporaryFolder shipped_;
    bool hasShipped_ = false;
};

}  // namespace Qelt::Map
