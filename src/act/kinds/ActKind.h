#pragma once

#include <memory>
#include <string_view>

#include "act/running/Act.h"

namespace Qelt::Act {

/// An entry of the registry of the kinds of act that data may name.
struct ActKind {
    /// By a name such as "Qelt.Act.ActEffect"; null for an unknown one.
    static const ActKind* Find(std::string_view fullName);

    std::string_view fullName;
    std::unique_ptr<Act> (*create)(ActSet& actSet, const PropertiesParameter& para);
};

}  // namespace Qelt::Act
