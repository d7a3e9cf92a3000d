/*
 * Forwards to the current map here, so that the template `Create` needs no definition of `Map`.
 */
#include "map/kernel/BaseObject.h"

#include "map/kernel/Map.h"

namespace Qelt::Map {

void BaseObject::AddObject(std::shared_ptr<BaseObject> obj) { Map::Current().AddObject(std::move(obj)); }

void BaseObject::RemoveObject(const BaseObject& obj) { Map::Current().RemoveObject(obj); }

}  // namespace Qelt::Map
