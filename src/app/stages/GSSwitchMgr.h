#pragma once

#include <memory>
#include <vector>

#include "app/stages/IGState.h"

/// Runs the queued stages one at a time: exits the current stage, then prepares and enters the next one. A stage
/// remains the current one until the next stage starts. Main thread only.
class GSSwitchMgr {
public:
    /// Queues a stage, which starts after this call has returned. The first call also starts the queue's task, and sets
    /// the conditions under which heartbeats are sent.
    static void AddStage(std::shared_ptr<IGState> stage);
    static void AddStage(const std::vector<std::shared_ptr<IGState>>& stages);

    /// Null before the first stage starts.
    static IGState* CurrentState();

    /// True if `stage` is the current stage and no other stage is queued. Otherwise `stage` must not queue the next
    /// stage.
    static bool IsInCharge(const IGState& stage);

    static void Update();
    static void LateUpdate();

    /// Queues the current stage again. It is exited and reset before it starts again.
    static void ReenterCurrentStage();
    static void AbortCurrentStage();
    /// Aborts the current stage and removes all queued stages.
    static void AbortAll();

    static bool IsCurrentStageNeedHandleNetDisconnectByHeartBeat();
    static bool IsCurrentStageGamePlay();
};
