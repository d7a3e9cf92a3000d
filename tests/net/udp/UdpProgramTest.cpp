/*
 * Runs the UDP program as real processes, one server per test and a client fed from a file, and
 * compares what the client prints with its input. The server's first two output lines supply the
 * port and key that a client is started with. In two tests a relay between client and server
 * disturbs the datagrams.
 */
#include <gmock/gmock.h>

#include "base/Format.h"
#include "engine/storage/Folders.h"
#include "tests/support/ChildProcess.h"
#include "tests/support/udp/DatagramRelay.h"

namespace {

class UdpProgramTest : public testing::Test {
protected:
    // With sh -c the arguments after the script become $0 to $3, so the program, port, key and
    // path need no quoting. Through exec the client replaces the shell, so the exit status is its
    // own.
    ChildProcess Connect(int toPort, const std::string& input) const {
        return ChildProcess({"sh", "-c", R"(exec "$0" connect "$1" "$2" < "$3")", program, std::to_string(toPort), key,
                             folder.Write("input", input)});
    }

    static std::string LongAndShortLines() {
        std::string lines;
        for (int number = 0; lines.size() < 1'000'000; ++number) lines += Format("{0} ", number);
        lines += "\n\n";
        for (int number = 0; number < 1000; ++number) lines += Format("line {0}\n", number);
        return lines;
    }

    const TemporaryFolder folder;
    const std::string program = Folders::Program() / "muster-udp";
    ChildProcess server{{program, "serve"}};
    // Members are initialised in the order of declaration, which must stay the order of the
    // server's output: port first, then key.
    const int port = std::stoi(server.ReadLine());
    const std::string key = server.ReadLine();
};

TEST_F(UdpProgramTest, EchoesAMegabyteAndAThousandLines) {
    EXPECT_TRUE(Connect(port, LongAndShortLines()).Finish() == LongAndShortLines());
    EXPECT_EQ(server.Log(), "");
}

TEST_F(UdpProgramTest, EchoesLinesOverANetworkThatLosesDuplicatesAndReordersDatagrams) {
    const DatagramRelay relay(port, {.lost = 0.1, .doubled = 0.1, .longestDelay = 8});
    EXPECT_TRUE(Connect(relay.Port(), LongAndShortLines()).Finish() == LongAndShortLines());
}

TEST_F(UdpProgramTest, SurvivesADuplicateResetAtAnyTime) {
    // The duplicate arrives after the key, after the acknowledgement of the key's answer, and during the long line.
    for (const int datagrams : {1, 2, 300}) {
        const DatagramRelay relay(port, {.resetAgainAfter = datagrams});
        EXPECT_TRUE(Connect(relay.Port(), LongAndShortLines()).Finish() == LongAndShortLines()) << datagrams;
    }
}

TEST_F(UdpProgramTest, FailsWithoutAServer) {
    server.Kill();
    ChildProcess client = Connect(port, "anybody?\n");
    EXPECT_EQ(client.Status(), 1);
    EXPECT_THAT(client.Log(), testing::HasSubstr("Connection refused"));
}

}  // namespace
