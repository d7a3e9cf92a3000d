#pragma once

#include "base/Log.h"

/// Formats a message for the log, for example "2024-03-02 09:05:03,042 [Warning]: text". The time is local. The stack
/// follows on the next lines. Escapes control characters except tabs, and indents further lines of the text.
std::string LogRecord(const LogMessage& message);
