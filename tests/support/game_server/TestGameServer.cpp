/*
 * Accepts connections on loopback, decodes each message into a typed request, records it and runs
 * the script that is set for its class. The server object and the handlers of its connections
 * share one state block, whose mutex guards scripts, sessions and requests, since requests arrive
 * on the socket thread while a test works on its own. Scripts run with that mutex held, which
 * keeps them apart from each other and from changes by the test.
 */
#include "tests/support/game_server/TestGameServer.h"

#include <algorithm>
#include <deque>
#include <map>
#include <mutex>
#include <stdexcept>

#include "net/link/NetMsgData.h"
#include "net/link/QeltPack.h"
#include "net/tcp/TCPServer.h"
#include "net/transport/IHandlerMessage.h"
#include "protocol/registry/PType.h"
#include "tests/support/TestKeys.h"
#include "tests/support/WaitUntil.h"
#include "tests/support/game_server/LoginScripts.h"

// Owned jointly by the server and its links, so a link that outlives the server still has a valid
// state.
struct TestGameServer::State {
    std::recursive_mutex mutex;  ///< Recursive, because a running script may set scripts.
    std::map<const ProtoBuf::TypeInfo*, Script> scripts;
    bool silent = false;
    // Links and callers of Client keep pointers or references to the sessions. A deque leaves
    // these valid when it grows at the end, and closed sessions are not removed.
    std::deque<GameSession> sessions;
    std::vector<ProtoBuf::IMessage> requests;
};

/// `Handle` throws if a client's message is invalid. The transport then logs the error and closes the connection.
class TestGameServer::Link : public Net::Common::IHandlerMessage {
public:
    explicit Link(std::shared_ptr<State> state) : state_(std::move(state)) {}

    void HandleInitialize(std::shared_ptr<Net::Common::IConnection> connection) override {
        const std::lock_guard lock(state_->mutex);
        session_ = &state_->sessions.emplace_back(std::move(connection));
    }

    // Decoding comes before the lock and the recording, so a message that cannot be decoded throws
    // without appearing among the requests. A valid request is recorded even while the server is
    // silent.
    void Handle(Bytes message) override {
        using ProtoBuf::PType;
        const auto data = Qelt::NetMsgData::FromByte(std::move(message));
        ProtoBuf::IMessage request(PType::FindType("cspb." + std::string(PType::MsgID2Name(data.MsgID))));
        request.Decode(data.Buff());

        const std::lock_guard lock(state_->mutex);
        state_->requests.push_back(request);
        // Copied, because a script may replace itself while it runs, which would otherwise destroy
        // the function being executed. A class without an entry gets an empty script here and
        // stays unanswered.
        const Script script = state_->scripts[&request.Type()];
        if (script && !state_->silent) script(*session_, request);
    }

    void HandleConnected(bool) override {}
    void HandleDisconnected() override {}
    void HandleClose() override {}

private:
    const std::shared_ptr<State> state_;
    GameSession* session_ = nullptr;
};

TestGameServer::TestGameServer(int port) : TestGameServer(port, TestKeys().xmlKeys) {}

TestGameServer::TestGameServer(int port, const std::string& privateKey) : state_(std::make_shared<State>()) {
    using namespace Net::Tcp::Server;
    // The usual scripts are in place before the server starts, so the first client already finds
    // them. A test can replace them afterwards.
    AddLoginScripts(*this);
    const auto registry = std::make_shared<TCPServerHandler>()->H(
        [state = state_](const auto& connect) { return connect(std::make_shared<Link>(state)); });
    auto server = TCPServer::Create(registry, Net::IPAddress::Loopback(), port, privateKey);
    server->SetPack(std::make_shared<Qelt::QeltPack>());
    server->Start();
    server_ = std::move(server);
}

// Taking the mutex waits for a script that is running on the socket thread. After that the silent
// flag keeps links that still hold the state from starting another.
TestGameServer::~TestGameServer() { StopAnswering(); }

const std::string& TestGameServer::PublicKey() { return TestKeys().xmlPublicKey; }

GameSession& TestGameServer::Client() {
    GameSession* latest = nullptr;
    const bool found = WaitUntil([&] {
        const std::lock_guard lock(state_->mutex);
        // Sessions are in order of connection, so the last open one wins: with three sessions of
        // which the third is closed, the second is returned.
        for (GameSession& session : state_->sessions) latest = session.IsOpen() ? &session : latest;
        return latest != nullptr;
    });
    return found ? *latest : throw std::runtime_error("No client is connected");
}

size_t TestGameServer::OpenLinks() const {
    const std::lock_guard lock(state_->mutex);
    return std::ranges::count_if(state_->sessions, &GameSession::IsOpen);
}

std::vector<ProtoBuf::IMessage> TestGameServer::Requests() const {
    const std::lock_guard lock(state_->mutex);
    return state_->requests;
}

void TestGameServer::SetScript(const ProtoBuf::TypeInfo& type, Script script) {
    const std::lock_guard lock(state_->mutex);
    state_->scripts[&type] = std::move(script);
}

void TestGameServer::SetSilent(bool silent) {
    const std::lock_guard lock(state_->mutex);
    state_->silent = silent;
}
