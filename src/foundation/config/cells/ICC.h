#pragma once

#include "base/Json.h"

namespace Cfg::H {

/// A small record that a cell holds as a JSON object. `Initialize` is given null where there is no object.
template <class T>
concept ICC = std::default_initializable<T> && requires(T record, const Json& o) {
    record.Initialize(o);
};

}  // namespace Cfg::H
