#pragma once

#include "base/Json.h"
#include "engine/storage/Files.h"
#include "tests/support/OwnLoopback.h"
#include "tests/support/RunningProgram.h"

/// The real program playing "scripts/screen_stream.txt", on an address where no other test uses the stream's port.
class StreamingProgram {
public:
    /// `furtherSteps` are inserted before the last line of the script, which quits the program.
    explicit StreamingProgram(const std::string& furtherSteps = "")
        : program(
              folder,
              {"--scene", "MapTools", "--script", folder.Write("script.txt", ScriptWith(furtherSteps)), "--config",
               folder.Write("config.json", Json(Json::Members{{"developer_listen_address", address}}).ToString())}) {}

    /// Runs "scripts/watch_screen", which prints the path of each picture that it saves.
    ChildProcess Watch() const { return ChildProcess({InScripts("watch_screen"), address, folder / "pictures"}); }

    const TemporaryFolder folder;
    const std::string address = OwnLoopback().ToString();
    RunningProgram program;

private:
    static std::string ScriptWith(const std::string& furtherSteps) {
        std::string script(AsText(*Files::Read(InScripts("screen_stream.txt"))));
        return script.insert(script.rfind("quit"), furtherSteps);
    }
};
