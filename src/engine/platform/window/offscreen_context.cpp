#define EGL_NO_X11
#include <EGL/egl.h>
#include <EGL/eglext.h>

#include "engine/platform/window/gl_context.h"

namespace engine {

namespace {

class OffscreenContext : public GlContext {
public:
    // The display is one for the whole program and is never terminated, which would unload the driver each time.
    OffscreenContext() : _display(eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr)) {
        if (_display == EGL_NO_DISPLAY || !eglInitialize(_display, nullptr, nullptr)) {
            throw GraphicsUnavailableError("EGL cannot run without a display here");
        }

        const EGLint wanted[]{EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
        eglBindAPI(EGL_OPENGL_ES_API);
        _context = eglCreateContext(_display, EGL_NO_CONFIG_KHR, EGL_NO_CONTEXT, wanted);
        if (_context == EGL_NO_CONTEXT || !eglMakeCurrent(_display, EGL_NO_SURFACE, EGL_NO_SURFACE, _context)) {
            eglDestroyContext(_display, _context);
            throw GraphicsUnavailableError("there is no OpenGL ES 3.0");
        }
    }

    ~OffscreenContext() override {
        eglMakeCurrent(_display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
        eglDestroyContext(_display, _context);
    }

private:
    EGLDisplay _display;
    EGLContext _context = EGL_NO_CONTEXT;
};

}  // namespace

std::shared_ptr<GlContext> MakeOffscreenContext() {
    return std::make_shared<OffscreenContext>();
}

}  // namespace engine
