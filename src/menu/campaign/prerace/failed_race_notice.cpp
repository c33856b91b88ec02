#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "menu/shared/menu_checks/main_menu_event.h"
#include "race/session/race_scenes.h"
#include "ui/popups/popup_ok_helper.h"

namespace menu {

/// Tells the player, who is back in the menu without a race, that it could not be loaded.
class FailedRaceNotice : public UIMainMenuEvent {
public:
    DESCRIBED(FailedRaceNotice);

    Task<bool> CheckRequire() override { co_return RaceScenes::TakeFailure(); }

private:
    void Invoke() override { PopupOkHelper::ShowPopupOk(UITextContent::GetI2("Campaign/RaceFailed")); }
};

DESCRIBE(FailedRaceNotice);

}  // namespace menu
