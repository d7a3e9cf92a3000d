#pragma once

#include <map>
#include <memory>

#include "act/data/ActSetData.h"
#include "act/running/Act.h"
#include "act/values/PropertiesParameter.h"

namespace Qelt::Act {

/// A running act set (a skill). Starts each act at its time, point or event, and updates it until it finishes. Any
/// function of an act may cancel or end the set.
class ActSet : public std::enable_shared_from_this<ActSet> {
public:
    using EventParameters = std::map<std::string, MixedValue>;
    static constexpr int kUnbounded = -1;

    ActSet(std::string cookieValue, const ActSetData& data, PropertiesParameter para);
    ActSet(const ActSet&) = delete;
    ActSet& operator=(const ActSet&) = delete;
    ~ActSet() { End(); }

    void Start();
    /// Starts at most one of the acts that have a start time.
    void Update(const TimeDeltaInfo& info);
    /// True if no act is running and no further act is expected to start. Never true if an event has no maximum count,
    /// even if the set is cancelled.
    bool ShouldEnded() const;
    /// Ends the acts with `StopWhenCancel`. The others continue.
    void Cancel();
    /// Ends all running acts.
    void DestroyActionList();
    void End() { DestroyActionList(); }

    /// Starts all acts of the event, each time the function is called. These acts, and all acts that start later, can
    /// read `param` in "#key" properties.
    void TriggerEvent(const std::string& eventName, const EventParameters& param = {});
    /// Sets how many acts this event is expected to start. A negative number means no maximum. The set can end when the
    /// total for all events is reached. Acts that are skipped after a cancel count too.
    void SetTriggerEventMaxCount(const std::string& eventName, int newCount);
    void RecalcTriggerEvent();
    void RecalcTriggerPoint();
    /// Starts the acts that start at a point, if the time of the point plus the act's offset is not after `t`. The
    /// caller passes the time of a point as an argument with the point's name.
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
    /// The acts in the order of their creation. A removed act is set to null, because the list may be iterated at that
    /// time. `Update` erases the null pointers at its end.
    std::vector<std::shared_ptr<Act>> acts_;

    size_t nextTimedAct_ = 0;
    std::vector<PointProgress> points_;
    size_t pendingPointActs_ = 0;
    std::map<std::string, int> eventMaxCounts_;
    int64_t handledEventActs_ = 0;
    int64_t expectedEventActs_ = 0;
};

}  // namespace Qelt::Act
