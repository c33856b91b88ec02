#pragma once

#include "data/records/enums/ability_identity.h"
#include "data/records/enums/car_enums.h"
#include "data/records/matchmaking/net_vectors.h"
#include "data/records/record.h"

namespace data {

/// The numbers of `CarType`, for peers that know nothing of the game.
enum class NetCarType : std::int32_t {
    All = -1,
    Other = 0,
    Sport = 1000,
    Pickup = 2000,
    HyperCar = 3000,
    Special = 4000
};

/// A combat ability of a participant's car.
struct NetAbility {
    using Identity = AbilityIdentity;
    enum class Type : std::uint8_t { Speed, Defense, ActiveAttack, PassiveAttack };

    /// Only the low byte of the id counts.
    static Shared<NetAbility> GetAbilityById(int abilityId) {
        return New<NetAbility>({.Id = static_cast<Identity>(abilityId)});
    }

    Shared<NetAbility> Clone() const { return New<NetAbility>(*this); }
    void Serialize(NetDataWriter& writer) const { writer.PutAll(Id, Level); }
    void Deserialize(NetDataReader& reader) { reader.ReadAll(Id, Level); }

    Identity Id{};
    std::uint8_t Level{};  ///< From 0.
};

/// The stats, looks and abilities of a participant's car. Speeds are in m/s. Copies of a participant share it.
struct NetVehicleInfo {
    void Serialize(NetDataWriter& writer) const;
    void Deserialize(NetDataReader& reader);

    String Name{};  ///< The driver's.
    String VehicleName{};
    std::uint8_t Tier{};
    CarType Category{};
    float MaxSpeed{};  ///< With accessories and payload, as is `MaxAcceleration`.
    float MaxAcceleration{};
    float Durability{};
    float NitroDuration{};
    float NitroMaxSpeedScale{};
    float NitroMaxAccelScale{};
    float MaxSpeedOnNitro{};
    float AccelerationOnNitro{};
    List<NetVector2Float> AdaptiveAccelerationPresets{};  ///< From km/h to acceleration.
    float BaseSpeed{};                                    ///< Without accessories.
    float DamageScale{};
    String BaseModel{};
    List<String> Accessories{};  ///< Model keys, one slot for each type.
    int BodySurfaceId{};
    int RimSurfaceId{};
    int GlassSurfaceId{};
    int DecalId{};
    int TransformerId{};  ///< The wheel transform of an active accessory set, or 0.
    List<Shared<NetAbility>> Abilities{};
    CarType Skill{};  ///< The type whose skill the car uses.
    int CombatSkillLevel{};
};

}  // namespace data
