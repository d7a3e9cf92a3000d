#include "foundation/config/Table.h"

#include <ranges>

#include "base/Lines.h"
#include "base/Strings.h"
#include "base/TextDecoding.h"
#include "core/resources/ResourceMgr.h"
#include "foundation/config/CTypeName.h"
#include "foundation/config/cells/CParse.h"

namespace Cfg::H {

ICfg* Table::Find(int id) {
    LoadOnce();
    const auto found = rowsById_.find(id);
    return found == rowsById_.end() ? nullptr : found->second;
}

const std::vector<std::unique_ptr<ICfg>>& Table::Rows() {
    LoadOnce();
    return rows_;
}

void Table::AddLine(std::string_view line) {
    LoadOnce();
    const std::vector<std::string_view> cells = Strings::Split(line, '\t');
    AddRow({cells.begin(), cells.end()});
}

void Table::PutRow(ICfg::Cells cells) {
    ICfg* row = Find(CParse::ReadInteger(cells.at(0)));
    if (!row) return AddRow(std::move(cells));
    row->PreInitialize(row->Idx(), std::move(cells));
}

void Table::AddRow(ICfg::Cells cells) {
    std::unique_ptr<ICfg> row = MakeRow();
    row->PreInitialize(lineCount_++, std::move(cells));
    if (rowsById_.emplace(row->Id(), row.get()).second) rows_.push_back(std::move(row));
}

void Table::LoadOnce() {
    if (std::exchange(loaded_, true)) return;
    const std::string& path = CTypeName::Tns().at(rowClass_);
    const auto file = Qelt::ResourceMgr::LoadTextStream(path);
    if (!file) throw std::runtime_error("There is no config table " + path);
    const std::string text = DecodeText(*file);
    for (const std::string_view line : SplitLines(text) | std::views::drop(1)) AddLine(line);
}

}  // namespace Cfg::H
