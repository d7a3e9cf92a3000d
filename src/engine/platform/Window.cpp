/*
 * Holds the program's single SDL window and connects it to the rest of the engine. `Open` starts
 * the video system, creates the window and its context, then stores and measures the window. From
 * then on `PollEvents` drains SDL's queue: window events change the application's state or the
 * screen size, and input events are translated and posted to `Input`. The `exposed` flag carries
 * the need for a new picture to whoever calls `TakeExposure`.
 */
#include "engine/platform/Window.h"

#include <SDL.h>

#include <algorithm>

#include "base/Immortal.h"
#include "base/Owned.h"
#include "engine/loop/Application.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/platform/WindowInput.h"

namespace {

/// The largest fraction of the display's usable width and height that a new window covers. The rest is for the title
/// bar.
constexpr float kShareOfDisplay = 0.92f;

struct WindowState {
    SDL_Window* window = nullptr;
    WindowInput input;
    // In the units of mouse positions, which can differ from pixels on a high-density display.
    Vector2 size;
    int pixelWidth = 0;
    int pixelHeight = 0;
    bool exposed = false;
};

Immortal<WindowState> gWindow;

bool StartVideo() {
    // `Input` already reports the mouse as finger 0, so SDL must not convert mouse events to touches or touches to
    // mouse events. The program handles signals without SDL.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    // The click that gives the window the focus also arrives as a mouse press. Otherwise SDL would
    // swallow it.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    if (!SDL_getenv("DISPLAY") && !SDL_getenv("WAYLAND_DISPLAY")) return false;
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    // Accept only the drivers that show windows. Without a working display, SDL may choose another driver.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return driver == "x11" || driver == "wayland";
}

SDL_Window* CreateFitted(const std::string& title, int width, int height) {
    Vector2 size{static_cast<float>(width), static_cast<float>(height)};
    if (SDL_Rect display; SDL_GetDisplayUsableBounds(0, &display) == 0) {
        // The factor is at most 1, so a window is never enlarged, and both sides share it. For 720
        // x 1280 on a usable area of 1920 x 1040, the height decides: 0.92 * 1040 / 1280 = 0.7475,
        // which gives 538 x 957.
        size *= std::min({1.0f, kShareOfDisplay * static_cast<float>(display.w) / size.x,
                          kShareOfDisplay * static_cast<float>(display.h) / size.y});
    }
    // SDL reads these attributes when it creates the window and the context, so they must be set
    // before both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    return SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, Maths::RoundToInt(size.x),
                            Maths::RoundToInt(size.y),
                            SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
}

// Needs the stored window. It also marks the window as exposed, so the first picture after opening
// or resizing is drawn.
void Measure() {
    WindowState& state = *gWindow;
    int width = 0;
    int height = 0;
    SDL_GetWindowSize(state.window, &width, &height);
    state.size = {static_cast<float>(width), static_cast<float>(height)};
    SDL_GL_GetDrawableSize(state.window, &state.pixelWidth, &state.pixelHeight);
    Screen::SetNativeSize(state.pixelWidth, state.pixelHeight);
    state.exposed = true;
}

void Handle(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED: Measure(); break;
        case SDL_WINDOWEVENT_EXPOSED: gWindow->exposed = true; break;
        case SDL_WINDOWEVENT_MINIMIZED: Application::SetPaused(true); break;
        case SDL_WINDOWEVENT_MAXIMIZED:
        case SDL_WINDOWEVENT_RESTORED: Application::SetPaused(false); break;
        case SDL_WINDOWEVENT_FOCUS_GAINED: Application::SetFocused(true); break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            // Goes behind the input already queued, so earlier presses and releases are processed
            // first. The application learns of the loss at once.
            Input::Post(FocusLoss{});
            Application::SetFocused(false);
            break;
        default: break;
    }
}

}  // namespace

Status Window::Open(const std::string& title, int width, int height) {
    if (!StartVideo()) return Failure{"there is no display"};
    SDL_Window* window = CreateFitted(title, width, height);
    if (!window || !SDL_GL_CreateContext(window)) {
        // Read before the video system is shut down, because later SDL calls may change the error
        // text.
        const Failure failure{SDL_GetError()};
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return failure;
    }
    // Makes `SwapBuffers` wait for the display's refresh. This needs the current context, which
    // `SDL_GL_CreateContext` has just set.
    SDL_GL_SetSwapInterval(1);
    SDL_StartTextInput();
    // SDL reports a rate of 0 if it is unknown, and then no rate is passed on.
    if (SDL_DisplayMode mode; SDL_GetDesktopDisplayMode(0, &mode) == 0 && mode.refresh_rate > 0) {
        Application::SetDisplayRate(mode.refresh_rate);
    }
    // Set only after window and context exist, so `IsOpen` stays false if opening fails.
    gWindow->window = window;
    Measure();
    return {};
}

bool Window::IsOpen() { return gWindow->window != nullptr; }

void Window::Hide() {
    if (IsOpen()) SDL_HideWindow(gWindow->window);
}

int Window::PixelWidth() { return gWindow->pixelWidth; }

int Window::PixelHeight() { return gWindow->pixelHeight; }

void Window::PollEvents() {
    WindowState& state = *gWindow;
    for (SDL_Event event; IsOpen() && SDL_PollEvent(&event);) {
        if (event.type == SDL_QUIT) Application::Quit();
        if (event.type == SDL_WINDOWEVENT) Handle(event.window);
        // Uses the size from the latest `Measure`, so a resize earlier in the queue already
        // applies to the mouse events behind it.
        if (auto input = state.input.Translate(event, state.size)) Input::Post(std::move(*input));
    }
}

bool Window::TakeExposure() { return std::exchange(gWindow->exposed, false); }

void Window::SwapBuffers() { SDL_GL_SwapWindow(gWindow->window); }

void Window::KeepScreenAwake() {
    if (IsOpen()) SDL_DisableScreenSaver();
}

std::string Window::Clipboard() {
    // SDL allocates this text and the caller must release it with `SDL_free`. The returned string
    // is a copy.
    const Owned<char, SDL_free> text(SDL_GetClipboardText());
    return text ? text.get() : "";
}

void Window::SetClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }
