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

    /// Nothing for an unknown table or id.
    static Row<ICfg> GetCfg(std::string_view name, int id);
    /// Nothing for an unknown table or id. Throws for an id that is no whole number.
    static Row<ICfg> GetCfg(std::string_view name, std::string_view id);
    /// Nothing for an unknown table, id or key.
    static std::any GetCfg(std::string_view name, int id, std::string_view key);
    /// Nothing for an unknown table, id or key. Throws for an id that is no whole number.
    static std::any GetCfg(std::string_view name, std::string_view id, std::string_view key);
};

}  // namespace Cfg::H
