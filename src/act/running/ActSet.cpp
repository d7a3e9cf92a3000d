/*
 * Runs one act set: starts its acts when their time, point or event comes, updates them and ends
 * them. `Start` must come before the first update, because it prepares the progress through the
 * schedule's lists. Ending an act only sets its entry in `acts_` to null, so indexes stay valid
 * while acts end each other. `Update` erases these entries as its last step.
 */
#include "act/running/ActSet.h"

#include <algorithm>

#include "act/running/ActMgr.h"
#include "base/Guard.h"
#include "core/log/D.h"

namespace Qelt::Act {

ActSet::ActSet(std::string cookieValue, const ActSetData& data, PropertiesParameter para)
    : Cookie(std::move(cookieValue)),
      name_(data.Name),
      timeType_(data.SCType),
      schedule_(data.Schedule),
      para_(std::move(para)) {
    para_.BindActSet = this;
}

void ActSet::Start() {
    nextTimedAct_ = 0;
    RecalcTriggerEvent();
    RecalcTriggerPoint();
}

void ActSet::Update(const TimeDeltaInfo& info) {
    UpdateActs(info);
    LiveTime += info.DeltaTime();

    const ActDataList& timed = schedule_->ActDataListTime;
    // Starts at most one timed act per update, so two acts with the same time start in successive
    // updates. The running acts were updated before this, so a new act gets its first `Update` in
    // the next call.
    if (nextTimedAct_ < timed.size() && LiveTime > timed[nextTimedAct_]->StartTime)
        StartAct(*timed[nextTimedAct_++], StartResult::Use);
    CheckActorPointTrigger(LiveTime);
    std::erase(acts_, nullptr);
}

void ActSet::UpdateActs(const TimeDeltaInfo& info) {
    // Runs backwards, so acts that are added during the loop are not updated in this pass. A
    // finished act is ended one update after it reported its end. An act that throws counts as
    // finished.
    for (size_t index = acts_.size(); index-- > 0;) {
        const std::shared_ptr<Act> act = acts_.at(index);
        if (!act) continue;
        if (act->IsFinished)
            EndAct(index, /*isCancel=*/false);
        else if (!Guard([&] { act->IsFinished = act->Update(info); }))
            act->IsFinished = true;
    }
}

bool ActSet::ShouldEnded() const {
    // An event without a maximum count keeps this false, since the event may still come at any
    // time.
    return nextTimedAct_ >= schedule_->ActDataListTime.size() && pendingPointActs_ == 0 &&
           expectedEventActs_ != kUnbounded && handledEventActs_ >= expectedEventActs_ &&
           std::ranges::all_of(acts_, std::logical_not());
}

void ActSet::Cancel() {
    IsCanceled = true;
    for (size_t index = acts_.size(); index-- > 0;) {
        // The other acts keep running until they finish by themselves.
        if (acts_[index] && acts_[index]->StopWhenCancel) EndAct(index, /*isCancel=*/true);
    }
}

void ActSet::DestroyActionList() {
    for (size_t index = 0; index < acts_.size(); ++index) {
        if (acts_[index]) EndAct(index, /*isCancel=*/true);
    }
}

void ActSet::TriggerEvent(const std::string& eventName, const EventParameters& param) {
    const ActDataList* acts = schedule_->ActDataListEvent.Find(eventName);
    if (!acts) return;
    // An act's `Start` may release the last other pointer to this set while the loop still uses
    // it.
    const std::shared_ptr<ActSet> keepAlive = weak_from_this().lock();
    // The values stay in the set, so acts that start later see them too.
    for (const auto& [key, value] : param) para_.ExternalParameter.insert_or_assign(key, value);
    for (const auto& data : *acts) {
        ++handledEventActs_;
        StartAct(*data, StartResult::Ignore);
    }
}

void ActSet::SetTriggerEventMaxCount(const std::string& eventName, int newCount) {
    if (!schedule_->ActDataListEvent.Contains(eventName))
        return D::Warning("不存在的TriggerEventName, AS = {0}, Event = {1}", name_, eventName);
    eventMaxCounts_[eventName] = newCount;
    RecalcTriggerEvent();
}

void ActSet::RecalcTriggerEvent() {
    expectedEventActs_ = 0;
    for (const auto& [name, acts] : schedule_->ActDataListEvent) {
        const auto maximum = eventMaxCounts_.find(name);
        if (maximum == eventMaxCounts_.end() || maximum->second < 0) {
            expectedEventActs_ = kUnbounded;
            return;
        }
        expectedEventActs_ += maximum->second;
    }
}

void ActSet::RecalcTriggerPoint() {
    points_.clear();
    pendingPointActs_ = 0;
    for (const auto& [name, acts] : schedule_->ActDataListPoint) {
        points_.push_back({&acts});
        pendingPointActs_ += acts.size();
    }
}

void ActSet::CheckActorPointTrigger(float t) {
    for (PointProgress& point : points_) {
        while (point.next < point.acts->size()) {
            const ActData& data = *(*point.acts)[point.next];
            // With a point time of 2 and an offset of 0.5, the act starts once `t` reaches 2.5.
            // The point time is looked up again in each check and is 0 if it is missing. Unlike
            // timed acts, all due acts of a point start in the same update.
            if (data.StartPointOffset > t - para_.GetProperty<float>(&data, ActMgr::kPointTimeProperty, 0)) break;
            --pendingPointActs_;
            ++point.next;
            StartAct(data, StartResult::Ignore);
        }
    }
}

void ActSet::StartAct(const ActData& data, StartResult result) {
    // The callers have already counted the act, so a cancelled set still gets through its lists.
    if (IsCanceled && !data.CreateWhenCanceled) return;
    const std::shared_ptr<Act> act = ActMgr::CreateAct(*this, data, para_);
    if (!act) return;

    // The act is in the list before its `Start` runs, so that a cancel from inside `Start` finds
    // it.
    acts_.push_back(act);
    if (!Guard([&] { act->IsFinished = act->Start() && result == StartResult::Use; })) act->IsFinished = true;
    act->IsStarted = true;

    // If the act was removed during its own `Start`, `End` was not called, because `IsStarted` was still false. Add the
    // act again, so that `EndAct` calls `End`.
    if (std::ranges::find(acts_, act) == acts_.end()) {
        acts_.push_back(act);
        EndAct(acts_.size() - 1, /*isCancel=*/true);
    }
}

void ActSet::EndAct(size_t index, bool isCancel) {
    // Empties the entry before `End` runs, so that an `End` that cancels the set does not end this
    // act twice.
    std::shared_ptr<Act> act = std::move(acts_[index]);
    if (act->IsStarted && !act->IsEnded) {
        Guard([&] { act->End(isCancel); });
        // Needed in case an override of `End` throws or does not set the flag.
        act->IsEnded = true;
    }
    ActMgr::DestroyAct(std::move(act));
}

}  // namespace Qelt::Act
