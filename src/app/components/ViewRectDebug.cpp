#include "app/components/ViewRectDebug.h"

#include <numeric>

#include "engine/scene/Scenes.h"

namespace Wn3 {

REGISTER_TYPE(ViewRectDebug);

namespace {

/// Over the ground and all that stands on it.
constexpr int kDebugLinesOrder = 1000;

constinit Ref<ViewRectDebug> latestViewRectDebug;

}  // namespace

void ViewRectDebug::Describe(Fields& fields) { fields.Field("drawsLines", &ViewRectDebug::drawsLines); }

Ref<ViewRectDebug> ViewRectDebug::Instance() { return latestViewRectDebug; }

void ViewRectDebug::Create(std::string name) { Scenes::CreateLasting(std::move(name))->AddComponent<ViewRectDebug>(); }

void ViewRectDebug::Destroy() {
    if (Instance()) ::Destroy(&Instance()->Owner());
}

void ViewRectDebug::DrawRect(const Rect& rect, Color color) {
    if (Instance() && Instance()->IsRunning()) Instance()->AddOutline(rect, color);
}

void ViewRectDebug::SetViewRect(const std::string& name, const Rect& rect, Color color) {
    ViewRectDebugInfo& info = m_ViewRects[name];
    info = {name, rect, color, info.enable};
}

void ViewRectDebug::WhenCreated() {
    latestViewRectDebug = this;
    renderer_ = Owner().GetOrAddComponent<MeshRenderer>();
    renderer_->mesh = mesh_ = Mesh::Create("ViewRects");
    renderer_->sortingOrder = kDebugLinesOrder;
}

void ViewRectDebug::LateInFrame() {
    for (const auto& [name, info] : m_ViewRects) {
        if (info.enable) AddOutline(info.viewRect, info.color);
    }
    renderer_->SetEnabled(!lineEnds_.empty());
    if (lineEnds_.empty()) return;
    std::vector<uint32_t> indices(lineEnds_.size());
    std::iota(indices.begin(), indices.end(), 0);
    mesh_->SetVertices(std::exchange(lineEnds_, {}));
    mesh_->SetIndices(std::move(indices), Topology::Lines);
}

void ViewRectDebug::WhenDestroyed() { ::Destroy(mesh_); }

void ViewRectDebug::AddOutline(const Rect& rect, Color color) {
    if (!drawsLines) return;
    const std::array<Vertex, 4> corners = QuadOf(rect, {}, color.ToColor32());
    for (const size_t corner : {0, 1, 1, 2, 2, 3, 3, 0}) {
        const Vertex& flat = corners[corner];
        lineEnds_.push_back({{flat.position.x, 0, flat.position.y}, flat.color, flat.uv});
    }
}

}  // namespace Wn3
