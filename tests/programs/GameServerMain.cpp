// The test game server as a program of its own: muster-game-server [PORT]
// Its first line is the port it listens on, its second the public key. Then it serves until it is ended.

#include <unistd.h>

#include <cstdlib>
#include <iostream>

#include "base/Guard.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "tests/support/game_server/TestGameServer.h"

int main(int argc, char** argv) {
    const auto port = Strings::ParseNumber<uint16_t>(argc > 1 ? argv[1] : "0");
    if (!port || argc > 2) {
        std::cerr << "Usage: muster-game-server [PORT]\n";
        return EXIT_FAILURE;
    }
    Log::AddListener([](const LogMessage& message) { std::cerr << message.text << '\n'; });
    Guard([&] {
        const TestGameServer server(*port);
        std::cout << server.Port() << '\n' << server.PublicKey() << std::endl;
        for (;;) pause();
    });
    return EXIT_FAILURE;
}
