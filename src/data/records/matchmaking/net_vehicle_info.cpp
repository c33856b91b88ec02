/*
 * Writes and reads a vehicle's statistics, looks and abilities as one fixed sequence. A field
 * added to or moved in Serialize needs the same place and width in Deserialize, or everything
 * after it is misread.
 */
#include "data/records/matchmaking/net_vehicle_info.h"

#include "data/packets/net_data_extensions.h"

namespace data {

void NetVehicleInfo::Serialize(NetDataWriter& writer) const {
    // The cast fixes Category at 16 bits in the packet, whatever the enum's own size.
    writer.PutAll(Name, VehicleName, Tier, static_cast<std::int16_t>(Category));
    writer.PutAll(MaxSpeed, MaxAcceleration, Durability, NitroDuration);
    writer.PutAll(NitroMaxSpeedScale, NitroMaxAccelScale, MaxSpeedOnNitro, AccelerationOnNitro);
    NetDataExtensions::PutArray(writer, AdaptiveAccelerationPresets);
    writer.PutAll(BaseSpeed, DamageScale, BaseModel, Accessories);
    writer.PutAll(BodySurfaceId, RimSurfaceId, GlassSurfaceId, DecalId, TransformerId);
    NetDataExtensions::PutArray(writer, Abilities);
    writer.PutAll(static_cast<std::int16_t>(Skill), CombatSkillLevel);
}

void NetVehicleInfo::Deserialize(NetDataReader& reader) {
    reader.ReadAll(Name, VehicleName, Tier);
    // Taken out of the run of reads because it arrives as 16 bits and has to be cast back.
    Category = static_cast<CarType>(reader.Get<std::int16_t>());
    reader.ReadAll(MaxSpeed, MaxAcceleration, Durability, NitroDuration);
    reader.ReadAll(NitroMaxSpeedScale, NitroMaxAccelScale, MaxSpeedOnNitro, AccelerationOnNitro);
    // The array is replaced as a whole, so earlier presets do not remain.
    AdaptiveAccelerationPresets = NetDataExtensions::GetArray<NetVector2Float>(reader);
    reader.ReadAll(BaseSpeed, DamageScale, BaseModel, Accessories);
    reader.ReadAll(BodySurfaceId, RimSurfaceId, GlassSurfaceId, DecalId, TransformerId);
    Abilities = NetDataExtensions::GetArray<Shared<NetAbility>>(reader);
    // Skill is a CarType as well and travels in the same way as Category.
    Skill = static_cast<CarType>(reader.Get<std::int16_t>());
    reader.Read(CombatSkillLevel);
}

}  // namespace data
