/*
 * Checks how debug flags are read from the entrance information and how the address to show is
 * chosen among several.
 */
#include "developer/flags/DebugFlag.h"

#include "core/entrance/Entrance.h"
#include "developer/flags/LocalAddress.h"
#include "tests/support/EngineTest.h"

namespace Qelt {
namespace {

using DebugFlagTest = EngineTest;

TEST_F(DebugFlagTest, TheEntranceSetsFlagsButNeverResetsThem) {
    // Each completed initialization records Dev and DlcLocal. A flag, once set, stays set: "dev"
    // keeps DlcLocal, and "nothing" keeps both.
    std::vector<std::pair<bool, bool>> heard;
    DebugFlag::OnComplete().Add([&] { heard.emplace_back(DebugFlag::Dev, DebugFlag::DlcLocal); });
    DebugFlag::Initilize();
    for (const char* flags : {"x,dlc_local", "dev", "nothing"}) {
        Entrance::SetEntranceInfo("flag_debug", flags);
        DebugFlag::Initilize();
    }
    EXPECT_EQ(heard, (decltype(heard){{false, false}, {false, true}, {true, true}, {true, true}}));
}

TEST(LocalAddress, PrefersTheFirstAddressOfAHomeNetwork) {
    // The first address in 192.168 or 172.16 is returned alone. Without one, the IPv4 addresses
    // are joined, each after a space, and IPv6 is left out; 10.x does not count as a home network.
    const std::pair<std::vector<std::string>, std::string> cases[] = {
        {{}, ""},
        {{"::1"}, ""},
        {{"10.0.0.5"}, " 10.0.0.5"},
        {{"10.0.0.5", "fe80::1", "127.0.0.1"}, " 10.0.0.5 127.0.0.1"},
        {{"10.1.2.3", "192.168.0.7", "172.16.0.1"}, "192.168.0.7"},
        {{"172.16.0.1", "192.168.0.7"}, "172.16.0.1"},
    };
    for (const auto& [texts, expected] : cases) {
        std::vector<Net::IPAddress> addresses;
        for (const std::string& text : texts) addresses.push_back(Net::IPAddress::TryParse(text).value());
        EXPECT_EQ(LocalAddress::Choose(addresses), expected);
    }
}

}  // namespace
}  // namespace Qelt
