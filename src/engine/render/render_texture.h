#pragma once

#include <optional>

#include "engine/render/texture.h"

namespace engine {

class Material;
class Mesh;

/// A texture that a camera draws into. It starts transparent black, and has a depth buffer.
class RenderTexture : public Texture {
public:
    DESCRIBED(RenderTexture);

    /// It lives until it is destroyed. More than one sample a pixel smooths the edges.
    static Weak<RenderTexture> Create(int width, int height, int samples = 1);

    int Width() const override { return _width; }
    int Height() const override { return _height; }
    int Samples() const { return _samples; }

    /// Works without a graphics device.
    void Clear(Color color = Colors::Clear) { _pendingClear = color; }
    /// Draws a mesh over what is there, unlit and with no camera: x and y from 0 to 1 span the texture.
    void Draw(Mesh& mesh, const Material& material);
    /// What has been drawn so far. Where nothing can draw, that is the colour it was cleared to.
    Picture ReadPixels();

    void WhenLoaded() override;

private:
    friend class GlTexture;

    int _width = 256;
    int _height = 256;
    int _samples = 1;
    std::optional<Color> _pendingClear = Colors::Clear;
};

}  // namespace engine
