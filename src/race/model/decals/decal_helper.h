#pragma once

#include "race/model/decals/car_decal.h"
#include "race/model/meshes/mesh_registries.h"

namespace race {

/// Where a decal's four pictures lie: each has one column of every matrix.
struct DecalPos {
    Matrix4 A{0}, B{0}, D{0};
    Matrix4 AB{0}, AD{0};  ///< The edges from A, which baking uses in place of B and D.
};

/// Writes decals into materials and property blocks. A `decal` transform is the decal's placed template.
namespace DecalHelper {

/// A, B and D, taken from the world by `matrix`.
DecalPos CornersOf(const Transform& decal, const Matrix4& matrix);
/// A, B and D in `space`.
DecalPos GetLocalPositionsMatrix_Old(const Transform& decal, const Transform& space);
/// A, AB and AD in `space`.
DecalPos GetLocalPositionsMatrix(const Transform& decal, const Transform& space);

void SetCorners(PropertyBlock& target, const DecalPos& corners);
void SetDecalLocalPositionMatrix(Material& material, const Transform& decal, const Transform& root);
void SetPropertyBlockPositionMatrix(Renderer& renderer, const Transform& decal, const Transform& root);
/// For baking, in the space of the last renderer that the model registered.
void SetDecalLocalPositionMatrix(Material& material, const Transform& decal, ModelId modelInstanceID);

/// A picture that the decal lacks stays as it was.
void SetDecalTexture(PropertyBlock& target, const CarDecal& decal);
void SetTexturePropertyBlock(Renderer& renderer, const CarDecal& decal);
/// Gives a baked decal to the model's registered renderers.
void SetDecalTexture(Weak<Texture> texture, ModelId modelInstanceID);

void EmptyDecal(Material& material);

}  // namespace DecalHelper

}  // namespace race
