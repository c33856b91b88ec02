#pragma once

#include <array>

#include "data/records/enums/car_enums.h"
#include "engine/render/material.h"
#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

/// The mount points of one wheel.
struct WheelMesh {
    DESCRIBED(WheelMesh);

    Weak<Transform> Rim;
    Weak<Transform> Tire;
    Weak<Transform> Brake;
};

/// The points of a menu car under which its parts hang. Any of them may be absent.
class CarBodyData : public Component {
public:
    DESCRIBED(CarBodyData);

    Weak<Transform> bumperF, bumperR, engine, fenders, hood, main, skirts, spoiler, boot;
    WheelMesh wheelMeshBL, wheelMeshBR, wheelMeshFL, wheelMeshFR;
    Weak<Transform> wheelBL, wheelBR, wheelFL, wheelFR;  ///< What a stance moves.
    Weak<Transform> headLight;
};

/// Hangs parts on a menu car. A part replaces whatever its point held; an absent part changes nothing. With
/// `instantiate` a copy is mounted, otherwise the object itself.
class CarBodySetup : public Component {
public:
    DESCRIBED(CarBodySetup);

    using Part = Weak<SceneObject>;

    Weak<Transform> Hood() const { return carBodyData->hood; }
    Weak<Transform> Spoiler() const { return carBodyData->spoiler; }
    Weak<Transform> Boot() const { return carBodyData->boot; }
    Weak<Transform> HeadLight() const { return carBodyData->headLight; }
    /// The car's own transform for rims, which have four points.
    Weak<Transform> GetParent(AccessoryType type) const;

    void SetupBumperF(Part part, bool instantiate) { Mount(part, carBodyData->bumperF, instantiate); }
    void SetupBumperR(Part part, bool instantiate) { Mount(part, carBodyData->bumperR, instantiate); }
    void SetEngine(Part part, bool instantiate) { Mount(part, carBodyData->engine, instantiate); }
    void SetFender(Part part, bool instantiate) { Mount(part, carBodyData->fenders, instantiate); }
    void SetHood(Part part, bool instantiate) { Mount(part, carBodyData->hood, instantiate); }
    void SetSkirts(Part part, bool instantiate) { Mount(part, carBodyData->skirts, instantiate); }
    void SetSpoiler(Part part, bool instantiate) { Mount(part, carBodyData->spoiler, instantiate); }
    /// Mounts copies.
    void SetupBumper(Part bumperF, Part bumperR);

    // One rim, which also gets the material: back left, back right, front left, front right.
    void SetupWheel1(Part rim, Weak<Material> material, bool instantiate);
    void SetupWheel2(Part rim, Weak<Material> material, bool instantiate);
    void SetupWheel3(Part rim, Weak<Material> material, bool instantiate);
    void SetupWheel4(Part rim, Weak<Material> material, bool instantiate);

    // The same part on all four wheels.
    void SetupRim(Part part, bool instantiate) { MountOnEachWheel(part, &WheelMesh::Rim, instantiate); }
    void SetupTire(Part part, bool instantiate) { MountOnEachWheel(part, &WheelMesh::Tire, instantiate); }
    void SetupBrake(Part part, bool instantiate) { MountOnEachWheel(part, &WheelMesh::Brake, instantiate); }
    /// Mounts copies.
    void SetupWheels(Part rim, Part tire, Part brake);

    /// Puts the material wherever the rim has one of the same name.
    static void UpdateRimMaterial(Part rim, Weak<Material> material);

private:
    /// Gives what was mounted.
    static Part Mount(Part part, Weak<Transform> slot, bool instantiate);
    void MountOnEachWheel(Part part, Weak<Transform> WheelMesh::* point, bool instantiate);

    Weak<CarBodyData> carBodyData;
};

}  // namespace race
