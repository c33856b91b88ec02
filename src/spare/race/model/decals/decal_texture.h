#pragma once

#include "engine/render/render_texture.h"
#include "race/model/decals/decal_helper.h"

namespace race {

/// Bakes a decal into a picture in the texture space of one of a model's meshes.
class DecalTexture {
public:
    DecalTexture(Shared<race::CarDecal> carDecal, Weak<Transform> decalTransform)
        : CarDecal(std::move(carDecal)), DecalTransform(decalTransform) {}

    void Initialize();
    void Paint();
    /// Destroys what `Initialize` made.
    void Dispose();

    Weak<RenderTexture> decalTexture;
    int decalTextureSize = 512;
    int drawIndex = 0;  ///< Into the model's list in `MeshDictionary`.
    Shared<race::CarDecal> CarDecal;
    Weak<Transform> DecalTransform;
    ModelId ModelInstanceID;

private:
    void SetMaterialProperty();

    Weak<Material> _decalMaterialInstance;
};

}  // namespace race
