/*
 * Makes the pictures that a camera draws into, and copies or reads them back. A surface has a
 * texture that others can read and, when samples are wanted, a separate multisampled canvas, which
 * Resolve copies into the texture. Without samples both are the same framebuffer. Depth buffers
 * are shared by size through a global map of weak pointers.
 */
#include "engine/render/gl/gl_surface.h"

#include <algorithm>
#include <array>
#include <map>

#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/render/gl/gl_device.h"

namespace engine {

namespace {

struct DepthBuffers {
    // The key is width, height and samples. Weak pointers let a buffer go with the last surface
    // that uses it.
    std::map<std::array<int, 3>, std::weak_ptr<GlDepthBuffer>> BySize;
};

GLuint MakeBuffer(GLenum format, int width, int height, int samples) {
    GLuint buffer = 0;
    glGenRenderbuffers(1, &buffer);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
    return buffer;
}

/// Depth takes four bytes a pixel too.
std::size_t BytesOf(int width, int height) {
    // The cast comes first, so that the product is worked out in the wider type.
    return static_cast<std::size_t>(width) * height * sizeof(PackedColor);
}

void Attach(GLenum attachment, GLuint buffer) {
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
}

}  // namespace

void GlTarget::CopyTo(const GlTarget& other) const {
    const bool sameSize = Width == other.Width && Height == other.Height;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, Framebuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, other.Framebuffer);
    // GL resolves samples just between equal rectangles, which holds in Resolve, as canvas and
    // texture share a size.
    glBlitFramebuffer(0, 0, Width, Height, 0, 0, other.Width, other.Height, GL_COLOR_BUFFER_BIT,
                      sameSize ? GL_NEAREST : GL_LINEAR);
}

Picture GlTarget::Read() const {
    Picture picture(Width, Height);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, Framebuffer);
    // Rows arrive from the bottom up, as GL counts them.
    glReadPixels(0, 0, Width, Height, GL_RGBA, GL_UNSIGNED_BYTE, picture.Data().data());
    return picture;
}

std::shared_ptr<GlDepthBuffer> GlDepthBuffer::For(int width, int height, int samples) {
    auto& known = Global<DepthBuffers>().BySize[{width, height, samples}];
    auto buffer = known.lock();
    // A buffer from a lost context is replaced as well. As surfaces share it, depth left by one
    // pass may be overwritten by another surface's.
    if (!buffer || !buffer->HasContext()) known = buffer = std::make_shared<GlDepthBuffer>(width, height, samples);
    return buffer;
}

GlDepthBuffer::GlDepthBuffer(int width, int height, int samples)
    : _name(MakeBuffer(GL_DEPTH_COMPONENT24, width, height, samples)) {
    CountPictures(BytesOf(width, height) * std::max(samples, 1));
}

GlDepthBuffer::~GlDepthBuffer() {
    if (HasContext()) glDeleteRenderbuffers(1, &_name);
}

GlSurface::GlSurface(int width, int height, int samples, bool standsForWindow)
    : _resolved{0, width, height}, _samples(samples) {
    glGenTextures(1, &_texture);
    glBindTexture(GL_TEXTURE_2D, _texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
    glGenFramebuffers(1, &_resolved.Framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, _resolved.Framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _texture, 0);
    _canvas = _resolved;

    GLint mostSamples = 0;
    glGetIntegerv(GL_MAX_SAMPLES, &mostSamples);
    // Asking for 8 where the device allows 4 gives 4, and asking for 1 gives 0, an ordinary
    // surface.
    const int usedSamples = samples > 1 ? std::min(samples, mostSamples) : 0;
    if (usedSamples > 0) {
        glGenFramebuffers(1, &_canvas.Framebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, _canvas.Framebuffer);
        _colorSamples = MakeBuffer(GL_RGBA8, width, height, usedSamples);
        Attach(GL_COLOR_ATTACHMENT0, _colorSamples);
    }
    if (standsForWindow) {
        _depth = std::make_shared<GlDepthBuffer>(width, height, usedSamples);
        // The surface in place of the window adds nothing to the count of picture memory, so what
        // its own depth buffer has counted is taken back.
        _depth->CountPictures(0);
    } else {
        _depth = GlDepthBuffer::For(width, height, usedSamples);
        // At 100 by 100 with 4 samples this is 40000 bytes for the texture and 160000 for the
        // canvas. Depth counts itself.
        CountPictures(BytesOf(width, height) * (1 + usedSamples));
    }
    // This goes to the framebuffer bound last, the canvas if there is one and otherwise the
    // texture's.
    Attach(GL_DEPTH_ATTACHMENT, _depth->Name());

    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
        Log::Error("The graphics device cannot draw into {} x {} pixels", width, height);
    }
}

GlSurface::~GlSurface() {
    if (!HasContext()) return;

    const GLuint framebuffers[]{_canvas.Framebuffer, _resolved.Framebuffer};
    // Both names may be the same one, and there may be no sample buffer. GL ignores names that are
    // gone or 0.
    glDeleteFramebuffers(2, framebuffers);
    glDeleteRenderbuffers(1, &_colorSamples);
    glDeleteTextures(1, &_texture);
}

const GlTarget& GlSurface::Resolve() const {
    const bool isSeparate = _canvas.Framebuffer != _resolved.Framebuffer;
    if (isSeparate && !GlDevice::Running()->IsDryRun) _canvas.CopyTo(_resolved);
    return _resolved;
}

}  // namespace engine
