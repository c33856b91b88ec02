/*
 * Turns an emote mount upright every few frames, and sets its height when a car is assigned. With
 * ManuallyActive the turning also waits for StartRotatingBubble, and enabling the component clears
 * that request.
 */
#include "spare/race/hud/chat/emote_bubble_chat_in_game.h"

#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/tasks/wait.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(EmoteBubbleChatInGame, FIELD(emoteSection), FIELD(FramerateCheckFrequently), FIELD(ManuallyActive),
         FIELD(BubbleHeightOwnCar), FIELD(BubbleHeightOpponentCar), METHOD(StartRotatingBubble),
         METHOD(StopRotatingBubble));

void EmoteBubbleChatInGame::WhenCreated() {
    if (Player::Ins()) Player::Ins()->OnAssignCar += Bind(this, &EmoteBubbleChatInGame::OnAssignCar);
}

void EmoteBubbleChatInGame::WhenEnabled() {
    frameCounter = 0;
    startRotating = false;
}

void EmoteBubbleChatInGame::EachFrame() {
    if (ManuallyActive && !startRotating) return;

    // With the default of 4, the mount is righted on frames 5, 9, 13 and so on, because the
    // counter is raised again right after its reset.
    if (frameCounter >= FramerateCheckFrequently) {
        // The shortest turn from the mount's up to the world's takes out the tilt with no extra
        // spin.
        emoteSection->SetRotation(FromToRotation(emoteSection->Up(), Vectors::Up) * emoteSection->Rotation());
        frameCounter = 0;
    }
    ++frameCounter;
}

void EmoteBubbleChatInGame::OnAssignCar(Weak<BaseCarController> car) {
    // The lower default height is only for the player's own car, and only if this mount sits on
    // it.
    const bool isOwn = car == FindInParents<BaseCarController>() && car->IsPlayerCar;
    emoteSection->SetLocalPosition(Vectors::Up * (isOwn ? BubbleHeightOwnCar : BubbleHeightOpponentCar));
}

}  // namespace race
