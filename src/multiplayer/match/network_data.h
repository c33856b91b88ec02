#pragma once

#include "common/flow/commands.h"
#include "engine/math/vector.h"
#include "engine/netplay/net_value.h"
#include "multiplayer/layer.h"
#include "race/basics/network_data.h"

namespace multiplayer {

namespace NetworkDataSerialization {

void WriteData(NetDataWriter& writer, const INetworkData& record);
/// Throws `FormatError` for an id that stands for no record.
Shared<INetworkData> ReadData(NetDataReader& reader);

/// The same for one kind of record. Throws `FormatError` for another.
template <class T>
Shared<T> ReadTData(NetDataReader& reader) {
    const auto record = ReadData(reader).template As<T>();
    if (!record) throw FormatError("The packet holds a record of another kind");
    return record;
}

}  // namespace NetworkDataSerialization

/// Shows the layout of a record by example.
struct NetworkDataExample : INetworkData {
    std::uint8_t DataType() const override { return 0; }
    void Serialize(NetDataWriter& writer) const override;
    void Deserialize(NetDataReader& reader) override;

    std::int32_t IntValue1 = 0;
    std::int32_t IntValue2 = 0;
    Vector3 Vector3Value{};
    Quaternion QuaternionValue{};
};

/// An action of a car as the match server keeps it, so that a client that was away can perform it at its tick.
class NetworkCommandBlueprint : public INetworkData {
public:
    /// What the action does here, and how the log tells of it.
    class Command : public ICommand {
    public:
        Command(std::string description, Action<> action)
            : _description(std::move(description)), _action(std::move(action)) {}

        void Execute() override { _action(); }
        [[noreturn]] void Undo() override { throw InvalidOperationError("What happened in a race cannot be undone"); }
        void DebugLog(std::string_view tick) const;

    private:
        std::string _description;
        Action<> _action;
    };

    /// Throws `RangeError` when there is no such car.
    virtual Shared<Command> CreateCommand() const = 0;
    void Serialize(NetDataWriter& writer) const override { writer.Put(NetworkId); }
    void Deserialize(NetDataReader& reader) override { reader.Read(NetworkId); }

    std::int8_t NetworkId = 0;  ///< The car's.

protected:
    explicit NetworkCommandBlueprint(int networkId) : NetworkId(static_cast<std::int8_t>(networkId)) {}
};

// Synchronised dictionaries carry the blueprints of each tick.

inline void PutNetValue(NetDataWriter& writer, const Shared<NetworkCommandBlueprint>& blueprint) {
    NetworkDataSerialization::WriteData(writer, *blueprint);
}
inline void ReadNetValue(NetDataReader& reader, Shared<NetworkCommandBlueprint>& blueprint) {
    blueprint = NetworkDataSerialization::ReadTData<NetworkCommandBlueprint>(reader);
}

}  // namespace multiplayer
