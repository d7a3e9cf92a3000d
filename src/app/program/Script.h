#pragma once

#include "app/program/LogWatch.h"
#include "base/Result.h"
#include "engine/tasks/Task.h"

/// A script that operates the game like a player, with one command on each line. Skips empty lines and lines that begin
/// with "#". Times are in real time, so the script also continues while the game is paused.
class Script {
public:
    /// Fails at the first invalid line. The command "until" only finds log lines that are written after this call.
    static Result<Script> Parse(std::string_view text);

    /// If a command fails, logs its line and quits the application with status 1.
    static Task Play(Script script);

    static std::string HelpText();

private:
    struct Line {
        int number;
        std::string text;
        Task action;
    };

    /// The actions refer to this object, so its address must not change when the script is moved.
    std::unique_ptr<LogWatch> logWatch_ = std::make_unique<LogWatch>();
    std::vector<Line> lines_;
};
