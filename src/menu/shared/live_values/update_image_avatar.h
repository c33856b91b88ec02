#pragma once

#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

/// On an image: the player's avatar.
class UpdateImageAvatar : public Component {
public:
    DESCRIBED(UpdateImageAvatar);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void OnChange(int id);
};

}  // namespace menu
