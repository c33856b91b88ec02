#pragma once

#include "race/vehicle/attachments/attachment.h"

namespace race {

class VirtualAutoDrive;

/// Holds a bot at a set distance from the player's car, or at a set speed, by rewriting its base stats.
class BotCarPositonRemoteControlAttachment : public Attachment {
public:
    DESCRIBED(BotCarPositonRemoteControlAttachment);

    enum class ControlMethod { KeepDistance = 1, KeepVelocity = 2 };

    /// Called on the template. `distance` is ahead of the player, and `speed` is in km/h.
    Weak<BotCarPositonRemoteControlAttachment> AttachInstance(Weak<BaseCarController> target,
                                                              Weak<BaseCarController> player, float distance,
                                                              float speed, float offset, ControlMethod method);
    void ReAssignValue(float distance, float speed);

private:
    void EachFrame() override;
    void KeepDistance();
    void KeepVelocity();

    int changesRate = 3;            ///< Frames between two adjustments.
    float distanceCheckOffset = 2;  ///< Within this of the wanted distance, nothing is scaled.
    float _scaleOnOverDesiredDistance = 0.8f;
    float _scaleOnBelowDesiredDistance = 1.2f;
    float _scaleOnOverDesiredDistance_Behind = 0.8f;
    float _scaleOnBelowDesiredDistance_Behind = 1.2f;

    Weak<BaseCarController> playerCarController;
    Weak<VirtualAutoDrive> virtualAutoDrive;
    ControlMethod controlMethod = ControlMethod::KeepDistance;
    float maintainDistance = 0;
    float maintainSpeed = 0;
    float carOffsetToCenterRoad = 0;
    int frameCount = 0;
};

}  // namespace race
