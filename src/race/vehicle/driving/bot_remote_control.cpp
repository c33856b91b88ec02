/*
 * Steers a bot's pace by overwriting its base top speed and acceleration with values worked out
 * from the player's car or from a set speed. `AttachInstance` fills in an instance and attaches it
 * to the bot. `EachFrame` then picks one of the two methods at every `changesRate`-th frame, and
 * `ReAssignValue` can change the goals in between.
 */
#include "race/vehicle/driving/bot_remote_control.h"

#include "engine/core/describe.h"
#include "race/vehicle/driving/virtual_auto_drive.h"

namespace race {

DESCRIBE(BotCarPositonRemoteControlAttachment, FIELD(changesRate), FIELD(distanceCheckOffset),
         FIELD(_scaleOnOverDesiredDistance), FIELD(_scaleOnBelowDesiredDistance),
         FIELD(_scaleOnOverDesiredDistance_Behind), FIELD(_scaleOnBelowDesiredDistance_Behind));

Weak<BotCarPositonRemoteControlAttachment> BotCarPositonRemoteControlAttachment::AttachInstance(
    Weak<BaseCarController> target, Weak<BaseCarController> player, float distance, float speed, float offset,
    ControlMethod method) {
    const auto instance = GetInstance<BotCarPositonRemoteControlAttachment>();
    instance->playerCarController = player;
    instance->virtualAutoDrive = target->Find<VirtualAutoDrive>();
    instance->controlMethod = method;
    instance->carOffsetToCenterRoad = offset;
    // Zero makes the very first frame an adjusting one.
    instance->frameCount = 0;
    instance->ReAssignValue(distance, speed);
    instance->Attach(target);
    return instance;
}

void BotCarPositonRemoteControlAttachment::ReAssignValue(float distance, float speed) {
    maintainDistance = distance;
    maintainSpeed = speed;
}

void BotCarPositonRemoteControlAttachment::EachFrame() {
    // With a rate of 3 this passes on counts 0, 3 and 6. The lower bound of 1 prevents a division
    // by zero.
    if (frameCount++ % std::max(changesRate, 1) != 0) return;
    controlMethod == ControlMethod::KeepDistance ? KeepDistance() : KeepVelocity();
}

void BotCarPositonRemoteControlAttachment::KeepDistance() {
    const auto& player = *playerCarController;
    // The bot keeps the stats of the last adjustment while the player's nitro burns.
    if (player.IsNitroring()) return;

    const bool staysBehind = maintainDistance < 0;
    const float lead = _target->CurrentDistance() - player.CurrentDistance();
    const float wantedGap = std::abs(maintainDistance);
    // Measured in the wanted direction, so it is positive when the bot is on its proper side of
    // the player, and negative on the wrong side.
    const float gap = staysBehind ? -lead : lead;

    float speedScale = 1;
    float accelerationScale = 1;
    // With a wanted distance of 10 and an offset of 2, a lead of 13 scales the speed alone, by 0.8
    // by default. A lead of 7 scales speed and acceleration by 1.2, and 8 to 12 copies the
    // player's stats.
    if (gap > wantedGap + distanceCheckOffset) {
        speedScale = staysBehind ? _scaleOnOverDesiredDistance_Behind : _scaleOnOverDesiredDistance;
    } else if (gap < wantedGap - distanceCheckOffset) {
        speedScale = accelerationScale =
            staysBehind ? _scaleOnBelowDesiredDistance_Behind : _scaleOnBelowDesiredDistance;
    }
    // Scaling the player's stats, not the bot's own, keeps repeated adjustments from compounding.
    _target->SetBaseMaxSpeed(player.BaseMaxSpeed() * speedScale);
    _target->SetBaseMaxAccel(player.BaseMaxAccel() * accelerationScale);
}

void BotCarPositonRemoteControlAttachment::KeepVelocity() {
    virtualAutoDrive->SetTargetOffset(carOffsetToCenterRoad);
    // The speed is kept in km/h and the car takes m/s, so 72 becomes 20.
    _target->SetBaseMaxSpeed(maintainSpeed / KmhPerMetrePerSecond);
    _target->SetBaseMaxAccel(2 * playerCarController->BaseMaxAccel());
}

}  // namespace race
