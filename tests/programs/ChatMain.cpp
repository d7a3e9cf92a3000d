// A host for the chat client, controlled by lines of JSON.

#include <poll.h>
#include <unistd.h>

#include <deque>
#include <iostream>

#include "base/Guard.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "core/BuildConfig.h"
#include "engine/loop/Application.h"
#include "engine/loop/Time.h"
#include "tests/support/chat/ChatOperations.h"
#include "tests/support/chat/JsonChatHandler.h"

namespace {

constexpr const char* kUsage = R"(Usage: muster-chat --save DIR [--config FILE] [--log] [--no-reconnect]
Each input line is an operation of the chat with its arguments: ["Login","one@chat.test","test","127.0.0.1",15222].
Each output line is an operation with its result, a callback with its arguments, or ["error",TEXT].
["until","OnLogin"] pauses the input until that callback arrives. After 90 s the program exits with status 1.
)";

// One second after its last output line, the host runs fewer frames, so that its idle cost is mostly that of the chat
// client.
constexpr std::chrono::milliseconds kBusyFrame{5};
constexpr std::chrono::milliseconds kIdleFrame{150};
// The usage text and the message of HoldUntil depend on this limit. The 90 s in the usage are
// written out, so both must change together.
constexpr double kLongestHoldSeconds = 90;

struct Options {
    std::string saveFolder;
    std::string configFile;
    bool log = false;
    bool reconnect = true;
};

std::optional<Options> ReadOptions(std::deque<std::string> words) {
    Options options;
    for (; !words.empty(); words.pop_front()) {
        const std::string word = words.front();
        // A name without a following word fails this condition and matches no later branch, so it
        // ends in the usage like an unknown option.
        if ((word == "--save" || word == "--config") && words.size() > 1) {
            words.pop_front();
            (word == "--save" ? options.saveFolder : options.configFile) = words.front();
        } else if (word == "--log") {
            options.log = true;
        } else if (word == "--no-reconnect") {
            options.reconnect = false;
        } else {
            return std::nullopt;
        }
    }
    return options.saveFolder.empty() ? std::nullopt : std::optional(options);
}

// Splits the standard input into lines. It polls the descriptor itself instead of using std::cin,
// so that waiting for input has a time limit and the chat client can go on running.
class InputLines {
public:
    // Lines that were read before the end of the input are still delivered, so a closed input
    // alone does not end the loop.
    bool HasEnded() const { return isClosed_ && unread_.empty(); }

    // Returns at most one line. It waits only if no complete line is stored, so several lines that
    // arrive in one piece are returned by successive calls without delay. An incomplete line stays
    // stored until its rest arrives.
    std::optional<std::string> Next(std::chrono::milliseconds patience) {
        if (!isClosed_ && unread_.find('\n') == std::string::npos) ReadMore(patience);
        const size_t end = unread_.find('\n');
        if (end == std::string::npos) return std::nullopt;
        std::string line = unread_.substr(0, end);
        unread_.erase(0, end + 1);
        return line;
    }

private:
    void ReadMore(std::chrono::milliseconds patience) {
        pollfd input{.fd = STDIN_FILENO, .events = POLLIN};
        // A timeout and an interrupted wait both mean that there is no input in this frame. The
        // caller tries again in the next one.
        if (poll(&input, 1, static_cast<int>(patience.count())) <= 0) return;
        char piece[64 * 1024];
        const ssize_t count = read(STDIN_FILENO, piece, sizeof piece);
        // At the end of the input, or on a read error, a line break is added, so that a last line
        // without one is still returned. If the input did end with a line break, this yields one
        // empty line, which Obey skips.
        isClosed_ = count <= 0;
        unread_ += isClosed_ ? std::string_view("\n") : std::string_view(piece, count);
    }

    std::string unread_;
    bool isClosed_ = false;
};

class Host {
public:
    explicit Host(const Options& options)
        : chat_(std::make_shared<JsonChatHandler>([this](const Json& callback) { AddCallback(callback); }),
                options.saveFolder, options.log, options.reconnect) {}

    /// Returns false if the callback of an "until" did not arrive in time.
    bool Run() {
        // The client is updated after each line and after each timeout. The wait for input doubles
        // as the pause between frames, so the loop needs no sleep of its own.
        for (InputLines input; !input.HasEnded(); chat_.Update()) {
            if (const std::optional<std::string> line = input.Next(Frame()); line && !Obey(*line)) return false;
        }
        return true;
    }

private:
    std::chrono::milliseconds Frame() const { return sinceOutput_.Seconds() < 1 ? kBusyFrame : kIdleFrame; }

    void Print(const Json& line) {
        // The flush by std::endl lets a program that reads through a pipe see each line at once.
        std::cout << line.ToString() << std::endl;
        sinceOutput_.Restart();
    }

    // Each callback is printed immediately, but its name, the first element of the array, is also
    // kept for a later "until".
    void AddCallback(const Json& callback) {
        Print(callback);
        callbacks_.push_back(callback.AsArray()[0].AsString());
    }

    // Returns false only when an "until" has timed out. A malformed line or a failed operation is
    // answered with an "error" line, and the host goes on.
    bool Obey(const std::string& line) {
        if (Strings::Trim(line).empty()) return true;
        try {
            const Result<Json> json = Json::Parse(line);
            // The parser's message would quote the line, which may contain a password.
            if (!json || !json->IsArray() || json->AsArray().empty()) {
                throw std::runtime_error("a line must be a JSON array that begins with an operation");
            }
            const Json::Array& call = json->AsArray();
            if (call[0].AsString() != "until") {
                const Json result = CallChatOperation(chat_, call);
                Print(Json::Array{call[0], result});
            } else if (call.size() == 2 && JsonChatHandler::IsCallback(call[1].AsString())) {
                return HoldUntil(call[1].AsString());
            } else {
                throw std::runtime_error("until needs the name of a callback");
            }
        } catch (const std::exception& error) {
            Print(Json::Array{Json("error"), Json(error.what())});
        }
        return true;
    }

    // Consumes the stored callbacks up to and including the named one. If A, OnLogin and B are
    // stored, waiting for OnLogin drops A and leaves B. A callback that arrived before its "until"
    // therefore counts, unless an earlier one consumed it. No input is read meanwhile.
    bool HoldUntil(const std::string& callback) {
        for (const Stopwatch held; held.Seconds() < kLongestHoldSeconds; chat_.Update()) {
            // Sleeps only when nothing is stored, so a callback that is already there ends the
            // wait at once.
            if (callbacks_.empty()) Time::CurrentClock().Sleep(Frame());
            while (!callbacks_.empty()) {
                const bool isMet = callbacks_.front() == callback;
                callbacks_.pop_front();
                if (isMet) return true;
            }
        }
        Log::Error(callback + " did not arrive in time");
        return false;
    }

    /// The callbacks that no "until" has consumed yet.
    std::deque<std::string> callbacks_;
    Stopwatch sinceOutput_;
    // Declared last, so that it is created after and destroyed before the members that its handler
    // uses through AddCallback.
    Qelt::Chat::ChatClient chat_;
};

}  // namespace

int main(int argc, char** argv) {
    const std::optional<Options> options = ReadOptions({argv + 1, argv + argc});
    if (!options) {
        std::cerr << kUsage;
        return 2;
    }
    // Log messages go to std::clog, because the standard output carries only the JSON lines.
    Log::AddListener([](const LogMessage& message) {
        std::clog << '[' + std::string(Log::LevelName(message.level)) + "]: " + message.text + '\n';
    });
    if (!options->configFile.empty()) {
        if (const Status loaded = BuildConfig::Load(options->configFile); !loaded) {
            Log::Error(loaded.Error());
            return 2;
        }
    }
    Host host(*options);
    // Remains false if Run ends with an exception, which then counts as a failure.
    bool succeeded = false;
    Guard([&] { succeeded = host.Run(); });
    // Invoked while the host still exists, so that listeners run before the chat client is
    // destroyed.
    Application::Quitting().Invoke();
    return succeeded ? EXIT_SUCCESS : EXIT_FAILURE;
}
