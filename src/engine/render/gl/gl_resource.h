#pragma once

#include <memory>

#include <GLES3/gl3.h>

#include "engine/render/gpu_copy.h"

namespace engine {

/// The base of what holds GL names. They go with their context, which an asset may outlive.
class GlResource : public GpuCopy {
public:
    GlResource();
    GlResource(const GlResource&) = delete;
    GlResource& operator=(const GlResource&) = delete;

protected:
    bool HasContext() const { return !_context.expired(); }

    /// What the slot holds, made now if it holds nothing of the running context.
    template <class Resource>
    static Resource& In(GpuSlot& slot) {
        if (!slot || !static_cast<Resource&>(*slot).HasContext()) slot = std::make_unique<Resource>();
        return static_cast<Resource&>(*slot);
    }

private:
    std::weak_ptr<void> _context;
};

}  // namespace engine
