#include "app/program/Options.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "base/Strings.h"
#include "engine/platform/Screen.h"

namespace {

struct Option {
    std::string_view name;
    /// Empty if the option has no value.
    std::string_view valueName;
    std::string_view meaning;
    Status (*apply)(Options& options, std::string_view value);
};

template <std::string Options::*Member>
Status SetText(Options& options, std::string_view value) {
    options.*Member = value;
    return {};
}

template <bool Options::*Member>
Status SetSwitch(Options& options, std::string_view) {
    options.*Member = true;
    return {};
}

Status SetSize(Options& options, std::string_view value) {
    const auto sides = Strings::Split(value, 'x');
    options.width = Strings::ParseNumber<int>(sides.front()).value_or(0);
    options.height = Strings::ParseNumber<int>(sides.back()).value_or(0);
    const auto [shorter, longer] = std::minmax(options.width, options.height);
    if (sides.size() == 2 && shorter >= 1 && longer <= Screen::kMaxSide) return {};
    return Failure{Format("a size such as 720x1280, with sides from 1 to {0}", Screen::kMaxSide)};
}

Status SetRunTime(Options& options, std::string_view value) {
    options.runSeconds = ParseSeconds(value);
    if (options.runSeconds) return {};
    return Failure{"a number of seconds"};
}

constexpr Option kOptions[] = {
    {"--config", "FILE", "build configuration as JSON; without it, the offline demo", SetText<&Options::configFile>},
    {"--scene", "NAME", "show this scene of the content in place of the game", SetText<&Options::scene>},
    {"--data", "DIR", "read-only data; default: what the build packed", SetText<&Options::dataFolder>},
    {"--save", "DIR", "folder for settings, caches and progress; default: ~/.local/share/muster",
     SetText<&Options::saveFolder>},
    {"--size", "WxH", "window size; default: 720x1280, fitted to the display", SetSize},
    {"--hidden", "", "draw off-screen and play no sound; needs no display", SetSwitch<&Options::hidden>},
    {"--for", "SECONDS", "end after that time", SetRunTime},
    {"--script", "FILE", "act like a person, with one of the commands below on each line",
     SetText<&Options::scriptFile>},
    {"--check-frames", "", "for developers: paint each frame again as a whole, and fail if anything differs",
     SetSwitch<&Options::checksFrames>},
    {"--help", "", "show this text", SetSwitch<&Options::help>},
};

/// Parses the first option, and removes the option and its value from `arguments`.
Status ParseNext(Options& options, std::span<const std::string_view>& arguments) {
    const std::string_view word = arguments.front();
    arguments = arguments.subspan(1);
    const std::string_view name = word.substr(0, word.find('='));
    const auto option = std::ranges::find(kOptions, name, &Option::name);
    if (option == std::end(kOptions)) return Failure{Format("unknown option \"{0}\"; see --help", word)};
    if (option->valueName.empty())
        return name == word ? option->apply(options, "") : Failure{Format("{0} takes no value", name)};

    std::string_view value;
    if (name != word) {
        value = word.substr(name.size() + 1);
    } else if (!arguments.empty() && !arguments.front().starts_with("--")) {
        value = arguments.front();
        arguments = arguments.subspan(1);
    }
    if (value.empty()) return Failure{Format("{0} needs a value: {0} {1}", name, option->valueName)};
    const Status applied = option->apply(options, value);
    return applied ? applied : Failure{Format("{0} needs {1}, not \"{2}\"", name, applied.Error(), value)};
}

}  // namespace

Result<Options> Options::Parse(std::span<const std::string_view> arguments) {
    Options options;
    while (!arguments.empty()) {
        if (const Status status = ParseNext(options, arguments); !status) return Failure{status.Error()};
    }
    return options;
}

std::string Options::HelpText() {
    std::string text = "Usage: muster [OPTION]...\n\n";
    for (const Option& option : kOptions) {
        text += Format("  {0,-24}{1}\n", Format("{0} {1}", option.name, option.valueName), option.meaning);
    }
    return text;
}

std::optional<float> ParseSeconds(std::string_view text) {
    const auto seconds = Strings::ParseNumber<float>(text);
    return seconds && std::isfinite(*seconds) && *seconds >= 0 ? seconds : std::nullopt;
}
