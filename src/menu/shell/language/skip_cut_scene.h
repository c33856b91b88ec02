#pragma once

#include "engine/gui/controls/toggle.h"
#include "menu/layer.h"

namespace menu {

/// The switch for skipping cut-scenes. A chest then opens at once.
class SkipCutScene : public Component {
public:
    DESCRIBED(SkipCutScene);

private:
    void WhenCreated() override;
    void UpdateSkipCutScenePreference(bool isEnabled);

    Weak<Toggle> skipCutSceneToggle;
};

}  // namespace menu
