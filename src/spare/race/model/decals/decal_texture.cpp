#include "spare/race/model/decals/decal_texture.h"

#include "common/rendering/shared_shaders.h"
#include "engine/core/log.h"

namespace race {

void DecalTexture::Initialize() {
    decalTexture = RenderTexture::Create(decalTextureSize, decalTextureSize);
    _decalMaterialInstance = Instantiate(GlobalMaterial::Instance()->DecalPainterMaterial);
}

void DecalTexture::Paint() {
    SetMaterialProperty();
    const auto mesh = MeshDictionary::GetListMesh(ModelInstanceID)[drawIndex];
    decalTexture->Clear(Colors::Black);
    decalTexture->Draw(*mesh, *_decalMaterialInstance);
    Log::Info("Drawn mesh: {}", mesh->Name());
}

void DecalTexture::Dispose() {
    Destroy(decalTexture);
    Destroy(_decalMaterialInstance);
}

void DecalTexture::SetMaterialProperty() {
    DecalHelper::SetDecalLocalPositionMatrix(*_decalMaterialInstance, *DecalTransform, ModelInstanceID);
    DecalHelper::SetDecalTexture(*_decalMaterialInstance, *CarDecal);
    DecalHelper::SetDecalTexture(decalTexture, ModelInstanceID);
}

}  // namespace race
