#pragma once

#include "engine/object/Ref.h"

namespace Qelt::Inject {

class InjectObject {
public:
    /// A hook for new copies of objects, not called by the game. Logs the object's type and id, and returns the object.
    static Ref<Object> OnInstantiate(Ref<Object> obj);
};

}  // namespace Qelt::Inject
