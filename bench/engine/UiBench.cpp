/*
 * Times the processor's share of drawing a canvas of 500 images. Each benchmark builds its own
 * Board, whose constructor already runs one frame, so the timed loops start after the first
 * drawing. One loop redraws unchanged images, another first marks some meshes dirty, and a third
 * only joins the finished meshes into two vectors as a lower bound to compare with.
 */
#include <benchmark/benchmark.h>

#include "engine/graphics/Camera.h"
#include "engine/ui/UiFrame.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/graphics/Image.h"

namespace {

constexpr int kGraphics = 500;
constexpr int kColumns = 20;

/// A canvas of nine-sliced images, with all work of a frame except that of the graphics card.
class Board {
public:
    Board() {
        const auto sprite = Sprite::Create("Cell", Texture::White(), {.area = {0, 0, 1, 1}, .border = {4, 4, 4, 4}});
        for (int index = 0; index < kGraphics; ++index) {
            const Ref<Image> image = SceneObject::Create("Cell", canvas_->Owner())->AddComponent<Image>();
            image->SetSprite(sprite);
            image->GetRect().SetSizeDifference({28, 28});
            // The index fills rows of 20 from the left: index 45 gives column 5 and row 2, so the
            // position is (150, 60).
            image->GetRect().SetAnchoredPosition(
                Vector2{static_cast<float>(index % kColumns), static_cast<float>(index / kColumns)} * 30);
            images.push_back(image);
        }
        RunFrame();
    }
    ~Board() { DestroyNow(&canvas_->Owner()); }

    void RunFrame() {
        UiFrame::Prepare();
        // The list is a member that lives across frames, so it is emptied first. Otherwise each
        // frame would add to the vertices of the last.
        frame_.Clear();
        canvas_->Draw(*camera_, frame_);
        benchmark::DoNotOptimize(frame_.Vertices().data());
    }

    std::vector<Ref<Image>> images;

private:
    Ref<Canvas> canvas_ = SceneObject::Create("Canvas")->AddComponent<Canvas>();
    // Must stay declared below `canvas_`, because its initializer already uses the canvas.
    Ref<Camera> camera_ = SceneObject::Create("Camera", canvas_->Owner())->AddComponent<Camera>();
    DrawList frame_;
};

void StillGraphics(benchmark::State& state) {
    Board board;
    for (auto _ : state) board.RunFrame();
}
BENCHMARK(StillGraphics)->Unit(benchmark::kMicrosecond);

void StillGraphicsAsPlainCopy(benchmark::State& state) {
    const Board board;
    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;
    for (auto _ : state) {
        // Clearing keeps the capacity, so after the first pass the loop measures copying rather
        // than allocation.
        vertices.clear();
        indices.clear();
        for (const Ref<Image>& image : board.images) {
            const UiMesh& mesh = image->Mesh();
            vertices.insert(vertices.end(), mesh.Vertices().begin(), mesh.Vertices().end());
            indices.insert(indices.end(), mesh.Indices().begin(), mesh.Indices().end());
        }
        benchmark::DoNotOptimize(vertices.data());
    }
}
BENCHMARK(StillGraphicsAsPlainCopy)->Unit(benchmark::kMicrosecond);

/// The argument is the number of graphics that need a new mesh in each frame.
void ChangedGraphics(benchmark::State& state) {
    Board board;
    for (auto _ : state) {
        // The argument must not exceed the number of images, because `first` requires that many
        // elements.
        for (const Ref<Image>& image : std::span(board.images).first(state.range(0))) image->MarkMeshDirty();
        board.RunFrame();
    }
}
BENCHMARK(ChangedGraphics)->Arg(1)->Arg(kGraphics)->Unit(benchmark::kMicrosecond);

}  // namespace
