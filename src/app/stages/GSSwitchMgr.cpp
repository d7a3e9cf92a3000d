/*
 * Runs stages from a queue with a single coroutine. `AddStage` only appends; the coroutine later
 * takes the front stage, exits the current one, makes the new one current, and awaits its
 * `Prepare` and `Enter`. An exception in one of these steps or in `Update` aborts the stage and
 * offers a restart, but the coroutine goes on.
 */
#include "app/stages/GSSwitchMgr.h"

#include <deque>

#include "app/login/LoginMgr.h"
#include "app/stages/GSDemoFTE.h"
#include "app/stages/GSDemoGamePlay.h"
#include "app/stages/LoginFailure.h"
#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/Stack.h"
#include "core/log/D.h"
#include "core/tasks/CoroutineMgr.h"
#include "net/link/GameTime.h"

using Qelt::D;

namespace {

struct StageQueue {
    std::deque<std::shared_ptr<IGState>> waiting;
    std::shared_ptr<IGState> current;
    bool started = false;
};

Immortal<StageQueue> gStageQueue;

/// Call this function only in a catch block. Aborts the stage and offers a restart. The queue continues.
void AbortAfterException(IGState& stage) {
    LogCurrentException();
    stage.Abort();
    Guard(&LoginFailure::OfferRestart);
}

// Takes the pointer by value, so that the coroutine's frame keeps the stage alive while the step
// is suspended.
Task RunStep(std::shared_ptr<IGState> stage, Task (IGState::*step)()) {
    try {
        // The call is inside the `try` too, because a step that is not a coroutine can throw
        // before it returns its task.
        Task task = ((*stage).*step)();
        co_await std::move(task);
    } catch (...) {
        AbortAfterException(*stage);
    }
}

Task RunLoggedStep(std::shared_ptr<IGState> stage, Task (IGState::*step)(), std::string_view stepName) {
    const IGState& running = *stage;
    D::Warning("GSStage-{0}:{1}", stepName, ShortTypeName(typeid(running)));
    return RunStep(std::move(stage), step);
}

Task SwitchTo(std::shared_ptr<IGState> stage) {
    if (gStageQueue->current) co_await RunLoggedStep(gStageQueue->current, &IGState::Exit, "Exit");
    // The same object can be queued again, as `ReenterCurrentStage` does. It is reset only after
    // its `Exit` has finished.
    if (stage == gStageQueue->current) co_await RunStep(stage, &IGState::ResetGS);
    // Set before `Prepare`, so that `IsInCharge` can be true and the handler receives events while
    // the stage is still preparing.
    gStageQueue->current = stage;
    co_await RunLoggedStep(stage, &IGState::Prepare, "Prepare");
    co_await RunLoggedStep(stage, &IGState::Enter, "Enter");
}

/// Returns null if no stage is waiting.
std::shared_ptr<IGState> TakeNextStage() {
    // Null entries are skipped within the same frame, so they do not delay the stage behind them.
    while (!gStageQueue->waiting.empty()) {
        std::shared_ptr<IGState> stage = std::move(gStageQueue->waiting.front());
        gStageQueue->waiting.pop_front();
        if (stage) return stage;
        D::Error("IterationStages, current top stage is null");
    }
    return nullptr;
}

Task IterationStages() {
    for (;;) {
        // `AddStage` starts this task before it queues the stage. Waiting first means that the
        // stage starts after that call has returned, even if the coroutine runs at once.
        co_await Wait::NextFrame();
        std::shared_ptr<IGState> stage = TakeNextStage();
        if (stage) co_await SwitchTo(std::move(stage));
    }
}

void StartOnce() {
    if (std::exchange(gStageQueue->started, true)) return;
    GameTime::SetHeartBeatConditions({
        .isLoggedIn = [] { return LoginMgr::I().IsLogin(); },
        .stageNeedsHeartBeat = &GSSwitchMgr::IsCurrentStageNeedHandleNetDisconnectByHeartBeat,
    });
    Qelt::CoroutineMgr::StartCoroutine(IterationStages(), "IterationStages");
}

}  // namespace

void GSSwitchMgr::AddStage(std::shared_ptr<IGState> stage) {
    StartOnce();
    gStageQueue->waiting.push_back(std::move(stage));
}

void GSSwitchMgr::AddStage(const std::vector<std::shared_ptr<IGState>>& stages) {
    for (const auto& stage : stages) AddStage(stage);
}

IGState* GSSwitchMgr::CurrentState() { return gStageQueue->current.get(); }

bool GSSwitchMgr::IsInCharge(const IGState& stage) { return &stage == CurrentState() && gStageQueue->waiting.empty(); }

void GSSwitchMgr::Update() {
    try {
        if (CurrentState()) CurrentState()->Update();
    } catch (...) {
        // Only a current stage's `Update` runs in the `try` block, so there is a stage to abort
        // here.
        AbortAfterException(*CurrentState());
    }
}

void GSSwitchMgr::LateUpdate() {
    if (CurrentState()) CurrentState()->LateUpdate();
}

void GSSwitchMgr::ReenterCurrentStage() {
    if (CurrentState()) AddStage(gStageQueue->current);
}

void GSSwitchMgr::AbortCurrentStage() {
    if (CurrentState()) CurrentState()->Abort();
}

void GSSwitchMgr::AbortAll() {
    // The queue is emptied first, so that the coroutine finds no old stage to start once the abort
    // has finished the current task.
    gStageQueue->waiting.clear();
    AbortCurrentStage();
}

bool GSSwitchMgr::IsCurrentStageNeedHandleNetDisconnectByHeartBeat() {
    return IsCurrentStageGamePlay() || dynamic_cast<GSDemoFTE*>(CurrentState());
}

bool GSSwitchMgr::IsCurrentStageGamePlay() { return dynamic_cast<GSDemoGamePlay*>(CurrentState()); }
