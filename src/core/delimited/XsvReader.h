#pragma once

#include <istream>

#include "base/Json.h"
#include "base/OrderedMap.h"

/// Reads tab-separated tables. Each title contains the type of its column: "c_INT_max_hp" is an integer column
/// "max_hp". The first column is the key of its row. Not thread-safe, because the titles are static state.
class XsvReader {
public:
    /// The parsers of numeric columns throw if the cell is not a number.
    using FieldParser = Json (*)(std::string_view cell);

    struct Header {
        std::string Title;
        FieldParser Parser = nullptr;
    };

    struct KeyHash {
        size_t operator()(const Json& key) const { return std::hash<std::string>()(key.ToString()); }
    };
    using Row = OrderedMap<std::string, Json>;
    using Rows = OrderedMap<Json, Row, KeyHash>;

    /// Stops at the first invalid line, logs an error and returns the rows before that line. `path` is relative to the
    /// data folder. Throws if the file cannot be read.
    static Rows Parse(const std::string& path);
    static Rows Parse(std::istream& stream);

    /// Throws if the line is invalid.
    static void ParseTitles(std::string_view line);
    /// Throws if the line is invalid.
    static void ParseLine(Rows& rows, std::string_view line);
    /// Returns the titles that `ParseTitles` read last.
    static const std::vector<Header>& Titles();

    /// Accepts "INT", "FLT", "STR", "ARR" and "MAP". Returns `FP_Str` for any other name.
    static FieldParser GetFieldParser(std::string_view typeName);
    static Json FP_Str(std::string_view cell) { return cell; }
    static Json FP_Int(std::string_view cell);
    static Json FP_Float(std::string_view cell);
    /// Returns JSON null if the text is not valid JSON.
    static Json FP_Json(std::string_view cell);
    static Json FP_Array(std::string_view cell) { return FP_Json(cell); }

private:
    static Rows ParseText(std::string_view text);
};
