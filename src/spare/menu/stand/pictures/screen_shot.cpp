#include "spare/menu/stand/pictures/screen_shot.h"

#include "engine/core/describe.h"
#include "menu/stand/pictures/screen_shot_camera.h"

namespace menu {

DESCRIBE(ScreenShot, FIELD(_image));

Task<> ScreenShot::LoadImage(std::string key) {
    const auto sprite = co_await ScreenShotCamera::LoadImage(key);
    if (!sprite) co_return Log::Error("Failed to load image.");
    if (_image) _image->SetSprite(sprite);
}

}  // namespace menu
