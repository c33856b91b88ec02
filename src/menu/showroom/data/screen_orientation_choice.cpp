#include "menu/showroom/data/screen_orientation_choice.h"

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/platform/preferences.h"
#include "engine/platform/screen.h"

namespace menu {

DESCRIBE_ENUM(ShowroomScreenOrientation, Portrait, Landscape);

namespace ScreenOrientationSharedProperties {
namespace {

constexpr std::string_view OrientationKey = "ShowroomCurrentScreenOrientation";

struct WindowShape {
    bool IsWide = false;  ///< Until the player turns the screen.
};

}  // namespace

void SaveShowroomScreenOrientation(ShowroomScreenOrientation orientation) {
    Preferences::SetInt(OrientationKey, static_cast<int>(orientation));
    Global<WindowShape>().IsWide = false;
}

void FollowWindow() {
    Global<WindowShape>().IsWide = Screen::Width() > Screen::Height();
}

ShowroomScreenOrientation GetShowroomScreenOrientation() {
    if (Global<WindowShape>().IsWide) return ShowroomScreenOrientation::Landscape;

    const auto saved = static_cast<ShowroomScreenOrientation>(Preferences::GetInt(OrientationKey));
    if (saved == ShowroomScreenOrientation::Portrait || saved == ShowroomScreenOrientation::Landscape) return saved;
    SaveShowroomScreenOrientation(ShowroomScreenOrientation::Portrait);
    return ShowroomScreenOrientation::Portrait;
}

void ResetPlayerprefScreenOrientation() {
    Preferences::DeleteKey(OrientationKey);
}

bool IsShowroomCurrentlyInPortrait() {
    return GetShowroomScreenOrientation() == ShowroomScreenOrientation::Portrait;
}

}  // namespace ScreenOrientationSharedProperties
}  // namespace menu
