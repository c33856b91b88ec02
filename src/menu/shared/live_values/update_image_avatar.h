#pragma once

#include "menu/layer.h"
#include "ui/setters/image_setters.h"

namespace menu {

/// On an image: the player's avatar.
class UpdateImageAvatar : public UpdateImage {
public:
    DESCRIBED(UpdateImageAvatar);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void OnChange(int id) override;
};

}  // namespace menu
