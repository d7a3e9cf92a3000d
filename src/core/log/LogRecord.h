#pragma once

#include "base/Log.h"

/// Formats a message for log files: "2024-03-02 09:05:03,042 [Warning]: text" with the local time, a line feed, and the
/// stack. Escapes control characters and indents further lines of the text.
std::string LogRecord(const LogMessage& message);
