#pragma once

#include <cstdint>
#include <span>

#include "engine/core/asset.h"
#include "engine/render/gpu_copy.h"
#include "engine/render/picture.h"

namespace engine {

enum class TextureFilter : std::uint8_t {
    Nearest,
    Linear,
    Mipmapped,  ///< For surfaces that are seen from afar.
};
DESCRIBED_ENUM(TextureFilter);

enum class TextureWrap : std::uint8_t { Clamp, Repeat };
DESCRIBED_ENUM(TextureWrap);

/// A picture that shaders can read; uv (0, 0) is its bottom left corner. The pixels stay in memory, and reach the
/// graphics device when the texture is next drawn.
class Texture : public Asset {
public:
    DESCRIBED(Texture);

    /// It lives until it is destroyed.
    static Weak<Texture> Create(Picture pixels);

    virtual int Width() const { return _pixels.Width(); }
    virtual int Height() const { return _pixels.Height(); }
    Vector2 Size() const { return {Width(), Height()}; }

    /// Empty for a render texture; see `RenderTexture::ReadPixels`.
    const Picture& Pixels() const { return _pixels; }
    /// The size and the format may change.
    void SetPixels(Picture pixels);
    /// Like `Picture::Paste`. Only the rows that changed are sent again.
    void UpdatePixels(int x, int y, int width, int height, std::span<const std::uint8_t> pixels);

    TextureFilter Filter = TextureFilter::Linear;
    TextureWrap Wrap = TextureWrap::Clamp;

private:
    friend class GlTexture;

    Picture _pixels;
    int _firstStaleRow = 0;
    int _endOfStaleRows = 0;
    GpuSlot _gpu;
};

}  // namespace engine
