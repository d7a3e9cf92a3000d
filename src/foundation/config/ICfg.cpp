/*
 * Keeps a row's cells as text until a value is needed, then lets the columns take one cell each,
 * left to right, and mirrors their values in `kvs_`.
 */
#include "foundation/config/ICfg.h"

#include "base/Format.h"
#include "foundation/config/Column.h"

namespace Cfg::H {

void ICfg::PreInitialize(int idx, Cells datas) {
    // Reads the id first, because `datas` is moved from below.
    ReadId(idx, datas);
    idx_ = idx;
    lineStr_ = std::move(datas);
}

void ICfg::Initialize(int idx, const Cells& datas) {
    ReadId(idx, datas);
    if (!idKey_.empty()) kvs_[idKey_] = id_;
    size_t cell = FirstColumnCell();
    for (AnyColumn* column : columns_) {
        if (cell >= datas.size()) throw std::out_of_range(Format("Row {0} has no cell \"{1}\"", id_, column->Key()));
        std::any value = column->Read(datas[cell++]);
        kvs_[column->Key()] = std::move(value);
    }
}

std::any ICfg::Get(std::string_view key) {
    AfterInitialize();
    const auto found = kvs_.find(key);
    return found == kvs_.end() ? std::any() : found->second;
}

void ICfg::ReadId(int idx, const Cells& cells) { id_ = idKey_.empty() ? idx : CParse::ReadInteger(cells.at(0)); }

void ICfg::ParseKeptCells() {
    Initialize(idx_, *lineStr_);
    // Reached only if parsing succeeded. After a failure the cells stay, so the next read parses
    // and throws again.
    lineStr_.reset();
}

}  // namespace Cfg::H
