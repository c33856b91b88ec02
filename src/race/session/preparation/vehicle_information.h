#pragma once

#include <string>
#include <vector>

#include "data/records/enums/car_enums.h"
#include "engine/core/asset.h"
#include "engine/core/dictionary.h"
#include "engine/core/string.h"
#include "engine/math/vector.h"
#include "engine/tasks/task.h"
#include "race/basics/ability.h"

namespace data {
struct NetVehicleInfo;
}

namespace race {

/// All that it takes to build one race car. Speeds are in m/s unless they say otherwise.
struct VehicleInformation {
    VehicleInformation() = default;
    /// A peer's car. Whatever no real car could have is brought into range, or left out.
    explicit VehicleInformation(const NetVehicleInfo& peer);

    /// It shares this record's lists, and has no `Category`.
    Shared<VehicleInformation> Clone(std::string name) const;
    /// A new, inactive car from the template. Absent, with an error, when its model cannot be built.
    Task<Weak<BaseCarController>> Build(Weak<BaseCarController> prefab) const;

    std::string Name;
    CarType Category = CarType::Other;
    float MaxSpeed = 0;
    float MaxAcceleration = 0;
    float Durability = 0;
    float NitroDuration = 0;
    float NitroMaxSpeedScale = 0;  ///< In percent, as is the next.
    float NitroMaxAccelScale = 0;
    float MaxSpeedOnNitro = 0;  ///< In km/h.
    float AccelerationOnNitro = 0;
    std::vector<Vector2> AdaptiveAccelerationPresets;  ///< From km/h to acceleration.
    float BaseSpeed = 0;                               ///< Without accessories.
    float DamageScale = 0;

    std::string BaseModel;
    List<String> Accessories;
    int BodySurfaceId = 0;
    int RimSurfaceId = 0;
    int GlassSurfaceId = 0;
    int DecalId = 0;
    int TransformerId = 0;  ///< The wheels' stance; 0 for the usual one.

    List<Shared<Ability>> Abilities;
    /// What accessories change about each item: negative is an advantage.
    Dictionary<Ability::Identity, float> SpecialStats = Dictionary<Ability::Identity, float>::New();
    CarType Skill = CarType::Other;
    int CombatSkillLevel = 0;
};

/// Carries the cars from the preparation scene to the race. The player's is first, but for an online race, which has
/// the lobby's order.
class RaceInformation : public Asset {
public:
    DESCRIBED(RaceInformation);

    List<Shared<VehicleInformation>> VehicleInfos;
};

}  // namespace race
