#pragma once

#include <string>

#include "base/Bytes.h"

namespace Qelt {

/// The body of one frame from or to the game server: a little-endian message id, then the encoded message.
struct NetMsgData {
    static constexpr size_t MsgIDSize = 4;
    static constexpr size_t HeadSize = 4;
    static constexpr size_t BuffLengthSize = 4;

    uint32_t MsgID = 0;
    Bytes Raw = Bytes(MsgIDSize);  ///< The whole body, including the id.

    static Bytes MakeByte(uint32_t msgID, ByteView rawData);

    /// Throws if there are too few bytes for an id.
    static NetMsgData FromByte(Bytes bytes);

    /// The encoded message, as a view of `Raw`.
    ByteView Buff() const { return ByteView(Raw).subspan(MsgIDSize); }

    /// Returns the id and the bytes of the message as text. Do not log the text, because it may contain credentials.
    std::string ToString() const;
};

}  // namespace Qelt
