/*
 * Paints the enabled cameras into an off-screen target and copies that to the window. `DrawFrame`
 * gathers a new batch, compares it with the painted one and paints only the difference, unless
 * `isStale` or shaders that read the time call for the whole screen. `Present` then shows the
 * target if it was painted or the window was exposed. `Render` and `Copy` paint outside this
 * comparison and therefore invalidate the screen.
 */
#include "engine/graphics/Graphics.h"

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/assets/PictureFile.h"
#include "engine/graphics/gl/Painter.h"
#include "engine/loop/Time.h"
#include "engine/platform/GraphicsContext.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"
#include "engine/storage/Files.h"

namespace {

struct GraphicsState {
    bool drawsEachFrame = false;
    bool checksFrames = false;
    /// The batch that the screen shows, and the one that is filled for the next frame.
    Batch painted;
    Batch gathered;
    /// A copy of the list of cameras, because listeners may add and remove cameras. Kept to reuse its memory.
    std::vector<Ref<Camera>> camerasToNotify;
    // Starts true, because there is no earlier picture to compare with.
    bool isStale = true;
    /// Set if the screen may show shaders that read the time: the game time at which they were last painted. The whole
    /// screen is painted again when the game time has changed.
    std::optional<double> animatedAt;
    // The target holds a picture that the window has not been given yet. `Present` resets it.
    bool presentPending = false;
    /// Frames are painted into this target instead of the window, so that they can be read and shown again.
    std::optional<GlTarget> screen;
    Graphics::Statistics statistics;
};

Immortal<GraphicsState> gGraphics;
Immortal<Painter> gPainter;

bool CanDrawScreen() { return Screen::Width() > 0 && Screen::Height() > 0 && GraphicsContext::Ensure(); }

GlTarget& ScreenTarget() {
    std::optional<GlTarget>& screen = gGraphics->screen;
    if (!screen || screen->Width() != Screen::Width() || screen->Height() != Screen::Height()) {
        screen.emplace(Screen::Width(), Screen::Height());
        // The new target does not hold the previous picture, so painting only the changes would
        // not be enough.
        gGraphics->isStale = true;
    }
    return *screen;
}

bool ClearsScreen(const Batch::View& view) { return !view.target && view.clear == CameraClear::Color; }

void NotifyEnabledCameras() {
    const std::span<const Ref<Camera>> enabled = Camera::InDrawingOrder();
    // Taken out of the state while listeners run, so that a nested call fills a vector of its own
    // and not the one being walked.
    std::vector<Ref<Camera>> cameras = std::move(gGraphics->camerasToNotify);
    cameras.assign(enabled.begin(), enabled.end());
    for (const Ref<Camera>& camera : cameras) {
        // An earlier listener may have destroyed this camera.
        if (camera) camera->BeforeDraw().Invoke();
    }
    gGraphics->camerasToNotify = std::move(cameras);
}

// Paints `state.painted`, so a newly gathered batch must be swapped in first.
Painter::Outcome PaintGathered(const PaintPlan& plan) {
    GraphicsState& state = *gGraphics;
    // If no view clears the colours of the screen, the previous picture would show through, so the
    // target is made black first.
    if (std::ranges::none_of(state.painted.Views(), ClearsScreen))
        state.screen->Clear(Color::Black(), state.screen->Area());
    return gPainter->Paint(state.painted, plan, *state.screen);
}

// Compares the targets as the last paint left them with the same batch painted in full. A
// difference means that the partial paint missed something. Needs the screen target, which
// `PaintIfChanged` has made.
void CheckFrame() {
    const auto readTargets = [] {
        // The screen is target 0 in the log; the textures follow in the order of their views.
        std::vector<Picture> pictures{gGraphics->screen->Read()};
        for (const Batch::View& view : gGraphics->painted.Views()) {
            if (view.target) pictures.push_back(view.target->Target().Read());
        }
        return pictures;
    };
    const std::vector<Picture> asPainted = readTargets();
    PaintGathered(PaintPlan::Everything(gGraphics->painted, Screen::Size()));
    const std::vector<Picture> whole = readTargets();
    bool isWrong = false;
    for (size_t index = 0; index < whole.size(); ++index) {
        int count = 0;
        PixelRect first;
        for (int y = 0; y < whole[index].Height(); ++y) {
            for (int x = 0; x < whole[index].Width(); ++x) {
                if (whole[index].At(x, y) == asPainted[index].At(x, y)) continue;
                // Rows are scanned from the top, so this is the leftmost wrong pixel of the
                // topmost wrong row.
                if (count++ == 0) first = {x, y};
            }
        }
        if (count == 0) continue;
        isWrong = true;
        Log::Error(
            Format("Painted frame {0}: {1} pixels of target {2} are wrong, the first {3} from the left and {4} "
                   "from the top",
                   gGraphics->statistics.paintedFrames, count, index, first.x, first.y));
    }
    if (isWrong) ++gGraphics->statistics.wrongFrames;
    // The full paint has just written to the screen target, even if `PaintIfChanged` had nothing
    // to do.
    gGraphics->presentPending = true;
}

void PaintIfChanged() {
    GraphicsState& state = *gGraphics;
    // Listeners run before gathering, so that their changes appear in this frame. If one renders
    // another camera, that sets `isStale`, which is read further down.
    NotifyEnabledCameras();
    Light::Publish();
    // Called for its effect: a change of the screen's size makes a new target and sets `isStale`.
    ScreenTarget();
    state.gathered.Clear();
    state.gathered.AddEnabledCameras();
    const bool timeMatters = state.animatedAt && *state.animatedAt != Time::GameSeconds();
    const bool isWhole = state.isStale || timeMatters;
    if (!isWhole && state.gathered == state.painted) return;

    const PaintPlan plan = isWhole ? PaintPlan::AllVisible(state.gathered, Screen::Size())
                                   : PaintPlan::Changes(state.painted, state.gathered, Screen::Size());
    // The new batch becomes the one to compare with, even if the plan turns out empty. The old one
    // is emptied and refilled in the next frame.
    std::swap(state.gathered, state.painted);
    // Without cameras the plan is empty, but the screen must still be cleared to black.
    if (plan.IsEmpty() && !state.painted.Views().empty()) return;
    const Painter::Outcome outcome = PaintGathered(plan);
    // Reset `animatedAt` only after a full paint. After a partial paint, the rest of the screen may still show shaders
    // that read the time.
    if (isWhole) state.animatedAt.reset();
    if (outcome.animated) state.animatedAt = Time::GameSeconds();
    ++state.statistics.paintedFrames;
    state.statistics.drawCalls = outcome.drawCalls;
    state.isStale = false;
    state.presentPending = true;
}

Picture CutFromBottom(const Picture& whole, const Rect& area) {
    // Clamped before the subtraction below, so that huge values cannot overflow an int. Positions
    // may be negative, sizes may not.
    const auto pixels = [](float value, int low) {
        return std::clamp(Maths::TruncateToInt(value), low, Picture::kMaxSide);
    };
    const int height = pixels(area.height, 0);
    // `area` counts from the bottom, the picture's rows from the top. In a picture 1080 high, y =
    // 100 with height 200 starts at row 1080 - 100 - 200 = 780.
    return whole.Cut({pixels(area.x, -Picture::kMaxSide), whole.Height() - pixels(area.y, -Picture::kMaxSide) - height,
                      pixels(area.width, 0), height});
}

}  // namespace

// Stays off if there is no graphics context. Switching off does not ask for one.
void Graphics::SetDrawingEachFrame(bool drawing) { gGraphics->drawsEachFrame = drawing && GraphicsContext::Ensure(); }

void Graphics::SetCheckingFrames(bool checking) { gGraphics->checksFrames = checking; }

void Graphics::DrawFrame() {
    if (!gGraphics->drawsEachFrame || !CanDrawScreen()) return;
    PaintIfChanged();
    if (gGraphics->checksFrames) CheckFrame();
}

void Graphics::Present() {
    GraphicsState& state = *gGraphics;
    if (!Window::IsOpen() || !state.screen) return;
    const bool exposed = Window::TakeExposure();
    // The pending flag is reset on each pass through here, so one copy answers both a new picture
    // and an exposure. An exposure alone shows the kept target again without painting.
    if (!std::exchange(state.presentPending, false) && !exposed) return;
    state.screen->CopyToWindow(Window::PixelWidth(), Window::PixelHeight());
    Window::SwapBuffers();
}

void Graphics::Invalidate() { gGraphics->isStale = true; }

void Graphics::Render(const Camera& camera, int lastOrder) {
    if (!CanDrawScreen()) return;
    camera.BeforeDraw().Invoke();
    Light::Publish();
    // A batch of its own leaves `painted` and `gathered` alone. As `Clear` is not called, the
    // crowd page is not replaced here either.
    Batch batch;
    batch.Add(camera, lastOrder);
    gPainter->Paint(batch, PaintPlan::AllVisible(batch, Screen::Size()), ScreenTarget());
    // The screen target, or a texture shown on it, may now differ from what `painted` describes.
    Invalidate();
}

void Graphics::Copy(Ref<Texture> source, RenderTexture& target, Ref<Material> material, int pass) {
    if (!GraphicsContext::Ensure()) return;
    gPainter->Copy(source, target.Target(), material, pass);
    Invalidate();
}

Picture Graphics::ReadScreen() {
    if (!CanDrawScreen()) return Picture(Screen::Width(), Screen::Height());
    // While frames are drawn regularly, the last painted one is read. Otherwise nothing else keeps
    // the target up to date, so it is painted now.
    if (!gGraphics->drawsEachFrame || !gGraphics->screen) PaintIfChanged();
    Picture picture = gGraphics->screen->Read();
    for (Color32& pixel : picture.Pixels()) {
        // Gives the colours as they look over black, then makes them opaque: a red of 200 with an
        // alpha of 128 becomes about 100.
        pixel = Premultiplied(pixel);
        pixel.a = 255;
    }
    return picture;
}

Picture Graphics::ReadScreen(const Rect& area) { return CutFromBottom(ReadScreen(), area); }

Picture Graphics::Read(RenderTexture& texture) {
    // Without a graphics context the picture still has the texture's size, so that `CutFromBottom`
    // can work on it.
    return GraphicsContext::Ensure() ? texture.Target().Read() : Picture(texture.Width(), texture.Height());
}

Picture Graphics::Read(RenderTexture& texture, const Rect& area) { return CutFromBottom(Read(texture), area); }

Status Graphics::SaveScreenshot(const std::string& pngFile) {
    // Checked first, because `ReadScreen` would return an unpainted picture and that would be
    // written as a screenshot.
    if (!CanDrawScreen()) return Failure{"the screen cannot be drawn"};
    return Files::Write(pngFile, PictureFile::EncodePng(ReadScreen()));
}

Graphics::Statistics Graphics::GetStatistics() { return gGraphics->statistics; }
