#pragma once

#include <cstdint>

namespace ProtoBuf {

/// The tag before each field contains the field's number and its wire type.
class WireFormat {
public:
    enum class WireType : uint32_t { Varint, Fixed64, LengthDelimited, StartGroup, EndGroup, Fixed32 };

    static constexpr int TagTypeBits = 3;
    static constexpr uint32_t TagTypeMask = 7;
    static constexpr int kLongestVarint = 10;

    static constexpr uint32_t MakeTag(int32_t fieldNumber, WireType wireType) {
        return static_cast<uint32_t>(fieldNumber) << TagTypeBits | static_cast<uint32_t>(wireType);
    }
    static constexpr WireType GetTagWireType(uint32_t tag) { return static_cast<WireType>(tag & TagTypeMask); }
    static constexpr int32_t GetTagFieldNumber(uint32_t tag) { return static_cast<int32_t>(tag) >> TagTypeBits; }
};

}  // namespace ProtoBuf
