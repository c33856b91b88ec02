#pragma once

#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

/// Shows a hand while the tutorial of ranked play leads the player there.
class HandTutorialActivator : public Component {
public:
    DESCRIBED(HandTutorialActivator);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void OpenHand(bool isOpen) { _tutorialHand->SetActive(isOpen); }

    Weak<SceneObject> _tutorialHand;
};

}  // namespace menu
