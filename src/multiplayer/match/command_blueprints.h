#pragma once

#include "multiplayer/match/network_data.h"
#include "race/basics/car_enums.h"

namespace multiplayer {

/// A lane that the car steered to.
struct SendInputCommandBlueprint : NetworkCommandBlueprint {
    explicit SendInputCommandBlueprint(int networkId = 0, float targetOffset = 0)
        : NetworkCommandBlueprint(networkId), _targetOffset(targetOffset) {}

    std::uint8_t DataType() const override { return 1; }
    Shared<Command> CreateCommand() const override;
    void Serialize(NetDataWriter& writer) const override { writer.PutAll(NetworkId, _targetOffset); }
    void Deserialize(NetDataReader& reader) override { reader.ReadAll(NetworkId, _targetOffset); }

    float _targetOffset;
};

struct UseNitroCommandBlueprint : NetworkCommandBlueprint {
    explicit UseNitroCommandBlueprint(int networkId = 0) : NetworkCommandBlueprint(networkId) {}

    std::uint8_t DataType() const override { return 2; }
    Shared<Command> CreateCommand() const override;
};

struct UseAbilityCommandBlueprint : NetworkCommandBlueprint {
    explicit UseAbilityCommandBlueprint(int networkId = 0) : NetworkCommandBlueprint(networkId) {}

    std::uint8_t DataType() const override { return 3; }
    Shared<Command> CreateCommand() const override;
};

struct UseSkillCommandBlueprint : NetworkCommandBlueprint {
    explicit UseSkillCommandBlueprint(int networkId = 0) : NetworkCommandBlueprint(networkId) {}

    std::uint8_t DataType() const override { return 4; }
    Shared<Command> CreateCommand() const override;
};

/// An item out of a box.
struct ReceiveAbilityCommandBlueprint : NetworkCommandBlueprint {
    explicit ReceiveAbilityCommandBlueprint(int networkId = 0, int abilityId = 0, int level = 0)
        : NetworkCommandBlueprint(networkId),
          _abilityId(static_cast<std::uint8_t>(abilityId)),
          _level(static_cast<std::uint8_t>(level)) {}

    std::uint8_t DataType() const override { return 5; }
    Shared<Command> CreateCommand() const override;
    void Serialize(NetDataWriter& writer) const override { writer.PutAll(NetworkId, _abilityId, _level); }
    void Deserialize(NetDataReader& reader) override { reader.ReadAll(NetworkId, _abilityId, _level); }

    std::uint8_t _abilityId;
    std::uint8_t _level;
};

/// A hit by another car's hazard.
struct InteractCommandBlueprint : NetworkCommandBlueprint {
    explicit InteractCommandBlueprint(int networkId = 0, int attacker = 0, MultiplayerInteractType type = {})
        : NetworkCommandBlueprint(networkId),
          _attackerNewtworkId(static_cast<std::int8_t>(attacker)),
          _itemType(static_cast<std::uint8_t>(type)) {}

    std::uint8_t DataType() const override { return 6; }
    Shared<Command> CreateCommand() const override;
    void Serialize(NetDataWriter& writer) const override { writer.PutAll(NetworkId, _attackerNewtworkId, _itemType); }
    void Deserialize(NetDataReader& reader) override { reader.ReadAll(NetworkId, _attackerNewtworkId, _itemType); }

    std::int8_t _attackerNewtworkId;
    std::uint8_t _itemType;
};

}  // namespace multiplayer
