#pragma once

#include "engine/object/Ref.h"

namespace Qelt::Inject {

class InjectObject {
public:
    /// A hook for newly copied objects: names the object in the log and gives it back.
    static Ref<Object> OnInstantiate(Ref<Object> obj);
};

}  // namespace Qelt::Inject
