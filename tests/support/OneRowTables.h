#pragma once

#include <map>

#include "foundation/config/CTypeName.h"
#include "foundation/config/Column.h"
#include "tests/support/TemporaryFolder.h"

/// The cells of a row by column name. Other cells are empty.
using NamedCells = std::map<std::string, std::string>;

/// Writes a config table with a single row, whose id is 1, to a content folder.
inline void WriteOneRowTable(const TemporaryFolder& content, std::string_view table, NamedCells cells) {
    const Cfg::H::CTypeName::Entry& entry = *Cfg::H::CTypeName::Find(table);
    const std::unique_ptr<Cfg::H::ICfg> pattern = entry.table.MakeRow();
    std::string header(pattern->IdKey()), row = "1";
    for (const Cfg::H::AnyColumn* column : pattern->Columns()) {
        header.append("\t").append(column->Key());
        row.append("\t").append(cells[std::string(column->Key())]);
    }
    content.Write(entry.Path() + ".txt", header + "\n" + row);
}
