#include "tests/support/game_server/SettleLink.h"

#include "net/link/MessageMgr.h"
#include "protocol/messages/Player.h"

// Messages keep their order, so everything sent before the marker message has arrived when the marker arrives.
bool SettleLink(TestGameServer& server, const FrameRunner& runUntil) {
    const size_t markersBefore = server.Received<cspb::PowerReq>().size();
    MessageMgr::Send(cspb::PowerReq{});
    if (!runUntil([&] { return server.Received<cspb::PowerReq>().size() > markersBefore; })) return false;

    const auto hasArrived = std::make_shared<bool>(false);
    MessageMgr::RegisterMsg<cspb::PowerAck>("SettleLink", [hasArrived](const auto&) { *hasArrived = true; });
    server.Client().Send(cspb::PowerAck{});
    return runUntil([&] { return *hasArrived; });
}
