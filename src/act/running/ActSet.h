#pragma once

#include <map>
#include <memory>

#include "act/data/ActSetData.h"
#include "act/running/Act.h"
#include "act/values/PropertiesParameter.h"

namespace Qelt::Act {

/// A running `ActSetData`: starts the acts at their time, point or event, and updates them until they finish. An act
/// may cancel, end or release the set in any call.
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
    /// True if no act is running or expected. Never true while an event has no maximum count, even if the set is
    /// cancelled.
    bool ShouldEnded() const;
    /// Ends the acts with `StopWhenCancel`. The others continue.
    void Cancel();
    /// Ends all running acts.
    void DestroyActionList();
    void End() { DestroyActionList(); }

    /// Starts the event's acts, each time it is called. All later acts can use `param` in their "#key" properties.
    void TriggerEvent(const std::string& eventName, const EventParameters& param = {});
    /// How many acts of the event must be handled before the set can end. Counts acts, not events.
    void SetTriggerEventMaxCount(const std::string& eventName, int newCount);
    void RecalcTriggerEvent();
    void RecalcTriggerPoint();
    /// Starts all acts whose point and offset are reached at `t`. The caller's argument with the point's name is its
    /// time.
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
    /// In creation order. A removed act becomes null until the end of the update, because the list may be iterated.
    std::vector<std::shared_ptr<Act>> acts_;

    size_t nextTimedAct_ = 0;
    std::vector<PointProgress> points_;
    size_t pendingPointActs_ = 0;
    std::map<std::string, int> eventMaxCounts_;
    int64_t handledEventActs_ = 0;
    int64_t expectedEventActs_ = 0;
};

}  // namespace Qelt::Act
