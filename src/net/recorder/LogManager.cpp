/*
 * Sends log messages to a file and to the connected viewers through one worker thread.
 * `Initialize` creates the recording, registers two listeners that divide the messages by thread,
 * and opens the port. `ProcessExceptionReport` formats a message on the calling thread, then
 * queues a write and a send. `Release` takes everything down in an order that lets the queued
 * records out first.
 */
#include "net/recorder/LogManager.h"

#include <atomic>
#include <utility>

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Stack.h"
#include "core/BuildConfig.h"
#include "core/log/LogRecord.h"
#include "engine/loop/Application.h"
#include "net/recorder/LogActor.h"
#include "net/recorder/LogWriter.h"
#include "net/socket/DeveloperListenAddress.h"
#include "net/tcp/TCPServer.h"

namespace Logger {
namespace {

using Net::Tcp::Server::TCPServer;

const ConfigKey<bool> kLogRecorder("log_recorder");

/// Exists from `Initialize` to `Release`. The destructor waits until all queued records are written.
struct Recording {
    // Declared before the writer, because members are destroyed in reverse order. The writer's
    // destructor flushes the queue and needs a thread that is still running.
    ActionThread thread;
    LogWriter writer{thread};
};

struct RecorderState {
    /// Guards `recording`, which the main thread changes and other threads read.
    std::mutex mutex;
    std::unique_ptr<Recording> recording;
    std::vector<int> listeners;
    std::unique_ptr<TCPServer> server;
    std::atomic<int> port = 0;
    bool showLogger = false;
};

Immortal<RecorderState> gRecorder;

std::unique_ptr<Recording> ExchangeRecording(std::unique_ptr<Recording> next) {
    const std::lock_guard lock(gRecorder->mutex);
    // Returns the old recording instead of destroying it here. Its destructor waits for the queue,
    // and a queued action that logs would need this same mutex.
    return std::exchange(gRecorder->recording, std::move(next));
}

void ShowToViewers(const std::string& record, LogLevel level) {
    switch (level) {
        case LogLevel::Error:
        case LogLevel::Exception: return LogActor::Error(record);
        case LogLevel::Warning: return LogActor::Waring(record);
        case LogLevel::Assert:
        case LogLevel::Log: return LogActor::Log(record);
    }
}

}  // namespace

bool LogManager::IsConfigured() { return kLogRecorder.Get(); }

void LogManager::Initialize() {
    // Needs no lock to read the pointer, because only the main thread changes it.
    if (gRecorder->recording) return;
    // The recording must exist before the listeners do, or early messages would be dropped. The
    // port is opened last, so that a failure to open it can be recorded too.
    ExchangeRecording(std::make_unique<Recording>());
    gRecorder->listeners = {Log::AddListener(LogCallback, Log::Source::MainThreadOnly),
                            Log::AddListener(LogMultiThreadCallback)};
    OpenLoggerPort();
    Application::Quitting().Add(&Release);
}

void LogManager::Release() {
    RecorderState& recorder = *gRecorder;
    if (!recorder.recording) return;
    // Without this, a later `Initialize` would register the handler a second time.
    Application::Quitting().Remove(&Release);
    for (const int listener : recorder.listeners) Log::RemoveListener(listener);
    // From the exchange on, new messages are ignored. The reset then drains the queue, and the
    // server must outlive it so that the last records still reach the viewers.
    ExchangeRecording(nullptr).reset();
    recorder.port = 0;
    recorder.server.reset();
}

void LogManager::OpenLoggerPort() try {
    if (gRecorder->server) return;
    auto server = TCPServer::Create<LogActor>(Net::DeveloperListenAddress(), DefaultLogPort, /*rsaKey=*/"");
    server->Start();
    // Stored only after `Start` has succeeded. If it throws, `server` stays null, `Port` still
    // returns 0, and a later call can try again.
    gRecorder->server = std::move(server);
    gRecorder->port = DefaultLogPort;
} catch (const std::exception& failure) {
    const char* hint = TCPServer::DefaultRsaKey().empty() ? " (\"default_rsa_key\" is not set)" : "";
    Log::Write({Format("The log port stays closed: {0}{1}", failure.what(), hint), Stack::OfLastThrow().Text(),
                LogLevel::Exception});
}

int LogManager::Port() { return gRecorder->port; }

void LogManager::ReadCommands(std::vector<std::string>& commands) { LogActor::LoadMessages(commands); }

bool LogManager::ShowLogger() { return gRecorder->showLogger; }

void LogManager::SetShowLogger(bool show) {
    gRecorder->showLogger = show;
    Log::SetFilter(show ? Log::Filter::All : Log::Filter::ErrorsAndExceptions);
}

void LogManager::LogCallback(const LogMessage& message) {
    // The two listeners test for opposite threads, so a message that reaches both is recorded
    // once.
    if (OnMainThread()) ProcessExceptionReport(message);
}

void LogManager::LogMultiThreadCallback(const LogMessage& message) {
    if (!OnMainThread()) ProcessExceptionReport(message);
}

void LogManager::ProcessExceptionReport(const LogMessage& message) {
    std::string record = LogRecord(message);
    // Keeps `Release` from taking the recording away between the null check and the two queued
    // actions.
    const std::lock_guard lock(gRecorder->mutex);
    Recording* const recording = gRecorder->recording.get();
    if (!recording) return;
    // Passes a copy, because the next statement moves the record into its own action.
    recording->writer.WriteLog(record);
    recording->thread.Add([record = std::move(record), level = message.level] { ShowToViewers(record, level); });
}

}  // namespace Logger
