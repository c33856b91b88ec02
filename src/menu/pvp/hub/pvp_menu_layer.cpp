#include "menu/pvp/hub/pvp_menu_layer.h"

#include "common/text/ui_text_content.h"
#include "data/config/pvp_queries.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/platform/preferences.h"
#include "engine/tasks/wait.h"
#include "engine/text/strings.h"
#include "menu/pvp/entry/connection.h"
#include "menu/pvp/events.h"
#include "menu/pvp/open.h"
#include "menu/shared/events/tutorial_controls.h"
#include "menu/shared/red_dots/notification_system.h"
#include "menu/shell/open.h"
#include "net/store/progress/rank.h"
#include "services/events/screen_events.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/multiplayer/pvp_screens.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

constexpr std::string_view RacesAtLastCheck = "OldPvPRaceFinished";
constexpr float SecondsBetweenNews = 0.5f;

std::vector<MapRace> RacesOpenedBy(int finishedRaces) {
    std::vector<MapRace> opened;
    const auto maps = ConfigData::GetMapPvPConfig();
    if (!maps) return opened;
    for (const auto& [mapId, map] : maps->MapPvPInfos) {
        if (!map) continue;
        for (const auto& [raceId, race] : map->RacePvPInfos) {
            if (race->MatchesToUnlock == finishedRaces) opened.push_back({mapId, raceId});
        }
    }
    return opened;
}

std::string NewsOf(const MapRace& race) {
    const auto map = ConfigData::GetMapPvPInfoById(race.MapId);
    if (!map) return fmt::format("Unlock {} - {}", race.MapId + 1, race.RaceId + 1);
    return UITextContent::StringFormat(UITextContent::GetI2("ui_pvp_popup_feedback_mapunlocked"),
                                       UITextContent::GetI2(map->MapName), std::to_string(race.RaceId + 1));
}

Task<> Notify(std::string title, std::string content) {
    MessageCover::Hide();
    co_await NextFrame();
    ShowPopupFeedback(title, content);
}

/// Whether the loading screen or any open one, also below others, needs the matchmaking server.
bool IsInOnlinePlay() {
    if (PvPScreens::IsReturningToRoom()) return true;
    const auto manager = LayerManager::Instance();
    if (!manager) return false;
    return manager->GetShowedLayerStack().Any([](const auto& entry) {
        return entry->LayerTypes.Any([](LayerType layer) {
            return layer == LayerType::PvPMenuLayer || layer == LayerType::FindMatchLayer ||
                   layer == LayerType::LobbyRoomLayer;
        });
    });
}

/// Back to the home, and there the notice.
void ReturnHomeWith(const std::string& title, const std::string& content) {
    const auto notify = [=] { Notify(Strings::ToUpper(title), content); };
    if (PvPScreens::IsReturningToRoom()) {
        PvPScreens::OnReconnectFail();  // That leads home, and ends the loading screen.
        return notify();
    }
    MultiplayData::SetCurrentLobbyRoomData(nullptr);
    ShowMainPvpLayer(notify);
}

/// Wherever else the player is, nothing needs the server but what they may be waiting for, such as an invitation.
void TellOfLoss(const std::string& title, const std::string& content) {
    if (IsInOnlinePlay()) {
        ReturnHomeWith(title, content);
    } else if (MessageCover::IsUp()) {
        Notify(Strings::ToUpper(title), content);
    }
}

void ReturnToCampaignMenuAndShowPopupNoInternet() {
    ReturnHomeWith(UITextContent::GetI2("ui_popup_title_disconnected"),
                   UITextContent::GetI2("ui_popup_des_disconnected"));
}

void OnDisconnectedToServer() {
    if (PvpConnection::IsConnecting()) return;  // The failure of an attempt has a notice of its own.
    TellOfLoss(UITextContent::GetI2("ui_popup_title_disconnected"), UITextContent::GetI2("ui_popup_des_disconnected"));
}

void OnFailToFindStableServer() {
    TellOfLoss(UITextContent::GetI2("ui_popup_fb_market_unstable"), {});
}

}  // namespace

DESCRIBE(PVPMenuLayer, FIELD(rankTab), FIELD(lobbyTab), FIELD(leaderBoardTab), FIELD(rankLayout), FIELD(lobbyLayout),
         FIELD(leaderBoardLayout), FIELD(chatButtonGO), FIELD(lockCustomButton), FIELD(_playBtnTutorial),
         METHOD(OnRankToggleClick), METHOD(OnLobbyToggleClick), METHOD(OnLeaderBoardToggleClick),
         METHOD(OnBackButtonClick), METHOD(OnLockCustomClick), METHOD(OnSendServerDisconnected));

void PVPMenuLayer::WhenCreated() {
    LayerBase::WhenCreated();
    MultiplayEventManager::OnConnectToServerSuccess += Bind(this, &PVPMenuLayer::OnConnectToServerSuccess);
    EventManager::GetButtonPlayRankTutorial.Set(Bind(this, [this] { return _playBtnTutorial; }));
}

void PVPMenuLayer::ShowLayer() {
    LayerBase::ShowLayer();
    _formerRoom = MultiplayData::CurrentLobbyRoomData();
}

void PVPMenuLayer::HideLayer() {
    LayerBase::HideLayer();
    // One that the player has just entered is what hides the menu.
    if (MultiplayData::CurrentLobbyRoomData() == _formerRoom) MultiplayData::SetCurrentLobbyRoomData(nullptr);
}

void PVPMenuLayer::InitLayer(PVPSection section) {
    const bool areRoomsOpen = DataManagerStatic::FinishedPvPRaces() >= ConfigData::GetMatchesToUnlockCustomMode();
    lobbyTab->SetInteractable(areRoomsOpen);
    lockCustomButton->GetObject()->SetActive(!areRoomsOpen);

    lobbyTab->SetIsOnWithoutNotify(section == PVPSection::Lobby);
    rankTab->SetIsOnWithoutNotify(section == PVPSection::Rank);
    leaderBoardTab->SetIsOnWithoutNotify(section == PVPSection::LeaderBoard);
    OnRankToggleClick(section == PVPSection::Rank);
    OnLobbyToggleClick(section == PVPSection::Lobby);
    OnLeaderBoardToggleClick(section == PVPSection::LeaderBoard);

    MessageCover::Hide();
    GetLeaderBoardData();
    CheckNotifyNewUnlockMap();
}

void PVPMenuLayer::OnRankToggleClick(bool isOn) {
    rankLayout->SetActive(isOn);
    if (isOn) PvPSelection::SetSelectTab(PVPSection::Rank);
}

void PVPMenuLayer::OnLobbyToggleClick(bool isOn) {
    lobbyLayout->SetActive(isOn);
    if (!isOn) return;
    PvPSelection::SetSelectTab(PVPSection::Lobby);
    MultiplayEventManager::OnRefreshListLobbyRoom();
}

void PVPMenuLayer::OnLeaderBoardToggleClick(bool isOn) {
    leaderBoardLayout->SetActive(isOn);
    chatButtonGO->SetActive(!isOn);
    if (isOn) PvPSelection::SetSelectTab(PVPSection::LeaderBoard);
}

void PVPMenuLayer::OnBackButtonClick() {
    PvPSelection::SetSelectTab(PVPSection::Rank);       // The rooms are behind the player.
    MultiplayEventManager::SendServer_QuitLobbyRoom();  // So is one that they have asked for, and not waited for.
    ShowMainPvpLayer();
}

void PVPMenuLayer::OnLockCustomClick() {
    auto text = UITextContent::GetI2("ui_pvp_popup_feedback_modeunlocked_2");
    if (text.empty()) text = "Bạn cần chơi {0} trận xếp hạng để mở khoá tính năng này";
    const int missing = std::max(0, ConfigData::GetMatchesToUnlockCustomMode() - DataManagerStatic::FinishedPvPRaces());
    ShowPopupFeedback(UITextContent::StringFormat(text, missing));
}

void PVPMenuLayer::OnConnectToServerSuccess() {
    MessageCover::Hide();
    Log::Info("Connect To Server Success");
}

void PVPMenuLayer::OnSendServerDisconnected() {
    MultiplayData::SetCurrentLobbyRoomData(nullptr);
    MultiplayEventManager::Call_Disconnect();
}

Task<> PVPMenuLayer::GetLeaderBoardData() {
    co_await NextFrame(DestructionToken());
    MultiplayEventManager::UpdatePVPLeaderBoardNotify();
    co_await leaderBoardLayout->GetLeaderBoardDataAsync();
}

void PVPMenuLayer::CheckNotifyNewUnlockMap() {
    const int finished = DataManagerStatic::FinishedPvPRaces();
    if (Preferences::GetInt(RacesAtLastCheck) < finished) {
        Preferences::SetInt(RacesAtLastCheck, finished);
        const auto opened = RacesOpenedBy(finished);
        NewMapUnlockHelper::AddRange(opened);
        if (!opened.empty()) StartRoutine(IEShowPopupFeedbackUnlockMap(opened));
    }
    for (const auto& race : NewMapUnlockHelper::Load())
        NotificationSystem::Instance()->SetState(NewMapUnlockHelper::DotOf(race.MapId), true);
}

Routine PVPMenuLayer::IEShowPopupFeedbackUnlockMap(std::vector<MapRace> races) {
    for (const auto& race : races) {
        co_await WaitSeconds(SecondsBetweenNews);
        ShowPopupFeedback(NewsOf(race), UITextContent::GetI2("ui_pvp_popup_feedback_mapunlocked_des"));
    }
}

Task<> ShowPVPMenuLayer(PVPSection section, Action<> onDone, bool active) {
    const auto request =
        ShowLayerData::Build(ShowLayerType::PopupFullScreen,
                             {LayerType::PvPMenuLayer, LayerType::TopBarLayer, LayerType::RewardEndGameLayer});
    const auto setUp = [section](LayerManager::Response placed) {
        if (const auto menu = placed->GetLayer<PVPMenuLayer>(LayerType::PvPMenuLayer)) menu->InitLayer(section);
    };
    return PlaceLayers(request, setUp, [=](LayerManager::Response placed) {
        LayerManager::ShowLayerResponse(placed, active);
        onDone();
    });
}

/// Gives the matchmaking client its way back to the menu. It lives on the persistent root, since the connection may be
/// lost on any screen.
class PvpMenuSlots : public Component {
public:
    DESCRIBED(PvpMenuSlots);

private:
    void WhenCreated() override {
        PvPScreens::ShowPVPMenuLayer.Set(
            [](PVPSection section, Action<> onDone) { ShowPVPMenuLayer(section, std::move(onDone)); });
        PvPScreens::ReturnToCampaignMenuAndShowPopupNoInternet.Set(&ReturnToCampaignMenuAndShowPopupNoInternet);
        MultiplayEventManager::OnDisconnectedToServer += &OnDisconnectedToServer;
        MultiplayEventManager::OnFailFindStableServer += &OnFailToFindStableServer;
    }
};

DESCRIBE(PvpMenuSlots);

}  // namespace menu
