/*
 * Parses a script into one task for each command line, then awaits these tasks in order. A line is
 * split into a command name and its arguments, and the command table is searched from top to
 * bottom until a prepare function accepts the arguments. The same table supplies the usage in
 * error messages and the help text, so a form's place and wording in it matter. Wrong arguments
 * are reported while parsing, but a missing object or a point outside the screen only shows when
 * the command runs.
 */
#include "app/program/Script.h"

#include <algorithm>
#include <sstream>

#include "app/program/Options.h"
#include "app/program/ScriptActions.h"
#include "base/Format.h"
#include "base/Guard.h"
#include "base/Strings.h"
#include "engine/loop/Application.h"

namespace {

namespace Actions = ScriptActions;

/// The task that runs a command. Empty if the command's arguments are wrong.
using Prepared = std::optional<Task>;

// One form of a command. Forms may share a name, as the two for "tap" do.
struct Command {
    std::string_view name;
    // Not only for display: if this is empty, the command must be given without arguments,
    // otherwise it needs some.
    std::string_view arguments;
    std::string_view meaning;
    // An empty result makes `PrepareLine` try the next form of the same name.
    Prepared (*prepare)(const std::string& arguments, LogWatch& watch);
};

/// Returns nothing unless the text consists of exactly `count` numbers.
std::optional<std::vector<float>> ParseNumbers(const std::string& text, size_t count) {
    std::vector<float> numbers;
    std::istringstream words(text);
    for (std::string word; words >> word;) {
        const auto number = Strings::ParseNumber<float>(word);
        // NaN must be refused here, because a later check such as `< 0` is false for NaN and would
        // let it through.
        if (!number || !std::isfinite(*number)) return std::nullopt;
        numbers.push_back(*number);
    }
    // Too many numbers fail as well as too few: for a count of 2, both "10" and "10 20 30" give
    // nothing.
    return numbers.size() == count ? std::optional(numbers) : std::nullopt;
}

Prepared PrepareWait(const std::string& arguments, LogWatch&) {
    const auto seconds = ParseSeconds(arguments);
    return seconds ? Actions::Pause(*seconds) : Prepared();
}

// The text is registered while parsing, not when the command's turn comes, so a line that is
// logged while earlier commands run can already satisfy the wait.
Prepared PrepareUntil(const std::string& text, LogWatch& watch) { return Actions::AwaitLog(watch, watch.Expect(text)); }

// The action is a template argument, so that each instance is a plain function that fits the
// `prepare` pointer.
template <Task (*Action)(Vector2)>
Prepared PrepareAtPoint(const std::string& arguments, LogWatch&) {
    const auto numbers = ParseNumbers(arguments, 2);
    return numbers ? Action({numbers->at(0), numbers->at(1)}) : Prepared();
}

Prepared PrepareDrag(const std::string& arguments, LogWatch&) {
    const auto numbers = ParseNumbers(arguments, 5);
    // A duration of 0 is allowed: the finger then jumps straight to the end point. Whether the
    // start lies on the screen is checked when the drag runs.
    if (!numbers || numbers->at(4) < 0) return std::nullopt;
    return Actions::Drag({numbers->at(0), numbers->at(1)}, {numbers->at(2), numbers->at(3)}, numbers->at(4));
}

Prepared PrepareDragObject(const std::string& arguments, LogWatch&) {
    constexpr std::string_view kBetween = " to ";
    // Splits at the first " to ": "Card to Slot" gives "Card" and "Slot", while "A to B to C"
    // gives "A" and "B to C". Neither part can be empty, because the arguments were trimmed.
    const size_t at = arguments.find(kBetween);
    if (at == arguments.npos) return std::nullopt;
    return Actions::DragObject(arguments.substr(0, at), arguments.substr(at + kBetween.size()));
}

Prepared PreparePinch(const std::string& arguments, LogWatch&) {
    const auto numbers = ParseNumbers(arguments, 5);
    // The smallest of both distances and the duration decides, so one negative value is enough to
    // refuse the command. The middle is not limited here.
    if (!numbers || std::min({numbers->at(2), numbers->at(3), numbers->at(4)}) < 0) return std::nullopt;
    return Actions::Pinch({numbers->at(0), numbers->at(1)}, numbers->at(2), numbers->at(3), numbers->at(4));
}

Prepared PrepareWheel(const std::string& arguments, LogWatch&) {
    const auto numbers = ParseNumbers(arguments, 3);
    return numbers ? Actions::TurnWheel({numbers->at(0), numbers->at(1)}, numbers->at(2)) : Prepared();
}

Prepared PrepareKey(const std::string& name, LogWatch&) {
    const std::optional<Key> key = EnumByName<Key>(name);
    return key && key != Key::None ? Actions::HitKey(*key) : Prepared();
}

// Accepts every text, so a form that uses this must stand after the stricter forms of the same
// name. Otherwise "tap 10 20" would look for an object called "10 20".
template <Task (*Action)(std::string)>
Prepared PrepareWithText(const std::string& text, LogWatch&) {
    return Action(text);
}

template <Task (*Action)()>
Prepared Prepare(const std::string&, LogWatch&) {
    return Action();
}

/// If a command has two forms, the first one that fits the arguments is used.
constexpr Command kCommands[] = {
    {"wait", "SECONDS", "let time pass", PrepareWait},
    {"until", "TEXT", "wait up to 2 minutes for a further log line that contains the text", PrepareUntil},
    {"await", "NAME/PATH", "wait up to 2 minutes until the object is at rest and within reach",
     PrepareWithText<Actions::AwaitObject>},
    {"tap", "X Y", "tap a point, in pixels from the bottom left", PrepareAtPoint<Actions::Tap>},
    {"tap", "NAME/PATH", "tap the middle of an active object", PrepareWithText<Actions::TapObject>},
    {"drag", "X Y X Y SECONDS", "drag from one point to another", PrepareDrag},
    {"drag", "NAME to NAME", "drag from the middle of one active object to another's", PrepareDragObject},
    {"pinch", "X Y FROM TO SECONDS", "spread or close two fingers, from one distance to another", PreparePinch},
    {"wheel", "X Y NOTCHES", "turn the wheel over a point; positive is away from you", PrepareWheel},
    {"middle", "X Y", "click the middle button", PrepareAtPoint<Actions::ClickMiddleButton>},
    {"key", "NAME", "hit a key: A, Digit1, F5, Left, Escape, ...", PrepareKey},
    {"type", "TEXT", "type the text", PrepareWithText<Actions::Type>},
    {"shot", "FILE.png", "save a picture of the screen, below the save folder", PrepareWithText<Actions::Shoot>},
    {"background", "", "send the game to the background", Prepare<Actions::GoToBackground>},
    {"foreground", "", "bring it back", Prepare<Actions::ComeToForeground>},
    {"quit", "", "end with status 0", Prepare<Actions::Quit>},
};

// Trimming removes the space that the format leaves behind a command without arguments, such as
// "quit ".
std::string UsageOf(const Command& command) {
    return std::string(Strings::Trim(Format("{0} {1}", command.name, command.arguments)));
}

Result<Task> PrepareLine(std::string_view line, LogWatch& watch) {
    // Without a blank, the search returns `npos` and the name is the whole line, which leaves the
    // arguments empty.
    const std::string_view name = line.substr(0, line.find_first_of(" \t"));
    const std::string arguments(Strings::Trim(line.substr(name.size())));
    std::vector<std::string> forms;
    for (const Command& command : kCommands) {
        if (command.name != name) continue;
        forms.push_back(UsageOf(command));
        // Refuses "quit now", and keeps a bare "tap" from becoming a tap on an object with an
        // empty name. The usage is collected before this check, so that the message still lists
        // the form: "expected tap X Y or tap NAME/PATH".
        if (arguments.empty() != command.arguments.empty()) continue;
        if (Prepared action = command.prepare(arguments, watch)) return std::move(*action);
    }
    return Failure{forms.empty() ? "there is no such command" : "expected " + Strings::Join(forms, " or ")};
}

std::string FailureAt(int number, std::string_view line, std::string_view reason) {
    return Format("script line {0} ({1}): {2}", number, line, reason);
}

}  // namespace

Result<Script> Script::Parse(std::string_view text) {
    Script script;
    int number = 0;
    for (std::string_view line : Strings::Split(text, '\n')) {
        // Skipped lines count too, so that the number in a message matches the line in the
        // script's text.
        ++number;
        line = Strings::Trim(line);
        if (line.empty() || line.starts_with('#')) continue;
        Result<Task> action = PrepareLine(line, *script.logWatch_);
        if (!action) return Failure{FailureAt(number, line, action.Error())};
        script.lines_.push_back({number, std::string(line), std::move(*action)});
    }
    return script;
}

// Takes the script by value, so that the coroutine owns the log watch for as long as the tasks
// refer to it. Reaching the last line does not quit the application; that takes a "quit" command.
Task Script::Play(Script script) {
    co_await Wait::NextFrame();
    for (Line& line : script.lines_) {
        try {
            // Awaiting consumes the task, so a script can be played only once.
            co_await std::move(line.action);
        } catch (...) {
            Log::Write(
                {.text = FailureAt(line.number, line.text, CurrentExceptionMessage()), .level = LogLevel::Error});
            Application::Quit(EXIT_FAILURE);
            co_return;
        }
    }
}

std::string Script::HelpText() {
    std::string text = "Script commands:\n\n";
    // The column is 27 wide because the longest usage, "pinch X Y FROM TO SECONDS", has 25
    // characters.
    for (const Command& command : kCommands) text += Format("  {0,-27}{1}\n", UsageOf(command), command.meaning);
    return text;
}
