/*
 * Turns network records into bytes and back. A type byte goes ahead of each record's own fields;
 * the reader uses it to pick the class, which then reads the rest itself.
 */
#include "multiplayer/match/network_data.h"

#include "engine/core/log.h"
#include "multiplayer/match/achievements.h"
#include "multiplayer/match/command_blueprints.h"

namespace multiplayer {
namespace {

// Makes one record of each listed class and keeps the one whose `DataType` matches, or returns
// null if none does. Type numbers must be unique, since a later match replaces an earlier one.
template <class... Records>
Shared<INetworkData> MakeRecord(std::uint8_t type) {
    Shared<INetworkData> made;
    const auto makeIf = [&](const auto& record) {
        if (record->DataType() == type) made = record;
    };
    (makeIf(New<Records>()), ...);
    return made;
}

}  // namespace

void NetworkDataSerialization::WriteData(NetDataWriter& writer, const INetworkData& record) {
    writer.Put(record.DataType());
    record.Serialize(writer);
}

Shared<INetworkData> NetworkDataSerialization::ReadData(NetDataReader& reader) {
    const auto type = reader.Get<std::uint8_t>();
    // A record class must be in this list to be readable, even if `WriteData` can already send it.
    const auto record = MakeRecord<NetworkDataExample, SendInputCommandBlueprint, UseNitroCommandBlueprint,
                                   UseAbilityCommandBlueprint, UseSkillCommandBlueprint, ReceiveAbilityCommandBlueprint,
                                   InteractCommandBlueprint, NetworkAchivementResult>(type);
    // Thrown before any field is read, as only the record's class knows its layout.
    if (!record) throw FormatError(fmt::format("Type {} is not registered!", type));
    record->Deserialize(reader);
    return record;
}

void NetworkDataExample::Serialize(NetDataWriter& writer) const {
    writer.PutAll(IntValue1, IntValue2, Vector3Value.x, Vector3Value.y, Vector3Value.z, QuaternionValue.x,
                  QuaternionValue.y, QuaternionValue.z, QuaternionValue.w);
}

// Must read the fields in the order `Serialize` puts them, since nothing in the stream names them.
void NetworkDataExample::Deserialize(NetDataReader& reader) {
    reader.ReadAll(IntValue1, IntValue2, Vector3Value.x, Vector3Value.y, Vector3Value.z, QuaternionValue.x,
                   QuaternionValue.y, QuaternionValue.z, QuaternionValue.w);
}

void NetworkCommandBlueprint::Command::DebugLog(std::string_view tick) const {
    if (!_description.empty()) Log::Info("[ExecuteCommand] tick - {} vehicle - {}", tick, _description);
}

}  // namespace multiplayer
