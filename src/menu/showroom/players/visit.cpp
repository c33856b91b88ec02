#include "menu/showroom/players/visit.h"

#include "common/text/ui_text_content.h"
#include "menu/loading/open.h"
#include "menu/showroom/data/showroom_data_manager.h"
#include "menu/showroom/data/showroom_state.h"
#include "menu/showroom/events.h"
#include "net/store/social/showroom.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

Task<ShowRoomPanelLoadData> Fetch(String accountId) {
    const auto owner = co_await ShowRoomDataManager::GetPlayerDataByAccountId(accountId);
    const auto showRoom = co_await DataManagerStatic::GetShowRoomData(New<GetShowRoomDataRequest>({accountId}));
    if (!owner || !showRoom) ShowPopupFeedback(UITextContent::GetI2("ui_showroom_nobody_home"));
    co_return ShowRoomPanelLoadData{showRoom, owner};
}

}  // namespace

Task<> VisitShowRoom(ShowRoomPanelLoadData showRoom) {
    if (!ShowRoomEventManager::OnReload) co_return;  // The player has left the hall.
    ShowLoadingShowRoomScene();
    ShowRoomEventManager::OnHideAllPanel.CallIfSet();
    ShowRoomUtilities::Current().CurrentShowRoomData = showRoom.ShowRoomData;
    ShowRoomUtilities::Current().OtherPlayerData = showRoom.PlayerData;
    co_await ShowRoomEventManager::OnReload();
}

Task<bool> VisitShowRoomOf(String accountId) {
    ShowRoomPanelLoadData found;
    {
        const ResponseCover cover;
        found = co_await Fetch(accountId);
        if (!found.ShowRoomData || !found.PlayerData || cover.IsGivenUp()) co_return false;
    }
    co_await VisitShowRoom(found);
    co_return true;
}

Task<> LookUpShowRoomOf(String accountId) {
    const ResponseCover cover;
    const auto found = co_await Fetch(accountId);
    if (found.ShowRoomData && found.PlayerData && !cover.IsGivenUp()) co_await ShowShowRoomProfileLayer(found);
}

}  // namespace menu
