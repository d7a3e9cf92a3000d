#pragma once

#include "chat/ChatClient.h"

/// Calls the operation that a JSON array names, with the rest of the array as its arguments, and gives its result.
/// Throws, with a text for the caller, if there is no such operation or the arguments do not fit.
Json CallChatOperation(Qelt::Chat::ChatClient& chat, const Json::Array& call);
