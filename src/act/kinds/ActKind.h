#pragma once

#include <memory>
#include <string_view>

#include "act/running/Act.h"

namespace Qelt::Act {

/// A kind of act that data can use.
struct ActKind {
    /// Takes a name such as "Qelt.Act.ActEffect". Returns null if it is unknown.
    static const ActKind* Find(std::string_view fullName);

    std::string_view fullName;
    std::unique_ptr<Act> (*create)(ActSet& actSet, const PropertiesParameter& para);
};

}  // namespace Qelt::Act
