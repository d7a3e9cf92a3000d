#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "net/transport/IServer.h"
#include "protocol/codec/IMessage.h"
#include "tests/support/game_server/GameSession.h"

/// A game server on loopback that uses the real key exchange, answers login messages and heartbeats, records all
/// requests, and runs the scripts of a test:
///
///     server.Answer<cspb::AuthReq>(cspb::AuthAck{.errCode = cspb::ErrCodePfAuthFailed});
///     server.On<cspb::CharacterLoginReq>([](GameSession& client, const auto&) { client.Cut(); });
///     server.Client().SendLength(-4);
///
/// Scripts run on the socket thread, one at a time, and never after the server is destroyed.
class TestGameServer {
public:
    /// Starts listening. With the port of an earlier server, it replaces that server with the same key and accounts.
    explicit TestGameServer(int port = 0);
    /// Uses another private key, which does not match `PublicKey`.
    TestGameServer(int port, const std::string& privateKey);
    ~TestGameServer();

    int Port() const { return server_->EndPoint().port; }
    static const std::string& PublicKey();

    /// Replaces the script for one class of requests. Without a script, requests are not answered.
    template <ProtoBuf::Record Request>
    void On(std::function<void(GameSession& client, const Request& request)> script) {
        SetScript(Request::kType, [script](GameSession& client, ProtoBuf::MessageView request) {
            script(client, request.As<Request>());
        });
    }

    template <ProtoBuf::Record Request>
    void Answer(ProtoBuf::Record auto answer) {
        On<Request>([answer](GameSession& client, const Request&) { client.Send(answer); });
    }

    template <ProtoBuf::Record Request>
    void Ignore() {
        SetScript(Request::kType, nullptr);
    }

    /// Keeps connections and requests, but runs no scripts until `ResumeAnswering`.
    void StopAnswering() { SetSilent(true); }
    void ResumeAnswering() { SetSilent(false); }

    /// Returns the latest client whose connection is open. Waits for a client if necessary.
    GameSession& Client();
    size_t OpenLinks() const;

    /// The requests of all clients in order of arrival.
    std::vector<ProtoBuf::IMessage> Requests() const;

    template <ProtoBuf::Record Request>
    std::vector<Request> Received() const {
        std::vector<Request> found;
        for (const ProtoBuf::IMessage& request : Requests()) {
            if (const auto* match = request.TryAs<Request>()) found.push_back(*match);
        }
        return found;
    }

private:
    using Script = std::function<void(GameSession& client, ProtoBuf::MessageView request)>;
    struct State;
    class Link;

    void SetScript(const ProtoBuf::TypeInfo& type, Script script);
    void SetSilent(bool silent);

    const std::shared_ptr<State> state_;
    std::unique_ptr<Net::Common::IServer> server_;
};
