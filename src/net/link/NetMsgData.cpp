/*
 * Builds and parses message bodies that start with a four-byte id.
 */
#include "net/link/NetMsgData.h"

#include <algorithm>

#include "base/ByteReader.h"
#include "base/Format.h"
#include "net/utilities/NetUtils.h"

namespace Qelt {

Bytes NetMsgData::MakeByte(uint32_t msgID, ByteView rawData) {
    Bytes body(MsgIDSize + rawData.size());
    // Writes the lowest byte first, so the id 0x0102 becomes 02 01 00 00.
    for (size_t place = 0; place < MsgIDSize; ++place) body[place] = static_cast<uint8_t>(msgID >> 8 * place);
    std::ranges::copy(rawData, body.begin() + MsgIDSize);
    return body;
}

NetMsgData NetMsgData::FromByte(Bytes bytes) {
    // The id must be read before the next line moves `bytes` away.
    const auto msgID = ByteReader(bytes).Read<uint32_t>();
    return {msgID, std::move(bytes)};
}

std::string NetMsgData::ToString() const {
    return Format("\nMsgID = {0}\nBuff = \n{1}", MsgID, NetUtils::ByteArray2String(Buff(), 16));
}

}  // namespace Qelt
