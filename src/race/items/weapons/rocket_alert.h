#pragma once

#include "race/items/running_attachment.h"

namespace engine {
class SpriteRenderer;
}  // namespace engine

namespace race {

class RocketBrain;

/// On the player's car while a rocket chases it from behind; it drives the HUD's warning. A skill that puts the car out
/// of reach makes the rocket lose its target.
class RocketAlertAttachment : public Running<UniqueAttachment>, public IRocketAlertAttachment {
public:
    DESCRIBED(RocketAlertAttachment);

    /// Called on the template.
    void AttachInstance(Weak<BaseCarController> target, Weak<RocketBrain> rocket);
    std::string_view Code() const override { return "Rocket Alert"; }
    bool CheckDetached() const;

private:
    void Begin() override;
    void Tick(float dt) override;
    void End() override;
    void HandleAddAttachment(Weak<Attachment> attachment) override;

    Weak<RocketBrain> _rocket;
};

/// Shows a mark over its car while a rocket of the player's is locked on to it.
class EnemyCarRocketTargetNoti : public Component {
public:
    DESCRIBED(EnemyCarRocketTargetNoti);

private:
    void WhenStarted() override;
    void HandleCarBecomingRocketTarget(Weak<RocketBrainExtend> rocketBrain);
    Routine ShowWhileLockedOn(Weak<RocketBrain> rocket);

    Weak<SpriteRenderer> mainIcon;
    Weak<BaseCarController> _car;
};

}  // namespace race
