#pragma once

/// The OpenGL 3.3 context of the main thread.
class GraphicsContext {
public:
    /// Returns true if the context exists. If there is no window, the first call creates an off-screen context, and
    /// logs an error if that fails.
    static bool Ensure();
    /// Loads the off-screen driver on a worker thread, which shortens the first `Ensure` without a window.
    static void PrepareOffScreen();
};
