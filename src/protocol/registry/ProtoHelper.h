#pragma once

#include <string>

#include "protocol/codec/IMessage.h"

namespace ProtoBuf {

/// Packs a message with its type: one byte for the length of the full name, the name, then the message.
class ProtoHelper {
public:
    struct NamedMessage {
        IMessage message;
        std::string name;  ///< Without the namespace.
    };

    /// Throws if the full name is longer than 255 bytes.
    static Bytes EncodeWithName(MessageView message);
    /// Throws if the name is not registered or the bytes are malformed.
    static NamedMessage DecodeWithName(ByteView bytes);
};

}  // namespace ProtoBuf
