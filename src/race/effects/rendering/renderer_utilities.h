#pragma once

#include "engine/render/material.h"
#include "engine/render/renderer.h"
#include "race/layer.h"

/// Sets a shader value of one renderer: in its property block, which leaves its material shared, or else in its own
/// copy of the material.
namespace race::RendererUtilities {

inline PropertyBlock& ValuesOf(Renderer& renderer, bool usePropertyBlock) {
    return usePropertyBlock ? renderer.Overrides() : *renderer.OwnMaterial();
}

inline void SetFloat(Renderer& renderer, PropertyId propertyId, float value, bool usePropertyBlock) {
    ValuesOf(renderer, usePropertyBlock).SetFloat(propertyId, value);
}

inline void SetColor(Renderer& renderer, PropertyId propertyId, Color value, bool usePropertyBlock) {
    ValuesOf(renderer, usePropertyBlock).SetColor(propertyId, value);
}

}  // namespace race::RendererUtilities
