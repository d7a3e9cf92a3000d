#pragma once

#include <memory>
#include <typeindex>
#include <unordered_map>

#include "base/Bytes.h"
#include "base/Result.h"
#include "foundation/config/ICfg.h"

namespace Cfg::H {

/// The rows of a config table. The first call that needs a row loads the file. If loading fails, this call fails and
/// the table stays empty. A row is created when it is first requested, and keeps its address. Main thread only.
class Table {
public:
    using RowMaker = std::unique_ptr<ICfg> (*)();

    Table(std::type_index rowClass, RowMaker makeRow) : rowClass_(rowClass), makeRow_(makeRow) {}

    ICfg* Find(int id);
    /// All rows, in the order of the file.
    const std::vector<ICfg*>& Rows();
    /// Adds a line of tab-separated cells. A line that is empty or has an existing id only increases the line number.
    void AddLine(std::string_view line);

    /// Replaces the values of the row with the id in `cells`, or adds such a row. Only for tables with an id cell.
    void PutRow(ICfg::Cells cells);

    /// Fails if the file cannot be loaded or has no rows, or the first row is invalid.
    Status Check();
    /// Checks a new file for the table. Fails if it has no rows or any row is invalid.
    Status CheckFile(ByteView file) const;

    /// Creates a row of the table's class, but does not add it to the table.
    std::unique_ptr<ICfg> MakeRow() const { return makeRow_(); }

private:
    struct Line {
        int index;
        /// Empty after `row` is created.
        std::string text;
        std::unique_ptr<ICfg> row;
    };

    void LoadOnce();
    void AddLines(ByteView file);
    Status CheckRow(Line& line) const;
    ICfg& RowOf(Line& line) const;

    std::type_index rowClass_;
    RowMaker makeRow_;
    bool loaded_ = false;
    int lineCount_ = 0;
    const std::unique_ptr<ICfg> idReader_ = MakeRow();
    std::vector<Line> lines_;
    std::unordered_map<int, size_t> indexOfId_;
    std::vector<ICfg*> listedRows_;
};

}  // namespace Cfg::H
