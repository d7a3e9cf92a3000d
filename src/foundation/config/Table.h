#pragma once

#include <memory>
#include <typeindex>
#include <unordered_map>

#include "base/Bytes.h"
#include "base/Result.h"
#include "foundation/config/ICfg.h"

namespace Cfg::H {

/// The rows of one table, whatever their class. Its file is read by the first call that needs a row, and only then: if
/// that fails, the call throws and the table stays empty. A line becomes a row when that is first asked for; rows are
/// never moved or removed. Main thread only.
class Table {
public:
    using RowMaker = std::unique_ptr<ICfg> (*)();

    Table(std::type_index rowClass, RowMaker makeRow) : rowClass_(rowClass), makeRow_(makeRow) {}

    ICfg* Find(int id);
    /// In the order of their lines.
    const std::vector<ICfg*>& Rows();
    /// Takes a line of tab-separated cells; a blank one only counts. Of two rows with one id the earlier stays.
    void AddLine(std::string_view line);

    /// Gives the row with the cells' id their values, or adds such a row. Only for a table whose rows have ids.
    void PutRow(ICfg::Cells cells);

    /// Fails unless the table has a row and the first one can be read, as in any file that was meant for it.
    Status Check();
    /// As `Check`, for a file that may become this table's. Every row must be readable then.
    Status CheckFile(ByteView file) const;

    /// A row of the table's class that is not part of the table.
    std::unique_ptr<ICfg> MakeRow() const { return makeRow_(); }

private:
    struct Line {
        int index;
        /// Given up when the row is made.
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
    /// Tells the id of a line as a row of the table's class would.
    const std::unique_ptr<ICfg> idReader_ = MakeRow();
    std::vector<Line> lines_;
    std::unordered_map<int, size_t> placeOfId_;
    std::vector<ICfg*> listedRows_;
};

}  // namespace Cfg::H
