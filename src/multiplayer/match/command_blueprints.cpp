#include "multiplayer/match/command_blueprints.h"

#include "engine/core/log.h"
#include "multiplayer/match/client_network_manager.h"
#include "multiplayer/match/hazard_hits.h"
#include "multiplayer/match/herald.h"
#include "race/basics/ability.h"
#include "race/vehicle/driving/virtual_auto_drive.h"
#include "race/vehicle/nitro/nitro_attachment.h"

namespace multiplayer {
namespace {

using Command = NetworkCommandBlueprint::Command;

/// `action` gets the car with that id.
template <class F>
Shared<Command> CommandFor(int networkId, std::string_view name, F action) {
    const auto car = CarById(networkId);
    return New<Command>(fmt::format("{} {}", car->Name(), name), [car, action] { action(car); });
}

}  // namespace

Shared<Command> SendInputCommandBlueprint::CreateCommand() const {
    const auto autoDrive = CarById(NetworkId)->Find<VirtualAutoDrive>();
    return New<Command>("", [autoDrive, offset = _targetOffset] { autoDrive->SetTargetOffset(offset); });
}

Shared<Command> UseNitroCommandBlueprint::CreateCommand() const {
    return CommandFor(NetworkId, "Use Nitro", [](const auto& car) {
        const auto& heralds = ClientNetworkManager::Instance()->Heralds();
        const auto herald = heralds.Find([&](const auto& each) { return each->Vehicle() == car; });
        herald->NitroAttachment()->AttachInstance(car);
    });
}

Shared<Command> UseAbilityCommandBlueprint::CreateCommand() const {
    return CommandFor(NetworkId, "Use Ability", [](const auto& car) { car->OnUseAbility.Raise(); });
}

Shared<Command> UseSkillCommandBlueprint::CreateCommand() const {
    return CommandFor(NetworkId, "Use Skill", [](const auto& car) { car->OnUseSkill.Raise(); });
}

Shared<Command> ReceiveAbilityCommandBlueprint::CreateCommand() const {
    const auto ability = New<Ability>(static_cast<Ability::Identity>(_abilityId), _level);
    return CommandFor(NetworkId, "Receive Ability",
                      [ability](const auto& car) { car->OnReceiveSpecificallyBox.Raise(ability); });
}

Shared<Command> InteractCommandBlueprint::CreateCommand() const {
    const auto type = static_cast<MultiplayerInteractType>(_itemType);
    const auto text = fmt::format("player {} Interact {} to player {}", _attackerNewtworkId, EnumName(type), NetworkId);
    return New<Command>(text, [type, attackerId = int{_attackerNewtworkId}, targetId = int{NetworkId}] {
        const auto attacker = CarById(attackerId), target = CarById(targetId);
        if (!attacker) return Log::Warning("Can't find fire vehicle by Id {}", attackerId);
        if (const auto hazard = HazardHits::FindNearest(attacker, type, target)) {
            HazardHits::Perform(hazard, target, true);
        } else {
            Log::Warning("Can't find interactable {} by player {} on retry.", EnumName(type), attackerId);
        }
    });
}

}  // namespace multiplayer
