#pragma once

#include <gmock/gmock.h>

#include "base/Strings.h"
#include "protocol/streams/CodedInputStream.h"

/// Parses a text such as "08 AC 02".
inline Bytes Wire(std::string_view hex) { return Strings::FromHex(Strings::ReplaceAll(hex, " ", "")).value(); }

template <class Message>
Message Decoded(ByteView bytes) {
    Message message;
    ProtoBuf::CodedInputStream reader(bytes);
    message.Decode(reader);
    return message;
}

/// Matches a callable that throws exactly this error.
template <class Error>
auto FailsWith(const Error& error) {
    return testing::ThrowsMessage<Error>(testing::StrEq(error.what()));
}
