#pragma once

#include <array>
#include <vector>

#include "engine/core/list.h"
#include "engine/core/string.h"
#include "engine/scene/transform.h"
#include "engine/tasks/task.h"
#include "race/model/kit/car_transformer.h"

namespace race {

/// The points of a race model at which parts are mounted. A bone that the model lacks is absent.
class CarSkeleton {
public:
    // clang-format off
    enum class Component {
        BumperF, BumperR, Engine, Fenders, Hood, Boot, BumperChassisF, BumperChassisR, Chassis, Door, Exhausts,
        FendersChassisF, FendersChassisR, Glass, HeadLightL, Interior, Mirror, Roof, SteeringWheel, TailLightL, Skirts,
        Spoiler,
        WheelMeshBLTire, WheelMeshBLBrake, WheelMeshBLRim, WheelMeshBRTire, WheelMeshBRBrake, WheelMeshBRRim,
        WheelMeshFLTire, WheelMeshFLBrake, WheelMeshFLRim, WheelMeshFRTire, WheelMeshFRBrake, WheelMeshFRRim,
        RootWheelBL, RootWheelBR, RootWheelFL, RootWheelFR,
    };
    // clang-format on

    static std::string NameOf(Component component);

    /// Finds each bone by the start of its object's name.
    void FindReference(Weak<SceneObject> root);
    Weak<Transform> operator[](Component component) const { return FlatBones.at(static_cast<std::size_t>(component)); }

    std::vector<Weak<Transform>> FlatBones;  ///< One for each `Component`, in that order.
};

/// Mounts parts on a race model.
class CarModelController : public Component {
public:
    DESCRIBED(CarModelController);

    using Bone = CarSkeleton::Component;

    /// Loads the parts, all at once, and mounts them. The key at index i is for the `AccessoryType` i * 1000; an index
    /// that is none fails the task. A part that cannot be loaded leaves its bone empty.
    Task<> MountAccessories(List<String> accessories);

    /// Makes the part, or a copy of it, all that the bone holds.
    void Replace(Bone component, Weak<SceneObject> replacement, bool isInstantiate);

    void SetLocalPosition(Bone component, Vector3 position) { Skeleton()[component]->SetLocalPosition(position); }
    void SetLocalScale(Bone component, Vector3 scale) { Skeleton()[component]->SetLocalScale(scale); }

    /// Looked up on first use, which comes before any part is mounted.
    const CarSkeleton& Skeleton();

private:
    Task<> SetupCarAccessory(std::string accessory, int i);

    CarSkeleton _skeleton;
};

/// The wheel stances of a race model.
class VehicleTransformer : public Component {
public:
    DESCRIBED(VehicleTransformer);

    /// Moves and scales the wheels, but does not turn them. An unknown id changes nothing.
    void Transform(int id);

private:
    std::vector<CarWheelsTransformData> carWheelsTransformData;
    Weak<CarModelController> _skeleton;
};

}  // namespace race
