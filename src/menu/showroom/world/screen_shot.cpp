#include "menu/showroom/world/screen_shot.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/platform/preferences.h"
#include "engine/platform/screen.h"
#include "engine/render/graphics.h"
#include "engine/text/base64.h"
#include "menu/showroom/data/showroom_data_manager.h"
#include "race/effects/rendering/texture_utility.h"

namespace menu {

DESCRIBE(ScreenShotShowRoom, FIELD(_cameraScreenShot), FIELD(_resolution), METHOD(SaveScreenShot));

void ScreenShotShowRoom::SaveScreenShot() {
    if (!ShowRoomDataManager::IsMineShowRoom() || !Graphics::CanDraw()) return;

    const auto screen = Screen::Size();
    const auto size = screen * (static_cast<float>(_resolution) / std::max(screen.x, screen.y));
    const auto shot = TextureUtility::GetScreenShotTexture(*_cameraScreenShot, static_cast<int>(size.x),
                                                           static_cast<int>(size.y), Backdrop::Color, Colors::Clear, 1);
    Preferences::SetString(PictureKey, ToBase64(shot->Pixels().EncodePng()));
    Destroy(shot);
}

}  // namespace menu
