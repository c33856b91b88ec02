#include "engine/render/encoded_texture.h"

#include <algorithm>
#include <memory>

#include "engine/content/content_loader.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/core/global.h"
#include "engine/platform/screen.h"
#include "engine/render/gl/gl_device.h"
#include "engine/render/gl/gl_texture.h"
#include "engine/tasks/wait.h"
#include "engine/tasks/workers.h"

namespace engine {

DESCRIBE(EncodedTexture);

namespace {

/// A picture with fewer pixels is decoded within a frame.
constexpr int LargePicture = 400 * 400;

/// More would hold up a frame. A single picture may be larger.
constexpr std::size_t MostBytesSentInFrame = 3 << 20;

struct NewTextures {
    std::vector<Weak<EncodedTexture>> List;
};

struct SentInFrame {
    int Frame = 0;
    std::size_t Bytes = 0;
};

/// Waits for a frame in which nothing, or little enough, has been sent yet.
Task<> RoomToSend(std::size_t bytes) {
    while (true) {
        auto& sent = Global<SentInFrame>();
        if (sent.Frame != Time::FrameCount()) sent = {.Frame = Time::FrameCount()};
        const bool hasRoom = sent.Bytes == 0 || sent.Bytes + bytes <= MostBytesSentInFrame;
        if (hasRoom) sent.Bytes += bytes;
        if (hasRoom) co_return;
        co_await NextFrame();
    }
}

const SettlingRegistration settling(&EncodedTexture::SendNew);

}  // namespace

Weak<EncodedTexture> EncodedTexture::Create(PictureSize size, std::function<File()> read) {
    return Global<NewTextures>().List.emplace_back(Asset::Create<EncodedTexture>(size, std::move(read)));
}

void EncodedTexture::Replace(const Picture& pixels, std::function<File()> read) {
    _size = {pixels.Width(), pixels.Height()};
    _read = std::move(read);
    GlTexture::Replace(*this, pixels);
}

bool EncodedTexture::ComesLater() {
    const bool isFirstFrame = Time::FrameCount() == 1;  // Nothing is in view yet that reading it would hold up.
    if (_hasFailed || isFirstFrame || _size.Width * _size.Height < LargePicture) return false;
    if (!_isComing) SendAhead();
    return true;
}

PictureSize EncodedTexture::SizeOnDevice() const {
    return IsHalved() ? PictureSize{_size.Width / 2, _size.Height / 2} : _size;
}

bool EncodedTexture::IsHalved() const {
    return _size.Width * _size.Height >= LargePicture &&
           2 * std::max(Screen::Width(), Screen::Height()) <= ScreenHeight;
}

Task<> EncodedTexture::SendNew() {
    const auto created = std::exchange(Global<NewTextures>().List, {});
    if (!GlDevice::Running()) co_return;

    std::vector<Task<>> sending;
    for (const auto& texture : created) {
        if (texture) sending.push_back(texture->SendAhead());
    }
    for (const auto& each : sending) co_await each;
}

Task<> EncodedTexture::SendAhead() {
    if (!GlDevice::Running() || GlTexture::IsSent(*this)) co_return;

    _isComing = true;
    try {
        // A task keeps its result, and this one can be large.
        const auto picture = co_await RunOnWorker(
            [file = _read(), decode = DecoderForDevice()] { return std::make_shared<Picture>(decode(file)); });
        co_await RoomToSend(picture->Data().size());
        if (IsAlive()) GlTexture::Send(*this, *picture);
    } catch (const Error&) {
        _hasFailed = true;  // Whoever draws it decodes it again, and says what is wrong.
    }
    _isComing = false;
}

}  // namespace engine
