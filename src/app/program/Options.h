#pragma once

#include <optional>
#include <span>
#include <string>

#include "base/Result.h"

/// The options of the command line. The text of an option that was not given is empty.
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

    /// `arguments` must not contain the program's name. An option and its value are either two arguments (`--for 5`) or
    /// one argument (`--for=5`).
    static Result<Options> Parse(std::span<const std::string_view> arguments);

    static std::string HelpText();
};

/// Returns nothing unless the text is a finite number of at least 0.
std::optional<float> ParseSeconds(std::string_view text);
