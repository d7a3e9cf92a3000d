#pragma once

#include <cstddef>

/// Used by tests to find leaks.
size_t CountLivingAssets();
