#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <utility>
#include <vector>

#include "engine/render/picture_file.h"
#include "engine/render/texture.h"
#include "engine/tasks/task.h"

namespace engine {

/// A texture that is kept as a picture file, like all of the content's. It is read and decoded straight into the
/// graphics device, at the latest when it is first drawn, and again if the device has dropped it meanwhile. `Pixels` is
/// empty, and is not for changing.
class EncodedTexture : public Texture {
public:
    DESCRIBED(EncodedTexture);

    using File = std::vector<std::uint8_t>;

    /// `read` gives the picture file, whose size this is.
    static Weak<EncodedTexture> Create(PictureSize size, std::function<File()> read);
    EncodedTexture(PictureSize size, std::function<File()> read) : _size(size), _read(std::move(read)) {}

    int Width() const override { return _size.Width; }
    int Height() const override { return _size.Height; }
    Picture Decode() const { return Picture::Decode(_read()); }
    /// What the device gets of it. A screen of half the height that it is made for shows no more than half of it.
    PictureSize SizeOnDevice() const;
    Picture DecodeForDevice() const { return DecoderForDevice()(_read()); }
    /// Makes it another picture, wherever it is drawn. `read` gives the file of these pixels.
    void Replace(const Picture& pixels, std::function<File()> read);
    /// Whether it would hold up the frame to decode it now. If so, it is on its way to the device.
    bool ComesLater();
    /// Ends once the device has it. A worker decodes it.
    Task<> SendAhead();

    /// Sends those that have been created since the last call to the device, if anything draws. Workers decode them.
    static Task<> SendNew();

    /// The height of the screen that needs all of its pixels, or 0 when any screen does.
    int ScreenHeight = 0;

private:
    using Decoder = Picture (*)(std::span<const std::uint8_t>);

    bool IsHalved() const;
    Decoder DecoderForDevice() const { return IsHalved() ? &Picture::DecodeHalf : &Picture::Decode; }

    PictureSize _size;
    std::function<File()> _read;
    bool _isComing = false;
    bool _hasFailed = false;
};

}  // namespace engine
