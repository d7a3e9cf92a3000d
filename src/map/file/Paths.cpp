/*
 * Cuts asset paths apart by text search alone, without touching the file system.
 */
#include "map/file/Paths.h"

namespace Qelt::Map::Utils {

std::string GetFolderPath(std::string_view path) { return std::string(path.substr(0, path.rfind('/'))); }

std::string GetPathName(std::string_view path, bool includeExtension) {
    // Without a slash, `rfind` returns `npos`, and adding 1 wraps around to 0, so the whole path
    // is the name.
    const std::string_view name = path.substr(path.rfind('/') + 1);
    return includeExtension ? std::string(name) : RemoveExtension(name);
}

std::string GetExtension(std::string_view path) {
    const size_t dot = path.find('.');
    return std::string(dot == path.npos ? "" : path.substr(dot + 1));
}

std::string RemoveExtension(std::string_view path) { return std::string(path.substr(0, path.find('.'))); }

std::string GetNameWithLOD(std::string_view path, bool includeExtension) {
    const std::string name = GetPathName(path, /*includeExtension=*/false);
    // The last "_lod" counts: "a_lod1_lod2" gives "a_lod1". A name without it stays whole, because
    // `substr` accepts `npos` as a length.
    return name.substr(0, name.rfind("_lod")) + (includeExtension ? "." + GetExtension(path) : "");
}

std::string ConvertToAssetsPath(std::string_view path) {
    const size_t start = path.find("Assets/");
    return std::string(start == path.npos ? path : path.substr(start));
}

}  // namespace Qelt::Map::Utils
