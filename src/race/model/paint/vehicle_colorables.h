#pragma once

#include <map>

#include "race/model/paint/surface_renderers.h"

namespace race {

enum class VehicleSurfaceType { Body, Rim, Glass, JetEngine };

/// Shows the surfaces of one kind on a garage car.
class BaseVehicleColorable : public Component {
public:
    DESCRIBED(BaseVehicleColorable);

    virtual VehicleSurfaceType SurfaceType() const = 0;
    bool CanApplyColor(int surfaceId) const { return surfaceSetup && surfaceSetup->IsCarSurfaceExist(surfaceId); }
    /// Only the body can fade; the others are done within the call.
    virtual Task<> ApplyColor(int surfaceId, bool useTransition) = 0;

protected:
    Weak<CarSurfaceSetup> surfaceSetup;
};

class BodyColorable : public BaseVehicleColorable {
public:
    DESCRIBED(BodyColorable);

    VehicleSurfaceType SurfaceType() const override { return VehicleSurfaceType::Body; }
    /// Cancels a fade that is still running.
    Task<> ApplyColor(int surfaceId, bool useTransition) override;

private:
    void WhenDisabled() override { changeColorToken.Cancel(); }

    float transitionSpeed = 0.9f;  ///< Share of a fade a second.
    CancellationSource changeColorToken;
};

class RimColorable : public BaseVehicleColorable {
public:
    DESCRIBED(RimColorable);

    VehicleSurfaceType SurfaceType() const override { return VehicleSurfaceType::Rim; }
    Task<> ApplyColor(int surfaceId, bool useTransition) override;
};

class GlassColorable : public BaseVehicleColorable {
public:
    DESCRIBED(GlassColorable);

    VehicleSurfaceType SurfaceType() const override { return VehicleSurfaceType::Glass; }
    Task<> ApplyColor(int surfaceId, bool useTransition) override;
};

/// Passes a surface on to the colourable of its kind.
class VehicleColorManager : public Component {
public:
    DESCRIBED(VehicleColorManager);

    /// Does nothing when the model has no such colourable, or that has no such surface.
    Task<> ApplyColorToSurface(VehicleSurfaceType surfaceType, int surfaceId, bool useTransition);
    /// Gathers the colourables on and below this object. Of two of a kind, the later holds.
    void OnValidate();

private:
    std::map<VehicleSurfaceType, Weak<BaseVehicleColorable>> _colorables;
};

}  // namespace race
