#include "menu/startup/first_screen.h"

#include "common/events/static_event_broker.h"
#include "data/config/campaign_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "engine/tasks/wait.h"
#include "menu/shared/events/chat_events.h"
#include "menu/startup/open.h"
#include "net/store/progress/campaign.h"
#include "services/cache/menu_entry.h"
#include "services/events/screen_events.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"

namespace menu {
namespace {

using MenuFeatures::Response;

Task<> CallNextFrame(Action<Response> action, Response response) {
    co_await NextFrame();
    action(response);
}

Action<Response> AFrameLater(Action<Response> action) {
    return [action](Response response) { CallNextFrame(action, response); };
}

Task<> ShowMainMenu(Action<Response> onDone, bool isShow) {
    return MenuFeatures::ShowMainPvpLayerAsync.CallIfSet(std::move(onDone), isShow);
}

/// The home opens anew: it was set up unseen, and the way back to the room may have put another screen over it.
void ShowActiveCampaign() {
    ShowMainMenu([](Response) { Broker().OnCompleteLoadingMainMenu.Raise(); }, true);
}

/// A custom room would keep a seat for a racer who does not come back, and let them into no other. A search has ended
/// with its race.
void LeaveRoom() {
    const auto room = MultiplayData::CurrentLobbyRoomData();
    MultiplayData::SetCurrentLobbyRoomData(nullptr);
    if (room && !room->IsRanked) MultiplayEventManager::SendServer_QuitLobbyRoom();
}

void ReturnToLobby(Response) {
    const auto giveUp = [] {
        LeaveRoom();
        ShowActiveCampaign();
    };
    if (MenuFeatures::ReconnectLobby) return MenuFeatures::ReconnectLobby(giveUp);

    giveUp();
    MultiplayEventManager::Call_Disconnect();
}

Action<Response> ConnectTo(PVPSection section) {
    return AFrameLater([section](Response) { MultiplayEventManager::StartConnectToServer(section); });
}

Task<> ShowCampaign() {
    co_await MenuFeatures::ShowCampaignHorizontalLayerAsync.CallIfSet();
}

void ShowGarage() {
    MenuFeatures::ShowGarageSelectLayer.CallIfSet({});
}

}  // namespace

Task<bool> ShowLayerDefaultOverride() {
    const auto screen = MenuEntry::Current().LayerToShowOnExit;
    Log::Info("LayerToShowOnExit: {}", EnumName(screen));
    if (screen != OutGameLayer::LobbyRoomLayer) LeaveRoom();
    switch (screen) {
        case OutGameLayer::CampaignLayer: co_await ShowCampaign(); break;
        case OutGameLayer::GarageLayer: ShowGarage(); break;
        case OutGameLayer::LobbyRoomLayer: co_await ShowMainMenu(AFrameLater(&ReturnToLobby), false); co_return false;
        case OutGameLayer::PVPRankLayer: co_await ShowMainMenu(ConnectTo(PVPSection::Rank), true); break;
        case OutGameLayer::PVPCustomLayer: co_await ShowMainMenu(ConnectTo(PVPSection::Lobby), true); break;
        case OutGameLayer::MainMenuLayer: co_await ShowMainMenu({}, true); break;
    }
    co_return true;
}

int GetCurrentStage() {
    const auto maps = DataManagerStatic::CampaignProcess();
    if (maps.IsEmpty() || maps.Last()->MatchProcessData.IsEmpty()) return 1;
    return ConfigData::GetMatchNumber(maps.Count() - 1, maps.Last()->MatchProcessData.Count() - 1) + 1;
}

}  // namespace menu
