#include "chat/connection/ServerAddresses.h"

#include <arpa/nameser.h>
#include <netinet/in.h>
#include <resolv.h>

#include <algorithm>
#include <ranges>
#include <stdexcept>

namespace Qelt::Chat {
namespace {

constexpr int kDefaultPort = 5222;
/// Limits the time that the lookups take if the name server does not answer.
constexpr size_t kMaxServers = 8;

std::vector<ServiceRecord> FindServers(const std::string& domain) {
    Bytes answer(NS_MAXMSG);
    const int size = res_query(("_xmpp-client._tcp." + domain).c_str(), ns_c_in, ns_t_srv, answer.data(),
                               static_cast<int>(answer.size()));
    return ReadServiceRecords(ByteView(answer).first(std::clamp<int>(size, 0, NS_MAXMSG)));
}

}  // namespace

std::deque<Net::IPEndPoint> ServerAddresses(const XmppAccount& account) {
    std::vector<ServiceRecord> servers;
    if (account.host.empty()) servers = FindServers(account.domain);
    if (servers.empty()) {
        servers.push_back({.port = account.port == 0 ? kDefaultPort : account.port,
                           .host = account.host.empty() ? account.domain : account.host});
    }
    return AddressesOf(servers);
}

std::vector<ServiceRecord> ReadServiceRecords(ByteView answer) {
    constexpr size_t kNumbersSize = 6;  // Priority, weight and port, before the host name.
    ns_msg message;
    if (ns_initparse(answer.data(), static_cast<int>(answer.size()), &message) != 0) return {};
    std::vector<ServiceRecord> records;
    for (int i = 0; i < ns_msg_count(message, ns_s_an); ++i) {
        ns_rr record;
        if (ns_parserr(&message, ns_s_an, i, &record) != 0) return {};
        if (ns_rr_type(record) != ns_t_srv || ns_rr_rdlen(record) <= kNumbersSize) continue;
        const uint8_t* const data = ns_rr_rdata(record);
        char host[NS_MAXDNAME];
        if (dn_expand(ns_msg_base(message), ns_msg_end(message), data + kNumbersSize, host, sizeof host) < 0) return {};
        records.push_back({.priority = static_cast<int>(ns_get16(data)),
                           .weight = static_cast<int>(ns_get16(data + 2)),
                           .port = static_cast<int>(ns_get16(data + 4)),
                           .host = host});
    }
    std::ranges::stable_sort(records, {}, [](const ServiceRecord& record) {
        return std::pair(record.priority, -record.weight);
    });
    return records;
}

std::deque<Net::IPEndPoint> AddressesOf(const std::vector<ServiceRecord>& servers) {
    std::deque<Net::IPEndPoint> addresses;
    std::string failure;
    for (const ServiceRecord& server : servers | std::views::take(kMaxServers)) {
        try {
            for (const Net::IPAddress& address : Net::IPAddress::Resolve(server.host)) {
                addresses.emplace_back(address, server.port);
            }
        } catch (const std::runtime_error& error) {
            failure = error.what();
        }
    }
    if (addresses.empty()) throw std::runtime_error(failure);
    return addresses;
}

}  // namespace Qelt::Chat
