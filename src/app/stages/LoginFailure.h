#pragma once

#include <string>

#include "base/Format.h"
#include "protocol/messages/ErrCode.h"

/// The boxes that tell the player why the login stands still. The one button of each leads on, as long as the stage
/// that failed is in charge. Where no box can be opened, the loading screen tells it and goes on by itself.
class LoginFailure {
public:
    /// The words for a login that failed with an error code.
    static std::string Text(const FormatArgument& code);
    /// Whether a character login that fails with this code may succeed with a new access token.
    static bool BlamesToken(cspb::ErrCode code);

    /// Opens a box whose button runs the current stage again.
    static void OfferRetry(const FormatArgument& code);
    /// As `OfferRetry`, for a scene that could not be loaded.
    static void OfferReload();
    /// Opens a box whose button begins the login again at the gateway.
    static void OfferNewLogin(const std::string& text);
    /// For a link that is lost or silent: closes it and shows the disconnect box, whose button restarts the login.
    static void OfferRestart();
};
