#include "multiplayer/match/herald.h"

#include <algorithm>

#include "common/events/static_event_broker.h"
#include "common/time/delays.h"
#include "data/rules/race/race_limits.h"
#include "engine/core/describe.h"
#include "engine/netplay/network_time.h"
#include "engine/scene/transform.h"
#include "multiplayer/match/client_network_manager.h"
#include "multiplayer/match/command_blueprints.h"
#include "multiplayer/match/game_master.h"
#include "multiplayer/match/hazard_hits.h"
#include "multiplayer/match/network_updater.h"
#include "race/blackboard/game_world.h"
#include "race/bots/brain/utility_car_ai.h"
#include "race/items/field/spike_mine.h"
#include "race/items/vehicle_ability.h"
#include "race/items/weapons/rocket_brain.h"
#include "race/tracking/vehicle_action.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/driving/control_attachments.h"
#include "race/vehicle/driving/virtual_auto_drive.h"
#include "race/vehicle/nitro/nitro_attachment.h"
#include "race/vehicle/physic_machine.h"
#include "race/vehicle/player.h"
#include "race/vehicle/rev/rev.h"
#include "services/race/game_static.h"

namespace multiplayer {

DESCRIBE(Herald, FIELD(_nitroAttachment));

namespace {

/// The relay hears of the start and the finish after all others.
constexpr int RelayPriority = 10;
/// The match server's finish time replaces the car's own.
constexpr int NetworkTimePriority = 1000;
/// Of cars that finish in the same tick the one in the lower seat comes first, on every device.
constexpr float TieBreakSeconds = 1e-4f;
constexpr float FinishPatienceSeconds = 1;
/// Every how many ticks the server logs the lane that a car steers to.
constexpr int TicksBetweenLoggedInputs = 20;
/// From the use of an item until what it fires can be found. A rocket begins to fly in the second frame.
constexpr int FramesUntilLaunch = 3;
/// How far a start or finish may lie from where the server's clock expects it.
constexpr double MaxClockErrorSeconds = 5;
/// By how much a car's own start may come late, as the news of it does.
constexpr double MostStartDelaySeconds = 0.5;

void Require(bool isPossible, std::string_view what) {
    if (!isPossible) throw RangeError(std::string(what));
}

template <class Event, class Listener>
void SetOnly(Event& event, Listener listener) {
    event.RemoveAll();
    event += listener;
}

}  // namespace

void Herald::WhenDestroyed() {
    Log::Info("Destroy herald {}", int{NetworkId.Get()});
    if (_vehicle) StopListening();
}

// Binding to the car.

void Herald::Link(std::int8_t, std::int8_t now) {
    if (_vehicle) StopListening();
    _vehicle = CarById(now);
    _machine = _vehicle->Machine.As<PhysicMachine>();
    _autoDrive = _vehicle->Find<VirtualAutoDrive>();
    _control = _vehicle->FindAttachment<LaneControlAttachment>();
    ListenToCar();
    // The connection may have been lost just as the car came home.
    if (_vehicle->CurrentState == RacerState::Finish) AwaitFinish();

    _brain = _vehicle->FindAttachment<UtilityCarAI>();
    if (_brain) {
        _brain->SetEnabled(false);
    } else {
        Log::Error("Can't find brain {}", int{now});
    }
    _rev = _vehicle->FindInChildren<Rev>(Inactive::Include);
    if (_rev) {
        _rev->StopControllingEffect = true;
    } else {
        Log::Error("Can't find rev {}", int{now});
    }
}

void Herald::ListenToCar() {
    auto& car = *_vehicle;
    SetOnly(car.OnHeraldUseNitro, Bind(this, [this] { CmdUseNitro(); }));
    SetOnly(car.OnHeraldReceiveMisteryBox, Bind(this, &Herald::HeraldReceiveMisteryBox));
    SetOnly(car.OnHeraldReceiveAbility, Bind(this, &Herald::HeraldReceiveAbility));
    SetOnly(car.OnHeraldUseAbility, Bind(this, &Herald::HeraldUseAbility));
    SetOnly(car.OnHeraldUseSkill, Bind(this, [this] { CmdUseSkill(); }));
    SetOnly(car.OnHeraldInteract, Bind(this, &Herald::HeraldInteract));
    SetOnly(car.OnHeraldHitSpike, Bind(this, &Herald::HitSpike));
    SetOnly(car.OnHeraldApplyRev, Bind(this, [this](float value) { CmdApplyRev(value); }));
    SetOnly(car.OnHeraldSendEmote, Bind(this, [this](int emote) { CmdSendEmoteInGame(emote); }));
    car.ActionTracker->OnRecordAction = Bind(this, &Herald::RecordAction);
    car.OnStartRacing.AddListener(Bind(this, &Herald::StartRace), RelayPriority);
    car.OnFinish.AddListener(Bind(this, &Herald::EndRace), RelayPriority);
}

void Herald::StopListening() {
    auto& car = *_vehicle;
    for (auto* const event :
         {&car.OnHeraldUseNitro, &car.OnHeraldReceiveMisteryBox, &car.OnHeraldUseAbility, &car.OnHeraldUseSkill}) {
        event->RemoveAll();
    }
    car.OnHeraldReceiveAbility.RemoveAll();
    car.OnHeraldInteract.RemoveAll();
    car.OnHeraldHitSpike.RemoveAll();
    car.OnHeraldApplyRev.RemoveAll();
    car.OnHeraldSendEmote.RemoveAll();
    if (car.ActionTracker) car.ActionTracker->OnRecordAction = {};
    car.OnStartRacing.RemoveListener(Bind(this, &Herald::StartRace));
    car.OnFinish.RemoveListener(Bind(this, &Herald::EndRace));
}

void Herald::WhenOwnershipGained() {
    if (!_vehicle) return Log::Error("Vehicle or network updater is null");
    if (_brain) _brain->SetEnabled(IsBot);
    _vehicle->IsAutoDrive = true;
    if (_vehicle->CurrentState == RacerState::Finish) TellMissedFinish();

    const double start = NetworkUpdater::Get().StartGameTime;
    if (_vehicle != Player::CurrentCar() || start == 0) return;
    // Whoever comes back before the start races from 0 like the others.
    if (_vehicle->CurrentState == RacerState::Idle || _vehicle->CurrentState == RacerState::Rev) return;
    const double elapsed = NetworkTime::Now() - start;
    Broker().OnReconnectSuccess.Raise(static_cast<float>(elapsed));
    Log::Info("Start time: {} tick: {} time clock: {}", start, Tick::At(_startNetTime.Get()).Value, elapsed);
    CmdSetStartNetTime(static_cast<float>(start));
}

void Herald::WhenOwnershipLost() {
    if (!_vehicle) return;
    if (_brain) _brain->SetEnabled(false);
    _vehicle->IsAutoDrive = true;
}

void Herald::HookRevving(bool, bool now) {
    if (_rev) _rev->IsRevving = now;
}

void Herald::HookBot(bool, bool now) {
    if (!_vehicle) return;
    const bool isDriving = now && IsOwned();
    if (_brain) _brain->SetEnabled(isDriving);
    _vehicle->IsAutoDrive = true;
    _vehicle->IsPvPBot = now;
    Log::Info("HookBot set {} as {}", int{NetworkId.Get()}, isDriving);
}

// Each tick.

void Herald::TickUpdate(float dt) {
    if (!_vehicle) return;
    if (NetworkUpdater::Get().IsReconnecting) return ExcuteCommandsFromTick(NetworkUpdater::Get().CurrentTick());
    if (IsOwned()) return SendTick();
    FollowInput();
    if (_vehicle->CurrentState == RacerState::Race) FollowState(dt);
}

void Herald::SendTick() {
    if (_vehicle->CurrentState == RacerState::Idle) return;
    if (_vehicle->CurrentState == RacerState::Rev && _rev) {
        _isRevving = _rev->IsRevving;
        return CmdSendRevToServer(_isRevving);
    }
    const auto tick = NetworkUpdater::Get().CurrentTick();
    const float offset = _vehicle->IsAutoDrive ? _autoDrive->TargetOffset()
                         : IsBot               ? _brain->TargetOffset
                                               : _control->TargetOffset();
    CmdSendInputToServer(InputPayload(tick, offset));
    CmdSendStatToServer(StatePayload{tick, _vehicle->DistanceOnPath(), _vehicle->ForwardSpeed()});
}

void Herald::FollowInput() {
    const auto& received = _lastReceivedInput.Get();
    if (!received) return;
    if (!_inputB || received->Tick > _inputB->Tick) {
        _inputA = _inputB ? _inputB : received;
        _inputB = received;
    } else if (received->Tick > _inputA->Tick) {
        _inputA = received;
    }

    const int span = _inputB->Tick - _inputA->Tick;
    const auto passed = static_cast<float>(NetworkUpdater::Get().CurrentTick() - _inputA->Tick);
    const float share = span == 0 ? 1 : Math::Clamp01(passed / static_cast<float>(span));
    _autoDrive->SetTargetOffset(Math::Lerp(_inputA->TargetOffset(), _inputB->TargetOffset(), share));
}

void Herald::FollowState(float dt) {
    const auto& state = _lastReceivedState.Get();
    if (!state) return;

    constexpr float NearEnd = 0.9f, NearStart = 0.1f;
    const float length = _vehicle->Path()->Length();
    float predicted = CalculatePredictedDistance(state->Distance, state->ForwardSpeed,
                                                 NetworkUpdater::Get().CurrentTick() - state->Tick);
    float own = _vehicle->DistanceOnPath();
    if (predicted > NearEnd * length && own < NearStart * length) predicted -= length;
    // One that has yet to leave the grid, behind the line, is a lap ahead of nobody.
    const float nextLap = _vehicle->CurrentDistance() < 0 ? NearEnd : NearStart;
    if (predicted < nextLap * length && own > NearEnd * length) own -= length;

    const float error = predicted - own;
    const bool isOnTrack = std::abs(error) <= length;  // Nor is what is not a number.
    if (!isOnTrack || !CanHaveCome(_vehicle->CurrentDistance() + error, NetworkTime::Now())) return;

    constexpr float CorrectionPerSecond = 2;
    const auto transform = _vehicle->GetTransform();
    transform->SetPosition(transform->Position() + _vehicle->Projector().Tangent * (CorrectionPerSecond * error * dt));
}

float Herald::CalculatePredictedDistance(float distance, float speed, int tickCount) const {
    if (!_machine) return distance;
    if (Math::Approximately(_machine->MaxSpeed.FinalStat(), 0)) {
        Log::Info("Max Speed is zero");
        return distance;
    }
    for (; tickCount > 0; --tickCount) {
        speed += _machine->AccelerationAt(speed) * Tick::SEC_PER_TICK;
        distance += speed * Tick::SEC_PER_TICK;
    }
    return distance;
}

bool Herald::CanHaveCome(float distance, double time) const {
    const double start = NetworkUpdater::Get().StartGameTime;
    if (!_machine || start == 0) return true;
    return distance <= Rules::FurthestPossible(_machine->MaxSpeed.BaseStat(), time - start);
}

// Actions on the owner's client.

void Herald::HeraldReceiveMisteryBox() {
    if (!IsOwned()) return;
    _vehicle->OnReceiveMisteryBox.Raise();
    const auto ability = _vehicle->CarAbilityControl;
    if (!ability || !ability->CurrentAbility) return Log::Warning("Can't find vehicle ability");
    CmdReceiveMisteryBox(static_cast<int>(ability->CurrentAbility->Id), ability->CurrentAbility->Level);
}

void Herald::HeraldReceiveAbility(int abilityId, int level) {
    if (!IsOwned()) return;
    _vehicle->OnReceiveSpecificallyBox.Raise(New<Ability>(static_cast<Ability::Identity>(abilityId), level));
    CmdReceiveMisteryBox(abilityId, level);
}

void Herald::HeraldUseAbility() {
    if (!IsOwned()) return;
    const auto tick = NetworkTick::Now();
    CmdUseAbility(tick);
    Log::Info("Use ability at tick: {}", tick.Value);
}

void Herald::HeraldInteract(Weak<BaseCarController> attacker, MultiplayerInteractType type) {
    if (!IsOwned()) return;
    const int index = GameWorldBlackboard::GetStoredVehicleList().IndexOf(attacker);
    if (index < 0) return Log::Warning("Can't find attack vehicle");
    TryInteract(attacker, type, true);
    CmdInteract(index, type);
}

void Herald::HitSpike(Weak<BaseCarController> fireCar) {
    if (!IsOwned()) return;
    const auto mine =
        HazardHits::FindNearest(fireCar, MultiplayerInteractType::Spike, _vehicle).As<SpikeItemController>();
    if (!mine) return Log::Warning("Can't find nearest spike");
    mine->Interact(_vehicle);
}

void Herald::RecordAction(std::string_view actionId, float value) {
    if (IsOwned() && !VehicleAction::IsPlaceAchievement(actionId)) {
        CmdRecordAction(StringByteConverter::ConvertToByteInMap(actionId), value);
    }
}

void Herald::StartRace() {
    const double now = NetworkTime::Now();
    if (!NetworkUpdater::Get().IsReconnecting) {
        NetworkUpdater::Get().StartGameTime = static_cast<float>(now);
        CmdSetStartNetTime(static_cast<float>(now));
    }
    Log::Info("Real start time {} start tick: {} time clock: {}", now, Tick::At(now).Value,
              now - NetworkUpdater::Get().StartGameTime);
}

// Actions on the other clients.

bool Herald::MayPerform() const {
    if (!_vehicle || NetworkUpdater::Get().IsReconnecting) return false;
    // This copy may have crossed the line a little before its owner.
    const bool isAhead = _vehicle->CurrentState == RacerState::Finish && !CallNetFinished;
    return _vehicle->CurrentState == RacerState::Race || isAhead;
}

void Herald::PerformNitro() {
    if (!MayPerform()) return;
    if (!_nitroAttachment) return Log::Warning("Can't find nitro attachment");
    _nitroAttachment->AttachInstance(_vehicle);
}

void Herald::PerformReceipt(int abilityId, int level) {
    if (!MayPerform()) return;
    _vehicle->OnReceiveSpecificallyBox.Raise(New<Ability>(static_cast<Ability::Identity>(abilityId), level));
}

void Herald::PerformItemUse(Tick) {
    if (!MayPerform()) return;
    const auto ability = _vehicle->CarAbilityControl;
    if (!ability) return Log::Warning("Can't find vehicle ability");
    ability->MakeReady();
    _vehicle->OnUseAbility.Raise();
    if (ability->PreviousAbilityID == Ability::Identity::Rocket) {
        Helper::DelayFrame(this, FramesUntilLaunch, Bind(this, &Herald::CatchUpRocket));
    }
}

void Herald::CatchUpRocket() {
    const auto rocket = HazardHits::FindNearest(_vehicle, MultiplayerInteractType::Rocket, _vehicle);
    const auto brain = rocket ? rocket.As<Component>()->Find<RocketBrainExtend>() : nullptr;
    if (!brain) return Log::Warning("Can't find interactable rocket by player {}", int{NetworkId.Get()});
    brain->ScaleRemoteRocketBrainSpeed(static_cast<float>(NetworkTime::RoundTripSeconds()));
}

void Herald::PerformSkill() {
    if (MayPerform()) _vehicle->OnUseSkill.Raise();
}

void Herald::PerformRevResult(float value) {
    if (_rev) _rev->RpcApplyRev(value);
}

void Herald::PerformHit(int attackerId, MultiplayerInteractType type) {
    if (MayPerform()) TryInteract(CarById(attackerId), type, true);
}

void Herald::PerformEmote(int emoteId) {
    if (!MayPerform()) return;
    Log::Info("[Herald] Player {} send emote ID {} at tick: {}", int{NetworkId.Get()}, emoteId,
              NetworkUpdater::Get().CurrentTick().Value);
    _vehicle->ReceiveEmote.Raise(emoteId);
}

void Herald::TryInteract(Weak<BaseCarController> attacker, MultiplayerInteractType type, bool immediate) {
    if (const auto hazard = HazardHits::FindNearest(attacker, type, _vehicle)) {
        return HazardHits::Perform(hazard, _vehicle, !IsOwned());
    }
    if (!immediate) {
        return Log::Warning("Can't find interactable {} by player {} on retry.", EnumName(type), attacker->Name());
    }
    Log::Warning("Can't find interactable {} by player {}, retrying in 2 frames...", EnumName(type), attacker->Name());
    // The report of the hit may have overtaken that of the item's use.
    constexpr float PatienceSeconds = 0.7f;
    const auto retry = Bind(this, [this, attacker, type] {
        if (attacker && _vehicle) TryInteract(attacker, type, false);
    });
    Helper::WaitUntil(
        this, [attacker, type] { return HazardHits::HasAny(attacker, type); }, retry, retry, PatienceSeconds);
}

void Herald::ExcuteCommandsFromTick(Tick tick) const {
    const auto blueprints = _recordCommandsSync.Items().TryGet(tick);
    if (!blueprints) return;
    for (const auto& blueprint : *blueprints) {
        const auto command = blueprint->CreateCommand();
        command->Execute();
        command->DebugLog(std::to_string(tick.Value));
    }
}

// The finish: settled by the server's time stamp, or by this client's own clock if none comes.

void Herald::EndRace() {
    Log::Info("[Finish race] Herald");
    if (NetworkUpdater::Get().IsReconnecting) {
        TellMissedFinish();
        return NetworkUpdater::CheckNumOfClients() ? AwaitFinish() : Finish();
    }
    AwaitFinish();
    CmdEndRace(static_cast<float>(NetworkTime::Now()));
}

void Herald::TellMissedFinish() {
    constexpr double SecondsOfInterest = 4;  // The others have settled it long since, and the server would refuse it.
    const float time = _startNetTime + _vehicle->ActionTracker->FinishRaceTime.Value();
    if (_finishNetRaceTime == 0.0f && NetworkTime::Now() - time < SecondsOfInterest) CmdEndRace(time);
}

void Herald::AwaitFinish() {
    // Not in the time of a replay, which races by.
    _finishTimeout = Helper::UnscaledDelay(this, FinishPatienceSeconds, Bind(this, &Herald::Finish));
}

void Herald::HookFinish(float, float now) {
    if (!_vehicle) return;
    if (!CanHaveCome(_vehicle->Path()->Length() * static_cast<float>(GameStatic::LapCount()), now)) {
        return Log::Warning("[Finish race] net id {} cannot be there yet", int{NetworkId.Get()});
    }
    const float raceTime = now - _startNetTime + static_cast<float>(NetworkId.Get()) * TieBreakSeconds;
    auto& tracker = *_vehicle->ActionTracker;
    Log::Info("[Finish race] net id {} - name {} local time : {} - network time {}", int{NetworkId.Get()},
              _vehicle->Name(), tracker.FinishRaceTime.Value(), raceTime);
    tracker.FinishRaceTime.SetValue(raceTime, NetworkTimePriority);  // Also when it comes too late for the results.
    Finish();
}

void Herald::Finish() {
    if (!CallNetFinished) Settle();
}

void Herald::Settle() {
    CallNetFinished = true;
    _finishTimeout.Stop();
    TakeAchievements();
    OnNetFinish.Raise(NetworkId.Get());
}

void Herald::TakeAchievements() {
    auto results = Dictionary<String, Shared<AchivementResult>>::New();
    for (const auto& [code, result] : _achivementsSync.Items()) results.Set(result->Id(), result->Convert());
    _vehicle->ActionTracker->AchivementResults = results;
}

// On the server. A value that no honest client sends throws, and counts against the sender.

void Herald::AddCommand(Shared<NetworkCommandBlueprint> blueprint) {
    const auto now = NetworkTick::Now();
    for (const auto& tick : _recordCommandsSync.Items().Keys()) {
        if (now - tick >= LoggedTicks) _recordCommandsSync.Remove(tick);
    }
    auto blueprints = _recordCommandsSync.Items().GetOrDefault(now);
    blueprints.Add(blueprint);
    _recordCommandsSync.Set(now, blueprints);
}

void Herald::TakeInput(InputPayload input) {
    if (input.Tick.Value % TicksBetweenLoggedInputs == 0 && _loggedInputs.Allows()) {
        AddCommand(New<SendInputCommandBlueprint>(NetworkId.Get(), input.TargetOffset()));
    }
    _lastReceivedInput = input;
}

void Herald::TakeState(StatePayload state) {
    constexpr float LongestLap = 50'000, TopSpeed = 300;  // Metres, and metres a second.
    Require(state.Distance >= 0 && state.Distance <= LongestLap && std::abs(state.ForwardSpeed) <= TopSpeed,
            "Impossible place or speed");
    Require(!Judge || Judge->Follow(state.Distance, NetworkTick::TimeOf(state.Tick), NetworkTime::Now()),
            "The car cannot be there yet");
    _lastReceivedState = state;
}

void Herald::TakeStart(float time) {
    const double start = GameMaster::Instance()->RaceStartTime;
    Require(std::abs(time - start) < MaxClockErrorSeconds, "Impossible start time");
    // Whoever has slept over the start could win from behind otherwise.
    _startNetTime = static_cast<float>(std::min<double>(time, start + MostStartDelaySeconds));
}

void Herald::TakeNitro() {
    if (!_deeds.Allows()) return;
    RpcUseNitro.ToAllButOwner();
    AddCommand(New<UseNitroCommandBlueprint>(NetworkId.Get()));
}

void Herald::TakeItem(int abilityId, int level) {
    constexpr int MaxLevel = 255;
    Require(IsEnumMember(static_cast<Ability::Identity>(abilityId)) && level >= 0 && level <= MaxLevel,
            "Impossible item");
    Require(!Judge || Judge->TakeItem(static_cast<Ability::Identity>(abilityId), NetworkTime::Now()),
            "There is no box for the item");
    RpcReceiveMisteryBox.ToAllButOwner(abilityId, level);
    AddCommand(New<ReceiveAbilityCommandBlueprint>(NetworkId.Get(), abilityId, level));
}

void Herald::TakeItemUse(Tick useTick) {
    Require(!Judge || Judge->UseItem(NetworkTick::TimeOf(useTick), NetworkTime::Now()), "The car has no item ready");
    RpcUseAbility.ToAllButOwner(useTick);
    AddCommand(New<UseAbilityCommandBlueprint>(NetworkId.Get()));
}

void Herald::TakeSkill() {
    Require(!Judge || Judge->UseSkill(), "The skill is not ready");
    RpcUseSkill.ToAllButOwner();
    AddCommand(New<UseSkillCommandBlueprint>(NetworkId.Get()));
}

void Herald::TakeRevResult(float value) {
    if (_deeds.Allows()) RpcApplyRev(value);
}

void Herald::TakeEmote(int emoteId) {
    if (_emotes.Allows()) RpcSendEmoteInGame.ToAllButOwner(emoteId);
}

void Herald::TakeHit(int attackerId, MultiplayerInteractType type) {
    const bool isCar = attackerId >= 0 && attackerId < GameMaster::Instance()->Heralds().Count();
    Require(isCar && type <= MultiplayerInteractType::StealNitro, "Impossible hit");
    if (!_deeds.Allows()) return;
    RpcInteract.ToAllButOwner(attackerId, type);
    AddCommand(New<InteractCommandBlueprint>(NetworkId.Get(), attackerId, type));
}

void Herald::TakeAchievement(std::uint8_t code, float value) {
    StringByteConverter::ConvertToStringInMap(code);  // Throws for one that does not exist.
    if (!_deeds.Allows()) return;
    const auto known = _achivementsSync.Items().GetOrDefault(code);
    const float units = std::clamp((known ? known->_units : 0) + value, 0.0f, Rules::MostAchievementUnits);
    _achivementsSync.Set(code, New<NetworkAchivementResult>(code, units));
}

void Herald::TakeFinish(float time) {
    const double now = NetworkTime::Now();
    const double raced = time - GameMaster::Instance()->RaceStartTime;
    Require(std::abs(time - now) < MaxClockErrorSeconds && raced >= Rules::ShortestOnlineRaceSeconds,
            "Impossible finish time");
    if (_finishNetRaceTime != 0.0f) return;
    // The device that drove the car at the start may have hung then, and handed it on to another since.
    if (_startNetTime == 0.0f) _startNetTime = static_cast<float>(GameMaster::Instance()->RaceStartTime);
    if (Judge) {
        Require(Judge->HasWay(now), "The car has not come to the finish");
        _startNetTime = static_cast<float>(Judge->StartTime(_startNetTime));
        time = static_cast<float>(Judge->FinishTime(time, now));
    }
    _finishNetRaceTime = time;
}

}  // namespace multiplayer
