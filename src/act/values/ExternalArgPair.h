#pragma once

#include "base/Describe.h"

namespace Qelt::Act {

/// One argument for an act set, as a timeline stores it.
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
