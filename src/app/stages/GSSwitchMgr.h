#pragma once

#include <memory>
#include <vector>

#include "app/stages/IGState.h"

/// The queue that runs the stages one at a time: it exits the current one, then prepares and enters the next. A stage
/// stays current until another is taken. Main thread only.
class GSSwitchMgr {
public:
    /// The stage is taken in a later frame at the earliest. The first call starts the queue's task and tells the
    /// heartbeat whom to ask about login and stage.
    static void AddStage(std::shared_ptr<IGState> stage);
    static void AddStage(const std::vector<std::shared_ptr<IGState>>& stages);

    /// Null until the first stage is taken.
    static IGState* CurrentState();

    /// Whether it is for this stage to say what comes next: it is the current one and no other is waiting.
    static bool IsInCharge(const IGState& stage);

    static void Update();
    static void LateUpdate();

    /// Queues the current stage again; it is exited and reset before it prepares anew.
    static void ReenterCurrentStage();
    static void AbortCurrentStage();
    /// Aborts the current stage, and forgets the stages that are waiting.
    static void AbortAll();

    static bool IsCurrentStageNeedHandleNetDisconnectByHeartBeat();
    static bool IsCurrentStageGamePlay();
};
