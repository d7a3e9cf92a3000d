#include "foundation/frame/FrameUpdateMgr.h"

#include <algorithm>

#include "base/Immortal.h"
#include "foundation/frame/HandlerTable.h"

namespace Qelt {
namespace {

constexpr float kLabelCycleSeconds = 6;
constexpr float kLabelFadeSeconds = 2;

struct UpdateState {
    HandlerTable<float> fixed{"FixedUpdate", "FixedUpdate回调"};
    HandlerTable<float, int> label{"LabelUpdate", "LabelUpdate"};
    HandlerTable<float> late{"LateUpdate", "LateUpdate"};
    HandlerTable<float> perSecond{"PerSecondFunListUpdate", "PerSecondUpdate"};
    HandlerTable<float> rendering{"RenderingUpdate", "RenderUpdate"};

    int64_t fixedPasses = 0;
    int64_t renderingPasses = 0;
    int64_t latePasses = 0;
    float labelTime = 0;
    int labelPhase = 0;
    float secondGathered = 0;

    void ForEachTable(auto action) {
        action(fixed);
        action(label);
        action(late);
        action(perSecond);
        action(rendering);
    }
};

Immortal<UpdateState> State;

void RunLabelPass(UpdateState& state, float deltaTime) {
    if (state.labelTime > kLabelCycleSeconds) {
        state.labelTime = 0;
        state.labelPhase = 1 - state.labelPhase;
    }
    const float toNearerEnd = std::min(state.labelTime, kLabelCycleSeconds - state.labelTime);
    state.label.CallAll(std::min(toNearerEnd / kLabelFadeSeconds, 1.0f), state.labelPhase);
    state.labelTime += deltaTime;
}

void RunPerSecondPass(UpdateState& state, float deltaTime) {
    if (state.secondGathered > 1) {
        state.perSecond.CallAll(state.secondGathered);
        state.secondGathered -= 1;
    }
    state.secondGathered += deltaTime;
}

}  // namespace

void FrameUpdateMgr::Init() {
    UpdateState& state = State();
    state.fixedPasses = state.renderingPasses = state.latePasses = 0;
    state.ForEachTable([](auto& table) { table.Clear(); });
}

void FrameUpdateMgr::RegisterFixedUpdate(std::string_view name, Handler handler) {
    State().fixed.Register(name, std::move(handler));
}

void FrameUpdateMgr::UnregisterFixedUpdate(std::string_view name) { State().fixed.Unregister(name); }

void FrameUpdateMgr::RegisterLabelUpdate(std::string_view name, LabelHandler handler) {
    State().label.Register(name, std::move(handler));
}

void FrameUpdateMgr::UnregisterLabelUpdate(std::string_view name) { State().label.Unregister(name); }

void FrameUpdateMgr::RegisterPerSecondFunListUpdate(const ListenerKey& listener, Handler handler) {
    State().perSecond.Register(listener, std::move(handler));
}

void FrameUpdateMgr::UnregisterPerSecondFunListUpdate(const ListenerKey& listener) {
    State().perSecond.Unregister(listener);
}

void FrameUpdateMgr::RegisterRenderingUpdate(const ListenerKey& listener, Handler handler) {
    State().rendering.Register(listener, std::move(handler));
}

void FrameUpdateMgr::UnregisterRenderingUpdate(const ListenerKey& listener) { State().rendering.Unregister(listener); }

void FrameUpdateMgr::RegisterLateUpdate(const ListenerKey& listener, Handler handler) {
    State().late.Register(listener, std::move(handler));
}

void FrameUpdateMgr::UnregisterLateUpdate(const ListenerKey& listener) { State().late.Unregister(listener); }

void FrameUpdateMgr::RenderingUpdate(float deltaTime) {
    UpdateState& state = State();
    ++state.renderingPasses;
    CompletePendingCommands();
    state.rendering.CallAll(deltaTime);
    CompletePendingCommands();
    RunLabelPass(state, deltaTime);
    CompletePendingCommands();
    RunPerSecondPass(state, deltaTime);
    CompletePendingCommands();
}

void FrameUpdateMgr::FixedUpdate(float deltaTime) {
    ++State().fixedPasses;
    State().fixed.CallAll(deltaTime);
    CompletePendingCommands();
}

void FrameUpdateMgr::LateUpdate(float deltaTime) {
    ++State().latePasses;
    State().late.CallAll(deltaTime);
    CompletePendingCommands();
}

void FrameUpdateMgr::CompletePendingCommands() {
    State().ForEachTable([](auto& table) { table.ApplyPending(); });
}

int64_t FrameUpdateMgr::gGetFixedFrameCount() { return State().fixedPasses; }
int64_t FrameUpdateMgr::gGetFrameCount() { return State().renderingPasses; }
int64_t FrameUpdateMgr::gGetLateFrameCount() { return State().latePasses; }

}  // namespace Qelt
