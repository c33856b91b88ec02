#include "menu/tuning/car_picture.h"

#include "data/config/game_flags.h"
#include "data/display/icon_keys.h"
#include "menu/stand/pictures/screen_shot_camera.h"

namespace menu {

Task<> RefreshCarPicture(Shared<CarData> car) {
    constexpr float SettleSeconds = 0.2f;
    co_await WaitSeconds(SettleSeconds);
    co_await WaitUntil([] { return !ConfigData::Flags().IsCarSurfaceTransiting; });
    if (const auto camera = ScreenShotCamera::Instance()) {
        co_await camera->SaveImage(TUtilitis::GetCarImageKey(car), true);
    }
}

}  // namespace menu
