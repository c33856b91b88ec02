#pragma once

#include "common/time/pace.h"
#include "engine/netplay/remote_call.h"
#include "engine/netplay/synced.h"
#include "multiplayer/match/achievements.h"
#include "multiplayer/match/payloads.h"
#include "multiplayer/match/referee.h"
#include "race/vehicle/base_car_controller.h"

namespace race {
class LaneControlAttachment;
class NitroAttachment;
class PhysicMachine;
class Rev;
class UtilityCarAI;
class VirtualAutoDrive;
}  // namespace race

namespace multiplayer {

/// The relay of one car in an online race. It exists on the match server and on every client, and binds itself to the
/// client's car with its network id. The client that owns it drives the car: that of the player, or for a bot and an
/// absent player the one that drives the bots. The others steer their copies by what the owner sends.
///
/// The server simulates no car, so it believes an owner about its own, within what the `Referee` finds possible.
class Herald : public NetworkBehaviour, public ICore {
public:
    DESCRIBED(Herald);

    /// How long the server keeps the actions of a tick, for clients that catch up.
    static constexpr int LoggedTicks = 4000;

    SyncedVariable<std::int8_t> NetworkId{this, -1, &Herald::Link};
    SyncedVariable<std::optional<InputPayload>> _lastReceivedInput{this, {}, Changes::Constant};
    SyncedVariable<std::optional<StatePayload>> _lastReceivedState{this, {}, Changes::Constant};
    SyncedVariable<bool> _isRevving{this, false, &Herald::HookRevving};
    SyncedVariable<bool> IsBot{this, false, &Herald::HookBot};
    SyncedVariable<float> _startNetTime{this, 0};  ///< When the owner's car began to race; 0 before.
    SyncedVariable<float> _finishNetRaceTime{this, 0, &Herald::HookFinish};
    SyncedDictionary<Tick, List<Shared<NetworkCommandBlueprint>>> _recordCommandsSync{this};
    SyncedDictionary<std::uint8_t, Shared<NetworkAchivementResult>> _achivementsSync{this};

    ServerCall<bool> CmdSendRevToServer{this, &Herald::TakeRev, Delivery::Unreliable};
    ServerCall<InputPayload> CmdSendInputToServer{this, &Herald::TakeInput, Delivery::Unreliable};
    ServerCall<StatePayload> CmdSendStatToServer{this, &Herald::TakeState, Delivery::Unreliable};
    ServerCall<float> CmdSetStartNetTime{this, &Herald::TakeStart};
    ServerCall<> CmdUseNitro{this, &Herald::TakeNitro};
    ServerCall<int, int> CmdReceiveMisteryBox{this, &Herald::TakeItem};
    ServerCall<Tick> CmdUseAbility{this, &Herald::TakeItemUse};
    ServerCall<> CmdUseSkill{this, &Herald::TakeSkill};
    ServerCall<float> CmdApplyRev{this, &Herald::TakeRevResult};
    ServerCall<int, MultiplayerInteractType> CmdInteract{this, &Herald::TakeHit};
    ServerCall<std::uint8_t, float> CmdRecordAction{this, &Herald::TakeAchievement};
    ServerCall<float> CmdEndRace{this, &Herald::TakeFinish};
    ServerCall<int> CmdSendEmoteInGame{this, &Herald::TakeEmote, Delivery::Unreliable};

    ClientCall<> RpcUseNitro{this, &Herald::PerformNitro};
    ClientCall<int, int> RpcReceiveMisteryBox{this, &Herald::PerformReceipt};
    ClientCall<Tick> RpcUseAbility{this, &Herald::PerformItemUse};
    ClientCall<> RpcUseSkill{this, &Herald::PerformSkill};
    ClientCall<float> RpcApplyRev{this, &Herald::PerformRevResult};
    ClientCall<int, MultiplayerInteractType> RpcInteract{this, &Herald::PerformHit};
    ClientCall<int> RpcSendEmoteInGame{this, &Herald::PerformEmote};

    Weak<BaseCarController> Vehicle() const { return _vehicle; }
    Weak<race::NitroAttachment> NitroAttachment() const { return _nitroAttachment; }

    /// Late in each tick of the race's loop.
    void TickUpdate(float dt) override;

    Event<int> OnNetFinish;        ///< Raised once, with the network id, when the car's finish is settled.
    bool CallNetFinished = false;  ///< Whether `OnNetFinish` has been raised.

    /// Gives the car those that the server knows of. After a bad line, some may come later than its finish.
    void TakeAchievements();

    std::optional<Referee> Judge;  ///< On the server of a race whose rules are known.

private:
    void WhenEnabled() override { GameCore::AddLate(this); }
    void WhenDisabled() override { GameCore::RemoveLate(this); }
    void WhenDestroyed() override;
    void WhenOwnershipGained() override;
    void WhenOwnershipLost() override;

    void Link(std::int8_t old, std::int8_t now);
    void ListenToCar();
    void StopListening();
    void HookRevving(bool old, bool now);
    void HookBot(bool old, bool now);
    void HookFinish(float old, float now);

    // On the client that owns it.
    void SendTick();
    void HeraldReceiveMisteryBox();
    void HeraldReceiveAbility(int abilityId, int level);
    void HeraldUseAbility();
    void HeraldInteract(Weak<BaseCarController> attacker, MultiplayerInteractType type);
    void HitSpike(Weak<BaseCarController> fireCar);
    void RecordAction(std::string_view actionId, float value);
    void StartRace();
    void EndRace();

    // On the others.
    void FollowInput();
    void FollowState(float dt);
    float CalculatePredictedDistance(float distance, float speed, int tickCount) const;
    /// Whether the car can have come so far by then, of the shared clock, counted from the start gate.
    bool CanHaveCome(float distance, double time) const;
    bool MayPerform() const;
    void PerformNitro();
    void PerformReceipt(int abilityId, int level);
    void PerformItemUse(Tick useTick);
    void PerformSkill();
    void PerformRevResult(float value);
    void PerformHit(int attackerId, MultiplayerInteractType type);
    void PerformEmote(int emoteId);

    void TryInteract(Weak<BaseCarController> attacker, MultiplayerInteractType type, bool immediate);
    void CatchUpRocket();
    void ExcuteCommandsFromTick(Tick tick) const;
    /// For a car that has come home while its owner could not say so.
    void TellMissedFinish();
    /// Settles the finish by this client's own clock, unless the server's word comes first.
    void AwaitFinish();
    void Finish();
    void Settle();

    // On the server.
    void AddCommand(Shared<NetworkCommandBlueprint> blueprint);
    void TakeRev(bool isRevving) { _isRevving = isRevving; }
    void TakeInput(InputPayload input);
    void TakeState(StatePayload state);
    void TakeStart(float time);
    void TakeNitro();
    void TakeItem(int abilityId, int level);
    void TakeItemUse(Tick useTick);
    void TakeSkill();
    void TakeRevResult(float value);
    void TakeHit(int attackerId, MultiplayerInteractType type);
    void TakeAchievement(std::uint8_t code, float value);
    void TakeFinish(float time);
    void TakeEmote(int emoteId);

    Weak<race::NitroAttachment> _nitroAttachment;  ///< What the copies of the car receive for a nitro burn.

    Weak<BaseCarController> _vehicle;
    Weak<LaneControlAttachment> _control;
    Weak<VirtualAutoDrive> _autoDrive;
    Weak<PhysicMachine> _machine;
    Weak<UtilityCarAI> _brain;
    Weak<Rev> _rev;
    std::optional<InputPayload> _inputA, _inputB;  ///< The older and the newer of the last two.

    // How often the server passes on what the owner says, or notes it. Several times what the wildest race has, since a
    // bad line holds up seconds of it. More counts for nothing, or it would take the others' connections away.
    Pace _deeds{400, 20};
    Pace _emotes{20, 10};
    Pace _loggedInputs{120, 20};

    RoutineHandle _finishTimeout;
};

}  // namespace multiplayer
