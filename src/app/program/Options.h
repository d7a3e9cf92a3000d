#pragma once

#include <optional>
#include <span>
#include <string>

#include "base/Result.h"

/// What the command line asks for. An empty text means that the option was not given.
struct Options {
    std::string configFile;
    std::string scene;
    std::string dataFolder;
    std::string saveFolder;
    std::string scriptFile;
    int width = 720;
    int height = 1280;
    bool hidden = false;
    bool checksFrames = false;
    bool help = false;
    std::optional<float> runSeconds;

    /// `arguments` are without the program's name. A value follows its option as the next argument or behind "=".
    static Result<Options> Parse(std::span<const std::string_view> arguments);

    static std::string HelpText();
};

/// A finite number that is not negative.
std::optional<float> ParseSeconds(std::string_view text);
