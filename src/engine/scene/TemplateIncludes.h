#pragma once

#include "base/Describe.h"

/// Replaces every "include" of a template by what it stands for. What came from another file carries the line of the
/// include, so that a problem is always told at a line of the file that is being read.
Json ExpandIncludes(Json node, FieldReader& reader);
