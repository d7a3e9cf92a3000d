#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "net/transport/IServer.h"
#include "protocol/codec/IMessage.h"
#include "tests/support/game_server/GameSession.h"

/// A game server on loopback that speaks the real key exchange, answers the login messages and the heartbeat, keeps
/// every request, and does whatever else a test scripts:
///
///     server.Answer<cspb::AuthReq>(cspb::AuthAck{.errCode = cspb::ErrCodePfAuthFailed});
///     server.On<cspb::CharacterLoginReq>([](GameSession& client, const auto&) { client.Cut(); });
///     server.Client().SendLength(-4);
///
/// Scripts run on the socket thread, one at a time, and never once the server is destroyed.
class TestGameServer {
public:
    /// Listens at once. Give the port of an earlier server to bring that one back: key and accounts stay the same.
    explicit TestGameServer(int port = 0);
    /// With a private key of the caller's, to which `PublicKey` does not belong.
    TestGameServer(int port, const std::string& privateKey);
    ~TestGameServer();

    int Port() const { return server_->EndPoint().port; }
    static const std::string& PublicKey();

    /// Replaces what the server does with requests of one class. A class without a script gets no answer.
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

    /// While silent it keeps links and requests, but runs no script.
    void FallSilent() { SetSilent(true); }
    void SpeakAgain() { SetSilent(false); }

    /// The latest client whose link is open, waiting for one if need be.
    GameSession& Client();
    size_t OpenLinks() const;

    /// The requests of all clients, in the order of their arrival.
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
