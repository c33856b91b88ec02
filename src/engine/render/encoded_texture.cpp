#include "engine/render/encoded_texture.h"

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
    try {
        auto picture = co_await RunOnWorker([file = _read()] { return Picture::Decode(file); });
        _ahead = std::move(picture);
        _aheadSince = Time::FrameCount();
        Global<TexturesToDecode>().Ahead.emplace_back(this);
    } catch (const Error&) {
        // Whoever draws it decodes it again, and says what is wrong.
    }
}

}  // namespace engine
