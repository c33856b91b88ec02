#include "engine/render/render_texture.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/render/frame_painter.h"
#include "engine/render/gl/gl_texture.h"

namespace engine {

DESCRIBE(RenderTexture, FIELD(_width), FIELD(_height), FIELD(_samples));

namespace {

void CheckRenderTextureSize(int width, int height) {
    if (std::min(width, height) < 1 || std::max(width, height) > Picture::MaxSide) {
        throw RangeError(fmt::format("A render texture cannot be {} x {} pixels", width, height));
    }
}

}  // namespace

Weak<RenderTexture> RenderTexture::Create(int width, int height, int samples) {
    CheckRenderTextureSize(width, height);
    const auto texture = Asset::Create<RenderTexture>();
    texture->_width = width;
    texture->_height = height;
    texture->_samples = samples;
    return texture;
}

void RenderTexture::WhenLoaded() {
    CheckRenderTextureSize(_width, _height);
}

void RenderTexture::Draw(Mesh& mesh, const Material& material) {
    if (auto* const painter = FramePainter::Start()) painter->PaintMesh(*this, mesh, material);
}

Picture RenderTexture::ReadPixels() {
    if (!_pendingClear) return GlTexture::SurfaceOf(*this).Resolve().Read();

    Picture picture(_width, _height);
    const PackedColor color = *_pendingClear;
    for (int y = 0; y < _height; ++y) {
        for (int x = 0; x < _width; ++x) picture.Set(x, y, color);
    }
    return picture;
}

}  // namespace engine
