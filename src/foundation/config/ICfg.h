#pragma once

#include <any>
#include <limits>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Cfg::H {

class AnyColumn;

/// The base of the row classes of config tables. A row class declares one `Column` member for each cell except the id,
/// in the order of the cells. Parsing, `Kvs`, `Get` and the packer's checks are based on these declarations.
///
/// The cells are parsed when a column is read for the first time. If that fails, every read throws.
class ICfg {
public:
    using Cells = std::vector<std::string>;
    /// The values by column key. Each value has the type of its column.
    using Values = std::map<std::string_view, std::any>;

    ICfg(const ICfg&) = delete;
    ICfg& operator=(const ICfg&) = delete;
    virtual ~ICfg() = default;

    // The functions down to `PreInitialize` do not parse the row.

    int Id() const { return id_; }
    /// The number of the line in the file. The line after the header is 0.
    int Idx() const { return idx_; }
    /// The cells of a row that is not parsed yet, otherwise nothing.
    const std::optional<Cells>& LineStr() const { return lineStr_; }
    /// Filled when the row is parsed.
    const Values& Kvs() const { return kvs_; }

    void SetId(int id) { id_ = id; }
    void SetIdx(int idx) { idx_ = idx; }
    void SetLineStr(std::optional<Cells> cells) { lineStr_ = std::move(cells); }
    void SetKvs(Values values) { kvs_ = std::move(values); }

    /// Stores the cells and reads the id. May be called again with new cells.
    void PreInitialize(int idx, Cells datas);
    /// Parses the cells into the columns. Ignores surplus cells.
    void Initialize(int idx, const Cells& datas);
    /// Parses the stored cells unless that is already done.
    void AfterInitialize() {
        if (lineStr_) ParseKeptCells();
    }

    /// Returns the value of the column with this key, or nothing if there is no such column.
    std::any Get(std::string_view key);

    /// The key of the id cell, which is the first cell of each row. Empty if the rows have no id cell; the id is then
    /// the line number.
    std::string_view IdKey() const { return idKey_; }
    /// The greatest allowed id. `src/packer` rejects greater ids.
    int LastId() const { return lastId_; }
    const std::vector<AnyColumn*>& Columns() const { return columns_; }
    /// The index of the cell that the first column reads.
    size_t FirstColumnCell() const { return idKey_.empty() ? 0 : 1; }

protected:
    /// Use this constructor for tables without an id cell. The id of a row is then its `Idx`.
    ICfg() = default;
    explicit ICfg(std::string_view idKey, int lastId = std::numeric_limits<int>::max())
        : idKey_(idKey), lastId_(lastId) {}

private:
    friend AnyColumn;

    void ReadId(int idx, const Cells& cells);
    void ParseKeptCells();

    int id_ = 0;
    int idx_ = 0;
    std::string_view idKey_;
    int lastId_ = std::numeric_limits<int>::max();
    std::vector<AnyColumn*> columns_;
    std::optional<Cells> lineStr_;
    Values kvs_;
};

}  // namespace Cfg::H
