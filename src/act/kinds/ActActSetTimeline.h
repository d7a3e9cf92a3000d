#pragma once

#include "act/running/Act.h"
#include "engine/object/Ref.h"

namespace Qelt::Act {

class SkillTimeline;

/// An act that starts the act sets of a `SkillTimeline`, at most one per update. The sets continue when this act ends.
class ActActSetTimeline final : public Act, public CustomAct {
public:
    ActActSetTimeline(ActSet& actSet, const PropertiesParameter& para);

    bool Start() override;
    bool Update(const TimeDeltaInfo& info) override;

private:
    bool HasItemsLeft() const;

    Ref<SkillTimeline> timeline_;
    int next_ = 0;
    float played_ = 0;
};

}  // namespace Qelt::Act
