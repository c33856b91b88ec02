/*
 * Looks up decals by id and paints them on a car's material or spawns their templates. Painting
 * loads the template, brings its corners into the car's space, and sets corners and texture on the
 * material before warming it up.
 */
#include "race/model/decals/car_decal.h"

#include "common/loading/loading_helper.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/math/rotation.h"
#include "engine/render/material_warmer.h"
#include "race/model/decals/decal_helper.h"

namespace race {
namespace {

// The decal and the matrix are taken by value, because the coroutine goes on after its caller has
// returned.
Task<> PaintWhenLoaded(CarDecal decal, Weak<Material> material, Matrix4 templateToCar) {
    const auto corners = co_await LoadingHelper::LoadAssetReferenceAsync<SceneObject>(decal.DecalAssetReference);
    if (!corners) co_return Log::Error("The template of decal {} is missing", decal.Id);
    if (!material) co_return;  // The race ended meanwhile.

    DecalHelper::SetCorners(*material, DecalHelper::CornersOf(*corners->GetTransform(), templateToCar));
    DecalHelper::SetDecalTexture(*material, decal);
    WarmUp(*material);  // A rival may come into view only on the road.
}

}  // namespace

DESCRIBE(CarDecal, FIELD(Id), FIELD(DecalAssetReference), FIELD(MainTex0).Optional(), FIELD(MainTex1).Optional(),
         FIELD(MainTex2).Optional(), FIELD(MainTex3).Optional(), FIELD(Icon).Optional(), FIELD(Type));
DESCRIBE(CarDecalSO, FIELD(_carDecals));

Task<> CarDecal::Paint(Weak<Material> material, Weak<Transform> decalParent, Weak<Transform> root) const {
    if (!decalParent || !root) return {};
    // Read from right to left: from the decal parent to the world, then into the root's space. A
    // parent 1 above an unrotated, unscaled root gives a shift of 1 up, wherever the car stands.
    // It is computed before loading, so the car may move meanwhile.
    return PaintWhenLoaded(*this, material, root->WorldToLocal() * decalParent->LocalToWorld());
}

Shared<CarDecal> CarDecalSO::FindDecal(int id) const {
    // If an id occurs twice, the first entry is taken.
    for (const auto& decal : _carDecals) {
        if (decal->Id == id) return decal;
    }
    return nullptr;
}

Task<Weak<SceneObject>> CarDecalSO::SpawnDecal(int id, Weak<Transform> parent) const {
    if (const auto decal = FindDecal(id)) {
        return LoadingHelper::InitAssetReferenceAsync(decal->DecalAssetReference, parent, Vectors::Zero, NoRotation);
    }
    Log::Error("Decal not found {}", id);
    return {};
}

}  // namespace race
