#pragma once

#include <optional>

#include "foundation/config/CTypeName.h"
#include "foundation/config/cells/CParse.h"
#include "packer/PackJob.h"

namespace Packer {

/// A config table as it stands in the content.
class TableFile {
public:
    struct Line {
        int number;
        Cfg::H::ICfg::Cells cells;
    };

    /// The tables that the content must have: all config tables, and the texts of every language.
    static std::vector<Cfg::H::CTypeName::Entry> Needed();

    /// Null when the content has no file for the table.
    static const PackedAsset* AssetOf(const PackJob& job, const Cfg::H::CTypeName::Entry& table);
    /// Nothing when the content has no file for the table.
    static std::optional<TableFile> Read(PackJob& job, const Cfg::H::CTypeName::Entry& table);

    /// The lines after the header that have a cell for each column. Any other was complained about, as was a header
    /// that does not name the columns in their order.
    const std::vector<Line>& Lines() const { return lines_; }
    /// A row of the table's class, to ask for its columns.
    Cfg::H::ICfg& Pattern() const { return *pattern_; }
    const std::string& Cell(const Line& line, std::string_view key) const;

    void Complain(int line, std::string_view what) const { problems_.Add(source_, line, what); }

private:
    TableFile(Problems& problems, std::string source, std::unique_ptr<Cfg::H::ICfg> pattern);
    void AddLine(int number, std::string_view text);

    Problems& problems_;
    std::string source_;
    std::unique_ptr<Cfg::H::ICfg> pattern_;
    std::vector<std::string> keys_;
    std::vector<Line> lines_;
};

/// One line of a table, for checks that read several of its cells.
struct TableRow {
    const TableFile& file;
    const TableFile::Line& line;

    const std::string& Text(std::string_view key) const { return file.Cell(line, key); }
    float Number(std::string_view key) const { return Cfg::H::CParse::ReadFloat(Text(key)); }
    bool Require(bool condition, std::string_view otherwise) const {
        if (!condition) file.Complain(line.number, otherwise);
        return condition;
    }
};

}  // namespace Packer
