#pragma once

/// The part of a frame in which the user interface is prepared for drawing, after all late callbacks.
class UiFrame {
public:
    /// Fits the canvases to the screen, updates the layout and rebuilds changed meshes. Code that needs the final sizes
    /// earlier in the frame may call it too.
    static void Prepare();
};
