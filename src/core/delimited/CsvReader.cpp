/*
 * Turns comma-separated text into `Titles` and `Data`. `Parse` decodes the whole stream, gives the
 * first relevant line to `ParseTitles` and the later ones to `ParseLine`. The text is split into
 * lines before quotes are examined, so a quoted field cannot span lines. Rows are not compared
 * with the titles and may be shorter, so check a row's size before using an index from
 * `GetTitleIndex`.
 */
#include "core/delimited/CsvReader.h"

#include "act/values/MixedValue.h"
#include "base/Lines.h"
#include "base/Strings.h"
#include "base/TextDecoding.h"
#include "core/resources/ResourceMgr.h"

namespace Qelt {
namespace {

constexpr std::string_view kEndOfTable = "##";
constexpr char kComment = '#';
constexpr char kTypeLine = '*';
constexpr char kSeparator = ',';
constexpr char kQuote = '"';
/// Replaces a doubled quote while a line is parsed.
constexpr std::string_view kHiddenQuote = "\x01";

}  // namespace

bool CsvReader::Parse(const std::string& path) {
    const auto stream = ResourceMgr::LoadTextStream(path);
    if (!stream) throw std::runtime_error("There is no table " + path);
    return Parse(*stream);
}

bool CsvReader::Parse(std::istream& stream) {
    const std::string text = DecodeText(stream);
    bool titled = false;
    for (const std::string_view line : SplitLines(text)) {
        // This test must come before the one for comments, because "##" also begins with "#".
        if (line.starts_with(kEndOfTable)) break;
        if (line.empty() || line.starts_with(kComment) || line.starts_with(kTypeLine)) continue;
        // `exchange` returns the old value, which is false only for the first relevant line.
        if (std::exchange(titled, true)) {
            Data.push_back(ParseLine(line));
        } else {
            ParseTitles(line);
        }
    }
    return true;
}

void CsvReader::ParseTitles(std::string_view line) {
    for (const std::string_view title : Strings::Split(line, kSeparator)) Titles.emplace_back(title);
}

std::vector<std::string> CsvReader::ParseLine(std::string_view line, int) {
    const std::string text = Strings::ReplaceAll(line, R"("")", kHiddenQuote);
    std::vector<std::string> fields;
    for (std::string_view rest = text; !rest.empty();) {
        if (!rest.starts_with(kQuote)) {
            // Without a further comma, `find` returns `npos` and the field takes the rest of the
            // line. An empty field removes nothing here; the comma removed below keeps the loop
            // moving.
            rest.remove_prefix(fields.emplace_back(rest.substr(0, rest.find(kSeparator))).size());
        } else if (const size_t closing = rest.find(kQuote, 1); closing != rest.npos) {
            fields.push_back(Strings::ReplaceAll(rest.substr(1, closing - 1), kHiddenQuote, R"(")"));
            rest.remove_prefix(closing + 1);
        } else {
            // A quote that is never closed is dropped and the rest is read as unquoted: "a,b gives
            // a and b.
            rest.remove_prefix(1);
            continue;
        }
        if (rest.starts_with(kSeparator)) rest.remove_prefix(1);
    }
    return fields;
}

int CsvReader::GetTitleIndex(std::string_view title) const {
    const auto found = std::ranges::find(Titles, title);
    return found == Titles.end() ? -1 : static_cast<int>(found - Titles.begin());
}

MixedValue CsvReader::FP_Int(std::string_view text) { return MixedValue::FromString(text, "int").value(); }

}  // namespace Qelt
