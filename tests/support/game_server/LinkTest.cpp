/*
 * Starts the client's network managers without the rest of the program and drives them from a
 * component in the scene, so that the link moves on with the frames that a test runs. The server's
 * public key is stored before the managers start. Connecting and settling both run frames until a
 * callback or a marker message reports back.
 */
#include "tests/support/game_server/LinkTest.h"

#include "core/BuildConfig.h"
#include "core/tasks/ThreadMgr.h"
#include "net/events/EventMgr.h"
#include "net/link/GameServer.h"
#include "net/link/GameTime.h"
#include "net/link/MessageMgr.h"
#include "net/link/NetMgr.h"
#include "tests/support/game_server/SettleLink.h"

namespace {

class LinkPump : public Component {
    void EachFrame() override {
        Qelt::ThreadMgr::FixedUpdate();
        Qelt::NetMgr::FixedUpdate();
        GameTime::Update();
    }
};

}  // namespace

LinkTest::LinkTest() {
    EXPECT_TRUE(BuildConfig::Set(Json::Members{{"server_public_key", TestGameServer::PublicKey()}}));
    EventMgr::Initialize();
    Qelt::NetMgr::Init();
    MessageMgr::Init();
    GameServer::Init();
    GameTime::Init();
    SceneObject::Create("Link")->AddComponent<LinkPump>();
    EventMgr::RegisterEvent(
        TEventType::GatewayDisconnect, [this](EventArgs& args) { disconnects.push_back(args.Get<SocketError>(0)); },
        this);
}

bool LinkTest::ConnectTo(int port) {
    // Shared with the callback, so that an answer after a time-out still has a place to write to.
    const auto result = std::make_shared<std::optional<SocketError>>();
    MessageMgr::ConnectGate("127.0.0.1", port, [result](SocketError error) { *result = error; });
    return RunUntil([&] { return result->has_value(); }) && *result == SocketError::Success;
}

bool LinkTest::Settle() {
    return SettleLink(server, [&](const auto& condition) { return RunUntil(condition); });
}
