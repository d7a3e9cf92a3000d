#pragma once

#include <span>

#include "foundation/config/Row.h"
#include "foundation/config/Table.h"

namespace Cfg::H {

/// Knows all config tables, for callers that name one by text. Names are those of the files, letter case included.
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
    /// The path of each row class's file.
    static const std::map<std::type_index, std::string>& Tns();

    // An unknown table, id or key gives nothing. An id given as text must be a whole number, or the call throws.
    static Row<ICfg> GetCfg(std::string_view name, int id);
    static Row<ICfg> GetCfg(std::string_view name, std::string_view id);
    static std::any GetCfg(std::string_view name, int id, std::string_view key);
    static std::any GetCfg(std::string_view name, std::string_view id, std::string_view key);
};

}  // namespace Cfg::H
