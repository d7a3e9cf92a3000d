#pragma once

/// The user interface's share of a frame, between the late callbacks and drawing.
class UiFrame {
public:
    /// Fits canvases to the screen, then lays out and meshes what changed. Code that needs final sizes before the
    /// frame gets there may call it too.
    static void Prepare();
};
