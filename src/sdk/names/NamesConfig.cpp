#include "sdk/names/NamesConfig.h"

#include "base/Format.h"
#include "core/BuildConfig.h"

namespace Zorv {

namespace {

using ByEnvironment = std::map<std::string, std::string>;

Status EnvironmentsRule(const ByEnvironment& values) {
    for (const auto& [name, value] : values) {
        if (!EnumByName<Names::Env>(name)) return Failure{Format("there is no environment \"{0}\"", name)};
    }
    return {};
}

Status AddressesRule(const ByEnvironment& addresses) {
    for (const auto& [name, address] : addresses) {
        if (Status verdict = ConfigKeys::WebAddressRule(address); !verdict) return verdict;
    }
    return EnvironmentsRule(addresses);
}

Status NotEmptyRule(const std::string& text) { return text.empty() ? Failure{"it must not be empty"} : Status(); }

const ConfigKey<ByEnvironment> kSuffixes("names_suffixes", {}, EnvironmentsRule);
const ConfigKey<ByEnvironment> kAddresses("names_addresses", {}, AddressesRule);
const ConfigKey<std::string> kChatServerId("chat_server_id", "server.chat.invalid", NotEmptyRule);

}  // namespace

std::string NamesConfig::Suffix(Names::Env env) { return kSuffixes.Get()[EnumName(env)]; }

std::string NamesConfig::Address(Names::Env env) {
    const std::string address = kAddresses.Get()[EnumName(env)];
    return address.empty() && !Suffix(env).empty() ? "https://name." + Suffix(env) : address;
}

std::string NamesConfig::ChatServerId() { return kChatServerId.Get(); }

}  // namespace Zorv
