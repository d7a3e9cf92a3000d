/*
 * Resolves a host name and picks the address to show, either on the calling thread or on a worker;
 * both ways share `AddressOfHost`.
 */
#include "developer/flags/LocalAddress.h"

#include "engine/device/Device.h"
#include "engine/tasks/Operation.h"
#include "engine/tasks/Workers.h"

namespace Qelt::LocalAddress {
namespace {

std::string AddressOfHost(const std::string& host) {
    try {
        return Choose(Net::IPAddress::Resolve(host));
    } catch (const std::runtime_error&) {
        // Do not log an error, because many machines cannot resolve their own name.
        return {};
    }
}

}  // namespace

std::string Choose(std::span<const Net::IPAddress> addresses) {
    std::string others;
    for (const Net::IPAddress& address : addresses) {
        if (address.family != Net::AddressFamily::IPv4) continue;
        std::string text = address.ToString();
        // The first match ends the search and discards the addresses collected so far.
        if (text.starts_with("172.") || text.starts_with("192.")) return text;
        others += " " + text;
    }
    return others;
}

std::string LookUp() { return AddressOfHost(Device::Facts().name); }

TaskOf<std::string> LookUpInBackground() {
    co_await Wait::EndOfFrame();
    const auto address = std::make_shared<std::string>();
    // The host name is copied before the worker starts. The shared pointer keeps the result's
    // memory valid for the worker even if this task is destroyed first.
    const std::shared_ptr<Operation> lookUp =
        Workers::Start([address, host = Device::Facts().name] { *address = AddressOfHost(host); });
    co_await lookUp;
    co_return *address;
}

}  // namespace Qelt::LocalAddress
