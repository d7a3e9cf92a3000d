#pragma once

#include "engine/scene/Component.h"

class StateAnimator;

namespace Qelt::Act {

/// Stores a list of animators in a template. Has no behaviour.
class Animators : public Component {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<StateAnimator>> animators;
};

}  // namespace Qelt::Act
