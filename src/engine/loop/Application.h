#pragma once

#include <chrono>
#include <optional>
#include <string>

#include "base/Result.h"
#include "engine/object/CallbackList.h"

class Application {
public:
    static constexpr std::chrono::milliseconds kRestartDelay{1000};

    /// Opens the built-in bundle, runs the start-up hooks and loads the first scene.
    static Status Start(const std::string& firstScene);
    /// Runs frames until `Quit` is called. Then notifies the components and the listeners of `Quitting`, and returns
    /// the exit status.
    static int Run();
    static void RunFrame();

    /// Makes `Run` return after this frame. Later calls do not change the status. Safe in a signal handler.
    static void Quit(int status = 0);
    /// Quits and restarts the program with the same options after `kRestartDelay`.
    static void QuitAndRestart();
    static bool WantsRestart();
    /// The listeners are called once, after the components were notified of the exit.
    static CallbackList<>& Quitting();

    /// Called when the game enters or leaves the background. Frames continue, for example for the connection to the
    /// server, but game time and sounds pause.
    static void SetPaused(bool paused);
    static bool IsPaused();
    static void SetFocused(bool focused);

    /// In frames per second. Without a cap, uses the display's rate.
    static void SetFrameCap(std::optional<int> framesPerSecond);
    static std::optional<int> FrameCap();
    static void SetDisplayRate(int framesPerSecond);
};
