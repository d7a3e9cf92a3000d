#pragma once

#include <istream>

#include "base/Json.h"
#include "base/OrderedMap.h"

/// A tab-separated table whose title cells tell each column's type: "c_INT_max_hp" is the integer "max_hp". The first
/// column is the key of a row. One file at a time, on one thread.
class XsvReader {
public:
    /// Throws at a cell that is not of its type.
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

    /// The first bad line is logged and ends the table. The path is within the data folder; a file that cannot be read
    /// throws.
    static Rows Parse(const std::string& path);
    static Rows Parse(std::istream& stream);

    /// Throws at a bad line.
    static void ParseTitles(std::string_view line);
    /// Throws at a bad line.
    static void ParseLine(Rows& rows, std::string_view line);
    /// The titles of the line that `ParseTitles` read last.
    static const std::vector<Header>& Titles();

    /// For "INT", "FLT", "STR", "ARR" and "MAP"; any other name keeps the text.
    static FieldParser GetFieldParser(std::string_view typeName);
    static Json FP_Str(std::string_view cell) { return cell; }
    static Json FP_Int(std::string_view cell);
    static Json FP_Float(std::string_view cell);
    /// Null for a text that is no JSON.
    static Json FP_Json(std::string_view cell);
    static Json FP_Array(std::string_view cell) { return FP_Json(cell); }

private:
    static Rows ParseText(std::string_view text);
};
