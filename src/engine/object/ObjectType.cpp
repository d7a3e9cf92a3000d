/*
 * Keeps a table from class names to type records and turns paths in JSON into object references,
 * through the reader if it supports them.
 */
#include "engine/object/ObjectType.h"

#include <cassert>
#include <map>

#include "base/Immortal.h"

namespace {

Immortal<std::map<std::string, const ObjectType*, std::less<>>> gTypesByName;

}  // namespace

const ObjectType* ObjectType::Find(std::string_view name) {
    const auto& types = *gTypesByName;
    const auto found = types.find(name);
    return found == types.end() ? nullptr : found->second;
}

bool ObjectType::Register(const ObjectType& type) {
    assert(type.create && "registered classes need a default constructor");
    assert(!Find(type.name) && "two registered classes share a name");
    // The table stores only the pointer, so `type` must outlive it. For a duplicate name, the
    // first entry stays and the result is false.
    return gTypesByName->emplace(type.name, &type).second;
}

Ref<Object> ReadReference(const Json& json, const ObjectType& type, FieldReader& reader) {
    if (json.IsNull()) return {};
    auto* resolver = dynamic_cast<ReferenceReader*>(&reader);
    if (!resolver) throw JsonTypeError("references are not supported here");
    return resolver->Resolve(json.AsString(), type);
}
