#pragma once

#include <cstdint>

namespace Nrbf {

/// The first byte of a record. Kinds that manifests do not need, such as remote calls, are rejected.
enum class RecordType : uint8_t {
    SerializedStreamHeader = 0,
    ClassWithId = 1,
    SystemClassWithMembersAndTypes = 4,
    ClassWithMembersAndTypes = 5,
    BinaryObjectString = 6,
    BinaryArray = 7,
    MemberPrimitiveTyped = 8,
    MemberReference = 9,
    ObjectNull = 10,
    MessageEnd = 11,
    BinaryLibrary = 12,
    ObjectNullMultiple256 = 13,
    ObjectNullMultiple = 14,
    ArraySingleObject = 16,
    ArraySingleString = 17,
};

}  // namespace Nrbf
