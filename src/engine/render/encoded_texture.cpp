#include "engine/render/encoded_texture.h"

#include <memory>

#include "engine/content/content_loader.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/core/global.h"
#include "engine/render/gl/gl_device.h"
#include "engine/tasks/workers.h"

namespace engine {

DESCRIBE(EncodedTexture);

namespace {

/// A picture that was decoded ahead and has not been drawn for so many frames is not kept any longer.
constexpr int FramesToKeep = 120;

/// A picture with fewer pixels is decoded within a frame.
constexpr int LargePicture = 400 * 400;

struct TexturesToDecode {
    std::vector<Weak<EncodedTexture>> New;
    std::vector<Weak<EncodedTexture>> Ahead;
};

const SettlingRegistration settling(&EncodedTexture::DecodeNew);

}  // namespace

Weak<EncodedTexture> EncodedTexture::Create(PictureSize size, std::function<File()> read) {
    return Global<TexturesToDecode>().New.emplace_back(Asset::Create<EncodedTexture>(size, std::move(read)));
}

Picture EncodedTexture::TakePicture() {
    auto ahead = std::exchange(_ahead, {});
    return ahead.Width() > 0 ? std::move(ahead) : Decode();
}

bool EncodedTexture::DecodesLater() {
    if (_ahead.Width() > 0 || _hasFailed || _size.Width * _size.Height < LargePicture) return false;
    if (!_isDecoding) DecodeOnWorker();
    return true;
}

Task<> EncodedTexture::DecodeNew() {
    auto& textures = Global<TexturesToDecode>();
    std::erase_if(textures.Ahead, [](Weak<EncodedTexture> texture) {
        if (texture && Time::FrameCount() - texture->_aheadSince < FramesToKeep) return false;
        if (texture) texture->_ahead = {};
        return true;
    });
    const auto created = std::exchange(textures.New, {});
    if (!GlDevice::Running()) co_return;

    std::vector<Task<>> decoding;
    for (const auto& texture : created) {
        if (texture) decoding.push_back(texture->DecodeOnWorker());
    }
    for (const auto& each : decoding) co_await each;
}

Task<> EncodedTexture::DecodeOnWorker() {
    _isDecoding = true;
    try {
        // A task keeps its result, and this one can be large.
        const auto picture =
            co_await RunOnWorker([file = _read()] { return std::make_shared<Picture>(Picture::Decode(file)); });
        _ahead = std::move(*picture);
        _aheadSince = Time::FrameCount();
        Global<TexturesToDecode>().Ahead.emplace_back(this);
    } catch (const Error&) {
        _hasFailed = true;  // Whoever draws it decodes it again, and says what is wrong.
    }
    _isDecoding = false;
}

}  // namespace engine
