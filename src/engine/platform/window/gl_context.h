#pragma once

#include <memory>

#include "engine/core/errors.h"

namespace engine {

/// There is no display, or no OpenGL ES 3.0. The message is one line.
class GraphicsUnavailableError : public Error {
public:
    using Error::Error;
};

/// An OpenGL ES 3.0 context, current on the main thread for as long as it lives.
class GlContext {
public:
    GlContext() = default;
    GlContext(const GlContext&) = delete;
    GlContext& operator=(const GlContext&) = delete;
    virtual ~GlContext() = default;
};

/// A context that needs no display and has no framebuffer of its own. Throws `GraphicsUnavailableError`.
std::shared_ptr<GlContext> MakeOffscreenContext();

}  // namespace engine
