#pragma once

#include <map>
#include <memory>

#include "act/data/ActSetData.h"
#include "act/running/Act.h"
#include "act/values/PropertiesParameter.h"

namespace Qelt::Act {

/// A running act set (a skill). Starts each act at its time, point or event, and updates the act until the act
/// finishes. An act may cancel or end its set in any of its functions.
class ActSet : public std::enable_shared_from_this<ActSet> {
public:
    using EventParameters = std::map<std::string, MixedValue>;
    static constexpr int kUnbounded = -1;

    ActSet(std::string cookieValue, const ActSetData& data, PropertiesParameter para);
    ActSet(const ActSet&) = delete;
    ActSet& operator=(const ActSet&) = delete;
    ~ActSet() { End(); }

    void Start();
    /// Of the acts that have a start time, starts at most one in each call.
    void Update(const TimeDeltaInfo& info);
    /// True if no act is running and no further act is expected to start. Always false while an event of the set may
    /// start any number of acts (see `SetTriggerEventMaxCount`).
    bool ShouldEnded() const;
    /// Ends the running acts whose `StopWhenCancel` is true. Afterwards, the set starts only acts whose
    /// `CreateWhenCanceled` is true.
    void Cancel();
    /// Ends all running acts.
    void DestroyActionList();
    void End() { DestroyActionList(); }

    /// Each call starts all acts of the event. These acts, and all acts that start later, can read `param` in "#key"
    /// properties.
    void TriggerEvent(const std::string& eventName, const EventParameters& param = {});
    /// Sets how many acts the event is expected to start. A negative number means any number, which is the default.
    /// `ShouldEnded` returns false until the events of the set have started the expected number of acts in total. Acts
    /// that are skipped after a cancel are counted too.
    void SetTriggerEventMaxCount(const std::string& eventName, int newCount);
    void RecalcTriggerEvent();
    void RecalcTriggerPoint();
    /// Starts the acts that are bound to a point and are due at the time `t`. An act is due at the time of its point
    /// plus the act's offset. The times of the points are arguments of the set. For example, the argument "hit" is the
    /// time of the point "hit". The default time is 0.
    void CheckActorPointTrigger(float t);

    SpeedControlType TimeType() const { return timeType_; }
    const std::string& ActSetDataName() const { return name_; }

    std::string Cookie;
    bool IsCanceled = false;
    float LiveTime = 0;

private:
    enum class StartResult { Use, Ignore };

    struct PointProgress {
        const ActDataList* acts;
        size_t next = 0;
    };

    void UpdateActs(const TimeDeltaInfo& info);
    void StartAct(const ActData& data, StartResult result);
    void EndAct(size_t index, bool isCancel);

    std::string name_;
    SpeedControlType timeType_;
    std::shared_ptr<const ActSchedule> schedule_;
    PropertiesParameter para_;
    /// The acts in the order of their creation. A removed act leaves a null pointer, because a loop may be iterating
    /// over the list. `Update` erases the null pointers.
    std::vector<std::shared_ptr<Act>> acts_;

    size_t nextTimedAct_ = 0;
    std::vector<PointProgress> points_;
    size_t pendingPointActs_ = 0;
    std::map<std::string, int> eventMaxCounts_;
    int64_t handledEventActs_ = 0;
    int64_t expectedEventActs_ = 0;
};

}  // namespace Qelt::Act
