#pragma once

#include <map>
#include <memory>

#include "act/data/ActSetData.h"
#include "act/running/Act.h"
#include "act/values/PropertiesParameter.h"

namespace Qelt::Act {

/// A running act set (a skill). Starts each act at its time, point or event, and updates it until it finishes. An act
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
    /// True if no act is running and no further act is expected to start. Never true if an event has no maximum count,
    /// even if the set is cancelled.
    bool ShouldEnded() const;
    /// Ends the acts with `StopWhenCancel`. The others continue.
    void Cancel();
    /// Ends all running acts.
    void DestroyActionList();
    void End() { DestroyActionList(); }

    /// Starts all acts of the event. This also happens if the event was triggered before. These acts and all later ones
    /// can use `param` in their "#key" properties.
    void TriggerEvent(const std::string& eventName, const EventParameters& param = {});
    /// Sets how many acts are expected from this event; a negative number means no maximum. The set can end when
    /// `TriggerEvent` has started, or skipped after a cancel, as many acts as are expected from all events together.
    void SetTriggerEventMaxCount(const std::string& eventName, int newCount);
    void RecalcTriggerEvent();
    void RecalcTriggerPoint();
    /// Starts all acts whose point plus offset is reached at the time `t`. The time of a point is the caller's argument
    /// with the name of the point.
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
    /// The acts in the order of their creation. While the list may be iterated, a removed act is only set to null; null
    /// entries are erased at the end of the update.
    std::vector<std::shared_ptr<Act>> acts_;

    size_t nextTimedAct_ = 0;
    std::vector<PointProgress> points_;
    size_t pendingPointActs_ = 0;
    std::map<std::string, int> eventMaxCounts_;
    int64_t handledEventActs_ = 0;
    int64_t expectedEventActs_ = 0;
};

}  // namespace Qelt::Act
