#pragma once

#include <optional>
#include <utility>

#include "engine/render/gl/gl_surface.h"
#include "engine/render/render_texture.h"

namespace engine {

class EncodedTexture;

/// A texture on the graphics device.
class GlTexture : public GlResource {
public:
    ~GlTexture() override;

    /// Binds it to the active texture unit, sending whatever has changed.
    static void Bind(Texture& texture);
    /// Gives the device the picture of a content's texture ahead of its first drawing, unless it has it already.
    static void Send(EncodedTexture& texture, const Picture& pixels);
    static bool IsSent(const EncodedTexture& texture);
    /// Gives the device another picture for it, if it has one.
    static void Replace(EncodedTexture& texture, const Picture& pixels);
    /// Frees what the device keeps of content's textures that it last drew before that frame.
    static void DropBefore(int frame);
    /// Of those that it last drew before that frame, keeps the latest few screens full and frees the others.
    static void DropMostBefore(int frame);
    /// Frees the oldest of those that the frame has not drawn, until all pictures of the device fit into that many
    /// bytes.
    static void KeepWithin(std::size_t mostBytes);
    /// Where to draw into it, with any clearing that was asked for done. What covers all of it needs none. The
    /// framebuffer stays bound as it was.
    static GlSurface& SurfaceOf(RenderTexture& texture, bool willBeCovered = false);

private:
    static GlTexture& CopyOf(Weak<Texture> texture) { return static_cast<GlTexture&>(*texture->_gpu); }
    /// Frees at least so many bytes, if those that were last drawn before that frame have them.
    static void DropOldest(std::size_t bytes, int frame);

    void Upload(Texture& texture);
    void Upload(EncodedTexture& texture);
    bool Has(const EncodedTexture& texture) const;
    void Keep(EncodedTexture& texture, const Picture& pixels);
    bool Fits(const Picture& pixels, TextureFilter filter) const;
    void Allocate(const Picture& pixels, TextureFilter filter);
    void SendRows(const Picture& pixels, int first, int end);
    void SendWhole(const Picture& pixels, TextureFilter filter);
    void ShowNothingYet(TextureFilter filter);
    std::size_t Bytes() const;
    void SetSampling(TextureFilter filter, TextureWrap wrap);

    GLuint _name = 0;
    int _width = -1;
    int _height = -1;
    PixelFormat _format = PixelFormat::Rgba;
    int _levels = 0;  ///< More than one leaves room for mipmaps.
    std::optional<std::pair<TextureFilter, TextureWrap>> _sampling;
    std::optional<GlSurface> _surface;
};

}  // namespace engine
