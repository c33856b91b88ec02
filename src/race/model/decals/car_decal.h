#pragma once

#include "engine/content/asset_reference.h"
#include "engine/render/sprite.h"
#include "engine/scene/transform.h"
#include "engine/tasks/task.h"
#include "race/model/paint/car_surface.h"

namespace race {

/// Up to four pictures that the body's shader projects on to the paint.
struct CarDecal {
    DESCRIBED(CarDecal);

    /// Puts it on a race car's material once its template has loaded. The template counts as lying under
    /// `decalParent`, and the material's mesh in the space of `root`.
    Task<> Paint(Weak<Material> material, Weak<Transform> decalParent, Weak<Transform> root) const;

    int Id = 0;
    /// A template with a child for each picture. Their children A, B and D are its bottom left, bottom right and top
    /// left corners, and lie outside the car: a picture falls on the paint that faces it.
    AssetReference DecalAssetReference;
    Weak<Texture> MainTex0;
    Weak<Texture> MainTex1;
    Weak<Texture> MainTex2;
    Weak<Texture> MainTex3;
    Weak<Sprite> Icon;
    CustomizeItemType Type = CustomizeItemType::Legendary;
};

/// The decals that a car model can wear.
class CarDecalSO : public Asset {
public:
    DESCRIBED(CarDecalSO);

    const List<Shared<CarDecal>>& CarDecals() const { return _carDecals; }
    /// Absent when no decal has the id.
    Shared<CarDecal> FindDecal(int id) const;
    /// Places the decal's template under `parent`. An unknown id is an error, and gives nothing.
    Task<Weak<SceneObject>> SpawnDecal(int id, Weak<Transform> parent) const;

private:
    List<Shared<CarDecal>> _carDecals;
};

}  // namespace race
