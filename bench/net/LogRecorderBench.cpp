// The cost of a log line for the thread that writes it, in processor time of that thread.

#include <benchmark/benchmark.h>

#include "core/BuildConfig.h"
#include "engine/storage/Folders.h"
#include "net/recorder/LogManager.h"
#include "net/socket/SocketHandle.h"
#include "net/transport/NetHelper.h"
#include "tests/support/OwnLoopback.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestKeys.h"
#include "tests/support/WaitUntil.h"

namespace {

using Logger::LogManager;

enum class LogAudience { Nobody, File, FileAndAViewerThatDoesNotRead };

// Sends 16 encrypted bytes behind a length prefix, waits until an answer can be read and returns
// the socket with that answer still unread. From then on nothing takes data from this connection.
Net::SocketHandle ViewerThatDoesNotRead() {
    Net::SocketHandle viewer(Net::AddressFamily::IPv4);
    viewer.Connect({OwnLoopback(), LogManager::Port()}, kTestTimeout);
    viewer.Send(Helper::NetHelper::WithLengthPrefix(*Crypto::Rsa::Encrypt(TestKeys().xmlPublicKey, Bytes(16))));
    viewer.Poll({.read = true}, kTestTimeout);
    return viewer;
}

void LogLine(benchmark::State& state, LogAudience audience) {
    const TemporaryFolder folder;
    Folders::SetPersistent(folder.Path());
    // The configured key pair must belong to the public key with which the viewer encrypts its 16
    // bytes. The settings are in place before `Initialize` and before the viewer connects.
    if (!BuildConfig::Set(Json::Members{{"developer_listen_address", OwnLoopback().ToString()},
                                        {"default_rsa_key", TestKeys().xmlKeys}})) {
        return state.SkipWithError("the configuration is invalid");
    }
    if (audience != LogAudience::Nobody) LogManager::Initialize();
    // Declared outside the condition, so that the connection lasts through the whole loop and not
    // just until the end of the `if`.
    std::optional<Net::SocketHandle> viewer;
    if (audience == LogAudience::FileAndAViewerThatDoesNotRead) viewer.emplace(ViewerThatDoesNotRead());
    for (auto _ : state) Log::Info("The battle of level 37 has begun, with 241 soldiers against 129");
    LogManager::Release();
}

BENCHMARK_CAPTURE(LogLine, Unrecorded, LogAudience::Nobody);
// Both recorded runs write the same 200,000 lines, so their results compare equal amounts of work.
// The unrecorded run leaves the count to the library.
BENCHMARK_CAPTURE(LogLine, Recorded, LogAudience::File)->Iterations(200'000);
BENCHMARK_CAPTURE(LogLine, RecordedForAStalledViewer, LogAudience::FileAndAViewerThatDoesNotRead)->Iterations(200'000);

}  // namespace
