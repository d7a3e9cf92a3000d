#pragma once

#include "base/Json.h"

namespace Cfg::H {

/// A record that a cell contains as a JSON object. `Initialize` is called with null if the JSON value is not an object.
template <class T>
concept ICC = std::default_initializable<T> && requires(T record, const Json& o) {
    record.Initialize(o);
};

}  // namespace Cfg::H
