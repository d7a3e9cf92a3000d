#pragma once

#include "net/link/SocketError.h"
#include "protocol/messages/ErrCode.h"

/// What a login and a reconnection log alike about their answers.
namespace LoginLog {

void ConnectResult(SocketError code);
void AuthAck(cspb::ErrCode code);
void AuthFailure(cspb::ErrCode code);
void LoginAck(cspb::ErrCode code);
void LoginFailure(cspb::ErrCode code);

}  // namespace LoginLog
