#pragma once

#include <limits>

#include "engine/graphics/assets/Material.h"
#include "engine/graphics/assets/RenderTexture.h"

class Camera;

/// Draws frames and reads pictures back. Rectangles are in pixels from the bottom left. In the pictures that the read
/// functions return, pixels outside the source are transparent. Without a graphics context, all pixels are transparent.
class Graphics {
public:
    struct Statistics {
        /// The number of painted frames. A frame that equals the previous one is not painted.
        int paintedFrames = 0;
        /// The number of draw calls in the last painted frame.
        int drawCalls = 0;
        /// Frames that had wrong pixels because only the changed parts were painted. Counted only after
        /// `SetCheckingFrames(true)`.
        int wrongFrames = 0;
    };

    /// If true, `DrawFrame` draws the screen. If false (the default), the screen is drawn only when it is read.
    static void SetDrawingEachFrame(bool drawing);
    /// Paints each frame a second time, completely, and logs an error for each target whose picture differs. Used by
    /// developers to test partial painting.
    static void SetCheckingFrames(bool checking);
    /// Called by the frame loop. `DrawFrame` draws all enabled cameras unless nothing has changed. `Present` shows the
    /// result in the window. Tasks that wait for the end of the frame run between the two calls.
    static void DrawFrame();
    static void Present();
    /// Makes the next frame repaint the whole screen. Called after changes that a `Batch` does not contain, such as a
    /// texture's pixels or a material's values.
    static void Invalidate();

    /// Draws one camera now. Skips drawables with a sorting order above `lastOrder`.
    static void Render(const Camera& camera, int lastOrder = std::numeric_limits<int>::max());
    /// Draws `source` over the whole `target`, with the given pass of the material's shader. If `material` is empty,
    /// the default material is used.
    static void Copy(Ref<Texture> source, RenderTexture& target, Ref<Material> material = {}, int pass = 0);

    /// Returns the picture on the screen, without transparency.
    static Picture ReadScreen();
    static Picture ReadScreen(const Rect& area);
    static Picture Read(RenderTexture& texture);
    static Picture Read(RenderTexture& texture, const Rect& area);
    static Status SaveScreenshot(const std::string& pngFile);

    static Statistics GetStatistics();
};
