/*
 * Hangs parts under the mount points of a menu car, one part to a point. The setters pick a point
 * and hand it to Mount, which takes the part or a copy, clears the point and resets the pose. The
 * wheel methods either do this for one rim, which then gets its material, or repeat it for all
 * four wheels. CarBodyData holds the points, and Mount does nothing for an absent one.
 */
#include "race/model/kit/car_body_setup.h"

#include "engine/core/describe.h"
#include "engine/math/rotation.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/instantiate.h"

namespace race {

DESCRIBE(WheelMesh, FIELD(Rim).Optional(), FIELD(Tire).Optional(), FIELD(Brake).Optional());
DESCRIBE(CarBodyData, FIELD(bumperF).Optional(), FIELD(bumperR).Optional(), FIELD(engine).Optional(),
         FIELD(fenders).Optional(), FIELD(hood).Optional(), FIELD(main).Optional(), FIELD(skirts).Optional(),
         FIELD(spoiler).Optional(), FIELD(boot).Optional(), FIELD(wheelMeshBL), FIELD(wheelMeshBR), FIELD(wheelMeshFL),
         FIELD(wheelMeshFR), FIELD(wheelBL).Optional(), FIELD(wheelBR).Optional(), FIELD(wheelFL).Optional(),
         FIELD(wheelFR).Optional(), FIELD(headLight).Optional());
DESCRIBE(CarBodySetup, FIELD(carBodyData));

Weak<Transform> CarBodySetup::GetParent(AccessoryType type) const {
    switch (type) {
        case AccessoryType::FrontBumper: return carBodyData->bumperF;
        case AccessoryType::RearBumper: return carBodyData->bumperR;
        case AccessoryType::Fender: return carBodyData->fenders;
        case AccessoryType::Spoiler: return carBodyData->spoiler;
        case AccessoryType::Engine: return carBodyData->engine;
        case AccessoryType::Hood: return carBodyData->hood;
        case AccessoryType::Skirt: return carBodyData->skirts;
        default: return GetTransform();
    }
}

void CarBodySetup::SetupBumper(Part bumperF, Part bumperR) {
    SetupBumperF(bumperF, true);
    SetupBumperR(bumperR, true);
}

void CarBodySetup::SetupWheel1(Part rim, Weak<Material> material, bool instantiate) {
    // The material goes to what was mounted, so with `instantiate` the source rim keeps its own.
    // Mount gives null when the rim or the point is absent, and UpdateRimMaterial then does
    // nothing.
    UpdateRimMaterial(Mount(rim, carBodyData->wheelMeshBL.Rim, instantiate), material);
}

void CarBodySetup::SetupWheel2(Part rim, Weak<Material> material, bool instantiate) {
    UpdateRimMaterial(Mount(rim, carBodyData->wheelMeshBR.Rim, instantiate), material);
}

void CarBodySetup::SetupWheel3(Part rim, Weak<Material> material, bool instantiate) {
    UpdateRimMaterial(Mount(rim, carBodyData->wheelMeshFL.Rim, instantiate), material);
}

void CarBodySetup::SetupWheel4(Part rim, Weak<Material> material, bool instantiate) {
    UpdateRimMaterial(Mount(rim, carBodyData->wheelMeshFR.Rim, instantiate), material);
}

void CarBodySetup::SetupWheels(Part rim, Part tire, Part brake) {
    SetupRim(rim, true);
    SetupTire(tire, true);
    SetupBrake(brake, true);
}

void CarBodySetup::UpdateRimMaterial(Part rim, Weak<Material> material) {
    if (!rim || !material) return;
    for (const auto& renderer : rim->FindAllInChildren<MeshRenderer>()) {
        const auto own = renderer->SharedMaterial();
        // Comparing names rather than identities lets a different material object take the place
        // of its namesake, while renderers with other materials keep theirs.
        if (own && own->Name() == material->Name()) renderer->SetSharedMaterial(material);
    }
}

CarBodySetup::Part CarBodySetup::Mount(Part part, Weak<Transform> slot, bool instantiate) {
    if (!part || !slot) return nullptr;

    const Part mounted = instantiate ? Instantiate(part, slot) : part;
    // Needed for a part that is mounted itself, as a copy was already made under the point.
    mounted->SetParent(slot, Keep::LocalPose);
    for (const auto& child : slot->GetObject()->Children()) {
        // The mounted part is spared, so mounting the one that already hangs here doesn't destroy
        // it. The others go at once, not later.
        if (child != mounted) DestroyNow(child);
    }
    // Only position and rotation are reset, so the part keeps its own scale.
    mounted->GetTransform()->SetLocalPosition(Vectors::Zero);
    mounted->GetTransform()->SetLocalRotation(NoRotation);
    mounted->SetActive(true);
    return mounted;
}

void CarBodySetup::MountOnEachWheel(Part part, Weak<Transform> WheelMesh::* point, bool instantiate) {
    const CarBodyData& body = *carBodyData;
    for (const WheelMesh& wheel : {body.wheelMeshBL, body.wheelMeshBR, body.wheelMeshFL, body.wheelMeshFR}) {
        // With `instantiate`, one part gives a copy for each wheel that has the point. A wheel
        // without it is passed over.
        Mount(part, wheel.*point, instantiate);
    }
}

}  // namespace race
