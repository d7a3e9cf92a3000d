/*
 * Draws two sets of ground outlines: named ones, which stay until they are changed, and requested
 * ones, which last one frame. The static functions work on the latest instance.
 */
#include "app/components/ViewRectDebug.h"

#include "engine/gizmos/GizmoPen.h"
#include "engine/scene/Scenes.h"

namespace Wn3 {

REGISTER_TYPE(ViewRectDebug);

namespace {

constinit Ref<ViewRectDebug> gLatestViewRectDebug;

}  // namespace

Ref<ViewRectDebug> ViewRectDebug::Instance() { return gLatestViewRectDebug; }

void ViewRectDebug::Create(std::string name) { Scenes::CreateLasting(std::move(name))->AddComponent<ViewRectDebug>(); }

void ViewRectDebug::Destroy() {
    if (Instance()) ::Destroy(&Instance()->Owner());
}

void ViewRectDebug::DrawRect(const Rect& rect, Color color) {
    if (Instance() && Instance()->IsRunning()) Instance()->requested_.push_back({.viewRect = rect, .color = color});
}

void ViewRectDebug::SetViewRect(const std::string& name, const Rect& rect, Color color) {
    ViewRectDebugInfo& info = m_ViewRects[name];
    // The old `enable` is read before the assignment replaces the entry. A new entry starts with
    // the default, true.
    info = {name, rect, color, info.enable};
}

void ViewRectDebug::WhenCreated() { gLatestViewRectDebug = this; }

// Replaces the last frame's requests with the new ones and empties the queue, so a rectangle must
// be requested again in every frame to stay visible.
void ViewRectDebug::LateInFrame() { drawn_ = std::exchange(requested_, {}); }

void ViewRectDebug::DrawGizmos(GizmoPen& pen) {
    for (const auto& [name, info] : m_ViewRects) {
        if (info.enable) pen.GroundRect(info.viewRect, info.color);
    }
    for (const ViewRectDebugInfo& info : drawn_) pen.GroundRect(info.viewRect, info.color);
}

}  // namespace Wn3
