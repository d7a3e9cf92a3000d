#pragma once

#include "act/motion/TimeDeltaInfo.h"

namespace Qelt::Act {

class ActSet;
class PropertiesParameter;

/// A running step of a set. Each kind reads its properties in its constructor, and changes the scene only between
/// `Start` and `End`. An act that a point or an event triggered is updated once even if `Start` returned true.
class Act {
public:
    Act(ActSet& actSet, const PropertiesParameter& para);
    Act(const Act&) = delete;
    Act& operator=(const Act&) = delete;
    virtual ~Act() = default;

    /// Returns true if the act is already finished.
    virtual bool Start() { return false; }
    /// Called once for each started act. `isCancel` is true if the act had not finished by itself.
    virtual void End(bool /*isCancel*/) { IsEnded = true; }
    /// Returns true when the act is finished.
    virtual bool Update(const TimeDeltaInfo& info) = 0;

    ActSet& BindActionSet;
    bool StopWhenCancel = false;
    // Set by `ActSet`.
    bool IsStarted = false;
    bool IsFinished = false;
    bool IsEnded = false;
};

/// Marks the kinds that data can use. They are listed in ActKind.cpp.
struct CustomAct {};

}  // namespace Qelt::Act
