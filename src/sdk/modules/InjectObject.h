#pragma once

#include "engine/object/Ref.h"

namespace Qelt::Inject {

class InjectObject {
public:
    /// Logs the type and id of `obj`, and returns `obj`. Intended for each new copy of an object, but the game never
    /// calls it.
    static Ref<Object> OnInstantiate(Ref<Object> obj);
};

}  // namespace Qelt::Inject
