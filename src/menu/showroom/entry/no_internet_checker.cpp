#include "menu/showroom/entry/no_internet_checker.h"

#include "common/text/ui_text_content.h"
#include "data/config/config_store.h"
#include "engine/core/describe.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/platform/input.h"
#include "ui/popups/no_internet.h"

namespace menu {

DESCRIBE(ShowRoomNoInternetChecker, FIELD(_ignoreUIs));

void ShowRoomNoInternetChecker::EachFrame() {
    if (!Input::PointerWentDown() || !ConfigData::NoInternet()) return;
    const auto hit = PointerRouter::HitTest(Input::PointerPosition());
    if (IsPopupNoInternetOpen() || (hit && hit->IsWithin(_ignoreUIs))) return;

    ShowPopupNoInternet(UITextContent::GetI2("ui_main_sidebar_download_no_internet"), {});
}

}  // namespace menu
