#pragma once

#include "chat/ChatClient.h"

/// Calls a chat operation. The first element of `call` is its name, the others are its arguments. Returns the result.
/// Throws if the operation is unknown or an argument does not fit.
Json CallChatOperation(Qelt::Chat::ChatClient& chat, const Json::Array& call);
