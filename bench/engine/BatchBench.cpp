/*
 * Compares the batching of 1800 moving sprites with a plain loop that sorts the same positions and
 * writes their corners. Army builds the scene once, and March changes the places and sprites
 * before each frame is batched. Both benchmarks take their positions from PlaceOf, so they sort
 * the same picture, and the difference between their times is the cost of the scene and the batch.
 */
#include <benchmark/benchmark.h>

#include "engine/graphics/SpriteRenderer.h"
#include "engine/graphics/pipeline/Batch.h"
#include "engine/scene/SceneObject.h"

namespace {

constexpr int kSoldiers = 900;
constexpr int kPoses = 16;
constexpr int kPoseSide = 16;

// Places the soldiers in rows of 30, 0.4 apart, and shifts each by up to 0.63. Soldier 31 in frame
// 0 is in column 1 of row 1, shifted by 217 % 64 = 25 hundredths. The shift exceeds the spacing,
// so neighbours overtake each other and the order keeps changing.
Vector3 PlaceOf(int soldier, int frame) {
    const int column = soldier % 30;
    const int row = soldier / 30;
    return Vector3{static_cast<float>(column), 0, static_cast<float>(row)} * 0.4f +
           Vector3::Right() * static_cast<float>((soldier * 7 + frame) % 64) * 0.01f;
}

/// Soldiers with a body and a shadow each, with many textures, all visible to a tilted camera.
class Army {
public:
    Army() {
        for (int i = 0; i < kPoses; ++i)
            poses_.push_back(Sprite::Create(Texture::Create("Pose", Picture(kPoseSide, kPoseSide))));
        SceneObject& camera = SceneObject::Create("Camera", root_)->AddComponent<Camera>()->Owner();
        camera.SetEulerAngles({45, 45, 0});
        // Aims at (6, 0, 6), close to the middle of the grid, which is 11.6 wide. The angles must
        // be set before Forward is used.
        camera.SetPosition(Vector3{6, 0, 6} - camera.Forward() * 40);
        for (int i = 0; i < kSoldiers; ++i) {
            const Ref<SceneObject> soldier = SceneObject::Create("Soldier", root_);
            // March relies on this order: the body of soldier i is at 2 * i, and its shadow
            // follows.
            renderers_.push_back(soldier->AddComponent<SpriteRenderer>());
            renderers_.push_back(SceneObject::Create("Shadow", soldier)->AddComponent<SpriteRenderer>());
            renderers_.back()->sortingOrder = -1;
        }
        for (const Ref<SpriteRenderer>& renderer : renderers_) renderer->inCrowd = true;
    }
    ~Army() { DestroyNow(root_); }

    void March(int frame) {
        // Moves the bodies only, because the shadows are their children and follow them.
        for (int i = 0; i < kSoldiers; ++i) renderers_[2 * i]->Owner().SetLocalPosition(PlaceOf(i, frame));
        // Gives each renderer another sprite in each frame. In frame 1 the first body has pose 1
        // and its shadow pose 2.
        for (size_t i = 0; i < renderers_.size(); ++i) renderers_[i]->sprite = poses_[(i + frame) % kPoses];
    }

private:
    Ref<SceneObject> root_ = SceneObject::Create("Army");
    std::vector<Ref<Sprite>> poses_;
    std::vector<Ref<SpriteRenderer>> renderers_;
};

void MarchingSpritesBatched(benchmark::State& state) {
    Army army;
    Batch batch;
    int frame = 0;
    for (auto _ : state) {
        army.March(++frame);
        batch.Clear();
        batch.AddEnabledCameras();
    }
    state.counters["drawCalls"] = static_cast<double>(batch.List().Runs().size());
    // A sprite has four vertices, so this shows 1800 if none was culled.
    state.counters["sprites"] = static_cast<double>(batch.List().Vertices().size()) / 4;
}
BENCHMARK(MarchingSpritesBatched)->Unit(benchmark::kMicrosecond);

/// The minimum for the same picture: sorts the positions and writes their corners.
void MarchingSpritesAsPlainLoop(benchmark::State& state) {
    std::vector<Vector3> places(2 * kSoldiers);
    std::vector<Vertex> vertices;
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (int i = 0; i < 2 * kSoldiers; ++i) places[i] = PlaceOf(i / 2, frame);
        // The largest x + z comes first, which is the order from far to near for this camera.
        std::ranges::sort(places, std::greater(), [](Vector3 place) { return place.x + place.z; });
        vertices.clear();
        for (const Vector3 place : places) {
            for (Vertex corner : QuadOf({0, 0, 1, 1}, {0, 0, 1, 1})) {
                corner.position += place;
                vertices.push_back(corner);
            }
        }
        benchmark::DoNotOptimize(vertices.data());
    }
}
BENCHMARK(MarchingSpritesAsPlainLoop)->Unit(benchmark::kMicrosecond);

}  // namespace
