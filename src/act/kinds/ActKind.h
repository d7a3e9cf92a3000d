#pragma once

#include <memory>
#include <string_view>

#include "act/running/Act.h"

namespace Qelt::Act {

/// A kind of act, such as `ActEffect`: its name in the files of act sets, and the function that creates such an act.
struct ActKind {
    /// `fullName` is a name like "Qelt.Act.ActEffect". Returns null if the name is unknown.
    static const ActKind* Find(std::string_view fullName);

    std::string_view fullName;
    std::unique_ptr<Act> (*create)(ActSet& actSet, const PropertiesParameter& para);
};

}  // namespace Qelt::Act
