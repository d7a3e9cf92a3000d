#pragma once

#include <cstddef>

/// Meshes, materials, pictures and all other assets that nobody has destroyed: for finding those that were forgotten.
size_t CountLivingAssets();
