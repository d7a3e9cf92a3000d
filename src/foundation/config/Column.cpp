/*
 * Adds each column to its row's `columns_` during construction, hence in declaration order.
 */
#include "foundation/config/Column.h"

namespace Cfg::H {

AnyColumn::AnyColumn(ICfg* row, std::string_view key, CellRule rule) : row_(*row), key_(key), rule_(rule) {
    row->columns_.push_back(this);
}

}  // namespace Cfg::H
