#pragma once

#include <string>

#include "base/Bytes.h"

namespace Qelt {

/// The body of one frame of the game-server link: a little-endian message id, then the encoded message.
struct NetMsgData {
    static constexpr size_t MsgIDSize = 4;
    static constexpr size_t HeadSize = 4;
    static constexpr size_t BuffLengthSize = 4;

    uint32_t MsgID = 0;
    Bytes Raw = Bytes(MsgIDSize);  ///< The whole body, id included.

    static Bytes MakeByte(uint32_t msgID, ByteView rawData);

    /// Keeps the bytes without copying them. Throws when they do not even hold an id.
    static NetMsgData FromByte(Bytes bytes);

    /// The encoded message; it points into `Raw`.
    ByteView Buff() const { return ByteView(Raw).subspan(MsgIDSize); }

    /// Every byte, credentials included: for a developer's eyes, not for the log.
    std::string ToString() const;
};

}  // namespace Qelt
