#pragma once

#include <gmock/gmock.h>

#include <deque>

#include "chat/ChatClient.h"
#include "tests/support/LogRecorder.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestClock.h"
#include "tests/support/chat/ScriptedChatServer.h"

/// A chat client with a test clock and its log enabled, and a scripted server. Operations and callbacks have the format
/// of `muster-chat`.
class ChatTest : public testing::Test {
protected:
    explicit ChatTest(bool autoReconnect = true);
    ~ChatTest() override;

    /// Calls an operation and returns its result.
    Json Do(std::string_view call);
    /// Returns the id of the message.
    std::string SendText(const std::string& to, const std::string& text);
    /// Updates the client until this callback arrives, and returns its arguments. Drops all callbacks before it.
    Json::Array Await(std::string_view callback);
    /// Updates the client once, and returns and removes all callbacks in one line.
    std::string TakeCallbacks();
    /// Advances the clock and calls the timers that are due.
    void Pass(double seconds);

    /// Logs in at the scripted server.
    void LogIn(const std::string& user = "one");
    /// Sends `xml` from the server. Returns when the client has queued it.
    void Arrive(std::string_view xml);
    /// Sends `xml` from the server and returns the callbacks that it causes.
    std::string Deliver(std::string_view xml);
    /// Returns the next request to the server as text, without its id, which is stored in `id`.
    std::string ReceiveRequest(std::string& id);

    /// A "body" element with a text payload.
    static std::string Body(std::string_view text);
    /// Returns the text in a message's JSON.
    static std::string TextIn(const Json& message) {
        return message["payload"]["textPayloadValue"]["content"].AsString();
    }

    TestClock& clock = TestClock::Install();
    LogRecorder log;
    TemporaryFolder saveFolder;
    ScriptedChatServer server;
    /// Called in each callback.
    std::function<void(const std::string& name)> duringCallback;
    std::deque<Json> callbacks;
    Qelt::Chat::ChatClient chat;
};
