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
    if (nextTimedAct_ < timed.size() && LiveTime > timed[nextTimedAct_]->StartTime)
        Begin(*timed[nextTimedAct_++], StartAnswer::Keep);
    CheckActorPointTrigger(LiveTime);
    std::erase(acts_, nullptr);
}

void ActSet::UpdateActs(const TimeDeltaInfo& info) {
    for (size_t index = acts_.size(); index-- > 0;) {
        const std::shared_ptr<Act> act = acts_.at(index);
        if (!act) continue;
        if (act->IsFinished)
            Drop(index, /*isCancel=*/false);
        else if (!Guard([&] { act->IsFinished = act->Update(info); }))
            act->IsFinished = true;
    }
}

bool ActSet::ShouldEnded() const {
    return nextTimedAct_ >= schedule_->ActDataListTime.size() && awaitedPointActs_ == 0 &&
           awaitedEventActs_ != kUnbounded && handledEventActs_ >= awaitedEventActs_ &&
           std::ranges::all_of(acts_, std::logical_not());
}

void ActSet::Cancel() {
    IsCanceled = true;
    for (size_t index = acts_.size(); index-- > 0;) {
        if (acts_[index] && acts_[index]->StopWhenCancel) Drop(index, /*isCancel=*/true);
    }
}

void ActSet::DestroyActionList() {
    for (size_t index = 0; index < acts_.size(); ++index) {
        if (acts_[index]) Drop(index, /*isCancel=*/true);
    }
}

void ActSet::TriggerEvent(const std::string& eventName, const EventParameters& param) {
    const ActDataList* acts = schedule_->ActDataListEvent.Find(eventName);
    if (!acts) return;
    const std::shared_ptr<ActSet> keptAlive = weak_from_this().lock();
    for (const auto& [key, value] : param) para_.ExternalParameter.insert_or_assign(key, value);
    for (const auto& data : *acts) {
        ++handledEventActs_;
        Begin(*data, StartAnswer::Ignore);
    }
}

void ActSet::SetTriggerEventMaxCount(const std::string& eventName, int newCount) {
    if (!schedule_->ActDataListEvent.Contains(eventName))
        return D::Warning("不存在的TriggerEventName, AS = {0}, Event = {1}", name_, eventName);
    eventMaxCounts_[eventName] = newCount;
    RecalcTriggerEvent();
}

void ActSet::RecalcTriggerEvent() {
    awaitedEventActs_ = 0;
    for (const auto& [name, acts] : schedule_->ActDataListEvent) {
        const auto maximum = eventMaxCounts_.find(name);
        if (maximum == eventMaxCounts_.end() || maximum->second < 0) {
            awaitedEventActs_ = kUnbounded;
            return;
        }
        awaitedEventActs_ += maximum->second;
    }
}

void ActSet::RecalcTriggerPoint() {
    points_.clear();
    awaitedPointActs_ = 0;
    for (const auto& [name, acts] : schedule_->ActDataListPoint) {
        points_.push_back({&acts});
        awaitedPointActs_ += acts.size();
    }
}

void ActSet::CheckActorPointTrigger(float t) {
    for (PointProgress& point : points_) {
        while (point.next < point.acts->size()) {
            const ActData& data = *(*point.acts)[point.next];
            if (data.StartPointOffset > t - para_.GetProperty<float>(&data, ActMgr::kPointTimeProperty, 0)) break;
            --awaitedPointActs_;
            ++point.next;
            Begin(data, StartAnswer::Ignore);
        }
    }
}

void ActSet::Begin(const ActData& data, StartAnswer answer) {
    if (IsCanceled && !data.CreateWhenCanceled) return;
    const std::shared_ptr<Act> act = ActMgr::CreateAct(*this, data, para_);
    if (!act) return;

    acts_.push_back(act);
    if (!Guard([&] { act->IsFinished = act->Start() && answer == StartAnswer::Keep; })) act->IsFinished = true;
    act->IsStarted = true;

    // It was dropped from inside its own start, when it could not be ended yet.
    if (std::ranges::find(acts_, act) == acts_.end()) {
        acts_.push_back(act);
        Drop(acts_.size() - 1, /*isCancel=*/true);
    }
}

void ActSet::Drop(size_t index, bool isCancel) {
    std::shared_ptr<Act> act = std::move(acts_[index]);
    if (act->IsStarted && !act->IsEnded) {
        Guard([&] { act->End(isCancel); });
        act->IsEnded = true;
    }
    ActMgr::DestroyAct(std::move(act));
}

}  // namespace Qelt::Act
