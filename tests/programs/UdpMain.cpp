// The UDP transport as a program: an echo server, and a client that sends it lines.

#include <unistd.h>

#include <atomic>
#include <condition_variable>
#include <deque>
#include <iostream>
#include <mutex>
#include <thread>
#include <utility>

#include "base/Guard.h"
#include "base/SetIfNew.h"
#include "base/Strings.h"
#include "engine/loop/Time.h"
#include "net/crypto/Rsa.h"
#include "net/udp/UDPClient.h"
#include "net/udp/UDPServer.h"
#include "tests/support/EchoHandler.h"

namespace {

using Net::Common::IConnection;
using Net::Udp::Client::UDPClient;
using Net::Udp::Common::UDPConnection;

constexpr const char* kUsage =
    R"(Usage: muster-udp serve              prints its port and its public key, and echoes every message on 127.0.0.1
       muster-udp connect PORT KEY   sends each line of the input as a message, and prints each answer as a line
)";

/// A reset that is lost or late spoils a connection. Such a one is made anew, but not for ever if no answer comes of
/// it.
constexpr int kMostFruitlessAttempts = 16;
constexpr double kMostFruitlessSeconds = 30;

/// While an answer is owed and nothing moves, the server is probed at these intervals, and then left.
constexpr std::chrono::milliseconds kProbeInterval{100};
constexpr double kLongestStallSeconds = 15;

/// Sends lines over whichever connection it is given, and keeps each until it is answered.
class LineSender final : public Net::Common::IHandlerMessage {
public:
    void Add(std::string line) {
        const std::lock_guard lock(mutex_);
        if (connection_) connection_->Send(AsBytes(line));
        unanswered_.push_back(std::move(line));
    }

    void EndInput() {
        const std::lock_guard lock(mutex_);
        inputEnded_ = true;
        changed_.notify_one();
    }

    /// False when the connection or the time ends first.
    bool WaitForAllAnswers(std::chrono::milliseconds timeout) {
        std::unique_lock lock(mutex_);
        changed_.wait_for(lock, timeout, [this] { return IsDone() || closed_; });
        closed_ = false;
        return IsDone();
    }

    bool AwaitsOnlyInput() {
        const std::lock_guard lock(mutex_);
        return connection_ && unanswered_.empty();
    }

    void HandleInitialize(std::shared_ptr<IConnection> connection) override {
        const std::lock_guard lock(mutex_);
        connection_ = std::move(connection);
        for (const std::string& line : unanswered_) connection_->Send(AsBytes(line));
        changed_.notify_one();
    }

    void Handle(Bytes message) override {
        const std::lock_guard lock(mutex_);
        // Nothing in a segment tells which of the connections between two ports it belongs to.
        if (reconnected && (unanswered_.empty() || unanswered_.front() != AsText(message))) {
            throw std::runtime_error("Stragglers of the earlier connection have spoilt this one");
        }
        std::cout << AsText(message) << std::endl;
        if (!unanswered_.empty()) unanswered_.pop_front();
        ++answers;
        changed_.notify_one();
    }

    void HandleClose() override {
        const std::lock_guard lock(mutex_);
        connection_.reset();
        closed_ = true;
        changed_.notify_one();
    }

    void HandleConnected(bool connected) override { everConnected = everConnected || connected; }
    void HandleDisconnected() override {}

    std::atomic<bool> everConnected = false;
    std::atomic<bool> reconnected = false;
    std::atomic<size_t> answers = 0;

private:
    bool IsDone() const { return connection_ && inputEnded_ && unanswered_.empty(); }

    std::mutex mutex_;
    std::condition_variable changed_;
    std::shared_ptr<IConnection> connection_;
    std::deque<std::string> unanswered_;
    bool inputEnded_ = false;
    bool closed_ = false;
};

[[noreturn]] void Serve() {
    const Crypto::Rsa::KeyPair keys = Crypto::Rsa::Key();
    const auto server = Net::Udp::Server::UDPServer::Create<EchoHandler>(Net::IPAddress::Loopback(), 0, keys.xmlKeys);
    server->Start();
    std::cout << server->EndPoint().port << '\n' << keys.xmlPublicKey << std::endl;
    for (;;) pause();
}

/// False when the connection ends or stalls first.
bool FinishOverOneConnection(UDPClient& client, LineSender& sender) {
    uint32_t progress = 0;
    for (Stopwatch stall; !sender.WaitForAllAnswers(kProbeInterval);) {
        if (!client.Connected()) return false;
        const uint32_t before = std::exchange(progress, client.Progress());
        if (progress != before || sender.AwaitsOnlyInput()) {
            stall.Restart();
        } else if (stall.Seconds() >= kLongestStallSeconds) {
            Log::Error("The server has stopped answering");
            return false;
        } else if (progress != 0) {
            client.Probe();
        }
    }
    return true;
}

bool FinishOverAnyConnections(UDPClient& client, LineSender& sender) {
    const Stopwatch sinceStart;
    Stopwatch fruitless;
    int fruitlessAttempts = 0;
    for (size_t answers = 0; !FinishOverOneConnection(client, sender); client.Reconnect()) {
        if (SetIfNew(answers, sender.answers)) fruitlessAttempts = 0;
        if (fruitlessAttempts++ == 0) fruitless.Restart();
        const bool nobodyIsThere = !sender.everConnected && sinceStart.Seconds() >= UDPConnection::kKeyTimeOut.count();
        if (nobodyIsThere || fruitlessAttempts >= kMostFruitlessAttempts ||
            fruitless.Seconds() >= kMostFruitlessSeconds) {
            Log::Error("The connection has ended before all lines were answered");
            return false;
        }
        sender.reconnected = true;
    }
    return true;
}

bool Connect(int port, const std::string& publicKey) {
    const auto sender = std::make_shared<LineSender>();
    // On a thread of its own, so that a lost connection is noticed while the input is silent.
    std::thread([sender] {
        for (std::string line; std::getline(std::cin, line);) sender->Add(std::move(line));
        sender->EndInput();
    }).detach();

    const auto client = UDPClient::Create(sender);
    client->Connect("127.0.0.1", port, publicKey);
    return FinishOverAnyConnections(*client, *sender);
}

}  // namespace

int main(int count, char** words) {
    const std::vector<std::string> arguments(words + 1, words + count);
    const bool serves = arguments.size() == 1 && arguments[0] == "serve";
    const bool connects = arguments.size() == 3 && arguments[0] == "connect";
    const auto port = connects ? Strings::ParseNumber<uint16_t>(arguments[1]) : std::nullopt;
    if (!serves && !port) {
        std::cerr << kUsage;
        return 2;
    }

    // Otherwise the reader of the input would flush the output, from its own thread.
    std::cin.tie(nullptr);
    // The transport has several lines of news for each datagram.
    Log::AddListener([](const LogMessage& message) {
        if (message.level != LogLevel::Log) std::cerr << "muster-udp: " << message.text << '\n';
    });
    bool answered = false;
    Guard([&] {
        if (serves) Serve();
        answered = Connect(*port, arguments[2]);
    });
    // The reader may still be waiting for input, and an ordinary exit would wait for its stream.
    _exit(answered ? EXIT_SUCCESS : EXIT_FAILURE);
}
