#pragma once

#include <deque>
#include <vector>

#include "base/Bytes.h"
#include "chat/connection/XmppAccount.h"
#include "net/socket/IPAddress.h"

namespace Qelt::Chat {

/// The addresses to try in turn: those of the account's host, or else of the servers that the domain names in DNS.
/// Waits for the lookup, and throws if it fails.
std::deque<Net::IPEndPoint> ServerAddresses(const XmppAccount& account);

/// One server in an answer to a DNS query for SRV records.
struct ServiceRecord {
    int priority = 0;
    int weight = 0;
    int port = 0;
    std::string host;
};
/// Returns the servers in the order in which to try them. A malformed answer gives none.
std::vector<ServiceRecord> ReadServiceRecords(ByteView answer);

}  // namespace Qelt::Chat
