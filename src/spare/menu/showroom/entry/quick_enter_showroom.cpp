#include "spare/menu/showroom/entry/quick_enter_showroom.h"

#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/showroom/open.h"
#include "net/store/account/account.h"
#include "services/events/loading_events.h"

namespace menu {

DESCRIBE(QuickEnterShowRoom);

Task<> QuickEnterShowRoom::Enter() {
    constexpr float SecondsToConnect = 2;
    co_await EventManager::InitApiAsync();
    co_await DataManagerStatic::GetAccounts();
    co_await WaitSeconds(SecondsToConnect, DestructionToken());
    const auto player = co_await DataManagerStatic::GetPlayerDataAndOverride();
    if (player) co_await ShowRoomUtilities::OnGotoShowRoom(player->AccountId, false);
}

}  // namespace menu
