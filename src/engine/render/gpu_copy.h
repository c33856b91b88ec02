#pragma once

#include <memory>

namespace engine {

/// What the graphics device keeps for a texture, a mesh or a shader. It is made when the asset is first drawn, and
/// goes with the asset. Only render/gl knows what is in it.
class GpuCopy {
public:
    virtual ~GpuCopy() = default;
};

using GpuSlot = std::unique_ptr<GpuCopy>;

}  // namespace engine
