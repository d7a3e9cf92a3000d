#pragma once

#include "engine/object/Ref.h"

namespace Qelt::Inject {

class InjectObject {
public:
    /// A hook for new copies of objects. Logs the object's name and returns the object.
    static Ref<Object> OnInstantiate(Ref<Object> obj);
};

}  // namespace Qelt::Inject
