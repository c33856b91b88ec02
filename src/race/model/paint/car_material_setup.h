#pragma once

#include "engine/scene/component.h"
#include "race/model/paint/surface_renderers.h"

namespace ui {
struct ShowLayerData;
}

namespace race {

/// Changes the paint, rims and glass of a garage car by writing into its shared materials.
class CarMaterialSetup : public Component {
public:
    DESCRIBED(CarMaterialSetup);

    bool IsCarSurfaceExist(int id) const { return carSurfaceSetup && carSurfaceSetup->IsCarSurfaceExist(id); }
    bool IsRimSurfaceExist(int id) const { return carRimMaterialSO && carRimMaterialSO->IsCarSurfaceExist(id); }
    bool IsGlassSurfaceExist(int id) const { return carGlassMaterialSO && carGlassMaterialSO->IsCarSurfaceExist(id); }

    // With the fall-backs of `GetCarSurface`; absent when the model has no surfaces of that kind.
    Shared<CarSurface> GetPaintSurface(int id) const;
    Shared<CarSurface> GetRimSurface(int id) const;
    Shared<CarSurface> GetGlassSurface(int id) const;

    /// Null when the model has no paints; the other two are then empty.
    List<Shared<CarSurface>> GetBodySurfaceList() const;
    List<Shared<CarSurface>> GetRimSurfaceList() const;
    List<Shared<CarSurface>> GetGlassSurfaceList() const;

    Weak<Material> GetBodyMaterial() const { return _bodyMaterial; }
    Weak<Material> GetRimMaterial() const { return _rimMaterial; }

    /// Fades to the paint. Any later change of paint cancels it.
    Task<> ChangeBodySurface(int surfaceId);
    void ChangeBodySurfaceImmediately(int surfaceId);
    void ChangeRimColor(int rimId);
    void ChangeGlassSurface(int glassId);
    /// Reaches every rim that was mounted with `GetRimMaterial`.
    void ApplyMaterialRim(int rimMatId);

    /// The place in the world from which new paint spreads.
    void SetCenter(float x, float y, float z);

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

    void ChangeShader();
    void ResetField(Shared<ui::ShowLayerData> closingLayer);

    Weak<Material> _bodyMaterial;
    Weak<CarSurfaceSetup> carSurfaceSetup;
    Weak<Material> _rimMaterial;
    Weak<CarSurfaceSetup> carRimMaterialSO;
    Weak<CarSurfaceSetup> carGlassMaterialSO;
    float _colorTransitionSpeed = 0.9f;  ///< Share of a fade a second.
    CancellationSource _changeColorToken;
};

}  // namespace race
