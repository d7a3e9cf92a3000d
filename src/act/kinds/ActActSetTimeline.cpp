/*
 * Plays the items of a timeline in order of time and starts the act sets of the enabled ones. The
 * constructor loads the timeline, `Start` sorts it, and `Update` moves an index and a clock
 * forward. The sorting matters because `Update` looks at no item beyond the next one. Without a
 * timeline no items are left, so `Start` reports the act as finished.
 */
#include "act/kinds/ActActSetTimeline.h"

#include "act/data/LoadIfShipped.h"
#include "act/data/SkillTimeline.h"
#include "act/running/ActMgr.h"
#include "core/log/D.h"
#include "core/toolbox/CommonText.h"

namespace Qelt::Act {

ActActSetTimeline::ActActSetTimeline(ActSet& actSet, const PropertiesParameter& para) : Act(actSet, para) {
    const std::string name = para.GetProperty<std::string>("asset_name", "");
    if (name.empty()) return;
    timeline_ = LoadIfShipped<SkillTimeline>(SkillTimeline::PathOf(name));
    if (!timeline_) D::Warning("[ActActSetTimeline] There is no timeline '{0}'.", SkillTimeline::PathOf(name));
}

bool ActActSetTimeline::Start() {
    if (timeline_) timeline_->Sort();
    return !HasItemsLeft();
}

// A disabled item also uses up an update. The clock advances after the check, so an item at 0 s
// starts in the first update. Items at 0, 0 and 0.5 s with steps of 0.25 s start in updates 1, 2
// and 3.
bool ActActSetTimeline::Update(const TimeDeltaInfo& info) {
    if (!HasItemsLeft()) return true;
    if (const SkillTimelineItem& item = (*timeline_)[next_]; played_ >= item.time) {
        ++next_;
        if (item.enable && item.actSetData)
            ActMgr::StartActSet(item.actSetData->Name, Common::GetUniqueName("ActSet_"), item.GetExternalArgs());
        else if (item.enable)
            D::Error("[ActActSetTimeline] The item at {0} s of '{1}' has no act set.", item.time, timeline_->Name());
    }
    played_ += info.DeltaTime();
    return !HasItemsLeft();
}

bool ActActSetTimeline::HasItemsLeft() const { return timeline_ && next_ < timeline_->Count(); }

}  // namespace Qelt::Act
