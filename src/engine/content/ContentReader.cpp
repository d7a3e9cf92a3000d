/*
 * Turns a reference in stored data into an object. `Resolve` chooses between the scene tree around
 * `origin_` and the content store and turns an empty result into an exception, while `FindInTree`
 * reports failure as null.
 */
#include "engine/content/ContentReader.h"

#include "base/Format.h"
#include "base/Log.h"
#include "engine/content/Content.h"
#include "engine/scene/SceneObject.h"

void ContentReader::AddProblem(const Json& place, const std::string& problem) {
    Log::Error(Format("{0}:{1}: {2}", source_, place.Line(), problem));
}

Ref<Object> ContentReader::Resolve(const std::string& path, const ObjectType& type) {
    const bool canBeInTree = type.isComponent || type.id == typeid(SceneObject);
    const bool isInTree = origin_ && canBeInTree && !path.starts_with("Assets/");
    const Ref<Object> found = isInTree ? FindInTree(path, type) : Content::Load(path, &type);
    return found ? found : throw std::runtime_error(Format("there is no {0} at \"{1}\"", type.name, path));
}

Ref<Object> ContentReader::FindInTree(std::string_view path, const ObjectType& type) const {
    // For "Door:Hinge", the object is sought at "Door" and the component type is "Hinge". Without
    // a colon, `substr(0, npos)` keeps the whole path.
    const size_t colon = path.find(':');
    const Ref<SceneObject> object = origin_->Find(path.substr(0, colon));
    if (!object || !type.isComponent) return object;

    const ObjectType* chosen = colon == path.npos ? &type : ObjectType::Find(path.substr(colon + 1));
    const Ref<Component> component = chosen ? object->GetComponent(*chosen) : nullptr;
    // The type named in the path may differ from the requested one, so the component is checked
    // again.
    return component && type.matches(*component) ? component : nullptr;
}
