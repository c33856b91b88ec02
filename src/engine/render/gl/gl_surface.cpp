#include "engine/render/gl/gl_surface.h"

#include <algorithm>

#include "engine/core/log.h"

namespace engine {

void GlTarget::CopyTo(const GlTarget& other) const {
    const bool sameSize = Width == other.Width && Height == other.Height;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, Framebuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, other.Framebuffer);
    glBlitFramebuffer(0, 0, Width, Height, 0, 0, other.Width, other.Height, GL_COLOR_BUFFER_BIT,
                      sameSize ? GL_NEAREST : GL_LINEAR);
}

Picture GlTarget::Read() const {
    Picture picture(Width, Height);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, Framebuffer);
    glReadPixels(0, 0, Width, Height, GL_RGBA, GL_UNSIGNED_BYTE, picture.Data().data());
    return picture;
}

GlSurface::GlSurface(int width, int height, int samples) : _resolved{0, width, height}, _samples(samples) {
    glGenTextures(1, &_texture);
    glBindTexture(GL_TEXTURE_2D, _texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
    glGenFramebuffers(1, &_resolved.Framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, _resolved.Framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _texture, 0);
    _canvas = _resolved;

    GLint mostSamples = 0;
    glGetIntegerv(GL_MAX_SAMPLES, &mostSamples);
    const int usedSamples = samples > 1 ? std::min(samples, mostSamples) : 0;
    if (usedSamples > 0) {
        glGenFramebuffers(1, &_canvas.Framebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, _canvas.Framebuffer);
        AttachBuffer(_colorSamples, GL_COLOR_ATTACHMENT0, GL_RGBA8, usedSamples);
    }
    AttachBuffer(_depth, GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, usedSamples);

    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
        Log::Error("The graphics device cannot draw into {} x {} pixels", width, height);
    }
}

GlSurface::~GlSurface() {
    if (!HasContext()) return;

    const GLuint framebuffers[]{_canvas.Framebuffer, _resolved.Framebuffer};
    const GLuint buffers[]{_colorSamples, _depth};
    glDeleteFramebuffers(2, framebuffers);
    glDeleteRenderbuffers(2, buffers);
    glDeleteTextures(1, &_texture);
}

const GlTarget& GlSurface::Resolve() const {
    if (_canvas.Framebuffer != _resolved.Framebuffer) _canvas.CopyTo(_resolved);
    return _resolved;
}

void GlSurface::AttachBuffer(GLuint& buffer, GLenum attachment, GLenum format, int samples) const {
    glGenRenderbuffers(1, &buffer);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, _canvas.Width, _canvas.Height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
}

}  // namespace engine
