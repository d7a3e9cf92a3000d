#include "app/program/Program.h"

#include <fcntl.h>
#include <unistd.h>

#include <csignal>
#include <iostream>
#include <thread>

#include "app/boot/ScenePreview.h"
#include "app/program/Options.h"
#include "app/program/Script.h"
#include "app/program/ScriptActions.h"
#include "base/Format.h"
#include "base/Guard.h"
#include "base/Stack.h"
#include "core/BuildConfig.h"
#include "core/log/LogRecord.h"
#include "core/quality/GameQuality.h"
#include "engine/audio/Speakers.h"
#include "engine/bundles/BuiltInBundle.h"
#include "engine/device/Device.h"
#include "engine/device/ProcessMemory.h"
#include "engine/graphics/Graphics.h"
#include "engine/loop/Application.h"
#include "engine/platform/GraphicsContext.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Scheduler.h"
#include "engine/tasks/Workers.h"
#include "engine/web/WebTransfer.h"
#include "net/recorder/LogManager.h"

namespace {

constexpr int kCannotStart = 2;
constexpr size_t kMaxScriptSize = 16 << 20;
constexpr char kFirstScene[] = "Boot";

int ReportFailure(std::string_view reason, int status = kCannotStart) {
    std::cerr << "muster: " << reason << '\n';
    return status;
}

/// Opens `/dev/null` for each closed standard stream. Otherwise an opened file could get the descriptor of the error
/// stream, and the log would be written into this file.
void FillClosedStreams() {
    int descriptor = 0;
    do descriptor = open("/dev/null", O_RDWR);
    while (descriptor >= 0 && descriptor <= STDERR_FILENO);
    if (descriptor >= 0) close(descriptor);
}

constinit std::atomic<bool> gQuitRequested = false;

/// The first SIGINT or SIGTERM quits the game normally. The same signal a second time kills the process.
void QuitOnSignals() {
    struct sigaction action {};
    action.sa_handler = [](int) {
        gQuitRequested = true;
        Application::Quit();
    };
    action.sa_flags = SA_RESTART | SA_RESETHAND;
    for (const int signal : {SIGINT, SIGTERM}) sigaction(signal, &action, nullptr);
    std::signal(SIGPIPE, SIG_IGN);
}

Status LoadConfiguration(const Options& options) {
    if (options.configFile.empty()) return {};
    if (Status loaded = BuildConfig::Load(options.configFile); !loaded) return loaded;
    const std::string caFile = ConfigKeys::kCaFile.Get();
    return caFile.empty() ? Status() : WebTransfer::TrustCaFile(caFile);
}

Status OpenData(const Options& options) {
    if (!options.dataFolder.empty()) Folders::SetData(options.dataFolder);
    return BuiltInBundle::Open();
}

Status OpenSavedState(const Options& options) {
    if (!options.saveFolder.empty()) Folders::SetPersistent(options.saveFolder);
    if (Status claimed = Folders::ClaimPersistent(); !claimed) return claimed;
    return Settings::Open(Folders::Persistent() / "settings.json");
}

Status StartLogRecorder(const Options&) {
    if (!Logger::LogManager::IsConfigured()) return {};
    Logger::LogManager::Initialize();
    // `Program::Run` releases the log manager later, so that the log lines of the shutdown are recorded too.
    Application::Quitting().Remove(&Logger::LogManager::Release);
    return {};
}

Status OpenDevices(const Options& options) {
    Screen::SetNativeSize(options.width, options.height);
    if (!options.hidden) {
        const Status opened = Window::Open(Device::Facts().productName, options.width, options.height);
        if (!opened) Log::Warning("Drawing off-screen: " + opened.Error());
        Speakers::Open();
    }
    if (!Window::IsOpen()) GraphicsContext::PrepareOffScreen();
    Qelt::GameQuality::CapsResolution = Window::IsOpen();
    return {};
}

Status StartEngine(const Options& options) {
    return options.scene.empty() ? Application::Start(kFirstScene) : ScenePreview::Start(kFirstScene, options.scene);
}

Task QuitAfter(float seconds) {
    co_await Wait::NextFrame();
    co_await ScriptActions::Pause(seconds);
    Application::Quit();
}

/// Runs the steps that start the application, until one fails or the process gets a signal to quit.
Status Prepare(const Options& options) {
    try {
        for (const auto step :
             {LoadConfiguration, OpenData, OpenSavedState, StartLogRecorder, OpenDevices, StartEngine}) {
            if (Status status = gQuitRequested ? Status() : step(options); !status) return status;
        }
    } catch (...) {
        return Failure{CurrentExceptionMessage()};
    }
    return {};
}

int Play(const Options& options, Script script) {
    // The first call of `Stack::Text` is slow, because it loads the debug symbols. Make this call now, in the
    // background.
    Workers::Run([] { Stack().Text(); });
    if (const Status prepared = Prepare(options); !prepared) return ReportFailure(prepared.Error());
    if (gQuitRequested) return Application::Run();
    Log::Info(Format("{0} {1} started", Device::Facts().productName, Device::Facts().appVersion));
    Graphics::SetDrawingEachFrame(true);
    Graphics::SetCheckingFrames(options.checksFrames);
    Scheduler::Start(Script::Play(std::move(script)));
    if (options.runSeconds) Scheduler::Start(QuitAfter(*options.runSeconds));
    const int status = Application::Run();
    return status == EXIT_SUCCESS && Graphics::GetStatistics().wrongFrames > 0 ? EXIT_FAILURE : status;
}

/// Starts the program again in this process. Closes all files and connections, but not the standard streams. Returns
/// only if the start fails or after a signal to quit.
int RestartProcess(std::span<const std::string_view> arguments) {
    std::error_code unreadable;
    std::vector<std::string> words{std::filesystem::read_symlink("/proc/self/exe", unreadable)};
    words.insert(words.end(), arguments.begin(), arguments.end());
    std::vector<char*> command(words.size() + 1);
    std::ranges::transform(words, command.begin(), [](std::string& word) { return word.data(); });

    std::this_thread::sleep_for(Application::kRestartDelay);
    if (gQuitRequested) return EXIT_SUCCESS;
    close_range(STDERR_FILENO + 1, ~0u, CLOSE_RANGE_CLOEXEC);
    execv(command[0], command.data());
    return ReportFailure(Format("cannot restart: {0}", std::strerror(errno)));
}

}  // namespace

int Program::Run(std::span<const std::string_view> arguments) {
    const Result<Options> options = Options::Parse(arguments);
    if (!options) return ReportFailure(options.Error());
    if (options->help) {
        std::cout << Options::HelpText() << '\n' << Script::HelpText() << std::flush;
        return EXIT_SUCCESS;
    }

    const auto scriptText =
        options->scriptFile.empty() ? std::string() : Files::ReadText(options->scriptFile, kMaxScriptSize);
    if (!scriptText) return ReportFailure(scriptText.Error());
    Result<Script> script = Script::Parse(*scriptText);
    if (!script) return ReportFailure(script.Error(), EXIT_FAILURE);

    ProcessMemory::PrepareHeap();
    FillClosedStreams();
    QuitOnSignals();
    Log::AddListener([](const LogMessage& message) { std::cerr << LogRecord(message); });
    const int status = Play(*options, std::move(*script));
    Speakers::Close();
    Logger::LogManager::Release();
    return status == EXIT_SUCCESS && Application::WantsRestart() ? RestartProcess(arguments) : status;
}
