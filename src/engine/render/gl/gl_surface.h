#pragma once

#include <memory>

#include <GLES3/gl3.h>

#include "engine/render/gl/gl_resource.h"
#include "engine/render/picture.h"

namespace engine {

/// Somewhere to draw. Framebuffer 0 is the window.
struct GlTarget {
    /// Scales the colours onto another target, or merges their samples when both are of one size.
    void CopyTo(const GlTarget& other) const;
    Picture Read() const;

    GLuint Framebuffer = 0;
    int Width = 0;
    int Height = 0;
};

/// A depth buffer, which all surfaces of one size share: each pass clears it before it draws.
class GlDepthBuffer : public GlResource {
public:
    static std::shared_ptr<GlDepthBuffer> For(int width, int height, int samples);

    GlDepthBuffer(int width, int height, int samples);
    ~GlDepthBuffer() override;

    GLuint Name() const { return _name; }

private:
    GLuint _name = 0;
};

/// A colour texture with a depth buffer, to draw into.
class GlSurface : public GlResource {
public:
    /// The samples are cut down to what the device has. What stands in for a window does not count among the pictures,
    /// as a window's own buffers do not.
    GlSurface(int width, int height, int samples, bool standsForWindow = false);
    ~GlSurface() override;

    bool Is(int width, int height, int samples) const {
        return width == _canvas.Width && height == _canvas.Height && samples == _samples;
    }

    const GlTarget& Canvas() const { return _canvas; }
    /// Makes `ColorTexture` show what has been drawn on `Canvas`, and returns it as a target to read from.
    const GlTarget& Resolve() const;
    GLuint ColorTexture() const { return _texture; }

private:
    GlTarget _canvas;
    GlTarget _resolved;  ///< The same as `_canvas` with one sample.
    int _samples;
    GLuint _texture = 0;
    GLuint _colorSamples = 0;
    std::shared_ptr<GlDepthBuffer> _depth;
};

}  // namespace engine
