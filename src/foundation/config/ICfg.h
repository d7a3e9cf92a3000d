#pragma once

#include <any>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Cfg::H {

class AnyColumn;

/// A row of a config table. A row class derives from it and declares a `Column` for each cell after the id, in cell
/// order; parsing, `Kvs`, `Get` and the packer's checks all follow from those members.
///
/// A row keeps its cells as text until a column is first read. If they cannot be parsed, every read throws.
class ICfg {
public:
    using Cells = std::vector<std::string>;
    /// By column key, each value of its column's type.
    using Values = std::map<std::string_view, std::any>;

    ICfg(const ICfg&) = delete;
    ICfg& operator=(const ICfg&) = delete;
    virtual ~ICfg() = default;

    // None of these parses the row.
    int Id() const { return id_; }
    /// The row's line in its file, 0 being the line after the header.
    int Idx() const { return idx_; }
    /// Nothing once the row is parsed.
    const std::optional<Cells>& LineStr() const { return lineStr_; }
    /// Empty until the row is parsed.
    const Values& Kvs() const { return kvs_; }

    void SetId(int id) { id_ = id; }
    void SetIdx(int idx) { idx_ = idx; }
    void SetLineStr(std::optional<Cells> cells) { lineStr_ = std::move(cells); }
    void SetKvs(Values values) { kvs_ = std::move(values); }

    /// Keeps the cells and reads the id. A row that was in use gives the new cells' values from now on.
    void PreInitialize(int idx, Cells datas);
    /// Parses the cells into the columns; those beyond the last column are ignored.
    void Initialize(int idx, const Cells& datas);
    /// Parses the kept cells, if there still are any.
    void AfterInitialize() {
        if (lineStr_) ParseKeptCells();
    }

    /// The value under a column key, which need not be the member's name; empty for any other key.
    std::any Get(std::string_view key);

    /// The key of cell 0 where that holds the id; empty where rows are numbered by line.
    std::string_view IdKey() const { return idKey_; }
    const std::vector<AnyColumn*>& Columns() const { return columns_; }
    /// The cell that the first of `Columns` reads.
    size_t FirstColumnCell() const { return idKey_.empty() ? 0 : 1; }

protected:
    /// For a table whose cell 0 is a column like the others: a row's id is then its `Idx`.
    ICfg() = default;
    explicit ICfg(std::string_view idKey) : idKey_(idKey) {}

private:
    friend AnyColumn;

    void ReadId(int idx, const Cells& cells);
    void ParseKeptCells();

    int id_ = 0;
    int idx_ = 0;
    std::string_view idKey_;
    std::vector<AnyColumn*> columns_;
    std::optional<Cells> lineStr_;
    Values kvs_;
};

}  // namespace Cfg::H
