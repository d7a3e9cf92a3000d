// The chat client with a scripted server on loopback, without TLS.

#include <benchmark/benchmark.h>

#include <thread>

#include "base/Format.h"
#include "chat/ChatClient.h"
#include "chat/ChatMsgMgr.h"
#include "chat/messages/SessionFile.h"
#include "core/BuildConfig.h"
#include "engine/loop/Application.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/chat/ScriptedChatServer.h"

namespace {

namespace Chat = Qelt::Chat;

// Builds a new payload on each call, so the sending benchmark includes this cost in its time.
Chat::SharedPayloadValue Sentence() {
    return Chat::PayloadHelper::CreateTextPayloadValue("Rally at the north gate at dawn, and bring the archers!", {});
}

// A client that has completed its login. The members are destroyed in reverse order, so the client
// goes before the server it talks to and the folder it was given.
struct OnlineChat {
    OnlineChat() {
        // Has to come before Login, because the scripted server speaks without TLS.
        std::ignore = BuildConfig::Set(Json::Members{{"chat_allow_plain", true}});
        chat.Login("one@chat.test", "test", "127.0.0.1", server.Port());
        server.AcceptLogin();
        // Takes what the client sends after its login, so that the first Receive of a benchmark
        // does not get it instead of a chat message.
        server.Receive();
    }
    ~OnlineChat() {
        // The client does not reconnect by itself, so hanging up ends the connection for good. The
        // members still exist while the quitting event runs.
        server.HangUp();
        Application::Quitting().Invoke();
    }

    TemporaryFolder folder;
    ScriptedChatServer server;
    Chat::ChatClient chat{nullptr, folder.Path(), /*enableChatInternalLog=*/false, /*autoReconnect=*/false};
};

/// Measures the host's thread, from the queue to the conversation list.
void ChatReceivesAMessage(benchmark::State& state) {
    OnlineChat online;
    const std::string body = ToJson(Chat::PayloadHelper::CreatePayload(Sentence(), {})).ToString();
    const XmlElement message{
        .name = "message",
        .attributes = {{"type", "chat"}, {"id", "1"}, {"from", "two@chat.test/phone"}, {"to", "one@chat.test"}},
        .children = {{.name = "body", .text = body}}};
    for (auto _ : state) {
        // Puts the message directly into the queue, so neither the network nor the reading of XML
        // is measured. Update then handles it on this thread.
        Chat::ChatMsgMgr::AddMsg(message);
        online.chat.Update();
    }
}
BENCHMARK(ChatReceivesAMessage)->Unit(benchmark::kMicrosecond)->Iterations(20'000);

/// Measures the time from the call until the server has read the whole message, one byte at a time.
void ChatSendsAMessage(benchmark::State& state) {
    OnlineChat online;
    for (auto _ : state) {
        online.chat.SendMessage("two@chat.test", Chat::MsgType::PeerToPeer, Sentence(), {});
        online.server.Receive();
        online.chat.Update();
    }
}
// Real time is needed because the processor time of this thread would leave out the wait for the
// server.
BENCHMARK(ChatSendsAMessage)->Unit(benchmark::kMicrosecond)->UseRealTime();

/// Measures the processor time of all threads.
void ChatIdlesForASecond(benchmark::State& state) {
    OnlineChat online;
    for (auto _ : state) {
        std::this_thread::sleep_for(std::chrono::seconds(1));
        // Makes up for the sixty frames of the second that has just passed. The sleep itself costs
        // no processor time, so the result is these updates plus the client's background work.
        for (int frame = 0; frame < 60; ++frame) online.chat.Update();
    }
}
BENCHMARK(ChatIdlesForASecond)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->Iterations(3);

void ChatReplaysTenThousandLines(benchmark::State& state) {
    const TemporaryFolder folder;
    const Chat::SharedPayload payload = Chat::PayloadHelper::CreatePayload(Sentence(), {});
    std::string lines;
    for (int line = 0; line < 10'000; ++line) {
        const std::string peer = Format("peer{0}@chat.test", line % 100);
        const Chat::ChatMessage message = Chat::ChatImplement::CreateChatMessage({}, peer, "one@chat.test", payload,
                                                                                 Chat::MsgType::PeerToPeer, line, {});
        lines += Chat::SerializeSessionInfo({peer, Chat::SessionInfo::CreateSessionInfo(message, {})}) + '\n';
    }
    Chat::SessionFile file(folder.Path(), "one");
    for (auto _ : state) {
        state.PauseTiming();
        // Flush comes before the new content, so that nothing still pending from the last pass is
        // written over it. Each Replay then reads the same ten thousand lines.
        file.Flush();
        folder.Write("sessionList_one", lines);
        state.ResumeTiming();
        benchmark::DoNotOptimize(file.Replay());
    }
}
BENCHMARK(ChatReplaysTenThousandLines)->Unit(benchmark::kMillisecond);

}  // namespace
