#pragma once

#include <cstddef>

/// Counts all assets that have not been destroyed, to find leaks.
size_t CountLivingAssets();
