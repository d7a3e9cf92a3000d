/*
 * Places a model on the map as an object of the dynamic layer. `Of` creates the marker, `Put`
 * hands it to the layer and moves it, and `Remove` takes it out of both the layer and the map.
 */
#include "tools/map/Marker.h"

#include "map/geometry/Boxes.h"
#include "map/hosts/MapMgr.h"
#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"

namespace Qelt::Map {

std::shared_ptr<Marker> Marker::Of(const std::string& prefab) {
    Map& map = Map::Current();
    const int id = map.nextCustomObjectID();
    // The template is requested for the new object's id, so the id must be taken first. Without a
    // template, the marker gets the template id 0.
    const ModelTemplate* shown = map.GetOrCreateModelTemplate(id, prefab);
    return Create<Marker>(id, kAddToObjectList, Placement(), shown ? shown->id() : 0);
}

MapLayerDynamicObject& Marker::Layer() {
    return *MapMgr::GetMapLayer<MapLayerDynamicObject>(MapDef::MAP_LAYER_NODE_DYNAMIC);
}

void Marker::Put(Vector3 position, float size) {
    if (position == GetPosition() && size == GetScale().x) return;
    SetPosition(position);
    SetScale(Vector3::One() * size);
    Layer().AddEntity(Share(*this));
}

void Marker::Remove() {
    // Does nothing if the map is gone or no longer holds this marker under its id, so a late or
    // repeated call does no harm.
    if (!MapMgr::IsLoaded() || Map::Current().FindObject(id()) != this) return;
    Layer().RemoveEntity(id());
    Map::Current().DestroyObject(this);
}

// Null while the layer has no object to show for this marker, so callers must check the result.
Ref<SceneObject> Marker::Shown() const {
    return Layer().Layer() ? Layer().Layer()->GetObjectGameObject(id()) : nullptr;
}

Rect Marker::GetBounds() const { return Utils::RectAround(GetPosition().XZ(), Vector2::One() * (2 * GetScale().x)); }

}  // namespace Qelt::Map
