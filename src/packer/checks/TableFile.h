#pragma once

#include <optional>

#include "foundation/config/CTypeName.h"
#include "foundation/config/cells/CParse.h"
#include "packer/PackJob.h"

namespace Packer {

class TableFile {
public:
    struct Line {
        int number;
        Cfg::H::ICfg::Cells cells;
    };

    /// The tables that the content must have: all config tables and the texts of each language.
    static std::vector<Cfg::H::CTypeName::Entry> Needed();

    /// Returns null if the content has no file for the table.
    static const PackedAsset* AssetOf(const PackJob& job, const Cfg::H::CTypeName::Entry& table);
    /// Returns nothing if the content has no file for the table. Reports a wrong header, blank lines and lines with a
    /// wrong number of cells.
    static std::optional<TableFile> Read(PackJob& job, const Cfg::H::CTypeName::Entry& table);

    /// The valid lines after the header, each with one cell per column.
    const std::vector<Line>& Lines() const { return lines_; }
    /// An empty row, which lists the names and types of the table's columns.
    Cfg::H::ICfg& Pattern() const { return *pattern_; }
    const std::string& Cell(const Line& line, std::string_view key) const;

    void AddProblem(int line, std::string_view what) const { problems_.Add(source_, line, what); }

private:
    TableFile(Problems& problems, std::string source, std::unique_ptr<Cfg::H::ICfg> pattern);
    void AddLine(int number, std::string_view text);

    Problems& problems_;
    std::string source_;
    std::unique_ptr<Cfg::H::ICfg> pattern_;
    std::vector<std::string> keys_;
    std::vector<Line> lines_;
};

struct TableRow {
    const TableFile& file;
    const TableFile::Line& line;

    const std::string& Text(std::string_view key) const { return file.Cell(line, key); }
    float Number(std::string_view key) const { return Cfg::H::CParse::ReadFloat(Text(key)); }
    bool Require(bool condition, std::string_view problem) const {
        if (!condition) file.AddProblem(line.number, problem);
        return condition;
    }
};

}  // namespace Packer
