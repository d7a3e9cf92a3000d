/*
 * Checks the content of the tables in two passes. The constructor reads the tables that exist and
 * collects the sprite names; `Run` then gathers the keys of all tables before it checks the
 * columns cell by cell, since a cell may refer to a row of another table. The rule helpers throw
 * through `Require`, and `CheckColumn` turns the exception into a problem with the line and the
 * column. `CheckNoTableIsMissing` works separately and looks only at whether the files exist.
 */
#include "packer/checks/Tables.h"

#include "base/Format.h"
#include "base/Strings.h"
#include "core/localization/LocalizationMgr.h"
#include "engine/content/Content.h"
#include "foundation/config/CellCheck.h"
#include "foundation/config/Column.h"
#include "foundation/config/rows/CConfigCfg.h"
#include "packer/checks/TableFile.h"

namespace Packer {
namespace {

using Cfg::H::AnyColumn;
using Cfg::H::CellRule;
using Cfg::H::CParse;
using Cfg::H::WholeNumber;
using Texts = std::vector<std::string>;

void Require(bool condition, std::string_view problem, const auto&... arguments) {
    if (!condition) throw std::runtime_error(Format(problem, arguments...));
}

/// Returns the entries of a list, or the cell itself if it contains no list.
Texts EntriesOf(const std::string& cell) {
    return Strings::Trim(cell).starts_with('[') ? CParse::ReadArrString(cell) : Texts{cell};
}

void CheckWeights(const Texts& weights, const Texts& choices) {
    Require(weights.size() == choices.size(), "there are {0} weights for {1} entries", weights.size(), choices.size());
    for (const std::string& weight : weights) Require(WholeNumber(weight) >= 0, "a weight is negative");
    // `WholeNumber` serves as the test itself: a number other than 0 counts as true. Weights of 0,
    // 3 and 0 pass, while 0 and 0 fail, and so does an empty list.
    Require(std::ranges::any_of(weights, WholeNumber), "all weights are 0");
}

// `line` must be an element of `file.Lines()`, not a copy, because its address is used to find the
// line before it. That is the previous valid line, so a malformed line in between is skipped.
// After 5, a 6 passes and another 5 fails.
void CheckAscending(const TableFile& file, const TableFile::Line& line, std::string_view key) {
    if (&line == &file.Lines().front()) return;
    const int before = CParse::ReadInteger(file.Cell(*std::prev(&line), key));
    Require(CParse::ReadInteger(file.Cell(line, key)) > before, "this must be greater than in the previous line");
}

class TablesCheck {
public:
    explicit TablesCheck(PackJob& job) : job_(job) {
        for (const Cfg::H::CTypeName::Entry& table : TableFile::Needed()) {
            if (auto file = TableFile::Read(job, table)) files_.emplace(table.name, std::move(*file));
        }
        for (const PackedAsset* asset : job.assets.All()) {
            if (asset->atlasPath.empty()) continue;
            sprites_.emplace(Content::NameOf(asset->atlasPath), Content::NameOf(asset->path));
        }
    }

    void Run() {
        for (const auto& [name, file] : files_) GatherKeys(name, file);
        for (const auto& [name, file] : files_) {
            for (AnyColumn* column : file.Pattern().Columns()) CheckColumn(file, *column);
        }
        if (const auto settings = files_.find("ConfigCfg"); settings != files_.end()) CheckSpawn(settings->second);
    }

private:
    /// The key of a row is its id, or the text's key in a language table.
    void GatherKeys(std::string_view table, const TableFile& file) {
        const bool hasIds = !file.Pattern().IdKey().empty();
        const int last = file.Pattern().LastId();
        for (const TableFile::Line& line : file.Lines()) {
            // The id key, if there is one, is the first of the file's keys, so the front cell
            // holds the id.
            const std::string& cell = line.cells.front();
            const std::optional<int> id = Strings::ParseNumber<int>(cell);
            if (hasIds && !id) {
                file.AddProblem(line.number, Format("the id \"{0}\" is not a whole number", cell));
                continue;
            }
            if (hasIds && *id < 1) file.AddProblem(line.number, "the game uses no id below 1");
            if (hasIds && *id > last) file.AddProblem(line.number, Format("the game uses no id above {0}", last));
            // Ids are stored as `ToText` writes the parsed number, which is the form that
            // `CheckRows` looks up. `emplace` keeps the first line of a repeated key, so a third
            // copy is also reported against the first.
            const auto [first, isNew] = lineOfKey_[table].emplace(hasIds ? ToText(*id) : cell, line.number);
            if (!isNew) file.AddProblem(line.number, Format("\"{0}\" is already in line {1}", cell, first->second));
        }
        // A table with a last id needs all ids up to it.
        if (last == std::numeric_limits<int>::max()) return;
        // If the last id is 3 and there are rows 1 and 3, this reports id 2. The return above is
        // also needed for the loop to end, because no `int` exceeds the maximum.
        for (int id = 1; id <= last; ++id) {
            if (!lineOfKey_[table].contains(ToText(id)))
                file.AddProblem(1, Format("the game needs a row with the id {0}", id));
        }
    }

    void CheckColumn(const TableFile& file, AnyColumn& column) {
        for (const TableFile::Line& line : file.Lines()) {
            try {
                // If this throws, the rule is not tried, so a cell yields at most one problem
                // here. The next line of the table is still checked.
                CheckType(column, file.Cell(line, column.Key()));
                CheckRule(file, line, column);
            } catch (const std::exception& error) {
                file.AddProblem(line.number, Format("{0}: {1}", column.Key(), error.what()));
            }
        }
    }

    void CheckRule(const TableFile& file, const TableFile::Line& line, const AnyColumn& column) {
        const std::string& cell = file.Cell(line, column.Key());
        // What `subject` means depends on the kind: a table for `Rows`, the column of the choices
        // for `Weights`, a path pattern for `Asset` and an atlas for `Sprite`.
        const auto [kind, subject] = column.Rule();
        // An empty cell passes, except in an ascending column, where it is still compared with the
        // line before.
        if (cell.empty() && kind != CellRule::Kind::Ascending) return;
        switch (kind) {
            case CellRule::Kind::None: return;
            case CellRule::Kind::Rows: return CheckRows(subject, EntriesOf(cell));
            case CellRule::Kind::Weights: return CheckWeights(EntriesOf(cell), EntriesOf(file.Cell(line, subject)));
            case CellRule::Kind::TextKey: return CheckTextKey(cell);
            case CellRule::Kind::Asset: return CheckAsset(Format(subject, cell));
            case CellRule::Kind::Sprite: return CheckSprite(subject, cell);
            case CellRule::Kind::Ascending: return CheckAscending(file, line, column.Key());
        }
    }

    /// K1 has a different meaning in each row, so the column has no rule.
    void CheckSpawn(const TableFile& settings) {
        for (const TableFile::Line& line : settings.Lines()) {
            const TableRow row{settings, line};
            const std::string& army = row.Text("K1");
            // Only the row `kSpawnRow` is tested. The text is looked up as it stands, without
            // being parsed first as in `CheckRows`.
            row.Require(row.Number("Id") != Cfg::G::CConfigCfg::kSpawnRow || lineOfKey_["ArmyCfg"].contains(army),
                        Format("K1: ArmyCfg has no row {0}", army));
        }
    }

    /// Checks only one language, because all languages must have the same keys.
    void CheckTextKey(const std::string& key) {
        const std::string_view language = Qelt::Localization::LocalizationMgr::Languages[0];
        Require(lineOfKey_[language].contains(key), "there is no text \"{0}\"", key);
    }

    void CheckAsset(const std::string& path) const { Require(job_.assets.Find(path), "there is no asset {0}", path); }

    void CheckSprite(std::string_view atlas, const std::string& sprite) const {
        Require(sprites_.contains({std::string(atlas), sprite}), "{0} has no sprite \"{1}\"", atlas, sprite);
    }

    void CheckRows(std::string_view table, const Texts& ids) {
        for (const std::string& text : ids) {
            const int id = WholeNumber(text);
            // An id below 1 passes without a lookup, so a cell can use 0 to refer to no row.
            Require(id < 1 || lineOfKey_[table].contains(ToText(id)), "{0} has no row {1}", table, id);
        }
    }

    PackJob& job_;
    std::map<std::string_view, TableFile> files_;
    /// The line number of each key, by table.
    std::map<std::string_view, std::map<std::string, int>> lineOfKey_;
    /// Pairs of an atlas name and a sprite name.
    std::set<std::pair<std::string, std::string>> sprites_;
};

}  // namespace

void CheckTables(PackJob& job) { TablesCheck(job).Run(); }

void CheckNoTableIsMissing(PackJob& job) {
    const auto tables = TableFile::Needed();
    const auto exists = [&](const auto& table) { return TableFile::AssetOf(job, table) != nullptr; };
    if (std::ranges::none_of(tables, exists)) return;
    for (const Cfg::H::CTypeName::Entry& table : tables) {
        if (!exists(table)) job.problems.Add(table.Path(), "the table is missing");
    }
}

}  // namespace Packer
