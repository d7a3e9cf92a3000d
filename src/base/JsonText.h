#pragma once

#include "base/Json.h"

/// Converts a value that a service may send as any type: returns a string as it is, "True" or "False" for a bool, the
/// empty string for null, and JSON for anything else.
std::string PlainText(const Json& value);
