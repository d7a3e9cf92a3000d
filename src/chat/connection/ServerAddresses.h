#pragma once

#include <deque>
#include <vector>

#include "base/Bytes.h"
#include "chat/connection/XmppAccount.h"
#include "net/socket/IPAddress.h"

namespace Qelt::Chat {

/// Looks up the addresses of the account's `host`. If `host` is empty, looks up the servers in the SRV records of the
/// domain. If there are no SRV records, looks up the domain itself. Blocks. Returns at least one address, or throws if
/// the lookup fails.
std::deque<Net::IPEndPoint> ServerAddresses(const XmppAccount& account);

/// A DNS record of the type SRV.
struct ServiceRecord {
    int priority = 0;
    int weight = 0;
    int port = 0;
    std::string host;
};
/// Returns the SRV records in a DNS answer, in the order in which to try the servers. Returns none if the answer is
/// malformed.
std::vector<ServiceRecord> ReadServiceRecords(ByteView answer);
/// Looks up the addresses of the first eight servers. Skips servers whose lookup fails, and throws if all fail.
std::deque<Net::IPEndPoint> AddressesOf(const std::vector<ServiceRecord>& servers);

}  // namespace Qelt::Chat
