#pragma once

#include "race/vehicle/attachments/attachment.h"
#include "tools/layer.h"

namespace race {
class BaseControlAttachment;
class InputController;
}  // namespace race

namespace tools {

/// Drives its car by the arrow keys or W, A, S and D, in place of the finger.
class KeyboardControl : public Attachment {
public:
    DESCRIBED(KeyboardControl);

private:
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;

    float _steerSensitive = 1;
    float _accelSensitive = 1;
    Weak<BaseControlAttachment> _controlAttachment;
    Weak<InputController> _touchInput;
};

/// While it exists, the player's car carries an attachment.
class PlayerAttachmentHolder : public Component {
public:
    DESCRIBED(PlayerAttachmentHolder);

private:
    void WhenStarted() override;
    void WhenDestroyed() override;

    Weak<Attachment> attachment;
    Weak<Attachment> _attached;
};

}  // namespace tools
