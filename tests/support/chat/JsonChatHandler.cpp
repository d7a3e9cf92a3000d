/*
 * Tells whether a name is one of the callbacks that `JsonChatHandler` passes on; a new override in
 * the class needs its name in this list too.
 */
#include "tests/support/chat/JsonChatHandler.h"

#include <algorithm>

bool JsonChatHandler::IsCallback(std::string_view name) {
    constexpr std::string_view kNames[] = {
        "OnLogin",          "OnReLogin",       "OnDisconnect",       "OnSendMessageFailed", "OnSendMessageComplete",
        "OnReceiveMessage", "OnEnterMucRoom",  "OnReEnterMucRoom",   "OnLeaveMucRoom",      "OnGetMucRoomMember",
        "OnHistoryMessage", "OnSessionUpdate", "OnSessionListUpdate"};
    return std::ranges::count(kNames, name) > 0;
}
