#pragma once

#include "engine/gui/controls/toggle.h"
#include "menu/layer.h"

namespace menu {

/// The device's choice to skip cut-scenes. A chest then opens at once.
class SkipCutScene : public Component {
public:
    DESCRIBED(SkipCutScene);

private:
    static constexpr std::string_view SkipPreferenceKey = "Skip";

    void WhenCreated() override;
    void UpdateSkipCutScenePreference(bool isEnabled);

    Weak<Toggle> skipCutSceneToggle;
};

}  // namespace menu
