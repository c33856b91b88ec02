#pragma once

#include <optional>
#include <utility>

#include "engine/render/gl/gl_surface.h"
#include "engine/render/render_texture.h"

namespace engine {

/// A texture on the graphics device.
class GlTexture : public GlResource {
public:
    ~GlTexture() override;

    /// Binds it to the active texture unit, sending whatever has changed.
    static void Bind(Texture& texture);
    /// Frees what the device keeps of content's textures that it last drew before that frame.
    static void DropBefore(int frame);
    /// Of those that it last drew before that frame, keeps the latest few megabytes and frees the others.
    static void DropMostBefore(int frame);
    /// Where to draw into it, with any clearing that was asked for done. The framebuffer stays bound as it was.
    static GlSurface& SurfaceOf(RenderTexture& texture);

private:
    void Upload(Texture& texture);
    void Allocate(const Picture& pixels);
    void ShowNothingYet();
    std::size_t Bytes() const;
    void SetSampling(TextureFilter filter, TextureWrap wrap);

    GLuint _name = 0;
    int _width = -1;
    int _height = -1;
    PixelFormat _format = PixelFormat::Rgba;
    bool _hasMipmaps = false;
    std::optional<std::pair<TextureFilter, TextureWrap>> _sampling;
    std::optional<GlSurface> _surface;
};

}  // namespace engine
