/*
 * Describes a timeline of act sets, turns the stored argument pairs of an item into a map, and
 * puts the items in order of time. `Sort` relies on `Compare`, and is not called by the other
 * methods here.
 */
#include "act/data/SkillTimeline.h"

#include <algorithm>

#include "engine/object/ObjectType.h"

namespace Qelt::Act {

REGISTER_TYPE(SkillTimeline);

void SkillTimelineItem::Describe(Fields& fields) {
    fields.Field("actSetData", &SkillTimelineItem::actSetData);
    fields.Field("time", &SkillTimelineItem::time);
    fields.Field("enable", &SkillTimelineItem::enable);
    fields.Field("active", &SkillTimelineItem::active);
    fields.Field("externalArgsActive", &SkillTimelineItem::externalArgsActive);
    fields.Field("externalArgs", &SkillTimelineItem::externalArgs);
}

ExternalArgs SkillTimelineItem::GetExternalArgs() const {
    ExternalArgs args;
    for (const ExternalArgPair& pair : externalArgs) args[pair.name] = pair.value;
    return args;
}

int SkillTimelineItem::Compare(const SkillTimelineItem& left, const SkillTimelineItem& right) {
    // Each comparison counts as 0 or 1: for times 0.5 and 1.0 the result is 0 - 1 = -1.
    return (left.time > right.time) - (left.time < right.time);
}

void SkillTimeline::Describe(Fields& fields) {
    fields.Field("skillName", &SkillTimeline::skillName);
    fields.Field("id", &SkillTimeline::id);
    fields.Field("actSets", &SkillTimeline::actSets);
}

// Takes a bare asset name without folder or extension: "Slash" gives
// "Assets/Res/Combat/Data/Timelines/Slash.asset".
std::string SkillTimeline::PathOf(const std::string& assetName) {
    return "Assets/Res/Combat/Data/Timelines/" + assetName + ".asset";
}

void SkillTimeline::Sort() {
    // The sort must be stable, or items with equal times could change places.
    std::ranges::stable_sort(
        actSets, [](const auto& left, const auto& right) { return SkillTimelineItem::Compare(left, right) < 0; });
}

}  // namespace Qelt::Act
