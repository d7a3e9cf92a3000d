// Reads a text as a row of each config table, as a comma-separated table and as a table with typed titles.

#include <sstream>

#include "base/Lines.h"
#include "base/Strings.h"
#include "base/TextDecoding.h"
#include "core/delimited/CsvReader.h"
#include "core/delimited/XsvReader.h"
#include "foundation/config/CTypeName.h"
#include "foundation/config/Column.h"

namespace {

/// Reading a row stops at the first invalid cell, so the whole line is first passed to one of the columns.
void ParseAsRow(Cfg::H::ICfg& row, std::string_view line) try {
    const std::vector<std::string_view> cells = Strings::Split(line, '\t');
    row.PreInitialize(0, {cells.begin(), cells.end()});
    row.Columns().at(line.size() % row.Columns().size())->Read(line);
    row.AfterInitialize();
} catch (const std::exception&) {
    // Rejecting the input is correct. Only the sanitizers detect faults here.
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::string text = DecodeText(ByteView(data, size));
    const std::vector<std::string_view> lines = SplitLines(text);
    for (const Cfg::H::CTypeName::Entry& table : Cfg::H::CTypeName::Tables()) {
        if (!lines.empty()) ParseAsRow(*table.table.MakeRow(), lines.back());
    }
    std::istringstream commaSeparated(text);
    const Qelt::CsvReader reader(commaSeparated);
    std::istringstream typed(text);
    XsvReader::Parse(typed);
    return 0;
}
