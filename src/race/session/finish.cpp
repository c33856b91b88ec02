/*
 * Collects the cars that touch the line and reacts to the player's own finish. A routine waits
 * until the player's car exists, moves the line to the track's gate and subscribes to that car's
 * finish. The handler then starts the finish camera and, outside PvP, raises the end-of-game
 * event.
 */
#include "race/session/finish.h"

#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "engine/tasks/wait.h"
#include "race/camera/finish/finish_camera.h"
#include "race/session/session_slots.h"
#include "race/track/race_gate.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(Finish, FIELD(_finishCamera), FIELD(_showLayouEndGame));

void Finish::Interact(Weak<BaseCarController> vehicle) {
    // A car that touches the line again keeps its first place in the list.
    if (!Cars.Contains(vehicle)) Cars.Add(vehicle);
}

void Finish::HandlePlayerFinish() {
    CurrentFinishCar = Player::CurrentCar();
    if (CurrentFinishCar) _finishCamera->StartFinishCam(CurrentFinishCar, Cars.Items());
    // Online, the match server settles everybody's finish first.
    if (GameStatic::Network() != GameMode::PvP) _showLayouEndGame->Raise();
}

void Finish::WhenCreated() {
    MonoSingleton::WhenCreated();
    _finishCamera->GetObject()->SetActive(true);
    _finishCamera->SetEnabled(true);
}

void Finish::WhenDisabled() {
    if (const auto car = Player::CurrentCar()) car->OnFinish.RemoveListener(Bind(this, &Finish::HandlePlayerFinish));
}

Routine Finish::ListenToPlayer() {
    while (!Player::CurrentCar()) co_await NextFrame();

    if (const auto gate = RaceGate::Instance())
        GetTransform()->SetPositionAndRotation(gate->GetTransform()->Position(), gate->GetTransform()->Rotation());
    // In the tutorial nothing is subscribed, so the player's finish does not reach the handler
    // from here.
    if (!SessionSlots::Current().IsTutorial())
        Player::CurrentCar()->OnFinish.AddListener(Bind(this, &Finish::HandlePlayerFinish));
}

}  // namespace race
