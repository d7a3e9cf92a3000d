#pragma once

#include "app/program/LogWatch.h"
#include "base/Result.h"
#include "engine/tasks/Task.h"

/// Commands that act like a person, one to a line; empty lines and those that begin with "#" are skipped. Times are
/// real, so a script goes on while the game is paused.
class Script {
public:
    /// Fails with the first line that is no command. The log is watched from here on.
    static Result<Script> Parse(std::string_view text);

    /// A command that fails is logged with its line and ends the application with status 1.
    static Task Play(Script script);

    static std::string HelpText();

private:
    struct Line {
        int number;
        std::string text;
        Task action;
    };

    /// On the heap, because the actions refer to it while the script moves.
    std::unique_ptr<LogWatch> logWatch_ = std::make_unique<LogWatch>();
    std::vector<Line> lines_;
};
