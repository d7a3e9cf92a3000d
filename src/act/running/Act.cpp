/*
 * Ties a new act to its set and copies the cancel flag from the act's data, or uses false without
 * data.
 */
#include "act/running/Act.h"

#include "act/data/ActData.h"
#include "act/values/PropertiesParameter.h"

namespace Qelt::Act {

Act::Act(ActSet& actSet, const PropertiesParameter& para)
    : BindActionSet(actSet), StopWhenCancel(para.CurrentRefActData && para.CurrentRefActData->StopWhenCancel) {}

}  // namespace Qelt::Act
