/*
 * Ties one car to the local player and passes its lap and finish events on to the player's own
 * listeners. The component registers itself globally when created, `Init` hands it a car and
 * switches it on, and each frame then copies the car's distance into a shared variable until the
 * finish.
 */
#include "race/vehicle/player.h"

#include "engine/core/describe.h"
#include "race/vehicle/car_operations.h"
#include "race/vehicle/driving/control_attachments.h"
#include "race/vehicle/driving/virtual_auto_drive.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(CarDependant, METHOD(Init), METHOD(Setup));
DESCRIBE(Player, FIELD(_attachments), FIELD(_traveledDistance), FIELD(_onFinishRace), FIELD(OnAssignCar),
         FIELD(OnPlayerChangeLap), FIELD(IsInTutorial), METHOD(ForceRespawn));

Weak<Player> Player::Ins() {
    return Global<Weak<Player>>();
}

void Player::Init(Weak<BaseCarController> car) {
    Car = car;
    _recordTravelDistance = true;
    _traveledDistance->SetValue(0);
    car->IsPlayerCar = true;
    car->playerAutoDrive = car->Find<VirtualAutoDrive>();
    OnAssignCar.Raise(car);

    for (const auto& attachment : _attachments) attachment->AttachInstance(car);
    // Looked up after the loop, so that an attachment made there can be found.
    car->playerLaneControl = car->FindAttachment<LaneControlAttachment>();
    car->OnChangeLap += Bind(this, &Player::OnChangeLap);
    car->OnFinish.AddListener(Bind(this, &Player::OnFinish));
    SetEnabled(true);
    Log::Info("[Player Stats] MaxSpeed: {}; MaxAccel {}", car->BaseMaxSpeed(), car->BaseMaxAccel());
}

void Player::ForceRespawn() {
    BaseCarControllerExtensions::Respawn(Car);
}

void Player::WhenCreated() {
    Global<Weak<Player>>() = this;
}

void Player::EachFrame() {
    // A negative distance, such as -3, is stored as 0.
    if (_recordTravelDistance && Car) _traveledDistance->SetValue(std::max(Car->TraveledDistance(), 0.0f));
}

void Player::OnFinish() {
    // The variable keeps its last value from here on, in online races too, until `Init` starts it
    // again at 0.
    _recordTravelDistance = false;
    if (GameStatic::Network() != GameMode::PvP) _onFinishRace.Raise();
}

}  // namespace race
