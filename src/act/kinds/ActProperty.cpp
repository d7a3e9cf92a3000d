/*
 * Stores the name, description and default value of a property, and takes the type of the property
 * from that default value. The constructors differ in the type of the default and share `Init` for
 * the rest.
 */
#include "act/kinds/ActProperty.h"

namespace Qelt::Act {

ActProperty::ActProperty(std::string name, bool defaultValue, std::string description)
    : DefaultValue(MixedValue::New(defaultValue)) {
    Init(std::move(name), std::move(description));
}

ActProperty::ActProperty(std::string name, int defaultValue, std::string description)
    : DefaultValue(MixedValue::New(defaultValue)) {
    Init(std::move(name), std::move(description));
}

ActProperty::ActProperty(std::string name, float defaultValue, std::string description)
    : DefaultValue(MixedValue::New(defaultValue)) {
    Init(std::move(name), std::move(description));
}

// Takes the three numbers as one `Vector3` default, so the property has a single vector value.
ActProperty::ActProperty(std::string name, float x, float y, float z, std::string description)
    : DefaultValue(MixedValue::New(Vector3{x, y, z})) {
    Init(std::move(name), std::move(description));
}

ActProperty::ActProperty(std::string name, std::vector<Vector3> defaultValue, std::string description)
    : DefaultValue(MixedValue::New(std::move(defaultValue))) {
    Init(std::move(name), std::move(description));
}

// `DefaultValue` must be set before this call because the type is read from it. The constructors
// ensure this by setting it in their initialiser lists.
void ActProperty::Init(std::string name, std::string description) {
    Name = std::move(name);
    ValueType = DefaultValue.GetValueType();
    Description = std::move(description);
}

}  // namespace Qelt::Act
