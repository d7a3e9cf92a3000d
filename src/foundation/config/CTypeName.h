#pragma once

#include <span>

#include "foundation/config/Row.h"
#include "foundation/config/Table.h"

namespace Cfg::H {

/// Finds config tables by name. The name of a table is its file name without the extension, and is case-sensitive.
class CTypeName {
public:
    struct Entry {
        std::string Path() const;

        std::string_view name;
        std::type_index rowClass;
        Table& table;
    };

    static std::span<const Entry> Tables();
    static const Entry* Find(std::string_view name);
    /// The path of the config file for each row class.
    static const std::map<std::type_index, std::string>& Tns();

    // The following functions return nothing if the table, the id or the key is unknown. They throw if `id` is a text
    // that is not a whole number.

    static Row<ICfg> GetCfg(std::string_view name, int id);
    static Row<ICfg> GetCfg(std::string_view name, std::string_view id);
    static std::any GetCfg(std::string_view name, int id, std::string_view key);
    static std::any GetCfg(std::string_view name, std::string_view id, std::string_view key);
};

}  // namespace Cfg::H
