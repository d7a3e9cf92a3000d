/*
 * Connects a chat client to a scripted server and queues each of its callbacks as a JSON array
 * that starts with the name. Tests update the client through Await, which looks for one callback,
 * or TakeCallbacks, which empties the queue. Sending from the server waits until the client has
 * the data, so that one update is enough afterwards. The destructor also fails a test that logged
 * an exception.
 */
#include "tests/support/chat/ChatTest.h"

#include <iostream>

#include "base/Format.h"
#include "chat/connection/ChatTimer.h"
#include "core/BuildConfig.h"
#include "engine/loop/Application.h"
#include "tests/support/WaitUntil.h"
#include "tests/support/chat/ChatOperations.h"
#include "tests/support/chat/JsonChatHandler.h"

ChatTest::ChatTest(bool autoReconnect)
    : chat(std::make_shared<JsonChatHandler>([this](const Json& callback) {
               // Stored before the hook runs, so the hook finds its own callback at the end of the
               // queue.
               callbacks.push_back(callback);
               if (duringCallback) duringCallback(callback.AsArray()[0].AsString());
           }),
           saveFolder.Path(), /*enableChatInternalLog=*/true, autoReconnect) {
    EXPECT_TRUE(
        BuildConfig::Set(Json::Members{{"chat_allow_plain", true}, {"chat_system_sender", "herald@chat.test"}}));
}

ChatTest::~ChatTest() {
    server.HangUp();
    Application::Quitting().Invoke();
    EXPECT_THAT(log.Texts(LogLevel::Exception), testing::IsEmpty());
    if (!HasFailure()) return;
    for (const LogMessage& message : log.Messages()) std::cerr << message.text.substr(0, 1000) << '\n';
}

Json ChatTest::Do(std::string_view call) { return CallChatOperation(chat, Json::Parse(call)->AsArray()); }

std::string ChatTest::SendText(const std::string& to, const std::string& text) {
    using Qelt::Chat::MsgType;
    const MsgType type = to.ends_with("@rooms.chat.test") ? MsgType::PeerToGroup : MsgType::PeerToPeer;
    return chat.SendMessage(to, type, chat.CreateTextPayloadValue(text, {}), {});
}

Json::Array ChatTest::Await(std::string_view callback) {
    // Each poll updates the client and drops callbacks from the front until the wanted one is
    // there. With A, B and C queued, waiting for B loses A and leaves C, so callbacks must be
    // awaited in their order of arrival.
    const auto hasCome = [&] {
        chat.Update();
        while (!callbacks.empty() && callbacks.front().AsArray()[0].AsString() != callback) callbacks.pop_front();
        return !callbacks.empty();
    };
    if (!WaitUntil(hasCome)) throw std::runtime_error(Format("{0} was not called", callback));
    Json::Array arguments = callbacks.front().AsArray();
    callbacks.pop_front();
    arguments.erase(arguments.begin());
    return arguments;
}

std::string ChatTest::TakeCallbacks() {
    chat.Update();
    std::string line;
    for (; !callbacks.empty(); callbacks.pop_front()) line += callbacks.front().ToString();
    return line;
}

void ChatTest::Pass(double seconds) {
    clock.Advance(seconds);
    Qelt::Chat::ChatTimer::FireDue();
}

void ChatTest::LogIn(const std::string& user) {
    chat.Login(user + "@chat.test", "test", "127.0.0.1", server.Port());
    server.AcceptLogin();
    EXPECT_EQ(server.Receive().ToString(), "<presence><show>chat</show><status>free for chat</status></presence>");
    EXPECT_EQ(Json(Await("OnLogin")).ToString(), R"([true,""])");
}

void ChatTest::Arrive(std::string_view xml) {
    // The log contains the mark only after everything before it was queued.
    const int marks = log.Count("<mark");
    server.Send(std::string(xml) + "<mark/>");
    // Earlier marks stay in the log, so this waits for one more than before instead of for any
    // mark.
    ASSERT_TRUE(WaitUntil([&] { return log.Count("<mark") > marks; }));
}

std::string ChatTest::Deliver(std::string_view xml) {
    Arrive(xml);
    return TakeCallbacks();
}

std::string ChatTest::ReceiveRequest(std::string& id) {
    XmlElement request = server.Receive();
    id = request.Attribute("id").value();
    // Removed so that the rest can be compared with a fixed text.
    std::erase_if(request.attributes, [](const auto& attribute) { return attribute.first == "id"; });
    return request.ToString();
}

std::string ChatTest::Body(std::string_view text) {
    // Doubled braces stand for single ones: "hi" gives {"textPayloadValue":{"content":"hi"}}. The
    // text is inserted as it is, so it must already be escaped for JSON and XML.
    return Format(R"(<body>{{"textPayloadValue":{{"content":"{0}"}}}}</body>)", text);
}
