#pragma once

#include "engine/core/dictionary.h"
#include "race/model/decals/car_decal.h"
#include "race/model/paint/surface_renderers.h"

namespace race {

/// Shows a decal on a menu car. It writes into each renderer's own copy of its material.
class VehiclePainter : public Component {
public:
    DESCRIBED(VehiclePainter);

    /// An unknown id leaves the car as it is. Of calls that overlap, the last one holds.
    Task<> PaintDecal(int decalId);
    void ClearDecal();
    void UpdateRenderers() { _renderers = SurfaceRenderers::Paintable(*this); }
    /// Writes the current decal again.
    void PassDataToShader();

    const List<Shared<CarDecal>>& GetCarDecals() const { return _carDecalSo->CarDecals(); }
    /// Also makes it the current decal. Absent when no decal has the id.
    Shared<CarDecal> GetCarDecal(int decalID) { return _decal = _carDecalSo->FindDecal(decalID); }

private:
    /// Places the decal's template the first time that it is asked for.
    Task<Weak<Transform>> GetDecalTransform(int decalID);

    Weak<CarDecalSO> _carDecalSo;
    Weak<Transform> _decalContainer;
    int _latestRequest = 0;
    Weak<Transform> _decalTransform;
    SurfaceRenderers _renderers;
    Shared<CarDecal> _decal;
    Dictionary<int, Weak<Transform>> _decalDict;
};

}  // namespace race
