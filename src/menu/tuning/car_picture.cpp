#include "menu/tuning/car_picture.h"

#include "data/config/game_flags.h"
#include "data/display/icon_keys.h"
#include "engine/tasks/wait.h"
#include "menu/stand/pictures/screen_shot_camera.h"
#include "ui/popups/response_cover.h"

namespace menu {

Task<> TakeCarPicture(Shared<CarData> car) {
    constexpr float SettleSeconds = 0.2f;
    co_await WaitSeconds(SettleSeconds);
    co_await WaitUntil([] { return !ConfigData::Flags().IsCarSurfaceTransiting; });
    if (const auto camera = ScreenShotCamera::Instance()) {
        co_await camera->SaveImage(TUtilitis::GetCarImageKey(car), true);
    }
}

Task<> RefreshCarPicture(Shared<CarData> car) {
    co_await NextFrame();  // Whoever has covered the server's answer takes that cover away first.
    const ResponseCover cover;
    co_await TakeCarPicture(std::move(car));
}

}  // namespace menu
