/*
 * Makes an OpenGL context available, either the window's or an off-screen one created through EGL,
 * and then copies the driver's description into the device facts. `Ensure` does this once and
 * keeps the result, so a window must be opened before its first call. `PrepareOffScreen` only
 * opens the display early; both paths share it through `SurfacelessDisplay`.
 */
#include "engine/platform/GraphicsContext.h"

#include <epoxy/egl.h>
#include <epoxy/gl.h>

#include "base/Log.h"
#include "engine/device/Device.h"
#include "engine/platform/Window.h"
#include "engine/tasks/Workers.h"

namespace {

// clang-format off
constexpr EGLint kContextAttributes[] = {
    EGL_CONTEXT_MAJOR_VERSION, 3,
    EGL_CONTEXT_MINOR_VERSION, 3,
    EGL_CONTEXT_OPENGL_PROFILE_MASK, EGL_CONTEXT_OPENGL_CORE_PROFILE_BIT,
    EGL_NONE,
};
// clang-format on

/// Opens the display at the first call. Thread-safe.
EGLDisplay SurfacelessDisplay() {
    // While one thread initializes this static, others wait, so an `Ensure` during the worker's
    // call gets the same display. A failure is kept too and not tried again.
    static const EGLDisplay opened = [] {
        const bool offered =
            epoxy_has_egl() && epoxy_has_egl_extension(EGL_NO_DISPLAY, "EGL_MESA_platform_surfaceless");
        if (!offered) return EGL_NO_DISPLAY;
        const EGLDisplay display = eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, nullptr, nullptr);
        return eglInitialize(display, nullptr, nullptr) ? display : EGL_NO_DISPLAY;
    }();
    return opened;
}

bool MakeSurfacelessContext() {
    const EGLDisplay display = SurfacelessDisplay();
    if (display == EGL_NO_DISPLAY || !eglBindAPI(EGL_OPENGL_API)) return false;
    const EGLContext context = eglCreateContext(display, EGL_NO_CONFIG_KHR, EGL_NO_CONTEXT, kContextAttributes);
    // Without a surface there is no default framebuffer, so drawing must go to a framebuffer
    // object.
    return context != EGL_NO_CONTEXT && eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context);
}

std::string DriverText(GLenum which) {
    // `glGetString` returns null on an error, and a string must not be built from null.
    const GLubyte* text = glGetString(which);
    return text ? reinterpret_cast<const char*>(text) : "";
}

bool Start() {
    if (!Window::IsOpen() && !MakeSurfacelessContext()) {
        Log::Error("Nothing can be drawn: off-screen OpenGL 3.3 needs EGL with Mesa's drivers");
        return false;
    }
    DeviceFacts& facts = Device::Facts();
    facts.graphicsName = DriverText(GL_RENDERER);
    facts.graphicsVendor = DriverText(GL_VENDOR);
    facts.graphicsApi = "OpenGL " + DriverText(GL_VERSION);
    return true;
}

}  // namespace

bool GraphicsContext::Ensure() {
    static const bool exists = Start();
    return exists;
}

void GraphicsContext::PrepareOffScreen() { Workers::Run(SurfacelessDisplay); }
