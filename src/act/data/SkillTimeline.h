#pragma once

#include "act/data/ActSetData.h"
#include "act/values/ExternalArgPair.h"

namespace Qelt::Act {

struct SkillTimelineItem {
    static void Describe(Fields& fields);

    /// If two pairs have the same name, uses the value of the later pair.
    ExternalArgs GetExternalArgs() const;
    /// Compares by time. Returns -1, 0 or 1.
    static int Compare(const SkillTimelineItem& left, const SkillTimelineItem& right);
    SkillTimelineItem Copy() const { return *this; }

    /// The act set to start. `ActMgr` finds act sets by name, so the `ActAssetFilter` must contain this set too.
    Ref<ActSetData> actSetData;
    /// Seconds after the timeline's start.
    float time = 0;
    bool enable = true;
    /// Stored but not used.
    bool active = false;
    /// Stored but not used.
    bool externalArgsActive = false;
    std::vector<ExternalArgPair> externalArgs;
};

/// A sequence of act sets, each with a start time and arguments.
class SkillTimeline : public Asset {
public:
    static void Describe(Fields& fields);
    static std::string PathOf(const std::string& assetName);

    int Count() const { return static_cast<int>(actSets.size()); }
    const SkillTimelineItem& operator[](int index) const { return actSets.at(index); }
    /// Sorts by time; items with equal times keep their order.
    void Sort();

    std::string skillName;
    std::string id;
    std::vector<SkillTimelineItem> actSets;
};

}  // namespace Qelt::Act
