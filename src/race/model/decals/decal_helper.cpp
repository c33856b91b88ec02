/*
 * Turns the corners of a decal's placed template into the matrices that the shader reads, and
 * writes them and the decal's pictures into materials or a renderer's overrides. CornersOf does
 * the geometry, and the other position methods differ in the space they choose and in where they
 * write. Showing a decal uses the corners A, B and D, while baking uses A with the edges AB and
 * AD. The corners are a snapshot, so they must be written again once the template has moved
 * against the chosen space.
 */
#include "race/model/decals/decal_helper.h"

#include "engine/math/rotation.h"
#include "race/effects/shader_id_lib.h"

namespace race {

// The template needs at least four children, each with at least three of its own in the order A,
// B, D. The fourth component is 0 throughout, so edges made by subtraction have 0 there too.
DecalPos DecalHelper::CornersOf(const Transform& decal, const Matrix4& matrix) {
    DecalPos corners;
    for (int quad = 0; quad < 4; ++quad) {
        const auto corner = [&](int index) {
            return Vector4(MultiplyPoint(matrix, decal.Child(quad)->Child(index)->Position()), 0);
        };
        corners.A[quad] = corner(0);
        corners.B[quad] = corner(1);
        corners.D[quad] = corner(2);
    }
    return corners;
}

DecalPos DecalHelper::GetLocalPositionsMatrix_Old(const Transform& decal, const Transform& space) {
    return CornersOf(decal, space.WorldToLocal());
}

DecalPos DecalHelper::GetLocalPositionsMatrix(const Transform& decal, const Transform& space) {
    const DecalPos corners = GetLocalPositionsMatrix_Old(decal, space);
    // With A at (1, 0, 0) and B at (3, 0, 0), AB is (2, 0, 0). B and D stay zero here, so the
    // result doesn't suit SetCorners.
    return {.A = corners.A, .AB = corners.B - corners.A, .AD = corners.D - corners.A};
}

void DecalHelper::SetCorners(PropertyBlock& target, const DecalPos& corners) {
    target.SetMatrix(ShaderIDLib::A, corners.A);
    target.SetMatrix(ShaderIDLib::B, corners.B);
    target.SetMatrix(ShaderIDLib::D, corners.D);
}

void DecalHelper::SetDecalLocalPositionMatrix(Material& material, const Transform& decal, const Transform& root) {
    SetCorners(material, GetLocalPositionsMatrix_Old(decal, root));
}

void DecalHelper::SetPropertyBlockPositionMatrix(Renderer& renderer, const Transform& decal, const Transform& root) {
    SetCorners(renderer.Overrides(), GetLocalPositionsMatrix_Old(decal, root));
}

void DecalHelper::SetDecalLocalPositionMatrix(Material& material, const Transform& decal, ModelId modelInstanceID) {
    for (const auto& renderer : MeshRendererDictionary::GetListRenderer(modelInstanceID)) {
        if (!renderer) continue;  // A part that has been replaced.
        const DecalPos edges = GetLocalPositionsMatrix(decal, *renderer->GetTransform());
        // Each renderer overwrites the three matrices of the one before, which is why the last
        // live one decides the space.
        material.SetMatrix(ShaderIDLib::A, edges.A);
        material.SetMatrix(ShaderIDLib::AB, edges.AB);
        material.SetMatrix(ShaderIDLib::AD, edges.AD);
    }
}

void DecalHelper::SetDecalTexture(PropertyBlock& target, const CarDecal& decal) {
    if (decal.MainTex0) target.SetTexture(ShaderIDLib::MainTex0, decal.MainTex0);
    if (decal.MainTex1) target.SetTexture(ShaderIDLib::MainTex1, decal.MainTex1);
    if (decal.MainTex2) target.SetTexture(ShaderIDLib::MainTex2, decal.MainTex2);
    if (decal.MainTex3) target.SetTexture(ShaderIDLib::MainTex3, decal.MainTex3);
}

void DecalHelper::SetTexturePropertyBlock(Renderer& renderer, const CarDecal& decal) {
    SetDecalTexture(renderer.Overrides(), decal);
}

void DecalHelper::SetDecalTexture(Weak<Texture> texture, ModelId modelInstanceID) {
    for (const auto& renderer : MeshRendererDictionary::GetListRenderer(modelInstanceID)) {
        if (renderer) renderer->OwnMaterial()->SetTexture(ShaderIDLib::DecalTex, texture);
    }
}

void DecalHelper::EmptyDecal(Material& material) {
    // A, B and D all become zero, so each picture shrinks to a point without area. The textures
    // stay set.
    SetCorners(material, {});
}

}  // namespace race
