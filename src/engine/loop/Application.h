#pragma once

#include <chrono>
#include <optional>
#include <string>

#include "base/Result.h"
#include "engine/object/CallbackList.h"

/// The life of the engine: its start, its frames and its end.
class Application {
public:
    static constexpr std::chrono::milliseconds kRestartDelay{1000};

    /// Opens the built-in bundle and loads the first scene between the two rounds of start-up hooks.
    static Status Start(const std::string& firstScene);
    /// Runs frames at the frame cap until `Quit`, tells everybody, and gives the exit status.
    static int Run();
    static void RunFrame();

    /// Ends `Run` after this frame; the first status counts. Safe in a signal handler.
    static void Quit(int status = 0);
    /// Quits, and asks the program to start anew with the same options after `kRestartDelay`.
    static void QuitAndRestart();
    static bool WantsRestart();
    /// Raised once, after the components have heard of the end.
    static CallbackList<>& Quitting();

    /// The game went to the background or came back. Frames go on meanwhile, for the link and whatever else reads the
    /// clock, but neither game time nor sounds do.
    static void SetPaused(bool paused);
    static bool IsPaused();
    static void SetFocused(bool focused);

    /// Frames a second; without a cap, as many as the display shows.
    static void SetFrameCap(std::optional<int> framesPerSecond);
    static std::optional<int> FrameCap();
    static void SetDisplayRate(int framesPerSecond);
};
