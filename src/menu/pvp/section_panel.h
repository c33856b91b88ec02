#pragma once

#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

/// One section of the PvP menu. It fills the menu between the tabs and the foot, and its main action lies at the foot,
/// between the way back and the chat.
class PvpSectionPanel : public Component {
public:
    DESCRIBED(PvpSectionPanel);

    /// Whenever the player comes to the section or leaves it, and for each section when the menu opens.
    virtual void SetActive(bool isOn) { GetObject()->SetActive(isOn); }
};

}  // namespace menu
