// The UDP transport as a program: an echo server, and a client that sends lines to it.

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

/// A lost or late reset can break a new connection. The client then connects again. It fails at one of these limits
/// unless an answer arrives in between.
constexpr int kMaxFailedAttempts = 16;
constexpr double kMaxSecondsWithoutAnswer = 30;

/// While an answer is pending and nothing arrives, the client probes the server at this interval. The connection fails
/// after the time-out below.
constexpr std::chrono::milliseconds kProbeInterval{100};
constexpr double kMaxStallSeconds = 15;

/// Sends lines over the current connection, and keeps each line until it is answered.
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

    /// Returns true when the input has ended and all lines are answered. Returns false if the connection is closed
    /// first, or on a time-out.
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
        // Segments do not name their connection, so late ones of an earlier connection between the same ports can
        // arrive.
        if (reconnected && (unanswered_.empty() || unanswered_.front() != AsText(message))) {
            throw std::runtime_error("Late segments of the previous connection corrupted this one");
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

/// Returns true when all lines are answered. Returns false if the connection is closed or stalls first.
bool FinishOverOneConnection(UDPClient& client, LineSender& sender) {
    uint32_t progress = 0;
    for (Stopwatch stall; !sender.WaitForAllAnswers(kProbeInterval);) {
        if (!client.Connected()) return false;
        const uint32_t before = std::exchange(progress, client.Progress());
        if (progress != before || sender.AwaitsOnlyInput()) {
            stall.Restart();
        } else if (stall.Seconds() >= kMaxStallSeconds) {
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
    Stopwatch sinceFirstFailure;
    int failedAttempts = 0;
    for (size_t answers = 0; !FinishOverOneConnection(client, sender); client.Reconnect()) {
        if (SetIfNew(answers, sender.answers)) failedAttempts = 0;
        if (failedAttempts++ == 0) sinceFirstFailure.Restart();
        const bool isServerMissing =
            !sender.everConnected && sinceStart.Seconds() >= UDPConnection::kKeyTimeOut.count();
        if (isServerMissing || failedAttempts >= kMaxFailedAttempts ||
            sinceFirstFailure.Seconds() >= kMaxSecondsWithoutAnswer) {
            Log::Error("The connection has ended before all lines were answered");
            return false;
        }
        sender.reconnected = true;
    }
    return true;
}

bool Connect(int port, const std::string& publicKey) {
    const auto sender = std::make_shared<LineSender>();
    // Runs on its own thread, so that this thread detects a lost connection while there is no input.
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

    // Otherwise the thread that reads the input would flush the output.
    std::cin.tie(nullptr);
    // The transport logs several lines for each datagram.
    Log::AddListener([](const LogMessage& message) {
        if (message.level != LogLevel::Log) std::cerr << "muster-udp: " << message.text << '\n';
    });
    bool answered = false;
    Guard([&] {
        if (serves) Serve();
        answered = Connect(*port, arguments[2]);
    });
    // The input thread may still be waiting, and a normal exit would wait for its stream.
    _exit(answered ? EXIT_SUCCESS : EXIT_FAILURE);
}
