#include "engine/render/gl/gl_texture.h"

#include <algorithm>
#include <bit>

#include "engine/core/frame_time.h"
#include "engine/core/global.h"
#include "engine/platform/screen.h"
#include "engine/render/encoded_texture.h"
#include "engine/render/gl/gl_device.h"

namespace engine {

namespace {

/// A menu has hundreds of megabytes of pictures, of which a screen shows a few.
constexpr std::size_t MostIdleScreens = 2;

int LevelsOf(const Picture& pixels, TextureFilter filter) {
    const auto side = static_cast<unsigned>(std::max(pixels.Width(), pixels.Height()));
    return filter == TextureFilter::Mipmapped ? std::max(static_cast<int>(std::bit_width(side)), 1) : 1;
}

GLenum ChannelsOf(PixelFormat format) {
    return format == PixelFormat::Rgba ? GL_RGBA : GL_RED;
}

}  // namespace

GlTexture::~GlTexture() {
    if (HasContext()) glDeleteTextures(1, &_name);
}

void GlTexture::Bind(Texture& texture) {
    auto& self = In<GlTexture>(texture._gpu);
    if (auto* const target = dynamic_cast<RenderTexture*>(&texture)) {
        glBindTexture(GL_TEXTURE_2D, SurfaceOf(*target).ColorTexture());
        self.SetSampling(std::min(texture.Filter, TextureFilter::Linear), texture.Wrap);
        return;
    }

    self.LastFrame = GlDevice::Running()->Frame;
    glBindTexture(GL_TEXTURE_2D, self._name);
    if (auto* const encoded = dynamic_cast<EncodedTexture*>(&texture)) {
        self.Upload(*encoded);
    } else {
        self.Upload(texture);
    }
    self.SetSampling(texture.Filter, texture.Wrap);
}

void GlTexture::Send(EncodedTexture& texture, const Picture& pixels) {
    if (!GlDevice::Running()) return;

    auto& self = In<GlTexture>(texture._gpu);
    if (self.Has(texture)) return;

    self.LastFrame = Time::FrameCount();
    self.Keep(texture, pixels);
}

bool GlTexture::IsSent(const EncodedTexture& texture) {
    return texture._gpu && static_cast<const GlTexture&>(*texture._gpu).Has(texture);
}

void GlTexture::Replace(EncodedTexture& texture, const Picture& pixels) {
    if (texture._gpu && GlDevice::Running()) In<GlTexture>(texture._gpu).Keep(texture, pixels);
}

void GlTexture::DropBefore(int frame) {
    Global<DeviceCopies<Texture>>().DropBefore(frame, &Texture::_gpu);
}

void GlTexture::DropMostBefore(int frame) {
    const std::size_t most = MostIdleScreens * Screen::Width() * Screen::Height() * sizeof(PackedColor);
    std::size_t idle = 0;
    for (const auto& texture : Global<DeviceCopies<Texture>>().Holders) {
        if (texture && texture->_gpu && CopyOf(texture).LastFrame < frame) idle += CopyOf(texture).Bytes();
    }
    if (idle > most) DropOldest(idle - most, frame);
}

void GlTexture::KeepWithin(std::size_t mostBytes) {
    const GlDevice& device = *GlDevice::Running();
    if (device.PictureBytes() > mostBytes) DropOldest(device.PictureBytes() - mostBytes, device.Frame);
}

void GlTexture::DropOldest(std::size_t bytes, int frame) {
    auto& holders = Global<DeviceCopies<Texture>>().Holders;
    std::erase_if(holders, [](Weak<Texture> texture) { return !texture || !texture->_gpu; });
    std::ranges::sort(holders, {}, [](Weak<Texture> texture) { return CopyOf(texture).LastFrame; });
    auto next = holders.begin();
    for (std::size_t freed = 0; next != holders.end() && freed < bytes; ++next) {
        if (CopyOf(*next).LastFrame >= frame) break;
        freed += CopyOf(*next).Bytes();
        (*next)->_gpu.reset();
    }
    holders.erase(holders.begin(), next);
}

GlSurface& GlTexture::SurfaceOf(RenderTexture& texture, bool willBeCovered) {
    auto& surface = In<GlTexture>(texture._gpu)._surface;
    if (surface && !texture._pendingClear) return *surface;

    // This can happen in the middle of another camera's pass.
    GLint previous = 0;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &previous);
    const bool clipped = glIsEnabled(GL_SCISSOR_TEST);
    glDisable(GL_SCISSOR_TEST);

    if (!surface) surface.emplace(texture.Width(), texture.Height(), texture.Samples());
    const Vector4 color = std::exchange(texture._pendingClear, std::nullopt).value_or(Colors::Clear).ToVector();
    if (!willBeCovered) {
        glBindFramebuffer(GL_FRAMEBUFFER, surface->Canvas().Framebuffer);
        glClearBufferfv(GL_COLOR, 0, &color.x);
        surface->Resolve();
    }

    if (clipped) glEnable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_FRAMEBUFFER, previous);
    return *surface;
}

void GlTexture::Upload(EncodedTexture& texture) {
    if (Has(texture)) return;
    if (GlDevice::Running()->IsLive && texture.ComesLater()) return ShowNothingYet(texture.Filter);

    Keep(texture, texture.DecodeForDevice());
}

/// Another size of the screen can ask for more or less of the picture.
bool GlTexture::Has(const EncodedTexture& texture) const {
    return _width == texture.SizeOnDevice().Width;
}

void GlTexture::Keep(EncodedTexture& texture, const Picture& pixels) {
    if (_width < 0) Global<DeviceCopies<Texture>>().Holders.emplace_back(&texture);
    SendWhole(pixels, texture.Filter);
}

void GlTexture::Upload(Texture& texture) {
    const Picture& pixels = texture._pixels;
    const int first = std::exchange(texture._firstStaleRow, 0);
    const int end = std::exchange(texture._endOfStaleRows, 0);
    if (!Fits(pixels, texture.Filter)) return SendWhole(pixels, texture.Filter);
    if (first == end) return;

    SendRows(pixels, first, end);
    if (_levels > 1) glGenerateMipmap(GL_TEXTURE_2D);
}

bool GlTexture::Fits(const Picture& pixels, TextureFilter filter) const {
    return pixels.Width() == _width && pixels.Height() == _height && pixels.Format() == _format &&
           LevelsOf(pixels, filter) <= _levels;
}

void GlTexture::SendWhole(const Picture& pixels, TextureFilter filter) {
    Allocate(pixels, filter);
    SendRows(pixels, 0, _height);
    if (_levels > 1) glGenerateMipmap(GL_TEXTURE_2D);
}

void GlTexture::SendRows(const Picture& pixels, int first, int end) {
    const auto rows = pixels.Data().subspan(static_cast<std::size_t>(first) * _width * pixels.BytesPerPixel());
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, first, _width, end - first, ChannelsOf(_format), GL_UNSIGNED_BYTE,
                    rows.data());
}

/// At once with all its levels, since a driver would otherwise allocate it a second time for the mipmaps. A texture
/// keeps its storage, so another size takes a new one.
void GlTexture::Allocate(const Picture& pixels, TextureFilter filter) {
    _width = pixels.Width();
    _height = pixels.Height();
    _format = pixels.Format();
    _levels = LevelsOf(pixels, filter);
    _sampling.reset();
    glDeleteTextures(1, &_name);
    glGenTextures(1, &_name);
    glBindTexture(GL_TEXTURE_2D, _name);

    const bool rgba = _format == PixelFormat::Rgba;
    glTexStorage2D(GL_TEXTURE_2D, _levels, rgba ? GL_RGBA8 : GL_R8, std::max(_width, 1), std::max(_height, 1));
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_R, rgba ? GL_RED : GL_ONE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_G, rgba ? GL_GREEN : GL_ONE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_B, rgba ? GL_BLUE : GL_ONE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, rgba ? GL_ALPHA : GL_RED);
    CountPictures(Bytes());
}

void GlTexture::ShowNothingYet(TextureFilter filter) {
    if (_width < 0) ++GlDevice::Running()->Statistics.MissingTextures;
    if (_levels > 0) return;  // An earlier frame has sent something already.

    SendWhole(Picture(3, 3), filter);
    _width = -1;
}

std::size_t GlTexture::Bytes() const {
    const std::size_t bytes = static_cast<std::size_t>(_width) * _height * (_format == PixelFormat::Rgba ? 4 : 1);
    return _levels > 1 ? bytes * 4 / 3 : bytes;
}

void GlTexture::SetSampling(TextureFilter filter, TextureWrap wrap) {
    if (_sampling == std::pair(filter, wrap)) return;
    _sampling = {filter, wrap};

    // Blending two mipmaps would double what a software rasteriser pays for each pixel.
    const GLint enlarged = filter == TextureFilter::Nearest ? GL_NEAREST : GL_LINEAR;
    const GLint shrunk = filter == TextureFilter::Mipmapped ? GL_LINEAR_MIPMAP_NEAREST : enlarged;
    const GLint edge = wrap == TextureWrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, enlarged);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, shrunk);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
}

}  // namespace engine
