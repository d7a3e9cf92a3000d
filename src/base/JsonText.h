#pragma once

#include "base/Json.h"

/// Converts a value whose type is up to a service: returns a string as it is, "True" or "False" for a bool, the empty
/// string for null, and JSON for anything else.
std::string PlainText(const Json& value);
