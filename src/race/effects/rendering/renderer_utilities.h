#pragma once

#include "engine/core/log.h"
#include "engine/render/mesh_renderer.h"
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

/// Shaders get whole numbers as floats.
inline void SetInt(Renderer& renderer, PropertyId propertyId, int value, bool usePropertyBlock) {
    SetFloat(renderer, propertyId, static_cast<float>(value), usePropertyBlock);
}

inline void SetVector(Renderer& renderer, PropertyId propertyId, Vector4 value, bool usePropertyBlock) {
    ValuesOf(renderer, usePropertyBlock).SetVector(propertyId, value);
}

inline void SetMatrix(Renderer& renderer, PropertyId propertyId, const Matrix4& value, bool usePropertyBlock) {
    ValuesOf(renderer, usePropertyBlock).SetMatrix(propertyId, value);
}

inline void SetTexture(Renderer& renderer, PropertyId propertyId, Weak<Texture> value, bool usePropertyBlock) {
    ValuesOf(renderer, usePropertyBlock).SetTexture(propertyId, value);
}

/// Shows the material's own values again.
inline void ClearDataPropertyBlock(Renderer& renderer) {
    renderer.Overrides().Clear();
}

/// Whoever draws with the material keeps their property block.
inline void ChangeShaderAndPreservePropertyBlocks(Material& material, Weak<Shader> shaderTo) {
    material.SetShader(shaderTo);
    Log::Info("m_ change shader and preserve property blocks");
}

/// The same, and logs how many meshes on and below `target` it may concern.
inline void ChangeShaderAndPreservePropertyBlocks(const SceneMember& target, Material& material,
                                                  Weak<Shader> shaderTo) {
    Log::Info("m_ meshrenderer child : {}", target.FindAllInChildren<MeshRenderer>().size());
    ChangeShaderAndPreservePropertyBlocks(material, shaderTo);
}

}  // namespace race::RendererUtilities
