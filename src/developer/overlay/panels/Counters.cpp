#include "developer/overlay/panels/Counters.h"

#include "base/Format.h"
#include "developer/flags/StatusColors.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Renderer.h"
#include "engine/loop/Time.h"

namespace Qelt::TechArtTool {

REGISTER_TYPE(FPSCounter);
REGISTER_TYPE(DrawCallCounter);

void FPSCounter::Describe(Fields& fields) { fields.Field("UpdateInterval", &FPSCounter::UpdateInterval); }

void FPSCounter::EachFrame() {
    if (Time::Delta() <= 0) return;
    m_timeleft -= Time::Delta();
    m_accum += 1 / Time::UnscaledDelta();
    ++m_frames;
    if (m_timeleft > 0) return;

    const float fps = m_accum / static_cast<float>(m_frames);
    fpsText = Format("{0:F2}", fps);
    color = fps < 30 ? StatusColors::kRed : fps < 50 ? StatusColors::kYellow : StatusColors::kGreen;
    m_accum = 0;
    m_frames = 0;
    m_timeleft = UpdateInterval;
}

void DrawCallCounter::Describe(Fields& fields) {
    fields.Field("goRoot", &DrawCallCounter::goRoot);
    fields.Field("refreshEvery", &DrawCallCounter::refreshEvery);
}

void DrawCallCounter::LateInFrame() {
    if (!goRoot || Time::FrameNumber() <= nextTest) return;
    nextTest += refreshEvery;
    Refresh();
}

void DrawCallCounter::Refresh() {
    const std::vector<Ref<Renderer>> renderers = goRoot->GetComponentsBelow<Renderer>(Among::All);
    const std::span<const Ref<Camera>> cameras = Camera::InDrawingOrder();
    const auto isSeen = [&](const Ref<Renderer>& renderer) {
        return renderer->IsRunning() && std::ranges::any_of(cameras, [&](const Ref<Camera>& camera) {
                   return camera->Sees(renderer->Owner().Layer()) && renderer->OrderFor(*camera);
               });
    };
    rendererCount = static_cast<int>(renderers.size());
    drawcalls = static_cast<int>(std::ranges::count_if(renderers, isSeen));
    color = drawcalls <= 100 ? StatusColors::kGreen : drawcalls <= 200 ? StatusColors::kYellow : StatusColors::kRed;
}

}  // namespace Qelt::TechArtTool
