#pragma once

#include "engine/scene/Component.h"

class StateAnimator;

namespace Qelt::Act {

/// Lets a template list its animators. It does nothing with them.
class Animators : public Component {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<StateAnimator>> animators;
};

}  // namespace Qelt::Act
