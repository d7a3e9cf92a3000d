#pragma once

#include <limits>

#include "engine/graphics/assets/Material.h"
#include "engine/graphics/assets/RenderTexture.h"

class Camera;

/// Draws frames and reads pictures back. Rectangles are in pixels from the bottom left. Pixels outside the picture are
/// transparent; so is every picture if there is no graphics context.
class Graphics {
public:
    struct Statistics {
        /// The number of painted frames. A frame that equals the previous one is not painted.
        int paintedFrames = 0;
        /// The number of draw calls in the last painted frame.
        int drawCalls = 0;
        /// Frames with wrongly painted pixels. Counted only after `SetCheckingFrames(true)`.
        int wrongFrames = 0;
    };

    /// If true, the screen is drawn in each frame; the program sets this at its start. If false (the default, and in
    /// most tests), the screen is drawn only when it is read.
    static void SetDrawingEachFrame(bool drawing);
    /// Paints each frame a second time, completely, and logs an error for each target whose picture differs. Used by
    /// developers to test partial painting.
    static void SetCheckingFrames(bool checking);
    /// Called by the frame loop: `DrawFrame` draws all enabled cameras unless nothing has changed. `Present` shows the
    /// result in the window, after the tasks that wait for the end of the frame.
    static void DrawFrame();
    static void Present();
    /// Forces the next frame to be painted. Call this after changes that a `Batch` does not contain, such as a
    /// texture's pixels or a material's values.
    static void Invalidate();

    /// Draws one camera now, without drawables above the sorting order `lastOrder`.
    static void Render(const Camera& camera, int lastOrder = std::numeric_limits<int>::max());
    /// Stretches `source` over `target`, drawn with the given pass of the material's shader. If `material` is empty,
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
