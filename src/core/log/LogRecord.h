#pragma once

#include "base/Log.h"

/// A message as logs keep it: "2024-03-02 09:05:03,042 [Warning]: text" in local time, a line feed, and its stack.
/// Control characters in the text are shown escaped, and its further lines are indented.
std::string LogRecord(const LogMessage& message);
