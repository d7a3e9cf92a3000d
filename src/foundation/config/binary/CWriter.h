/*
 * Appends values to the writer one after another without type marks, so a reader has to ask for
 * the same types in the same order. The array methods hand `WriteList` the single-value method for
 * their element type, so an element looks the same inside a list as alone.
 */
#pragma once

#include <concepts>
#include <string>

#include "foundation/config/binary/IBinaryReadWriteable.h"

namespace Cfg::IO {

/// Writes config values in binary form: little-endian numbers, one byte for a boolean, texts with their length in
/// front, and lists with their count in front.
class CWriter {
public:
    // The explicit `int32_t` fixes the width at four bytes, as `CReader::ReadInteger` expects.
    static void WriteInteger(ByteWriter& writer, int value) { writer.Write<int32_t>(value); }
    static void WriteFloat(ByteWriter& writer, float value) { writer.Write(value); }
    static void WriteLong(ByteWriter& writer, int64_t value) { writer.Write(value); }
    static void WriteBoolean(ByteWriter& writer, bool value) { writer.Write<uint8_t>(value); }
    static void WriteDouble(ByteWriter& writer, double value) { writer.Write(value); }
    static void WriteString(ByteWriter& writer, std::string_view value) { writer.WriteCompactText(value); }
    // Adds no type or length of its own, so the reader must know the class.
    static void WriteObject(ByteWriter& writer, const IBinaryReadWriteable& value) { value.Write(writer); }

    static void WriteArrayInteger(ByteWriter& writer, const std::vector<int>& array) {
        WriteList(writer, array, WriteInteger);
    }
    static void WriteArrayFloat(ByteWriter& writer, const std::vector<float>& array) {
        WriteList(writer, array, WriteFloat);
    }
    static void WriteArrayLong(ByteWriter& writer, const std::vector<int64_t>& array) {
        WriteList(writer, array, WriteLong);
    }
    static void WriteArrayBoolean(ByteWriter& writer, const std::vector<bool>& array) {
        WriteList(writer, array, WriteBoolean);
    }
    static void WriteArrayString(ByteWriter& writer, const std::vector<std::string>& array) {
        WriteList(writer, array, WriteString);
    }
    template <std::derived_from<IBinaryReadWriteable> T>
    static void WriteArray(ByteWriter& writer, const std::vector<T>& array) {
        WriteList(writer, array, WriteObject);
    }

private:
    static void WriteList(ByteWriter& writer, const auto& list, auto write) {
        // `CReader::ReadList` reads this count as four bytes. A list of true and false becomes the
        // bytes 2, 0, 0, 0, 1, 0; an empty list is four zero bytes.
        WriteInteger(writer, static_cast<int>(list.size()));
        for (const auto& element : list) write(writer, element);
    }
};

}  // namespace Cfg::IO
