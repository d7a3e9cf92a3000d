#pragma once

#include "act/data/ActSetData.h"
#include "act/values/ExternalArgPair.h"

namespace Qelt::Act {

struct SkillTimelineItem {
    static void Describe(Fields& fields);

    /// Of two pairs with one name the later counts.
    ExternalArgs GetExternalArgs() const;
    /// -1, 0 or 1, by time.
    static int Compare(const SkillTimelineItem& left, const SkillTimelineItem& right);
    SkillTimelineItem Copy() const { return *this; }

    /// The set is started by its name, so the filter must list it too.
    Ref<ActSetData> actSetData;
    /// Seconds after the timeline's start.
    float time = 0;
    bool enable = true;
    /// A mark for authoring tools, which playing does not read.
    bool active = false;
    /// A mark for authoring tools, which playing does not read.
    bool externalArgsActive = false;
    std::vector<ExternalArgPair> externalArgs;
};

/// Act sets strung together, each with its time and its arguments.
class SkillTimeline : public Asset {
public:
    static void Describe(Fields& fields);
    /// Where the timeline of that name lies.
    static std::string PathOf(const std::string& assetName);

    int Count() const { return static_cast<int>(actSets.size()); }
    const SkillTimelineItem& operator[](int index) const { return actSets.at(index); }
    /// By time; items with equal times keep their order.
    void Sort();

    std::string skillName;
    std::string id;
    std::vector<SkillTimelineItem> actSets;
};

}  // namespace Qelt::Act
