#pragma once

#include "engine/gui/graphics/image.h"
#include "menu/layer.h"

namespace menu {

/// Any player's avatar in its border, with the flag of their region, as `menu/PlayerPortrait` draws it.
class PlayerPortrait : public Component {
public:
    DESCRIBED(PlayerPortrait);

    void Show(int avatarId, int borderId, int regionId);
    void ShowAvatar(int avatarId);
    void ShowBorder(int borderId);
    void ShowRegion(int regionId);

private:
    Weak<Image> avatar;
    Weak<Image> border;
    Weak<Image> region;
    // What is shown, because an image is blank while it loads.
    int _avatarId = -1;
    int _borderId = -1;
    int _regionId = -1;
};

}  // namespace menu
