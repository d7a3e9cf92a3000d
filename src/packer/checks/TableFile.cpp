/*
 * Turns the packed text of one table into numbered lines of cells, so that a check can ask for a
 * cell by its column's key. The constructor takes the expected keys from a pattern row; `Read`
 * compares the header with them and hands the later lines to `AddLine`. Only lines with one cell
 * per key are kept, and `Cell` depends on that. Problems with the text are added to the job and do
 * not stop the reading.
 */
#include "packer/checks/TableFile.h"

#include "base/Format.h"
#include "base/Lines.h"
#include "base/Strings.h"
#include "base/TextDecoding.h"
#include "core/localization/LocalizationMgr.h"
#include "core/resources/manifest/Helper.h"
#include "foundation/config/Column.h"

namespace Packer {

TableFile::TableFile(Problems& problems, std::string source, std::unique_ptr<Cfg::H::ICfg> pattern)
    : problems_(problems), source_(std::move(source)), pattern_(std::move(pattern)) {
    if (!pattern_->IdKey().empty()) keys_.emplace_back(pattern_->IdKey());
    for (const Cfg::H::AnyColumn* column : pattern_->Columns()) keys_.emplace_back(column->Key());
}

std::vector<Cfg::H::CTypeName::Entry> TableFile::Needed() {
    using Cfg::H::CTypeName;
    std::vector<CTypeName::Entry> tables(CTypeName::Tables().begin(), CTypeName::Tables().end());
    const auto& languages = Qelt::Localization::LocalizationMgr::Languages;
    const CTypeName::Entry& pattern = *CTypeName::Find(languages[0]);
    for (const std::string_view language : languages) {
        // A language without an entry of its own borrows the row class and table of the first
        // language, which therefore must have an entry.
        if (!CTypeName::Find(language)) tables.push_back({language, pattern.rowClass, pattern.table});
    }
    return tables;
}

const PackedAsset* TableFile::AssetOf(const PackJob& job, const Cfg::H::CTypeName::Entry& table) {
    return job.assets.Find(AB::Helper::FixTextAssetExt(table.Path()));
}

std::optional<TableFile> TableFile::Read(PackJob& job, const Cfg::H::CTypeName::Entry& table) {
    const PackedAsset* asset = AssetOf(job, table);
    if (!asset) return std::nullopt;
    TableFile file(job.problems, asset->source, table.table.MakeRow());
    const std::string text = DecodeText(asset->make());
    const std::vector<std::string_view> lines = SplitLines(text);
    if (lines.empty() || lines.front() != Strings::Join(file.keys_, "\t")) {
        file.AddProblem(1, "the header must be: " + Strings::Join(file.keys_, ", "));
    }
    // U+FFFD is the character that decoders put in place of bytes they cannot read. Only the first
    // such line is reported.
    const auto isMalformed = [](std::string_view line) { return Strings::Contains(line, "\uFFFD"); };
    if (const auto malformed = std::ranges::find_if(lines, isMalformed); malformed != lines.end()) {
        file.AddProblem(malformed - lines.begin() + 1, "the line is not in UTF-8");
    }
    for (int index = 1; index < std::ssize(lines); ++index) file.AddLine(index + 1, lines[index]);
    return file;
}

const std::string& TableFile::Cell(const Line& line, std::string_view key) const {
    // An unknown key gives the index `keys_.size()`, for which `at` throws, because the cells of a
    // kept line end just before it.
    return line.cells.at(std::ranges::find(keys_, key) - keys_.begin());
}

void TableFile::AddLine(int number, std::string_view text) {
    if (Strings::Trim(text).empty()) return AddProblem(number, "the line is blank");
    const std::vector<std::string_view> cells = Strings::Split(text, '\t');
    if (cells.size() != keys_.size()) {
        return AddProblem(number, Format("the line needs {0} cells and has {1}", keys_.size(), cells.size()));
    }
    lines_.push_back({number, {cells.begin(), cells.end()}});
}

}  // namespace Packer
