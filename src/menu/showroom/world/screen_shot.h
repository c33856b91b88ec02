#pragma once

#include "engine/render/camera.h"
#include "menu/layer.h"

namespace menu {

/// Takes a picture of the player's own hall, and keeps it on the device.
class ScreenShotShowRoom : public Component {
public:
    DESCRIBED(ScreenShotShowRoom);

    /// Of the last picture, as the Base64 text of a PNG.
    static constexpr const char* PictureKey = "showRoomScreenShotDefault";

    void SaveScreenShot();

private:
    Weak<Camera> _cameraScreenShot;  ///< Off but for the pictures.
    int _resolution = 400;           ///< Of the longer side. The shape is that of the screen.
};

}  // namespace menu
