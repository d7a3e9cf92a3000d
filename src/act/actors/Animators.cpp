/*
 * Registers the component and describes its list under the name "animators".
 */
#include "act/actors/Animators.h"

#include "engine/animation/StateAnimator.h"

namespace Qelt::Act {

REGISTER_TYPE(Animators);

void Animators::Describe(Fields& fields) { fields.Field("animators", &Animators::animators); }

}  // namespace Qelt::Act
