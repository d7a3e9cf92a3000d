#include "app/components/ViewRectDebug.h"

#include "engine/gizmos/GizmoPen.h"
#include "engine/scene/Scenes.h"

namespace Wn3 {

REGISTER_TYPE(ViewRectDebug);

namespace {

constinit Ref<ViewRectDebug> latestViewRectDebug;

}  // namespace

Ref<ViewRectDebug> ViewRectDebug::Instance() { return latestViewRectDebug; }

void ViewRectDebug::Create(std::string name) { Scenes::CreateLasting(std::move(name))->AddComponent<ViewRectDebug>(); }

void ViewRectDebug::Destroy() {
    if (Instance()) ::Destroy(&Instance()->Owner());
}

void ViewRectDebug::DrawRect(const Rect& rect, Color color) {
    if (Instance() && Instance()->IsRunning()) Instance()->asked_.push_back({.viewRect = rect, .color = color});
}

void ViewRectDebug::SetViewRect(const std::string& name, const Rect& rect, Color color) {
    ViewRectDebugInfo& info = m_ViewRects[name];
    info = {name, rect, color, info.enable};
}

void ViewRectDebug::WhenCreated() { latestViewRectDebug = this; }

void ViewRectDebug::LateInFrame() { inThisFrame_ = std::exchange(asked_, {}); }

void ViewRectDebug::DrawGizmos(GizmoPen& pen) {
    for (const auto& [name, info] : m_ViewRects) {
        if (info.enable) pen.GroundRect(info.viewRect, info.color);
    }
    for (const ViewRectDebugInfo& info : inThisFrame_) pen.GroundRect(info.viewRect, info.color);
}

}  // namespace Wn3
