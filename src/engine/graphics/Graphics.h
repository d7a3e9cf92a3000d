#pragma once

#include <limits>

#include "engine/graphics/assets/Material.h"
#include "engine/graphics/assets/RenderTexture.h"

class Camera;

/// Draws the frame and hands pictures back. Rectangles are pixels from the bottom left; their parts outside the
/// picture come back transparent, and so does everything on a machine that cannot draw.
class Graphics {
public:
    struct Statistics {
        /// Frames that had to be painted because they differed from the one before.
        int paintedFrames = 0;
        /// Of the last painted frame.
        int drawCalls = 0;
        /// Frames in which the check has found a difference.
        int wrongFrames = 0;
    };

    /// The program switches this on, once it has opened its window. While it is off, as in most tests, the
    /// screen is drawn only to be read.
    static void SetDrawingEachFrame(bool drawing);
    /// For developers: after each frame everything is painted and shown again, also what is hidden or has not changed,
    /// and an error tells of each target that then shows anything else.
    static void SetCheckingFrames(bool checking);
    /// Steps of the frame loop: all enabled cameras are drawn, unless that would give the picture that is there;
    /// after the tasks that wait for the end of the frame, the window gets the picture.
    static void DrawFrame();
    static void Present();
    /// For changes that the batch cannot see: to the pixels of a texture or the values of a material.
    static void Invalidate();

    /// Draws what the camera sees, up to and with the sorting order `lastOrder`.
    static void Render(const Camera& camera, int lastOrder = std::numeric_limits<int>::max());
    /// Stretches `source` over `target`, through a pass of the material's shader if there is one.
    static void Copy(Ref<Texture> source, RenderTexture& target, Ref<Material> material = {}, int pass = 0);

    /// What the last frame drew, opaque.
    static Picture ReadScreen();
    static Picture ReadScreen(const Rect& area);
    static Picture Read(RenderTexture& texture);
    static Picture Read(RenderTexture& texture, const Rect& area);
    static Status SaveScreenshot(const std::string& pngFile);

    static Statistics Counted();
};
