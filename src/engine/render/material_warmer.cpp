#include "engine/render/material_warmer.h"

#include "engine/render/gl/gl_device.h"

namespace engine {

void WarmUp(Material& material) {
    if (auto* const device = GlDevice::Running()) device->WarmUp(material);
}

}  // namespace engine
