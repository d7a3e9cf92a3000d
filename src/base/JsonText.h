#pragma once

#include "base/Json.h"

/// For members whose type a service may choose: a string as it is, "True" or "False", the empty text for null, and
/// anything else as JSON.
std::string PlainText(const Json& value);
