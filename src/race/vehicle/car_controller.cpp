#include "race/vehicle/car_controller.h"

#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"
#include "engine/physics/collider.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/vehicle/attachments/attachment_center.h"
#include "race/vehicle/car_operations.h"
#include "race/vehicle/contact/vehicle_pusher.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(CarController, FIELD(_builtInAttachments));

namespace {

/// Calls `visit` for each T on the collider's object and above it. It allocates nothing: stays come at every step.
template <class T, class Visit>
void ForEachTouched(Weak<Collider> collider, Visit visit) {
    for (auto object = collider ? collider->GetObject() : nullptr; object;
         object = object ? object->Parent() : nullptr) {
        for (int index = 0; object && index < object->ComponentCount(); ++index) {
            if (const auto item = object->ComponentAt(index).As<T>()) visit(item);
        }
    }
}

}  // namespace

void CarController::StartRacing() {
    ChangeState(RacerState::Race);
    OnStartRacing.Invoke();

    const auto center = AttachmentCenter::Instance();
    if (const auto protection = center ? center->GetAttachmentTemplate("Start") : nullptr)
        StartRoutine(ProtectStart(protection));
}

void CarController::ChangeLap() {
    OnChangeLap.Raise(++CurrentLap);
    if (CurrentLap > GameStatic::LapCount()) StopRacing();
}

void CarController::StopRacing() {
    // The state alone does not tell, since a game mode may have set it by hand.
    if (CurrentState == RacerState::Finish && _hasRaisedFinish) return;

    CurrentState = RacerState::Finish;
    RaiseFinish();
    OnStateChange.Raise();
    if (!IsPlayerCar) return;

    Broker().OnPlayerFinish.Raise();
    if (GameStatic::Network() == GameMode::PvP) StartRoutine(AnnounceOnlineFinish());
}

void CarController::Eliminated() {
    if (FinishedRace()) return;

    OnEliminated.Raise();
    ChangeState(RacerState::Eliminated);
    RaiseFinish();
}

void CarController::Respawn_RocketMode() {
    _computer.JoinBeside(*Player::CurrentCar());
    ChangeState(RacerState::Race);
    OnStartRacing.Invoke();
}

void CarController::Blink(const DirectionalPoint& blinkPoint) {
    CurrentPosition = GetTransform()->Position();
    BlinkPosition = blinkPoint.Position;
    GetTransform()->SetPositionAndRotation(blinkPoint.Position, blinkPoint.Rotation());
    Rb()->SetAngularVelocity({});
    Rb()->SetVelocity(blinkPoint.Tangent * ForwardSpeed());
    _computer.Tick();
}

void CarController::TickUpdate(float) {
    constexpr float LostDistance = 1000;
    _computer.Tick();
    if (Path() && Distance(GetTransform()->Position(), Projector().Position) > LostDistance)
        BaseCarControllerExtensions::Respawn(this);
}

void CarController::WhenTriggerEntered(Weak<Collider> other) {
    if (CurrentState == RacerState::Finish) return;
    ForEachTouched<IInteractable>(other, [this](Weak<IInteractable> item) { Touch(item); });
}

void CarController::WhileInTrigger(Weak<Collider> other) {
    ForEachTouched<IStayInteractable>(other, [this](Weak<IStayInteractable> item) { item->HandleStay(this); });
}

void CarController::WhenTriggerExited(Weak<Collider> other) {
    ForEachTouched<IExitInteractable>(other, [this](Weak<IExitInteractable> item) { item->HandleExit(this); });
}

void CarController::WhenCreated() {
    ResetProgress();
    OnCarBlinkSuccess += Bind(this, [this](float distance) { _computer.SetDistanceAdditive(distance); });
    OnRespawn += Bind(this, [this] { _computer.Relocate(); });
    OnRocketHit_RocketMode += Bind(this, &CarController::HandleRocketHit);

    for (const auto& attachment : _builtInAttachments) attachment->AttachBuiltIn(this);
    NitroTank = FindAttachment<NitroTankAttachment>();
}

void CarController::WhenEnabled() {
    ChangeState(RacerState::Idle);
    GameCore::Add(this);
}

void CarController::WhenStarted() {
    if (const auto name = Data().TryGetValue(BlackboardKeys::Name)) SetName(*name);
    NitroTank = FindAttachment<NitroTankAttachment>();
}

void CarController::WhenDestroyed() {
    static_cast<CarEvents&>(*this) = {};
    DetachAllAttachment();  // They are objects of their own, and would go on working on a car that has gone.
    _computer.Dispose();
}

void CarController::ChangeState(RacerState state) {
    CurrentState = state;
    if (state == RacerState::Race) _hasRaisedFinish = false;
    OnStateChange.Raise();
}

void CarController::RaiseFinish() {
    if (!std::exchange(_hasRaisedFinish, true)) OnFinish.Invoke();
}

void CarController::Touch(Weak<IInteractable> item) {
    const auto spike = item.As<ISpikeInteractable>();
    if (spike && GameStatic::Network() == GameMode::PvP) return OnHeraldHitSpike.Raise(spike->DroppedBy());
    if (item.Is<VehiclePusher>() && FindAttachment<IRammingAttachment>()) return;

    item->Interact(this);
}

void CarController::HandleRocketHit(Weak<BaseCarController> attacker) {
    if (GameStatic::Mode() != ModePlay::Rocket || !attacker || !attacker->IsPlayerCar) return;
    if (FinishedRace() || IsDestroyedByRocket()) return;

    ChangeState(RacerState::DestroyedByRocket);
    RaiseFinish();
}

Routine CarController::ProtectStart(Weak<Attachment> protection) {
    co_await WaitFrames(2);
    protection->AttachInstance(this);
}

Routine CarController::AnnounceOnlineFinish() {
    co_await WaitSeconds(1);
    Broker().OnFinishRaceLocalPvP.Raise();
}

}  // namespace race
