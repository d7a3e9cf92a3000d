/*
 * Passes frame times to registered handlers, which are kept in five tables inside one shared
 * state. `RenderingUpdate` runs the rendering, label and per-second tables in that order, while
 * `FixedUpdate` and `LateUpdate` run one table each. Each pass over a table is followed by
 * `CompletePendingCommands`, which applies the pending changes of all the tables, not just the one
 * that ran.
 */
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

    // `action` must be generic, because the label table has a different type from the others. A
    // new table has to be added here too, or `Init` and `CompletePendingCommands` will skip it.
    void ForEachTable(auto action) {
        action(fixed);
        action(label);
        action(late);
        action(perSecond);
        action(rendering);
    }
};

Immortal<UpdateState> gFrameUpdates;

void RunLabelPass(UpdateState& state, float deltaTime) {
    // Wrapping before the weight is computed keeps `toNearerEnd` from going negative. The phase
    // flips between 0 and 1 here, where the weight is 0.
    if (state.labelTime > kLabelCycleSeconds) {
        state.labelTime = 0;
        state.labelPhase = 1 - state.labelPhase;
    }
    // The weight rises, holds and falls within a cycle: time 1 gives 0.5, times 2 to 4 give 1, and
    // time 5 gives 0.5 again.
    const float toNearerEnd = std::min(state.labelTime, kLabelCycleSeconds - state.labelTime);
    state.label.CallAll(std::min(toNearerEnd / kLabelFadeSeconds, 1.0f), state.labelPhase);
    state.labelTime += deltaTime;
}

void RunPerSecondPass(UpdateState& state, float deltaTime) {
    // Makes at most one call per pass and carries the remainder over: at 1.25 the handlers receive
    // 1.25, and 0.25 stays for the next second. The current `deltaTime` is added afterwards, so it
    // counts from the next pass.
    if (state.secondGathered > 1) {
        state.perSecond.CallAll(state.secondGathered);
        state.secondGathered -= 1;
    }
    state.secondGathered += deltaTime;
}

}  // namespace

// Resets the pass counters and clears the tables. The label time, the label phase and the gathered
// seconds keep their values.
void FrameUpdateMgr::Init() {
    UpdateState& state = *gFrameUpdates;
    state.fixedPasses = state.renderingPasses = state.latePasses = 0;
    state.ForEachTable([](auto& table) { table.Clear(); });
}

void FrameUpdateMgr::RegisterFixedUpdate(std::string_view name, Handler handler) {
    gFrameUpdates->fixed.Register(name, std::move(handler));
}

void FrameUpdateMgr::UnregisterFixedUpdate(std::string_view name) { gFrameUpdates->fixed.Unregister(name); }

void FrameUpdateMgr::RegisterLabelUpdate(std::string_view name, LabelHandler handler) {
    gFrameUpdates->label.Register(name, std::move(handler));
}

void FrameUpdateMgr::UnregisterLabelUpdate(std::string_view name) { gFrameUpdates->label.Unregister(name); }

void FrameUpdateMgr::RegisterPerSecondFunListUpdate(const ListenerKey& listener, Handler handler) {
    gFrameUpdates->perSecond.Register(listener, std::move(handler));
}

void FrameUpdateMgr::UnregisterPerSecondFunListUpdate(const ListenerKey& listener) {
    gFrameUpdates->perSecond.Unregister(listener);
}

void FrameUpdateMgr::RegisterRenderingUpdate(const ListenerKey& listener, Handler handler) {
    gFrameUpdates->rendering.Register(listener, std::move(handler));
}

void FrameUpdateMgr::UnregisterRenderingUpdate(const ListenerKey& listener) { gFrameUpdates->rendering.Unregister(listener); }

void FrameUpdateMgr::RegisterLateUpdate(const ListenerKey& listener, Handler handler) {
    gFrameUpdates->late.Register(listener, std::move(handler));
}

void FrameUpdateMgr::UnregisterLateUpdate(const ListenerKey& listener) { gFrameUpdates->late.Unregister(listener); }

void FrameUpdateMgr::RenderingUpdate(float deltaTime) {
    UpdateState& state = *gFrameUpdates;
    ++state.renderingPasses;
    // Applies changes left pending since the last pass before the first table runs. The later
    // calls do the same between tables, so a change made by a rendering handler is in place before
    // the label pass.
    CompletePendingCommands();
    state.rendering.CallAll(deltaTime);
    CompletePendingCommands();
    RunLabelPass(state, deltaTime);
    CompletePendingCommands();
    RunPerSecondPass(state, deltaTime);
    CompletePendingCommands();
}

void FrameUpdateMgr::FixedUpdate(float deltaTime) {
    ++gFrameUpdates->fixedPasses;
    gFrameUpdates->fixed.CallAll(deltaTime);
    CompletePendingCommands();
}

void FrameUpdateMgr::LateUpdate(float deltaTime) {
    ++gFrameUpdates->latePasses;
    gFrameUpdates->late.CallAll(deltaTime);
    CompletePendingCommands();
}

void FrameUpdateMgr::CompletePendingCommands() {
    gFrameUpdates->ForEachTable([](auto& table) { table.ApplyPending(); });
}

int64_t FrameUpdateMgr::gGetFixedFrameCount() { return gFrameUpdates->fixedPasses; }
int64_t FrameUpdateMgr::gGetFrameCount() { return gFrameUpdates->renderingPasses; }
int64_t FrameUpdateMgr::gGetLateFrameCount() { return gFrameUpdates->latePasses; }

}  // namespace Qelt
