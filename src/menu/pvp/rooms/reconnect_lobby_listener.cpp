/*
 * Takes the player back to a room in a chain of steps: fetch the season, start the connection,
 * open the PvP menu on its lobby section, and a frame after the menu's callback ask the server for
 * the room. The failure callback is parked in PvPScreens, so that a missing season and a failed
 * connection both report through the same place.
 */
#include "menu/pvp/rooms/reconnect_lobby_listener.h"

#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/pvp/entry/connection.h"
#include "menu/pvp/open.h"
#include "menu/startup/open.h"
#include "net/store/progress/rank.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/multiplayer/pvp_screens.h"
#include "services/multiplayer/pvp_selection.h"
#include "ui/layers/layer_base.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

Task<> AskForRoom() {
    co_await NextFrame();
    MultiplayEventManager::OnSendServer_ReconnectLobbyRoom();
}

}  // namespace

DESCRIBE(ReconnectLobbyListener);

void ReconnectLobbyListener::WhenCreated() {
    MonoSingleton::WhenCreated();
    MenuFeatures::ReconnectLobby.Set(Bind(this, &ReconnectLobbyListener::ReconnectLobby));
    PvPScreens::ShowLobbyRoomLayer.Set(Bind(this, [](Shared<Lobby> room) { ShowLobbyRoomLayer(room); }));
}

void ReconnectLobbyListener::ReconnectLobby(Action<> onFail) {
    Log::Info("[ReconnectLobby] Start Reconnect Lobby");
    // The task is not awaited, so this returns while the season is still being fetched.
    StartConnect(std::move(onFail));
}

Task<> ReconnectLobbyListener::StartConnect(Action<> onFail) {
    // It lives in the coroutine's frame and therefore stays up across the waits below, until the
    // task ends on either path.
    const ResponseCover cover;  // Until that of the connection has taken over.
    const auto season = co_await DataManagerStatic::GetPVPSeasonInfo(true);
    PvPScreens::SetOnReconnectFail(std::move(onFail));  // Not before: the race's old line may still have to end.
    // From here the connection decides: it is handed one function to go on with and one that
    // reports failure.
    if (season) co_return PvpConnection::Start(&SendServerReconnect, &PvPScreens::OnReconnectFail);

    // The caller hears of the failure first; the check for a connection follows a frame later.
    PvPScreens::OnReconnectFail();
    co_await NextFrame();
    Log::Warning("GetPVPSeasonInfo failed");
    NoInternetHelper::CheckNoInternet({}, {}, {}, true);
}

void ReconnectLobbyListener::SendServerReconnect() {
    Log::Info("[SendServerReconnect]");
    PvPSelection::SetSelectTab(PVPSection::Lobby);
    ShowPVPMenuLayer(PVPSection::Lobby, [] { AskForRoom(); }, false);
}

}  // namespace menu
