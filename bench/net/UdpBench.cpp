// Compares the two transports over loopback, each between its client and an echo server. The argument of `EchoOverUdp`
// is the percentage of lost datagrams.

#include <benchmark/benchmark.h>

#include <future>
#include <semaphore>
#include <utility>

#include "net/tcp/TCPClient.h"
#include "net/tcp/TCPServer.h"
#include "net/udp/UDPClient.h"
#include "net/udp/UDPServer.h"
#include "tests/support/EchoHandler.h"
#include "tests/support/TestKeys.h"
#include "tests/support/WaitUntil.h"
#include "tests/support/udp/DatagramRelay.h"
#include "tests/support/udp/KcpSegment.h"

namespace {

using Net::IPAddress;
using Net::Udp::Server::UDPServer;

/// Sends frames and waits until all have been returned.
class EchoCounter final : public Net::Common::IHandlerMessage {
public:
    // The semaphore carries two kinds of signal. The first permit comes from `HandleConnected` and
    // is taken before the loop, so the handshake is not timed. After that each permit stands for
    // one returned frame, so with 2000 frames an iteration takes exactly 2000 permits and leaves
    // none for the next one.
    void Measure(benchmark::State& state, int frames, size_t frameSize) {
        arrived_.acquire();
        const Bytes message(frameSize);
        for (auto _ : state) {
            for (int sent = 0; sent < frames; ++sent) connection_->Send(message);
            // Echoes that arrive while frames are still being sent are not lost, because the
            // semaphore keeps their permits until this loop takes them.
            for (int received = 0; received < frames; ++received) arrived_.acquire();
        }
        state.SetItemsProcessed(state.iterations() * frames);
    }

    void HandleInitialize(std::shared_ptr<Net::Common::IConnection> connection) override { connection_ = connection; }
    // A failed connection ends the process, because `Measure` would otherwise wait forever for its
    // first permit.
    void HandleConnected(bool connected) override {
        if (!connected) std::abort();
        arrived_.release();
    }
    // Only the number of messages counts, not their content, so the server must return exactly one
    // message for each frame.
    void Handle(Bytes) override { arrived_.release(); }
    void HandleDisconnected() override {}
    void HandleClose() override {}

private:
    std::shared_ptr<Net::Common::IConnection> connection_;
    std::counting_semaphore<> arrived_{0};
};

template <class Client>
void MeasureEchoes(benchmark::State& state, int port, int frames, size_t frameSize) {
    const auto counter = std::make_shared<EchoCounter>();
    const auto client = Client::Create(counter);
    // Returns nothing to check here: `Measure` waits for the connection itself.
    client->Connect("127.0.0.1", port, TestKeys().xmlPublicKey);
    counter->Measure(state, frames, frameSize);
}

void EchoOverTcp(benchmark::State& state, int frames, size_t frameSize) {
    // Port 0 lets the system choose a free port. The real one is read from `EndPoint` after
    // `Start`.
    const auto server = Net::Tcp::Server::TCPServer::Create<EchoHandler>(IPAddress::Loopback(), 0, TestKeys().xmlKeys);
    server->Start();
    MeasureEchoes<Net::Tcp::Client::TCPClient>(state, server->EndPoint().port, frames, frameSize);
}

void EchoOverUdp(benchmark::State& state, int frames, size_t frameSize) {
    const auto server = UDPServer::Create<EchoHandler>(IPAddress::Loopback(), 0, TestKeys().xmlKeys);
    server->Start();
    // The client connects to the relay's port and not to the server's, so its datagrams pass
    // through the relay. The argument is a percentage, so 10 becomes a share of 0.1.
    const DatagramRelay relay(server->EndPoint().port, {.lost = state.range() / 100.0});
    MeasureEchoes<Net::Udp::Client::UDPClient>(state, relay.Port(), frames, frameSize);
}

// Times `UpdateAll` over many connections that have finished their key exchange. The registry is
// kept outside the server, so that this function can count the connections and update them itself.
void TickOverIdlePeers(benchmark::State& state) {
    const auto registry = std::make_shared<Net::Udp::Server::UDPServerHandler>()->H<EchoHandler>();
    UDPServer server(registry, IPAddress::Loopback(), 0, TestKeys().xmlKeys);
    server.Start();

    // Each peer has its own port, exchanges keys and then sends nothing.
    const Bytes key = KcpSegment{.data = *Crypto::Rsa::Encrypt(TestKeys().xmlPublicKey, Bytes(16))}.Datagram();
    // In KCP the expected number confirms all segments below it, so 1 confirms the server's
    // segment 0, which then needs no resending during the measurement.
    const Bytes thanks = KcpSegment{.command = KcpSegment::kAcknowledgement, .expected = 1}.Datagram();
    // Adds peers in rounds of 50 until the registry holds enough. A round can add fewer than 50
    // when ports repeat, so the number of rounds is not fixed, and the last round may exceed the
    // target. The counter below therefore reports the real number.
    while (std::cmp_less(registry->Count(), state.range())) {
        std::array<DatagramPeer, 50> peers;
        for (DatagramPeer& peer : peers) peer.Send(key, server.EndPoint());
        for (DatagramPeer& peer : peers) {
            // If the system assigns a port again, the server still has the port's old connection and sends no key.
            if (peer.Receive(kTestTimeout) && peer.Receive(std::chrono::milliseconds(100)))
                peer.Send(thanks, server.EndPoint());
        }
    }

    // Stops the server's own ticks during the measurement.
    std::promise<void> holding, measured;
    // The task occupies the socket thread until `measured` is set. `holding` is awaited first, so
    // that the loop cannot start while that thread is still doing other work. The shared future
    // can be copied, and so can the task that captures it.
    Net::SocketThread::Post([&holding, over = measured.get_future().share()] {
        holding.set_value();
        over.wait();
    });
    holding.get_future().wait();
    for (auto _ : state) registry->UpdateAll();
    state.counters["peers"] = static_cast<double>(registry->Count());
    measured.set_value();
}

// Real time is used because this thread mostly sleeps while it waits for echoes, which its
// processor time would leave out.
BENCHMARK_CAPTURE(EchoOverTcp, RoundTrip, 1, 5)->UseRealTime();
BENCHMARK_CAPTURE(EchoOverUdp, RoundTrip, 1, 5)->Arg(0)->Arg(10)->Iterations(100)->UseRealTime();
// An iteration carries 2000 * 400 = 800,000 bytes each way here, and 40 * 50,000 = 2,000,000 with
// the large frames.
BENCHMARK_CAPTURE(EchoOverTcp, Frames400B, 2000, 400)->UseRealTime();
BENCHMARK_CAPTURE(EchoOverUdp, Frames400B, 2000, 400)->Arg(0)->Arg(10)->UseRealTime();
BENCHMARK_CAPTURE(EchoOverTcp, Frames50KB, 40, 50'000)->UseRealTime();
BENCHMARK_CAPTURE(EchoOverUdp, Frames50KB, 40, 50'000)->Arg(0)->Arg(10)->UseRealTime();
BENCHMARK(TickOverIdlePeers)->Arg(1000)->Iterations(1000)->Unit(benchmark::kMicrosecond);

}  // namespace
