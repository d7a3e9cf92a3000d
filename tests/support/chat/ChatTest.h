#pragma once

#include <gmock/gmock.h>

#include <deque>

#include "chat/ChatClient.h"
#include "tests/support/LogRecorder.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestClock.h"
#include "tests/support/chat/ScriptedChatServer.h"

/// A chat client on a test clock, with its log on and a scripted server at hand. Operations and callbacks are written
/// as `muster-chat` writes them.
class ChatTest : public testing::Test {
protected:
    explicit ChatTest(bool autoReconnect = true);
    ~ChatTest() override;

    /// Gives the operation's result.
    Json Do(std::string_view call);
    /// Gives the message's id.
    std::string SendText(const std::string& to, const std::string& text);
    /// Updates until that callback has come, and gives its arguments. It and all before it count as taken.
    Json::Array Await(std::string_view callback);
    /// Updates once, and takes all callbacks that have come, as one line.
    std::string TakeCallbacks();
    /// Moves the clock and fires the timers that are due.
    void Pass(double seconds);

    /// A whole login at the scripted server.
    void LogIn(const std::string& user = "one");
    /// The scripted server says `xml`; returns once that waits in the client's queue.
    void Arrive(std::string_view xml);
    /// The scripted server says `xml`; gives the callbacks to which that leads.
    std::string Deliver(std::string_view xml);
    /// The server's next stanza as text, with `id` taken out of it.
    std::string HearRequest(std::string& id);

    /// A "body" element with a text payload.
    static std::string Body(std::string_view text);
    /// The text in the JSON of a message.
    static std::string TextIn(const Json& message) {
        return message["payload"]["textPayloadValue"]["content"].AsString();
    }

    TestClock& clock = TestClock::Install();
    LogRecorder log;
    TemporaryFolder saveFolder;
    ScriptedChatServer server;
    /// Runs inside each callback.
    std::function<void(const std::string& name)> duringCallback;
    std::deque<Json> callbacks;
    Qelt::Chat::ChatClient chat;
};
