#pragma once

#include "engine/tasks/Task.h"

/// One stage on the way from the first connection to play. `GSSwitchMgr` runs each task to its end before the next.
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
    /// Makes the stage fit to run once more.
    virtual Task ResetGS() = 0;
    /// Ends whatever the stage is waiting for.
    virtual void Abort() = 0;
};
