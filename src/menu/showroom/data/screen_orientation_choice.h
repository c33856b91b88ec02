#pragma once

#include "engine/core/described.h"
#include "menu/layer.h"

namespace menu {

enum class ShowroomScreenOrientation { Portrait = 1, Landscape = 2 };
DESCRIBED_ENUM(ShowroomScreenOrientation);

/// How the player last held the screen in a showroom. The device remembers it.
namespace ScreenOrientationSharedProperties {

void SaveShowroomScreenOrientation(ShowroomScreenOrientation orientation);
/// A showroom that is entered in a wide window begins on its side, whatever was saved.
void FollowWindow();
/// Portrait, which is then saved, when nothing valid has been.
ShowroomScreenOrientation GetShowroomScreenOrientation();
void ResetPlayerprefScreenOrientation();
bool IsShowroomCurrentlyInPortrait();

}  // namespace ScreenOrientationSharedProperties
}  // namespace menu
