#pragma once

#include <cstdint>
#include <stdexcept>

namespace ProtoBuf {

/// Thrown if the bytes to decode are malformed, too large or nested too deeply.
class InvalidProtocolBufferException : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;

    static InvalidProtocolBufferException TruncatedMessage();
    static InvalidProtocolBufferException NegativeSize();
    static InvalidProtocolBufferException MalformedVarint();
    static InvalidProtocolBufferException InvalidTag();
    static InvalidProtocolBufferException MoreDataAvailable();
    static InvalidProtocolBufferException RecursionLimitExceeded();
    static InvalidProtocolBufferException SizeLimitExceeded();
    static InvalidProtocolBufferException StrayEndGroup();
    static InvalidProtocolBufferException MismatchedEndGroup(int32_t startField, int32_t endField);
};

}  // namespace ProtoBuf
