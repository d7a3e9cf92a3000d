#pragma once

#include <string>

#include "protocol/codec/IMessage.h"

namespace ProtoBuf {

/// An envelope that tells what is in it: one byte with the length of the type's full name, that name, the message.
class ProtoHelper {
public:
    struct NamedMessage {
        IMessage message;
        std::string name;  ///< Without the namespace.
    };

    /// Throws for a full name of more than 255 bytes.
    static Bytes EncodeWithName(MessageView message);
    /// Throws for a name that is not registered, and for malformed bytes.
    static NamedMessage DecodeWithName(ByteView bytes);
};

}  // namespace ProtoBuf
