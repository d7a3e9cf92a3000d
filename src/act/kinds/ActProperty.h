#pragma once

#include <string>
#include <typeinfo>

#include "act/values/MixedValue.h"
#include "engine/maths/Vector3.h"

namespace Qelt::Act {

/// Describes a property of a kind of act. The built-in kinds do not use this class.
struct ActProperty {
    template <class T>
    ActProperty(std::string name, T defaultValue, std::string description)
        : Name(std::move(name)),
          ValueType(&typeid(T)),
          Description(std::move(description)),
          DefaultValue(MixedValue::New(std::move(defaultValue))) {}

    ActProperty(std::string name, float x, float y, float z, std::string description)
        : ActProperty(std::move(name), Vector3{x, y, z}, std::move(description)) {}

    std::string Name;
    const std::type_info* ValueType;
    std::string Description;
    MixedValue DefaultValue;
};

}  // namespace Qelt::Act
