#pragma once

#include "net/link/SocketError.h"
#include "protocol/messages/ErrCode.h"

/// The log lines for answers of the server, shared by login and reconnection.
namespace LoginLog {

void ConnectResult(SocketError code);
void AuthAck(cspb::ErrCode code);
void AuthFailure(cspb::ErrCode code);
void LoginAck(cspb::ErrCode code);
void LoginFailure(cspb::ErrCode code);

}  // namespace LoginLog
