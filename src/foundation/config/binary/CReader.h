/*
 * Rebuilds values from the reader's current position onward, so calls must come in the order in
 * which the values were written. Nothing in the data names a type; the caller picks the method.
 * The list methods share `ReadList`, which takes a count and then calls the matching single-value
 * method for each element.
 */
#pragma once

#include <concepts>
#include <string>

#include "foundation/config/binary/IBinaryReadWriteable.h"

namespace Cfg::IO {

/// Reads the format of `CWriter`. Throws `ByteReader::EndOfData` if the data are too short.
class CReader {
public:
    static int ReadInteger(ByteReader& reader) { return reader.Read<int32_t>(); }
    static float ReadFloat(ByteReader& reader) { return reader.Read<float>(); }
    static int64_t ReadLong(ByteReader& reader) { return reader.Read<int64_t>(); }
    // Any byte other than 0 counts as true.
    static bool ReadBoolean(ByteReader& reader) { return reader.Read<uint8_t>() != 0; }
    static std::string ReadString(ByteReader& reader) { return std::string(reader.ReadCompactText()); }

    template <std::derived_from<IBinaryReadWriteable> T>
    static T ReadObject(ByteReader& reader) {
        T record;
        record.Read(reader);
        return record;
    }

    static std::vector<int> ReadArrayInteger(ByteReader& reader) { return ReadList(reader, ReadInteger); }
    static std::vector<float> ReadArrayFloat(ByteReader& reader) { return ReadList(reader, ReadFloat); }
    static std::vector<int64_t> ReadArrayLong(ByteReader& reader) { return ReadList(reader, ReadLong); }
    static std::vector<bool> ReadArrayBoolean(ByteReader& reader) { return ReadList(reader, ReadBoolean); }
    static std::vector<std::string> ReadArrayString(ByteReader& reader) { return ReadList(reader, ReadString); }

    /// Each record must occupy at least one byte.
    template <std::derived_from<IBinaryReadWriteable> T>
    static std::vector<T> ReadArray(ByteReader& reader) {
        return ReadList(reader, ReadObject<T>);
    }

private:
    template <class T>
    static std::vector<T> ReadList(ByteReader& reader, T (*read)(ByteReader&)) {
        const int count = ReadInteger(reader);
        // An element takes at least one byte, so a count above the remaining bytes cannot be met:
        // 1000 with 10 bytes left throws before an element is read. `cmp_greater` keeps a negative
        // count negative; it passes, and the list stays empty.
        if (std::cmp_greater(count, reader.Remaining())) throw ByteReader::EndOfData();
        std::vector<T> list;
        while (std::ssize(list) < count) list.push_back(read(reader));
        return list;
    }
};

}  // namespace Cfg::IO
