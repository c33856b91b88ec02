#pragma once

#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

/// On a text: the player's nickname.
class UpdateTextName : public Component {
public:
    DESCRIBED(UpdateTextName);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void OnChange(String oldName, String newName);
};

}  // namespace menu
