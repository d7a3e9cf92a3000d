#pragma once

#include "act/motion/TimeDeltaInfo.h"

namespace Qelt::Act {

class ActSet;
class PropertiesParameter;

/// One step of a running set. A kind reads all its properties in its constructor, and touches the scene only from
/// `Start` to `End`. An act that a point or an event began is updated once even if `Start` said that it is finished.
class Act {
public:
    Act(ActSet& actSet, const PropertiesParameter& para);
    Act(const Act&) = delete;
    Act& operator=(const Act&) = delete;
    virtual ~Act() = default;

    /// True if the act is finished already.
    virtual bool Start() { return false; }
    /// Comes once for every act that was started; with `isCancel` if it had not finished by itself.
    virtual void End(bool /*isCancel*/) { IsEnded = true; }
    /// True when the act is finished.
    virtual bool Update(const TimeDeltaInfo& info) = 0;

    ActSet& BindActionSet;
    bool StopWhenCancel = false;
    // The set keeps these three.
    bool IsStarted = false;
    bool IsFinished = false;
    bool IsEnded = false;
};

/// Marks the kinds that data may name; ActKind.cpp lists them.
struct CustomAct {};

}  // namespace Qelt::Act
