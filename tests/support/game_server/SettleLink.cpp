#include "tests/support/game_server/SettleLink.h"

#include "net/link/MessageMgr.h"
#include "protocol/messages/Player.h"

// Both directions keep their order, so a marker sent through each has everything else before it.
bool SettleLink(TestGameServer& server, const FrameRunner& runUntil) {
    const size_t markersBefore = server.Received<cspb::PowerReq>().size();
    MessageMgr::Send(cspb::PowerReq{});
    if (!runUntil([&] { return server.Received<cspb::PowerReq>().size() > markersBefore; })) return false;

    const auto arrived = std::make_shared<bool>(false);
    MessageMgr::RegisterMsg<cspb::PowerAck>("SettleLink", [arrived](const auto&) { *arrived = true; });
    server.Client().Send(cspb::PowerAck{});
    return runUntil([&] { return *arrived; });
}
