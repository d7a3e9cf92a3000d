// The shipped world map with a test clock. A separate program, because a process has one map and one camera.

#include <benchmark/benchmark.h>

#include <ctime>
#include <random>

#include "base/Immortal.h"
#include "developer/overlay/DebugSceneStart.h"
#include "engine/device/ProcessMemory.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/assets/Mesh.h"
#include "engine/graphics/pipeline/Batch.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "map/camera/MapCameraMgr.h"
#include "map/geometry/Intersections.h"
#include "map/hosts/MapHost.h"
#include "map/hosts/MapMgr.h"
#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"
#include "map/layers/dynamic/DynamicObjectLayer.h"
#include "map/navigation/NavigationMgr.h"
#include "map/obstacles/MapGlobalObstacleManager.h"
#include "tests/support/EngineTest.h"
#include "tests/support/ShippedBundles.h"
#include "tools/map/WorldPlaces.h"

namespace Qelt::Map {
namespace {

// A double, so that dividing a byte count by it keeps the fraction.
constexpr double kMiB = 1 << 20;

/// Runs the scene "WorldMap", and records the processor time of each frame and the largest number of draw calls.
class Flier final : public EngineTest {
public:
    Flier() {
        ProcessMemory::PrepareHeap();
        LoadShippedBundles();
        Screen::SetNativeSize(720, 1280);
    }

    std::vector<double> milliseconds;
    size_t mostDrawCalls = 0;

    void TakeOff() {
        // The host is built by the first call only. Later calls find it in place and just run the
        // frames below.
        if (!std::exchange(hasHost_, true))
            Build(R"({"name": "Host", "components": {"MapOffline": {}, "WorldMap": {}}})");
        Frames(60);
    }

    /// Runs frames with everything up to the rasterizing.
    void Frames(int count) {
        while (count-- > 0) {
            const std::clock_t began = std::clock();
            RunFrame();
            batch_.Clear();
            batch_.AddEnabledCameras();
            // The factor is a double, so the division keeps fractions of a millisecond. With a
            // million ticks per second, 2500 ticks give 2.5.
            milliseconds.push_back(1000.0 * (std::clock() - began) / CLOCKS_PER_SEC);
            mostDrawCalls = std::max(mostDrawCalls, batch_.List().Runs().size());
        }
    }

    /// Returns the mean processor time of a frame in milliseconds, including the rasterizing on all threads.
    double PaintedFrames(int count) {
        Graphics::SetDrawingEachFrame(true);
        const std::clock_t began = std::clock();
        for (int frame = 0; frame < count; ++frame) {
            // Requests a new picture for each frame, so that a scene at rest is painted as well.
            Graphics::Invalidate();
            RunFrame();
        }
        Graphics::SetDrawingEachFrame(false);
        return 1000.0 * (std::clock() - began) / CLOCKS_PER_SEC / count;
    }

    /// Repeats `legs` times: turns the wheel by `notches` and drags across the screen, alternately in both directions.
    void Fly(int legs, float notches) {
        // The sign flips after each leg, but only for the drag. The wheel turns the same way in
        // all legs, so the height keeps changing in one direction. A leg takes 8 + 22 = 30 frames.
        for (float way = 1; legs-- > 0; way = -way) {
            Input::Post(WheelInput{{0, notches}});
            Frames(8);
            for (int step = 0; step <= 21; ++step) {
                using enum PointerInput::Action;
                // The drag passes near the middle of the 720x1280 screen and stays inside it. With
                // `way` at 1 it is pressed at (160, 340) and released at (580, 970). With -1 it
                // goes from (560, 940) to (140, 310).
                Input::Post(PointerInput{step == 0    ? Press
                                         : step == 21 ? Release
                                                      : Move,
                                         Vector2{360, 640} + Vector2{20, 30} * (way * (step - 10))});
                Frames(1);
            }
        }
    }

    void Report(benchmark::State& state) {
        // Sorting loses the order of the frames, but puts the median in the middle and the worst
        // at the end. At least one frame must have been recorded since the last clearing.
        std::ranges::sort(milliseconds);
        state.counters["medianMs"] = milliseconds[milliseconds.size() / 2];
        state.counters["worstMs"] = milliseconds.back();
        state.counters["drawCalls"] = mostDrawCalls;
    }

private:
    void TestBody() override {}

    bool hasHost_ = false;
    Batch batch_;
};

Immortal<Flier> gFlier;

// Discards the records of the take-off and of earlier benchmarks, so that a report covers only the
// caller's own frames.
Flier& FlierAfterTakeOff() {
    Flier& flier = *gFlier;
    flier.TakeOff();
    flier.milliseconds.clear();
    flier.mostDrawCalls = 0;
    return flier;
}

void LoadingTheWorld(benchmark::State& state) {
    *gFlier;
    const size_t before = ProcessMemory::Measure().heapUsed;
    MapMgr::Init();
    for (auto _ : state) MapMgr::LoadMap(MapHost::kMapFile, 0, 0);
    state.counters["MiB"] = (ProcessMemory::Measure().heapUsed - before) / kMiB;
}
BENCHMARK(LoadingTheWorld)->Iterations(1)->Unit(benchmark::kMillisecond);

void FlightThroughAllHeights(benchmark::State& state) {
    Flier& flier = FlierAfterTakeOff();
    for (auto _ : state) {
        flier.Fly(26, -3);
        // Read between the two flights, because the first one raises the camera and the second
        // brings it down again.
        state.counters["topHeight"] = Map::Current().GetCameraHeight();
        flier.Fly(26, 3);
    }
    flier.Report(state);
}
BENCHMARK(FlightThroughAllHeights)->Iterations(1)->Unit(benchmark::kMillisecond);

// The coordinates are those of the point on the ground in the view, not of the camera, whose
// position is calculated from them and the height.
void LookAt(float x, float z, float height) {
    MapCameraMgr::MoveCameraToTargetInstantly(MapMgr::CalculateCameraPositionFromLookAtPosition(x, z, height), {});
}

/// Measures a frame in a forest, just below the height at which groves replace the trees.
void FrameAtRest(benchmark::State& state) {
    Flier& flier = FlierAfterTakeOff();
    LookAt(5000, 4700, 58);
    // Lets the view settle after the jump, outside the timing.
    flier.Frames(30);
    for (auto _ : state) flier.Frames(1);
}
BENCHMARK(FrameAtRest)->Iterations(500)->Unit(benchmark::kMillisecond);

/// Draws frames at the player's city, alternately with the overlay open and closed.
void OverlayOverTheMap(benchmark::State& state) {
    Flier& flier = FlierAfterTakeOff();
    const Vector3 home = WorldPlaces::Load().cities.at(0).position;
    LookAt(home.x, home.z, static_cast<float>(state.range()));
    flier.Frames(30);
    const Ref<Camera> uiCamera = SceneObject::Create("UICamera")->AddComponent<Camera>();
    uiCamera->Owner().SetTag(std::string(Camera::kUiTag));
    uiCamera->orthographic = true;
    // The complement of the map camera's mask, so that no layer is drawn by both cameras.
    uiCamera->layerMask = ~MapMgr::MapCamera()->layerMask;
    // Only the depth is cleared, so the picture of the map remains under the overlay.
    uiCamera->clear = CameraClear::Depth;
    uiCamera->depth = 1;

    std::array<std::vector<double>, 2> openAndClosed;
    for (auto _ : state) {
        // Each `LoadUI` call switches the overlay, so the first list gets the open turns and the
        // second the closed ones. This relies on the overlay being closed at the start, and two
        // calls per pass leave it closed again. Alternating also spreads slow changes of the
        // machine's speed over both lists.
        for (std::vector<double>& turns : openAndClosed) {
            TechArtTool::DebugSceneStart::LoadUI();
            turns.push_back(flier.PaintedFrames(5));
        }
    }
    for (std::vector<double>& turns : openAndClosed) std::ranges::sort(turns);
    // Each list has one entry per pass, so with 60 passes this is entry 30 of the sorted times.
    state.counters["openMs"] = openAndClosed[0][state.iterations() / 2];
    state.counters["closedMs"] = openAndClosed[1][state.iterations() / 2];
    // The benchmark runs once for each height, and a camera left behind would draw in the next run
    // too.
    DestroyNow(&uiCamera->Owner());
}
BENCHMARK(OverlayOverTheMap)->Arg(15)->Arg(58)->Iterations(60)->Unit(benchmark::kMillisecond);

/// Reports how much the heap grows in the second five crossings. Growth means a leak.
void TenCrossings(benchmark::State& state) {
    Flier& flier = FlierAfterTakeOff();
    const auto heapAfterFive = [&] {
        for (int step = 0; step < 5 * 700; ++step) {
            // A crossing has 700 steps of 9 units, from x = 400 to 6691, and each crossing lies
            // 200 further along z. Step 1401, for example, is the second step of the third
            // crossing, at (409, 3400).
            LookAt(400 + step % 700 * 9, 3000 + step / 700 * 200, 50);
            flier.Frames(1);
            // Keeps the flier's own records from growing and being mistaken for growth of the map.
            flier.milliseconds.clear();
        }
        return ProcessMemory::Measure().heapUsed / kMiB;
    };
    for (auto _ : state) {
        // The first five crossings fill whatever is kept for reuse, so only growth after them is
        // reported.
        const double first = heapAfterFive();
        state.counters["moreMiB"] = heapAfterFive() - first;
    }
}
BENCHMARK(TenCrossings)->Iterations(1)->Unit(benchmark::kMillisecond);

/// Ten minutes of marches and flights that start at the player's city. Reports how much the heap grows in the second
/// five minutes.
void TenMinutesOfMarches(benchmark::State& state) {
    Flier& flier = FlierAfterTakeOff();
    const Vector3 home = WorldPlaces::Load().cities.at(0).position;
    const auto heapAfterFive = [&] {
        for (int flight = 0; flight < 10; ++flight) {
            LookAt(home.x, home.z, 15);
            // A flight has 240 frames here and 2 x 26 x 30 = 1560 in the two calls below. Ten
            // flights make 18,000 frames, which is five minutes at 60 frames per second.
            flier.Frames(240);
            flier.Fly(26, -3);
            flier.Fly(26, 3);
            flier.milliseconds.clear();
        }
        return ProcessMemory::Measure().heapUsed / kMiB;
    };
    for (auto _ : state) {
        const double first = heapAfterFive();
        state.counters["moreMiB"] = heapAfterFive() - first;
    }
}
BENCHMARK(TenMinutesOfMarches)->Iterations(1)->Unit(benchmark::kMillisecond);

/// Adds a row of figures to the dynamic layer during its lifetime.
class Crowd {
public:
    Crowd(int64_t count, Vector3 first, Vector3 step) {
        Map& map = Map::Current();
        // All figures share one model template, so the crowd adds entities but not templates.
        const int look = map.GetOrCreateModelTemplate(map.nextCustomObjectID(), MapOffline::kEntityTemplate)->id();
        for (int number = 0; number < count; ++number) {
            entities_.push_back(std::make_shared<DynamicEntity>(map.nextCustomObjectID(), kNoObjectFlag,
                                                                Placement{first + step * number}, look));
        }
        layer_.AddEntities(entities_);
    }

    ~Crowd() {
        // The layer belongs to the map, which outlives the crowd, so the entities must be taken
        // out by their ids. Otherwise they would stay in the following benchmarks.
        for (const auto& entity : entities_) layer_.RemoveEntity(entity->id());
    }

    void Move(Vector3 step) {
        for (const auto& entity : entities_) entity->SetPosition(entity->GetPosition() + step);
        // Hands the same entities to the layer again after their positions have changed, so the
        // cost of this is part of a move.
        layer_.AddEntities(entities_);
    }

    int64_t ShownCount() const { return std::ranges::count_if(entities_, &DynamicEntity::IsObjActive); }

private:
    MapLayerDynamicObject& layer_ = *MapMgr::GetMapLayer<MapLayerDynamicObject>(MapDef::MAP_LAYER_NODE_DYNAMIC);
    std::vector<std::shared_ptr<DynamicEntity>> entities_;
};

/// The argument is the number of entities elsewhere on the map.
void FrameOfPanning(benchmark::State& state) {
    Flier& flier = FlierAfterTakeOff();
    auto pan = [&, step = 0]() mutable {
        // The target swings along x between 5100 and 5000, one unit per frame: step 0 gives 5100,
        // step 100 gives 5000 and step 150 gives 5050. A full swing takes 200 steps.
        LookAt(5000 + std::abs(step++ % 200 - 100), 4700, 30);
        flier.Frames(1);
    };
    // One full swing before the timing, so that the timed frames only pass places that have been
    // shown before.
    for (int frame = 0; frame < 200; ++frame) pan();
    // Even 10,000 entities end near (4000, 4000), short of the place in view. The run with 0 gives
    // the time to compare with.
    const Crowd crowd(state.range(), {1000, 0, 1000}, {0.3f, 0, 0.3f});
    for (auto _ : state) pan();
}
BENCHMARK(FrameOfPanning)->Arg(0)->Arg(10'000)->Iterations(1000)->Unit(benchmark::kMillisecond);

void MovingFiveHundredEntities(benchmark::State& state) {
    Flier& flier = FlierAfterTakeOff();
    LookAt(5040, 4700, 50);
    flier.Frames(30);
    // The row is about 10 units long in x and z, with its middle at the point the camera looks at.
    Crowd crowd(500, {5035, 0, 4695}, {0.02f, 0, 0.02f});
    float way = 0.1f;
    // The sign changes with each pass, so the entities step back and forth by 0.1 and do not drift
    // out of view.
    for (auto _ : state) crowd.Move({way = -way, 0, 0});
    state.counters["shown"] = crowd.ShownCount();
}
BENCHMARK(MovingFiveHundredEntities)->Iterations(1000)->Unit(benchmark::kMillisecond);

// Gives whole coordinates from 1 to 7198. The braces fix the order, so x takes the first random
// number and z the second.
Vector3 Anywhere(std::mt19937& chance) { return {1.f + chance() % 7198, 0, 1.f + chance() % 7198}; }

void CircleAgainstTheWorld(benchmark::State& state) {
    FlierAfterTakeOff();
    // The default seed is fixed, so each run tests the same points. The benchmark below starts
    // with the same seed and also uses a radius of 1, which makes the two comparable.
    std::mt19937 chance;
    for (auto _ : state) {
        const Vector3 point = Anywhere(chance);
        benchmark::DoNotOptimize(MapMgr::IsIntersectWithObstacle(point.x, point.z, 1));
    }
}
BENCHMARK(CircleAgainstTheWorld)->Iterations(100'000);

void CircleAgainstEveryTriangle(benchmark::State& state) {
    FlierAfterTakeOff();
    const auto triangles = Map::Current().data().globalObstacleManager().obstacleMesh()->Triangles();
    std::mt19937 chance;
    for (auto _ : state) {
        const Vector2 point = Anywhere(chance).XZ();
        // The search stops at the first hit, so a point without an obstacle costs a pass over all
        // triangles.
        benchmark::DoNotOptimize(std::ranges::any_of(triangles, [&](const auto& corners) {
            return Utils::TriangleCircleIntersection2D(point, 1, {corners[2].XZ(), corners[1].XZ(), corners[0].XZ()});
        }));
    }
}
BENCHMARK(CircleAgainstEveryTriangle)->Iterations(1000);

Navigation::PathMgr& WorldsPaths() {
    *gFlier;
    return *Navigation::NavigationMgr::GetPathMgr("Assets/Res/Map/MapData/navMesh.asset", /*debug=*/false);
}

void SearchBetweenAnyTwoPoints(benchmark::State& state) {
    Navigation::PathMgr& paths = WorldsPaths();
    std::mt19937 chance;
    // C++ does not fix the order in which the two arguments are evaluated, so start and goal may
    // be swapped under another compiler.
    for (auto _ : state) benchmark::DoNotOptimize(paths.FindPath(Anywhere(chance), Anywhere(chance)));
    state.counters["triangles"] = paths.mesh().triangles.size();
}
BENCHMARK(SearchBetweenAnyTwoPoints)->Iterations(5000)->Unit(benchmark::kMicrosecond);

/// The argument is the used part of the world's mesh in percent.
void ShortSearch(benchmark::State& state) {
    const Navigation::NavMesh& whole = WorldsPaths().mesh();
    std::vector<int> indices = whole.Indices();
    // Divides before multiplying by 3, so that only whole triangles remain. With 1234 triangles,
    // 10 percent gives 123 triangles and 369 indices. The vertices are all kept, so the remaining
    // indices stay valid.
    indices.resize(whole.triangles.size() * state.range() / 100 * 3);
    Navigation::PathMgr paths(*Navigation::NavMesh::Create(whole.vertices, indices));
    for (auto _ : state) benchmark::DoNotOptimize(paths.FindPath({3300, 0, 500}, {3700, 0, 640}));
    // Repeats the search outside the timing. The number of corners shows whether the part and the
    // whole mesh lead to a similar path.
    state.counters["corners"] = paths.FindPath({3300, 0, 500}, {3700, 0, 640}).size();
}
BENCHMARK(ShortSearch)->Arg(10)->Arg(100)->Iterations(20'000);

}  // namespace
}  // namespace Qelt::Map
