#pragma once

#include "engine/tasks/Task.h"

/// One stage of the login or of the game. `GSSwitchMgr` waits for each task to finish before it starts the next.
class IGState {
public:
    virtual ~IGState() = default;

    virtual Task Prepare() = 0;
    virtual bool Prepared() const = 0;
    virtual bool NeedLoading() const = 0;
    virtual Task Enter() = 0;
    virtual void Update() = 0;
    virtual void LateUpdate() = 0;
    virtual Task Exit() = 0;
    /// Resets the stage, so that it can run again.
    virtual Task ResetGS() = 0;
    /// Finishes the stage's current task.
    virtual void Abort() = 0;
};
