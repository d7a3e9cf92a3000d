#pragma once

#include <string>

/// Under which the system runs this program; empty if it knows none. Main thread only.
std::string UserName();
