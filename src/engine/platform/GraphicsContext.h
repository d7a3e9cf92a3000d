#pragma once

/// The OpenGL 3.3 context of the main thread.
class GraphicsContext {
public:
    /// Returns true if the context exists. The first call creates an off-screen one if there is no window. Logs an
    /// error once if that fails.
    static bool Ensure();
    /// Loads the off-screen driver on a worker thread, which shortens the first `Ensure` without a window.
    static void PrepareOffScreen();
};
