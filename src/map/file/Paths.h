#pragma once

#include <string>
#include <string_view>

/// Cutting asset paths. An extension begins at the first dot.
namespace Qelt::Map::Utils {

/// The whole path if it has no folder.
std::string GetFolderPath(std::string_view path);
std::string GetPathName(std::string_view path, bool includeExtension);
/// What follows the first dot of the whole path, folders included.
std::string GetExtension(std::string_view path);
/// Cuts at the first dot of the whole path, folders included.
std::string RemoveExtension(std::string_view path);
/// The name without its "_lod" and number.
std::string GetNameWithLOD(std::string_view path, bool includeExtension);
/// From the first "Assets/" on, if there is one.
std::string ConvertToAssetsPath(std::string_view path);

}  // namespace Qelt::Map::Utils
