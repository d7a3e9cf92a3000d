#pragma once

#include <string>
#include <vector>

#include "act/values/MixedValue.h"
#include "engine/maths/Vector3.h"

namespace Qelt::Act {

/// Describes one property of a kind of act to an authoring tool. The kinds that are built in declare none.
struct ActProperty {
    ActProperty(std::string name, bool defaultValue, std::string description);
    ActProperty(std::string name, int defaultValue, std::string description);
    ActProperty(std::string name, float defaultValue, std::string description);
    ActProperty(std::string name, float x, float y, float z, std::string description);
    ActProperty(std::string name, std::vector<Vector3> defaultValue, std::string description);

    std::string Name;
    /// The type of `DefaultValue`.
    const std::type_info* ValueType = nullptr;
    std::string Description;
    MixedValue DefaultValue;

private:
    void Init(std::string name, std::string description);
};

}  // namespace Qelt::Act
