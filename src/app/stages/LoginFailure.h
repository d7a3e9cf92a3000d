#pragma once

#include <string>

#include "base/Format.h"
#include "protocol/messages/ErrCode.h"

/// Message boxes for a failed login. Each box has one button. Except for `OfferRestart`, the button does nothing after
/// another stage has started. If a box cannot be opened, the loading screen shows its text, and the button's action
/// runs after a pause.
class LoginFailure {
public:
    /// The text for a login that failed with this error code.
    static std::string Text(const FormatArgument& code);
    /// Whether a character login that fails with this code may succeed with a new access token.
    static bool MayNeedNewToken(cspb::ErrCode code);

    /// Opens a message box whose button restarts the current stage.
    static void OfferRetry(const FormatArgument& code);
    /// Like `OfferRetry`, but with the text for a scene that failed to load.
    static void OfferReload();
    /// Opens a message box whose button starts a new login from the first stage, `GSDemoGateway`.
    static void OfferNewLogin(const std::string& text);
    /// Call this after a lost connection or a time-out. Closes the connection and opens a message box whose button
    /// restarts the login.
    static void OfferRestart();
};
