#pragma once

#include "base/Describe.h"

namespace Qelt::Act {

/// An argument for an act set, as stored in a timeline.
struct ExternalArgPair {
    std::string name;
    std::string value;

    static void Describe(Fields& fields) {
        fields.Field("name", &ExternalArgPair::name);
        fields.Field("value", &ExternalArgPair::value);
    }

    ExternalArgPair Copy() const { return *this; }
};

}  // namespace Qelt::Act
