/*
 * Logs the server's answers during login and reconnection. Connection results and acknowledgements
 * are warnings even when the code reports success, and only the two failure functions log errors.
 * Nothing here reacts to a code.
 */
#include "app/stages/LoginLog.h"

#include "app/login/LoginMgr.h"
#include "core/log/D.h"

using Qelt::D;

void LoginLog::ConnectResult(SocketError code) { D::Warning("On Connect gateway back! {0}", code); }

void LoginLog::AuthAck(cspb::ErrCode code) { D::Warning("OnAuthAck:{0}", code); }

void LoginLog::AuthFailure(cspb::ErrCode code) { D::Error("[GSAuth] Failed to login auth, error code: {0}", code); }

void LoginLog::LoginAck(cspb::ErrCode code) { D::Warning("OnLoginAck:{0}", code); }

void LoginLog::LoginFailure(cspb::ErrCode code) {
    // The server is looked up at the time of the call, so log before the login data changes.
    const CurrentLoginData& login = LoginMgr::I().loginData;
    D::Error("Failed to login errorCode:{0} serverID:{1}  serverName:{2}", code, login.serverid, login.servername);
}
