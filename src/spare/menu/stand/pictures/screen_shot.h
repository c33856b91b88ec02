#pragma once

#include "engine/gui/graphics/image.h"
#include "menu/layer.h"

namespace menu {

/// Shows a stored picture on its image.
class ScreenShot : public Component {
public:
    DESCRIBED(ScreenShot);

    Task<> LoadImage(std::string key);

private:
    Weak<Image> _image;
};

}  // namespace menu
