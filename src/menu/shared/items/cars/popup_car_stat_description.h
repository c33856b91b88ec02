#pragma once

#include "menu/shared/items/description_bubble.h"

namespace menu {

/// The bubble that says what a car's stat does, beside the stat's info button.
class PopupCarStatDescription : public PopupDescription {
public:
    DESCRIBED(PopupCarStatDescription);
    PopupCarStatDescription() { timeHide = 0; }

    void ShowInfoCarIndex(const std::string& content, Vector3 position, Weak<SceneMember> button) {
        ShowDescription(content, position, button);
    }
};

}  // namespace menu
