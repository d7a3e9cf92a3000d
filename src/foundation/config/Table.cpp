/*
 * Splits a config file into lines and indexes them by id, but turns a line into a row only on
 * request, in `RowOf`. `Find` and `Rows` load the file first if that has not been tried yet.
 * `lines_` owns the rows, and `indexOfId_` maps an id to a position in it.
 */
#include "foundation/config/Table.h"

#include <ranges>

#include "base/Guard.h"
#include "base/Lines.h"
#include "base/Strings.h"
#include "base/TextDecoding.h"
#include "core/resources/ResourceMgr.h"
#include "engine/content/TextAsset.h"
#include "foundation/config/CTypeName.h"
#include "foundation/config/cells/CParse.h"

namespace Cfg::H {

ICfg* Table::Find(int id) {
    LoadOnce();
    const auto found = indexOfId_.find(id);
    return found == indexOfId_.end() ? nullptr : &RowOf(lines_[found->second]);
}

const std::vector<ICfg*>& Table::Rows() {
    LoadOnce();
    while (listedRows_.size() < lines_.size()) listedRows_.push_back(&RowOf(lines_[listedRows_.size()]));
    return listedRows_;
}

void Table::AddLine(std::string_view line) {
    LoadOnce();
    // Counts skipped lines too: a line with id 5, an empty line, another 5 and a 6 get the indexes
    // 0 to 3, but only those at 0 and 3 are kept.
    const int index = lineCount_++;
    if (line.empty()) return;
    idReader_->PreInitialize(index, {std::string(line.substr(0, line.find('\t')))});
    if (indexOfId_.emplace(idReader_->Id(), lines_.size()).second) lines_.push_back({index, std::string(line)});
}

void Table::PutRow(ICfg::Cells cells) {
    const int id = CParse::ReadInteger(cells.at(0));
    // A new id first gets a line with only that cell. `PreInitialize` then swaps in all cells, and
    // the row, even if parsed before, parses again at the next read.
    if (!Find(id)) AddLine(std::to_string(id));
    Line& line = lines_[indexOfId_.at(id)];
    RowOf(line).PreInitialize(line.index, std::move(cells));
}

ICfg& Table::RowOf(Line& line) const {
    if (line.row) return *line.row;
    // `cells` are views into `text`, so it must live until they are copied.
    const std::string text = std::move(line.text);
    const std::vector<std::string_view> cells = Strings::Split(text, '\t');
    line.row = MakeRow();
    line.row->PreInitialize(line.index, {cells.begin(), cells.end()});
    return *line.row;
}

Status Table::Check() {
    if (!Guard([this] { LoadOnce(); })) return Failure{"it could not be loaded"};
    return lines_.empty() ? Failure{"it has no rows"} : CheckRow(lines_.front());
}

Status Table::CheckRow(Line& line) const {
    try {
        RowOf(line).AfterInitialize();
        return {};
    } catch (...) {
        return Failure{CurrentExceptionMessage()};
    }
}

Status Table::CheckFile(ByteView file) const {
    Table trial(rowClass_, makeRow_);
    // Stops `AddLine` from loading the table's regular file into the trial.
    trial.loaded_ = true;
    trial.AddLines(file);
    Status sound = trial.Check();
    for (Line& line : trial.lines_) {
        if (sound) sound = CheckRow(line);
        line.row.reset();
    }
    return sound;
}

void Table::LoadOnce() {
    // The flag is set before loading because `AddLines` comes back here through `AddLine`. A
    // failed load is therefore not tried again.
    if (std::exchange(loaded_, true)) return;
    const std::string& path = CTypeName::Tns().at(rowClass_);
    const auto file = Qelt::ResourceMgr::LoadResource<TextAsset>(path, /*fixExt=*/true);
    if (!file) throw std::runtime_error("There is no config table " + path);
    AddLines(file->Data());
}

void Table::AddLines(ByteView file) {
    const std::string text = DecodeText(file);
    for (const std::string_view line : SplitLines(text) | std::views::drop(1)) AddLine(line);
}

}  // namespace Cfg::H
