#pragma once

#include "act/motion/TimeDeltaInfo.h"

namespace Qelt::Act {

class ActSet;
class PropertiesParameter;

/// One running step of an act set (a skill), such as an effect or a sound. Each derived class reads its properties in
/// its constructor, and does not change the scene before `Start`.
class Act {
public:
    Act(ActSet& actSet, const PropertiesParameter& para);
    Act(const Act&) = delete;
    Act& operator=(const Act&) = delete;
    virtual ~Act() = default;

    /// Returns true if the act is already finished. The result is used only if the act has a fixed start time.
    virtual bool Start() { return false; }
    /// Called once for each started act. `isCancel` is true if the act ends because its set was cancelled or destroyed.
    virtual void End(bool /*isCancel*/) { IsEnded = true; }
    /// Returns true when the act is finished.
    virtual bool Update(const TimeDeltaInfo& info) = 0;

    ActSet& BindActionSet;
    bool StopWhenCancel = false;

    // The state of the act, used by `ActSet`.

    bool IsStarted = false;
    bool IsFinished = false;
    bool IsEnded = false;
};

/// The base of all classes of acts that the file of an act set can use. ActKind.cpp lists them.
struct CustomAct {};

}  // namespace Qelt::Act
