#pragma once

/// The OpenGL 3.3 context of the main thread.
class GraphicsContext {
public:
    /// True when there is one: the window's, or else one that draws off-screen without any display server, made at
    /// the first call. A machine that has neither is told so once in the log.
    static bool Ensure();
    /// Has a worker load the off-screen driver meanwhile, which is most of what `Ensure` takes without a window.
    static void PrepareOffScreen();
};
