// The test game server as a program. The first line of its output is the port, the second the public key. Runs until it
// is terminated.

#include <unistd.h>

#include <cstdlib>
#include <iostream>

#include "base/Guard.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "engine/storage/Files.h"
#include "net/crypto/Rsa.h"
#include "net/crypto/RsaExtention.h"
#include "tests/support/game_server/AccountBook.h"
#include "tests/support/game_server/TestGameServer.h"

namespace {

constexpr const char* kUsage = R"(Usage: muster-game-server [PORT] [--state FOLDER] [--token-seconds N]
  --state FOLDER      keep the key, the accounts and the save records there, for the next start
  --token-seconds N   how long an access token lasts
)";

// The defaults mean "not given": without a state folder nothing is kept for the next start, and
// without tokenSeconds the account book keeps its own lifetime.
struct Arguments {
    uint16_t port = 0;
    std::filesystem::path stateFolder;
    std::optional<int> tokenSeconds;
};

std::optional<Arguments> ReadArguments(std::span<char*> words) {
    Arguments arguments;
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string_view word = words[i];
        // An option in last place has no value. It then reaches the attempt to read a port, which
        // fails for such a word, and the usage is shown.
        const bool hasValue = i + 1 < words.size();
        if (word == "--state" && hasValue) {
            arguments.stateFolder = words[++i];
        } else if (word == "--token-seconds" && hasValue) {
            arguments.tokenSeconds = Strings::ParseNumber<int>(words[++i]);
            // Rejected here, because an empty value would later pass for an option that was not
            // given.
            if (!arguments.tokenSeconds) return std::nullopt;
        } else if (const auto port = Strings::ParseNumber<uint16_t>(word)) {
            arguments.port = *port;
        } else {
            return std::nullopt;
        }
    }
    return arguments;
}

// Turns a failed status into an exception, which leaves Serve and ends the program.
void Require(const Status& status) {
    if (!status) throw std::runtime_error(status.Error());
}

/// Opens the accounts and returns the private key, which is created at the first start.
std::string OpenState(const std::filesystem::path& folder) {
    Require(AccountBook::I().KeepIn(folder / "accounts.json"));
    const std::filesystem::path keyFile = folder / "private-key.xml";
    // The key is created only when the file is missing. Later starts therefore print the same
    // public key, and clients that were set up with it still match.
    if (!Files::Exists(keyFile)) {
        Require(Files::Write(keyFile, AsBytes(Crypto::Rsa::Key().xmlKeys), Files::Readers::OwnerOnly));
    }
    // Read back even after the first start, so that every start uses the key exactly as it is
    // stored.
    return *Files::ReadText(keyFile);
}

[[noreturn]] void Serve(const Arguments& arguments) {
    using Crypto::RsaExtention;
    // Set before the server exists, so that it applies from the first login.
    if (arguments.tokenSeconds) AccountBook::I().SetTokenLifetime(*arguments.tokenSeconds);
    const std::string key =
        arguments.stateFolder.empty() ? Crypto::Rsa::Key().xmlKeys : OpenState(arguments.stateFolder);
    // The argument false leaves the private parts out of the text.
    const std::string publicKey = RsaExtention::toXmlString(RsaExtention::fromXmlString(key), false);
    const TestGameServer server(arguments.port, key);
    // The port comes from the server, since the argument may be 0. The flush matters to a program
    // that waits for these two lines before it connects.
    std::cout << server.Port() << '\n' << publicKey << std::endl;
    // pause returns after a handled signal, hence the loop.
    for (;;) pause();
}

}  // namespace

int main(int argc, char** argv) {
    const std::optional<Arguments> arguments = ReadArguments({argv + 1, argv + argc});
    if (!arguments) {
        std::cerr << kUsage;
        return EXIT_FAILURE;
    }
    // Messages go to the error stream, so that the output begins with the port and the key.
    Log::AddListener([](const LogMessage& message) { std::cerr << message.text << '\n'; });
    Guard([&] { Serve(*arguments); });
    // Reached only when Serve has thrown, so it is always a failure.
    return EXIT_FAILURE;
}
