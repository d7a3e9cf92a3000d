#pragma once

#include <string>
#include <string_view>

/// Functions for asset paths. An extension begins at the first dot.
namespace Qelt::Map::Utils {

/// Returns the whole path if it has no slash.
std::string GetFolderPath(std::string_view path);
std::string GetPathName(std::string_view path, bool includeExtension);
/// Returns the part after the first dot of the path. A dot in a folder's name counts.
std::string GetExtension(std::string_view path);
/// Removes everything from the first dot of the path on. A dot in a folder's name counts.
std::string RemoveExtension(std::string_view path);
/// For "a/tree_lod1.asset", returns "tree", or "tree.asset" if `includeExtension` is true.
std::string GetNameWithLOD(std::string_view path, bool includeExtension);
/// Removes everything before the first "Assets/".
std::string ConvertToAssetsPath(std::string_view path);

}  // namespace Qelt::Map::Utils
