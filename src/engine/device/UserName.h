#pragma once

#include <string>

/// Returns the name of the system user that runs this program; empty if unknown. Main thread only.
std::string UserName();
