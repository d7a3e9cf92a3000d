// Sends frames over loopback through the whole link, and the same bytes through a plain socket with the library's
// cipher. The argument is the size of a message's text.

#include <benchmark/benchmark.h>
#include <openssl/evp.h>

#include <thread>

#include "base/Owned.h"
#include "core/BuildConfig.h"
#include "core/tasks/ThreadMgr.h"
#include "engine/device/ProcessMemory.h"
#include "net/link/GameServer.h"
#include "net/link/MessageMgr.h"
#include "net/link/NetMgr.h"
#include "protocol/messages/SaveRecord.h"
#include "tests/support/RawPeer.h"
#include "tests/support/WaitUntil.h"
#include "tests/support/game_server/TestGameServer.h"

namespace {

constexpr int kFramesPerBurst = 200;
constexpr size_t kLengthAndIdSize = 8;

cspb::SyncDataAck MessageFor(const benchmark::State& state) { return {.data = std::string(state.range(), 'x')}; }

size_t FrameSizeFor(const benchmark::State& state) {
    return kLengthAndIdSize + ProtoBuf::MessageView(MessageFor(state)).ToBytes().size();
}

void CountFrames(benchmark::State& state, int framesPerIteration) {
    state.SetItemsProcessed(state.iterations() * framesPerIteration);
    state.SetBytesProcessed(state.iterations() * framesPerIteration * FrameSizeFor(state));
}

/// The client's complete link to a test server, updated without waiting for frames.
class Link {
public:
    Link() {
        // The program prepares its heap too. Otherwise each burst of large frames would get new memory from the system.
        [[maybe_unused]] static const bool isHeapPrepared = (ProcessMemory::PrepareHeap(), true);
        const Status configured = BuildConfig::Set(Json::Members{{"server_public_key", TestGameServer::PublicKey()}});
        MessageMgr::Init();
        GameServer::Init();
        MessageMgr::RegisterMsg<cspb::SyncDataAck>(this, [this](const auto&) { ++arrived_; });
        GameServer::DoConnect("127.0.0.1", server.Port(), nullptr);
        if (!configured || !WaitUntil(GameServer::IsConnected)) throw std::runtime_error("the client cannot connect");
    }

    ~Link() {
        MessageMgr::UnregisterMsg(this);
        GameServer::Disconnect();
        Qelt::ThreadMgr::FixedUpdate();
    }

    void Receive(int count) {
        for (arrived_ = 0; arrived_ < count; std::this_thread::yield()) Qelt::NetMgr::FixedUpdate();
    }

    TestGameServer server;

private:
    int arrived_ = 0;
};

/// One end of a plain connection, which only encrypts and decrypts with a key stream for each direction.
class BareEnd {
public:
    BareEnd(RawPeer socket, size_t frameSize) : socket_(std::move(socket)), frame_(frameSize) {}

    void Send() {
        Apply(sending_, frame_);
        socket_.Write(frame_);
    }

    /// Returns false at the end of the stream.
    bool Receive(int frames) {
        Bytes bytes = socket_.Read(frames * frame_.size());
        Apply(receiving_, bytes);
        return !bytes.empty();
    }

    void Close() { socket_.Close(); }

private:
    using Cipher = Owned<EVP_CIPHER_CTX, EVP_CIPHER_CTX_free>;

    static Cipher NewCipher() {
        const Bytes key(16);
        Cipher cipher(EVP_CIPHER_CTX_new());
        EVP_EncryptInit_ex(cipher.get(), EVP_aes_128_ctr(), nullptr, key.data(), key.data());
        return cipher;
    }

    static void Apply(const Cipher& cipher, Bytes& bytes) {
        int written = 0;
        EVP_EncryptUpdate(cipher.get(), bytes.data(), &written, bytes.data(), bytes.size());
    }

    RawPeer socket_;
    Bytes frame_;
    Cipher sending_ = NewCipher();
    Cipher receiving_ = NewCipher();
};

/// The server answers one request with `answers` frames.
void ThroughTheLink(benchmark::State& state, int answers) {
    Link link;
    link.server.On<cspb::SyncDataReq>([answers, message = MessageFor(state)](GameSession& client, const auto&) {
        for (int sent = 0; sent < answers; ++sent) client.Send(message);
    });
    const cspb::SyncDataReq request{.data = MessageFor(state).data};
    for (auto _ : state) {
        MessageMgr::Send(request);
        link.Receive(answers);
    }
    CountFrames(state, answers);
}

void ThroughABareSocket(benchmark::State& state, int answers) {
    RawListener listener;
    BareEnd client(RawPeer::ConnectTo(listener.Port()), FrameSizeFor(state));
    BareEnd server(listener.Accept(), FrameSizeFor(state));
    const std::jthread answering([&] {
        while (server.Receive(1)) {
            for (int sent = 0; sent < answers; ++sent) server.Send();
        }
    });
    for (auto _ : state) {
        client.Send();
        client.Receive(answers);
    }
    client.Close();
    CountFrames(state, answers);
}

BENCHMARK_CAPTURE(ThroughTheLink, Burst, kFramesPerBurst)->Arg(5)->Arg(400)->Arg(50'000)->UseRealTime();
BENCHMARK_CAPTURE(ThroughABareSocket, Burst, kFramesPerBurst)->Arg(5)->Arg(400)->Arg(50'000)->UseRealTime();
BENCHMARK_CAPTURE(ThroughTheLink, RoundTrip, 1)->Arg(5)->UseRealTime();
BENCHMARK_CAPTURE(ThroughABareSocket, RoundTrip, 1)->Arg(5)->UseRealTime();

}  // namespace
