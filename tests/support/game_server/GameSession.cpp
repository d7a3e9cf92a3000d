/*
 * Sends the client messages that `NetMsgData::MakeByte` has framed, and also malformed ones.
 */
#include "tests/support/game_server/GameSession.h"

#include "net/link/NetMsgData.h"
#include "net/tcp/TCPConnection.h"
#include "net/transport/NetHelper.h"
#include "protocol/registry/PType.h"

using ProtoBuf::PType;
using Qelt::NetMsgData;

void GameSession::Send(ProtoBuf::MessageView message) {
    SendBody(NetMsgData::MakeByte(PType::MsgName2ID(message.Type().name), message.ToBytes()));
}

void GameSession::SendUnknownId() { SendBody(NetMsgData::MakeByte(1, {})); }

void GameSession::SendBroken(const ProtoBuf::TypeInfo& type) {
    // The high bit of a varint byte announces another byte, and none follows.
    const Bytes endlessTag = {0x80};
    SendBody(NetMsgData::MakeByte(PType::MsgName2ID(type.name), endlessTag));
}

void GameSession::SendLength(int32_t length) {
    // Goes round `SendBody` to send a bare length with no body after it. The cast throws for
    // another kind of connection.
    const auto socket = dynamic_cast<Net::Tcp::Common::TCPConnection&>(*connection_).Socket();
    if (socket) socket->Send(ToBytes(Helper::NetHelper::ToBytes(length)));
}
