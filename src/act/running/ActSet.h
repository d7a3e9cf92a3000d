#pragma once

#include <map>
#include <memory>

#include "act/data/ActSetData.h"
#include "act/running/Act.h"
#include "act/values/PropertiesParameter.h"

namespace Qelt::Act {

/// One play of an `ActSetData`: begins its acts when their time, point or event comes, and runs them to their end.
/// Whatever an act calls may cancel or end the set, or let go of it.
class ActSet : public std::enable_shared_from_this<ActSet> {
public:
    using EventParameters = std::map<std::string, MixedValue>;
    static constexpr int kUnbounded = -1;

    ActSet(std::string cookieValue, const ActSetData& data, PropertiesParameter para);
    ActSet(const ActSet&) = delete;
    ActSet& operator=(const ActSet&) = delete;
    ~ActSet() { End(); }

    void Start();
    /// Of the acts that wait for a time, at most one begins in each update.
    void Update(const TimeDeltaInfo& info);
    /// True when nothing runs and nothing is awaited; never while an event has no maximum count, cancelled or not.
    bool ShouldEnded() const;
    /// Ends the acts that stop when cancelled; the others run on.
    void Cancel();
    /// Ends all running acts.
    void DestroyActionList();
    void End() { DestroyActionList(); }

    /// Begins the event's acts, as often as it comes. `param` stays for the "#key" properties of all later acts.
    void TriggerEvent(const std::string& eventName, const EventParameters& param = {});
    /// How many acts of the event the set waits for before it may end: acts, not occurrences.
    void SetTriggerEventMaxCount(const std::string& eventName, int newCount);
    void RecalcTriggerEvent();
    void RecalcTriggerPoint();
    /// Begins all acts whose point, which is the caller's argument of its name, and offset are due at `t`.
    void CheckActorPointTrigger(float t);

    SpeedControlType TimeType() const { return timeType_; }
    const std::string& ActSetDataName() const { return name_; }

    std::string Cookie;
    bool IsCanceled = false;
    float LiveTime = 0;

private:
    enum class StartAnswer { Keep, Ignore };

    struct PointProgress {
        const ActDataList* acts;
        size_t next = 0;
    };

    void UpdateActs(const TimeDeltaInfo& info);
    void Begin(const ActData& data, StartAnswer answer);
    void Drop(size_t index, bool isCancel);

    std::string name_;
    SpeedControlType timeType_;
    std::shared_ptr<const ActSchedule> schedule_;
    PropertiesParameter para_;
    /// In the order of their creation. A dropped act leaves a null until the update's end, so that no walk is upset.
    std::vector<std::shared_ptr<Act>> acts_;

    size_t nextTimedAct_ = 0;
    std::vector<PointProgress> points_;
    size_t awaitedPointActs_ = 0;
    std::map<std::string, int> eventMaxCounts_;
    int64_t handledEventActs_ = 0;
    int64_t awaitedEventActs_ = 0;
};

}  // namespace Qelt::Act
