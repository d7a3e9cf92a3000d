#pragma once

#include "base/Json.h"
#include "tests/support/OwnLoopback.h"
#include "tests/support/RunningProgram.h"

/// The real program playing "scripts/screen_stream.txt", on an address where no other test takes the stream's port.
class StreamingProgram {
public:
    /// "scripts/watch_screen", which prints the path of each picture that it has saved.
    ChildProcess Watch() const { return ChildProcess({InScripts("watch_screen"), address, folder / "pictures"}); }

    const TemporaryFolder folder;
    const std::string address = OwnLoopback().ToString();
    RunningProgram program{
        folder,
        {"--scene", "MapTools", "--script", InScripts("screen_stream.txt"), "--config",
         folder.Write("config.json", Json(Json::Members{{"developer_listen_address", address}}).ToString())}};
};
