// The test services and the test game server in one program, for playing the game with them.

#include <unistd.h>

#include <csignal>
#include <iostream>

#include "base/Format.h"
#include "base/Guard.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "engine/storage/Files.h"
#include "tests/support/TestDeployment.h"
#include "tests/support/game_server/AccountBook.h"
#include "tests/support/game_server/FortyServers.h"

namespace {

constexpr const char* kUsage = R"(Usage: muster-services FOLDER [TOKEN_SECONDS]
Serves on loopback until it is ended, and lists every request. Writes FOLDER/config.json for the game's --config, and
FOLDER/developer.json, the same in developer mode. Keeps the accounts in FOLDER. An access token lasts TOKEN_SECONDS.
SIGUSR1 switches the game server off and on.
)";

// Runs the deployment and remembers how many requests of each server have been logged, so that
// repeated listings show only new ones.
class Services {
public:
    void WriteConfigurations(const std::filesystem::path& folder) const {
        const auto write = [&](const char* name, const Json& configuration) {
            const Status written = Files::WriteText(folder / name, configuration.ToString() + "\n");
            if (!written) throw std::runtime_error(written.Error());
        };
        Json configuration = deployment_.Configuration();
        write("config.json", configuration);
        // Changed only after config.json is written, so the two files differ in this one field.
        configuration.Set("developerModel", true);
        write("developer.json", configuration);
    }

    /// Logs only the names of requests, because fields and bodies contain credentials.
    void ListNewRequests() {
        const std::vector<HttpRequest> web = deployment_.services.web.Requests();
        for (; listedWeb_ < web.size(); ++listedWeb_) Log::Info(web[listedWeb_].method + " " + web[listedWeb_].path);
        // While the game server is off there is no object to ask, and only the web requests are
        // listed.
        if (!deployment_.game) return;
        const std::vector<ProtoBuf::IMessage> game = deployment_.game->Requests();
        for (; listedGame_ < game.size(); ++listedGame_) Log::Info(game[listedGame_].Type().name);
    }

    void SwitchGameServer() {
        if (deployment_.game)
            deployment_.SwitchGameServerOff();
        else
            deployment_.SwitchGameServerOn();
        // The count belongs to the server that was just switched. If it stayed at 12, for example,
        // the first 12 requests of the next server would not be logged.
        listedGame_ = 0;
        Log::Info(deployment_.game ? "The game server is on" : "The game server is off");
    }

private:
    TestDeployment deployment_;
    size_t listedWeb_ = 0;
    size_t listedGame_ = 0;
};

/// Called before threads are created, so that only the main thread receives these signals.
sigset_t BlockSignals() {
    sigset_t signals;
    sigemptyset(&signals);
    // The default action of SIGUSR1 would end the process. While blocked, these signals stay
    // pending until Serve fetches them with sigtimedwait.
    for (const int signal : {SIGINT, SIGTERM, SIGUSR1}) sigaddset(&signals, signal);
    pthread_sigmask(SIG_BLOCK, &signals, nullptr);
    return signals;
}

// The order matters: signals are blocked before Services can start threads, which inherit the
// mask, and the accounts are opened before a server can need them.
void Serve(const std::filesystem::path& folder) {
    const sigset_t signals = BlockSignals();
    const Status kept = AccountBook::I().KeepIn(folder / "accounts.json");
    if (!kept) throw std::runtime_error(kept.Error());
    AccountBook::I().SetServers(FortyServers());
    Services services;
    services.WriteConfigurations(folder);
    // The process number is logged because SIGUSR1 has to be sent to it.
    Log::Info(Format("Serving as process {0}: ./play --config {1}", getpid(), (folder / "config.json").string()));

    // A tenth of a second, the longest that a new request waits for its log line while no signal
    // arrives.
    const timespec listingInterval{.tv_nsec = 100'000'000};
    for (int signal = 0; signal != SIGINT && signal != SIGTERM;) {
        // Returns -1 after the interval, which is no signal number, so the loop goes on.
        signal = sigtimedwait(&signals, nullptr, &listingInterval);
        // Listing comes before switching, so that the last requests of a server are logged before
        // it goes away. It also runs once more after the signal that ends the loop.
        services.ListNewRequests();
        if (signal == SIGUSR1) services.SwitchGameServer();
    }
}

}  // namespace

int main(int argc, char** argv) {
    // With three words the last must be a number. Otherwise the value stays empty and the usage is
    // shown.
    const std::optional<int> tokenSeconds = argc == 3 ? Strings::ParseNumber<int>(argv[2]) : std::nullopt;
    // Without arguments the first part is already true, so argv[1] is not examined. The second
    // part catches words such as --help, which would otherwise be taken for a folder.
    if ((argc != 2 && !tokenSeconds) || argv[1][0] == '-') {
        std::cerr << kUsage;
        return EXIT_FAILURE;
    }
    Log::AddListener([](const LogMessage& message) { std::cout << message.text << std::endl; });
    if (tokenSeconds) AccountBook::I().SetTokenLifetime(*tokenSeconds);
    return Guard([&] { Serve(argv[1]); }) ? EXIT_SUCCESS : EXIT_FAILURE;
}
