#pragma once

#include <cstddef>
#include <memory>
#include <utility>
#include <vector>

#include <GLES3/gl3.h>

#include "engine/core/weak.h"
#include "engine/render/gpu_copy.h"

namespace engine {

/// The base of what holds GL names. They go with their context, which an asset may outlive.
class GlResource : public GpuCopy {
public:
    GlResource();
    GlResource(const GlResource&) = delete;
    GlResource& operator=(const GlResource&) = delete;
    ~GlResource() override { CountPictures(0); }

    /// Says what its textures and buffers of pixels take by now.
    void CountPictures(std::size_t bytes) {
        if (const auto all = _pictureBytes.lock()) *all += bytes - std::exchange(_bytes, bytes);
    }

    int LastFrame = 0;  ///< When it was last drawn, by `GlDevice::Frame`.

protected:
    bool HasContext() const { return !_pictureBytes.expired(); }
    /// What the slot holds, made now if it holds nothing of the running context.
    template <class Resource>
    static Resource& In(GpuSlot& slot) {
        if (!slot || !static_cast<Resource&>(*slot).HasContext()) slot = std::make_unique<Resource>();
        return static_cast<Resource&>(*slot);
    }

private:
    std::weak_ptr<std::size_t> _pictureBytes;  ///< Lives as long as the context.
    std::size_t _bytes = 0;
};

/// The assets of which the device holds a copy that it can make again.
template <class T>
struct DeviceCopies {
    /// Frees the copies that were last drawn before that frame.
    void DropBefore(int frame, GpuSlot T::* slot) {
        std::erase_if(Holders, [=](Weak<T> holder) {
            if (!holder || !(*holder.*slot)) return true;
            if (static_cast<GlResource&>(*(*holder.*slot)).LastFrame >= frame) return false;
            (*holder.*slot).reset();
            return true;
        });
    }

    std::vector<Weak<T>> Holders;
};

}  // namespace engine
