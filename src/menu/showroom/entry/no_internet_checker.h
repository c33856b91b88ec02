#pragma once

#include "engine/gui/graphics/image.h"
#include "menu/layer.h"

namespace menu {

/// Says that the device is offline at every touch of the showroom's screen, unless that is on the popup that says so.
class ShowRoomNoInternetChecker : public Component {
public:
    DESCRIBED(ShowRoomNoInternetChecker);

private:
    void EachFrame() override;

    Weak<Image> _ignoreUIs;  ///< A touch on this is let through, as on the way out.
};

}  // namespace menu
