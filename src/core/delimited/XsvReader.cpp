/*
 * Reads tab-separated text into ordered rows whose cells are parsed by the type of their column.
 * Both `Parse` overloads lead to `ParseText`, which uses the first line for `ParseTitles` and the
 * others for `ParseLine`. The titles are shared state, so `ParseLine` works with those of the
 * latest `ParseTitles` call. Errors are thrown as `FormatError` and end the reading at the `Guard`
 * in `ParseText`.
 */
#include "core/delimited/XsvReader.h"

#include "base/Format.h"
#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/Lines.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "base/TextDecoding.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

namespace {

constexpr char kSeparator = '\t';

struct State {
    std::vector<XsvReader::Header> titles;
    std::string path;
};
Immortal<State> gReader;

template <class Number>
Json ToNumber(std::string_view cell) {
    const std::optional<Number> number = Strings::ParseNumber<Number>(cell);
    return number ? *number : throw FormatError(Format("\"{0}\" is not a number of the column's type", cell));
}

void AddCell(XsvReader::Row& row, const XsvReader::Header& header, std::string_view cell) {
    const std::string place = Format("[{0}] {1}: \"{2}\"", gReader->path, header.Title, cell);
    Json value;
    // The parser's exception is caught here and replaced by one that names the table, the column
    // and the cell.
    if (!Guard([&] { value = header.Parser(cell); })) throw FormatError(place + " parse error");
    // `Add` refuses a title that the row already has, so duplicate titles are noticed at the first
    // row that fills both columns, not in `ParseTitles`.
    if (row.Add(header.Title, std::move(value))) return;
    Log::Error(Format("Duplicate title \"{0}\"", header.Title));
    throw FormatError(place + " add error");
}

}  // namespace

XsvReader::Rows XsvReader::Parse(const std::string& path) {
    gReader->path = path;
    // The file is read outside the `Guard` of `ParseText`, so a read failure reaches the caller.
    return ParseText(*Files::ReadText(Folders::Data() / path));
}

XsvReader::Rows XsvReader::Parse(std::istream& stream) { return ParseText(DecodeText(stream)); }

XsvReader::Rows XsvReader::ParseText(std::string_view text) {
    const std::vector<std::string_view> lines = SplitLines(text);
    Rows rows;
    if (lines.empty()) return rows;
    // `rows` lives outside the guarded function, so the rows added before an exception are kept.
    Guard([&] {
        ParseTitles(lines.front());
        for (const std::string_view line : std::span(lines).subspan(1)) ParseLine(rows, line);
    });
    return rows;
}

void XsvReader::ParseTitles(std::string_view line) {
    std::vector<Header>& titles = gReader->titles;
    titles.clear();
    for (const std::string_view cell : Strings::Split(line, kSeparator)) {
        const std::vector<std::string_view> pieces = Strings::Split(cell, '_');
        if (pieces.size() < 3) throw FormatError(Format("The title \"{0}\" names no type", cell));
        // The pieces are views into `cell`, so the title can run from the third piece to the end
        // of the cell and keep its underscores. "c_INT_max_hp" splits into c, INT, max and hp, and
        // gives "max_hp".
        titles.push_back({std::string(pieces[2].begin(), cell.end()), GetFieldParser(pieces[1])});
    }
}

void XsvReader::ParseLine(Rows& rows, std::string_view line) {
    const std::vector<std::string_view> cells = Strings::Split(line, kSeparator);
    // This keeps the index into the titles in range. A line with fewer cells is accepted, and its
    // row lacks the last columns.
    if (cells.size() > Titles().size()) throw FormatError(Format("The line \"{0}\" has more cells than titles", line));
    Row row;
    // Starts at 1 because the first cell is the key, which is not stored in the row itself.
    for (size_t index = 1; index < cells.size(); ++index) AddCell(row, Titles()[index], cells[index]);

    const Json key = Titles().front().Parser(cells.front());
    // The row is added only after all its cells are parsed, so a line that fails leaves `rows`
    // unchanged.
    if (!key.IsNull() && rows.Add(key, std::move(row))) return;
    Log::Error(Format("Empty or duplicate key \"{0}\"", cells.front()));
    throw FormatError(Format("[{0}] [{1}]: add error", gReader->path, cells.front()));
}

const std::vector<XsvReader::Header>& XsvReader::Titles() { return gReader->titles; }

XsvReader::FieldParser XsvReader::GetFieldParser(std::string_view typeName) {
    if (typeName == "INT") return FP_Int;
    if (typeName == "FLT") return FP_Float;
    if (typeName == "ARR") return FP_Array;
    if (typeName == "MAP") return FP_Json;
    return FP_Str;
}

Json XsvReader::FP_Int(std::string_view cell) { return ToNumber<int>(cell); }

Json XsvReader::FP_Float(std::string_view cell) { return ToNumber<float>(cell); }

Json XsvReader::FP_Json(std::string_view cell) {
    const Result<Json> value = Json::Parse(cell);
    // Unlike a bad number, invalid JSON does not throw, so such a cell in an ordinary column does
    // not stop the table.
    return value ? *value : Json();
}
