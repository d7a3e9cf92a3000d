/*
 * Logs an object reference and hands it back unchanged.
 */
#include "sdk/modules/InjectObject.h"

#include "base/Stack.h"
#include "core/log/D.h"

namespace Qelt::Inject {

Ref<Object> InjectObject::OnInstantiate(Ref<Object> obj) {
    const Object* object = obj.Get();
    // The null check comes first, because `typeid` needs an object to inspect.
    D::Log("InjectObject OnInstantiate {0}",
           object ? Format("{0} {1}", ShortTypeName(typeid(*object)), obj.InstanceId()) : "null");
    return obj;
}

}  // namespace Qelt::Inject
