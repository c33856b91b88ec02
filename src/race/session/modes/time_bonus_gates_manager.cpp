#include "race/session/modes/time_bonus_gates_manager.h"

#include "common/events/channels.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/physics/collider.h"
#include "engine/scene/transform.h"
#include "engine/tasks/wait.h"
#include "race/items/pickups/game_item.h"
#include "race/track/race_path_extension.h"
#include "race/track/race_track.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(TimeBonusGatesManager, FIELD(currentTimeGateObject), FIELD(listGatePositions));

void TimeBonusGatesManager::WhenCreated() {
    RemoveNullVariablesFromGatePositions();
    gateCollider = currentTimeGateObject->Find<Collider>();
    PlaceGate();
    ChannelCenter::AddListener(Channels::OnPlayerPassesTimeGate,
                               Bind(this, &TimeBonusGatesManager::OnPlayerPassesTimeGate));
}

void TimeBonusGatesManager::EachFrame() {
    constexpr float LengthOfSensorAndCar = 8;
    const auto car = Player::CurrentCar();
    if (!car || car->CurrentState != RacerState::Race) return;

    if (!_passedAt)
        _passedAt =
            car->CurrentDistance() + RacePathExtension::Distance(*car->Path(), car->DistanceOnPath(), GateDistance());
    if (car->CurrentDistance() > *_passedAt + LengthOfSensorAndCar)
        currentTimeGateObject->Find<InteractableObject>()->Interact(car);
}

void TimeBonusGatesManager::RemoveNullVariablesFromGatePositions() {
    std::erase_if(listGatePositions, [](Weak<Transform> place) { return !place; });
}

void TimeBonusGatesManager::OnPlayerPassesTimeGate() {
    const float last = GateDistance();
    currentGateIndex = (currentGateIndex + 1) % static_cast<int>(listGatePositions.size());
    if (_passedAt) *_passedAt += RacePathExtension::Distance(*RaceTrack::Instance()->Path(), last, GateDistance());
    StartRoutine(TransitionGate());
}

Routine TimeBonusGatesManager::TransitionGate() {
    constexpr float ShrinkSeconds = 0.15f;
    constexpr float HiddenSeconds = 0.6f;
    constexpr float GrowSeconds = 0.5f;
    const auto gate = currentTimeGateObject->GetTransform();
    Tweens::Scale(gate, 0.0f, ShrinkSeconds).With(Ease::InOutQuad);
    gateCollider->SetEnabled(false);
    co_await WaitSeconds(HiddenSeconds);

    PlaceGate();
    gateCollider->SetEnabled(true);
    Tweens::Scale(gate, 1.0f, GrowSeconds);
}

void TimeBonusGatesManager::PlaceGate() {
    const auto place = listGatePositions.at(currentGateIndex);
    currentTimeGateObject->GetTransform()->SetPositionAndRotation(place->Position(), place->Rotation());
}

float TimeBonusGatesManager::GateDistance() const {
    return RaceCoordinate(listGatePositions.at(currentGateIndex)->Position(), *RaceTrack::Instance()->Path()).Distance;
}

}  // namespace race
