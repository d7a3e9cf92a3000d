#pragma once

#include "base/Describe.h"

/// Replaces every "include" of a template by the included template. Included nodes get the line number of the include,
/// so that errors refer to a line of the file being read.
Json ExpandIncludes(Json node, FieldReader& reader);
