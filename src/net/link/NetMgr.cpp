/*
 * Keeps at most one connector in a global pointer: creating one first disconnects the last, and
 * quitting the application disconnects whatever is left.
 */
#include "net/link/NetMgr.h"

#include <utility>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "engine/loop/Application.h"
#include "net/link/NetConnector.h"
#include "net/link/NetMsgMgr.h"

namespace Qelt {
namespace {

Immortal<std::shared_ptr<NetConnector>> gConnector;

}  // namespace

void NetMgr::Init() {
    // Removing first keeps a single registration if `Init` runs more than once.
    Application::Quitting().Remove(&NetMgr::DestroyConnectorAll);
    Application::Quitting().Add(&NetMgr::DestroyConnectorAll);
}

void NetMgr::FixedUpdate() { NetMsgMgr::FixedUpdate(); }

std::shared_ptr<NetConnector> NetMgr::CreateConnector(const std::string& name) {
    DestroyConnectorAll();
    return *gConnector = NetConnector::Create(name);
}

void NetMgr::DestroyConnector(const std::string&) { DestroyConnectorAll(); }

void NetMgr::DestroyConnectorAll() {
    // Empties the global before disconnecting, so `GetConnector` already returns null while the
    // connector closes.
    if (const auto connector = std::exchange(*gConnector, nullptr)) Guard([&] { connector->DisconnectFromServer(); });
}

std::shared_ptr<NetConnector> NetMgr::GetConnector(const std::string&) { return *gConnector; }

}  // namespace Qelt
