#pragma once

#include "data/records/race/achievement.h"
#include "multiplayer/match/network_data.h"

namespace multiplayer {

/// Achievements travel as a byte, and not as their id.
namespace StringByteConverter {

/// Both throw `RangeError` for what stands for no achievement.
std::uint8_t ConvertToByteInMap(std::string_view id);
std::string_view ConvertToStringInMap(std::uint8_t code);

}  // namespace StringByteConverter

/// How much of an achievement a car has gathered.
struct NetworkAchivementResult : INetworkData {
    explicit NetworkAchivementResult(std::uint8_t code = 0, float units = 0) : _id(code), _units(units) {}

    std::string_view Id() const { return StringByteConverter::ConvertToStringInMap(_id); }
    Shared<AchivementResult> Convert() const { return New<AchivementResult>({.Id = Id(), .Units = _units}); }

    std::uint8_t DataType() const override { return 7; }
    void Serialize(NetDataWriter& writer) const override { writer.PutAll(_id, _units); }
    void Deserialize(NetDataReader& reader) override { reader.ReadAll(_id, _units); }

    std::uint8_t _id;
    float _units;
};

inline void PutNetValue(NetDataWriter& writer, const Shared<NetworkAchivementResult>& result) {
    NetworkDataSerialization::WriteData(writer, *result);
}
inline void ReadNetValue(NetDataReader& reader, Shared<NetworkAchivementResult>& result) {
    result = NetworkDataSerialization::ReadTData<NetworkAchivementResult>(reader);
}

}  // namespace multiplayer
