/*
 * Searches for a ranked match and shows the racers as they arrive. Init lays out the slots and
 * sends the chosen map and race to the server. Its answers come back as events, whose handlers
 * repaint the slots from the lobby through UpdateLobbyData. A successful find also starts the
 * countdown, which controls when the bottom bar can be seen. Leaving asks for confirmation, drops
 * the lobby, tells the server and goes back to the PvP menu.
 */
#include "menu/pvp/rank/find_match_layer.h"

#include "common/text/ui_text_content.h"
#include "data/config/pvp_queries.h"
#include "data/config/rank_queries.h"
#include "data/display/names.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/gui/text/rich_text.h"
#include "engine/tasks/wait.h"
#include "menu/pvp/entry/connection.h"
#include "menu/pvp/open.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/multiplayer/pvp_selection.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/popup_ok_layer.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

constexpr auto SearchedMode = MultiPlayMode::Classic;
// The number of slots shown when the config has no entry for the mode.
constexpr int CarsWithoutConfiguration = 2;
constexpr float SecondsForADot = 0.5f;
/// A match server takes a moment to start.
constexpr float StartPatienceSeconds = 5;

}  // namespace

DESCRIBE(FindMatchItem, FIELD(rankIconSO), FIELD(nameClient), FIELD(rankIcon), FIELD(rankPointTxt), FIELD(carIcon),
         FIELD(carName), FIELD(carType), FIELD(loadingIcon), FIELD(loadingTxt), FIELD(infoGO), FIELD(loadingObject),
         FIELD(rotateSpeed));
DESCRIBE(FindMatchLayer, FIELD(findMatchItemPF), FIELD(findMathItemContainer), FIELD(bottomBar), FIELD(timeCountDown),
         METHOD(OnBackButtonClicked));

void FindMatchItem::Setup(const data::Client& clientData) {
    // GetClientPeerId may not be filled, so it is tested before it is called; without it nobody is
    // shown in green.
    const bool isPlayer =
        MultiplayEventManager::GetClientPeerId && MultiplayEventManager::GetClientPeerId() == clientData.Id;
    ShowMember(*clientData.Data, isPlayer ? Colors::Green : Colors::White);
}

void FindMatchItem::Setup(const Bot& bot) {
    ShowMember(*bot.Data, Colors::White);
}

// Needs a member with both a profile and a vehicle. The rank's name comes from the points, but its
// icon from the rank id.
void FindMatchItem::ShowMember(const MatchParticipantData& member, Color nameColor) {
    const auto& profile = *member.ProfileData;
    const auto& car = *member.VehicleData;
    // Otherwise the routine could go on writing its dots to a text that is no longer shown.
    _search.Stop();
    infoGO->SetActive(true);
    loadingObject->SetActive(false);

    // A player's name may hold markup characters, which have to show as plain text.
    nameClient->SetText(EscapeRichText(profile.Name.Str()));
    nameClient->SetColor(nameColor);
    rankPointTxt->SetText(TUtilitis::GetRankName(ConfigData::GetRankTypeConverterByScore(profile.RankPoint)));
    rankIconSO->SetupRankIcon(rankIcon, profile.RankId);
    carName->SetText(car.VehicleName.Str());
    carType->SetText(TUtilitis::GetCarTypeTxt(car.Category));
    carIcon->Show(car);
}

void FindMatchItem::ReloadSlot() {
    infoGO->SetActive(false);
    loadingObject->SetActive(true);
    // A slot can be reloaded while it is still searching, and two routines would then write to the
    // same text.
    _search.Stop();
    _search = StartRoutine(AnimateText());
}

void FindMatchItem::EachFrame() {
    if (loadingObject->IsActiveSelf()) loadingIcon->Rotate({0, 0, rotateSpeed * Time::Delta()});
}

Routine FindMatchItem::AnimateText() {
    constexpr int mostDots = 3;
    // The dots run 0, 1, 2, 3 and back to 0, since (3 + 1) % 4 is 0. At half a second a step the
    // cycle takes two seconds.
    for (int dots = 0;; dots = (dots + 1) % (mostDots + 1)) {
        loadingTxt->SetText(UITextContent::GetI2("ui_searchingforplayers") + std::string(dots, '.'));
        co_await WaitSeconds(SecondsForADot);
    }
}

void FindMatchLayer::WhenCreated() {
    LayerBase::WhenCreated();
    findMatchItemPF->GetObject()->SetActive(false);
    _findMatchItemPool = MonoPool<FindMatchItem>(findMatchItemPF, findMathItemContainer);
    MultiplayEventManager::OnFindRankMatchSuccess += Bind(this, &FindMatchLayer::OnFindRankMatchSuccess);
    MultiplayEventManager::OnOtherClientJoinRankMatch += Bind(this, &FindMatchLayer::OnOtherClientJoinRankMatch);
    MultiplayEventManager::OnClientQuitRankRoom += Bind(this, &FindMatchLayer::OnClientQuitRankRoom);
    MultiplayEventManager::OnUpdateRankLobbyRoomData += Bind(this, &FindMatchLayer::UpdateLobbyData);
}

void FindMatchLayer::HideLayer() {
    LayerBase::HideLayer();
    StopRoutines();
}

void FindMatchLayer::Init() {
    // The time is unknown until the server answers, so the text stays off until StartCountDown.
    timeCountDown->SetEnabled(false);
    StopRoutines();
    const auto choice = MultiplayData::CurrentRankLobbyRoomData();
    Log::Info("FindMatchLayer Init: Mode:{} Map:{} - Race:{}", EnumName(SearchedMode), choice->MapId(),
              choice->RaceId());
    // An earlier countdown may have left it hidden.
    bottomBar->SetActive(true);
    InitLayout();
    PvPSelection::SetSelectTab(PVPSection::Rank);  // A refused invitation leaves the rooms' tab behind.
    MultiplayEventManager::SendServer_FindRankMatch(
        New<RankSettingInfo>({.Mode = SearchedMode, .MapID = choice->MapId(), .RaceID = choice->RaceId()}));
}

void FindMatchLayer::InitLayout() {
    const auto mode = ConfigData::GetRankModeInfo(SearchedMode);
    _findMatchItemPool.BeginSetup();
    for (int slot = 0; slot < (mode ? mode->VehicleLimit : CarsWithoutConfiguration); ++slot)
        _findMatchItemPool.Get()->ReloadSlot();
    // The player takes the first slot at once, before the server has named a lobby.
    if (const auto player = MultiplayData::ClientData()) _findMatchItemPool.Data().First()->Setup(*player);
    _findMatchItemPool.EndSetup();
}

void FindMatchLayer::OnFindRankMatchSuccess(Shared<Lobby> lobby, int timeLeft) {
    // Stored first, because the handlers for joining and quitting work on the current lobby and do
    // nothing without one.
    MultiplayData::SetCurrentLobbyRoomData(lobby);
    UpdateLobbyData(lobby);
    const auto mode = ConfigData::GetRankModeInfo(lobby->Mode());
    const int secondsForBots = mode ? mode->TimeToAddBot : 0;
    // A countdown from an earlier answer would otherwise run beside the new one and write to the
    // same text.
    StopRoutines();
    bottomBar->SetActive(true);  // The search begins anew when a race could not start, and the player may leave it.
    // The server's time is in milliseconds and the bots' in seconds: 15000 becomes 15.
    StartRoutine(StartCountDown(static_cast<float>(timeLeft) / 1000, static_cast<float>(secondsForBots)));
    MessageCover::Hide();
}

void FindMatchLayer::OnOtherClientJoinRankMatch(Shared<Client> client) {
    const auto lobby = MultiplayData::CurrentLobbyRoomData();
    if (!lobby) return;
    lobby->Add(client);
    UpdateLobbyData(lobby);
}

void FindMatchLayer::OnClientQuitRankRoom(int clientId) {
    const auto lobby = MultiplayData::CurrentLobbyRoomData();
    if (!lobby) return;
    lobby->Remove(clientId);
    UpdateLobbyData(lobby);
}

void FindMatchLayer::UpdateLobbyData(Shared<Lobby> lobby) {
    const auto& members = lobby->Members();
    _findMatchItemPool.BeginSetup();
    // Seats without a client or bot go back to the search. With members at indices 0 and 1 and a
    // limit of four, seats 2 and 3 show it.
    for (int seat = 0; seat < lobby->MaxVehicleCount(); ++seat) {
        const auto item = _findMatchItemPool.Get();
        const auto member = members.HasIndex(seat) ? members[seat] : nullptr;
        if (const auto client = member.As<Client>()) {
            item->Setup(*client);
        } else if (const auto bot = member.As<Bot>()) {
            item->Setup(*bot);
        } else {
            item->ReloadSlot();
        }
    }
    _findMatchItemPool.EndSetup();
}

Routine FindMatchLayer::StartCountDown(float duration, float timeToAddBot) {
    timeCountDown->SetEnabled(true);
    for (float left = duration; left > 0;) {
        timeCountDown->SetText(fmt::format("{}: {}s", UITextContent::GetI2("ui_waittime"), static_cast<int>(left)));
        left -= Time::Delta();
        // The bar goes once the time left falls below timeToAddBot: of 15 seconds with 10 for the
        // bots, after about 5.
        if (left < timeToAddBot) bottomBar->SetActive(false);
        co_await NextFrame();
    }
    co_await WaitSeconds(StartPatienceSeconds);
    bottomBar->SetActive(true);  // Something is wrong, and the player may give up.
}

void FindMatchLayer::OnBackButtonClicked() {
    ShowPopupOk({.Title = UITextContent::GetI2("ui_utility_noti"),
                 .Content = UITextContent::GetI2("ui_popup_quitroom"),
                 .OkAction = Bind(this, &FindMatchLayer::QuitRankRoom),
                 .OkButtonText = UITextContent::GetI2("ui_popup_yes"),
                 .CancelAction = [] {},
                 .CancelButtonText = UITextContent::GetI2("ui_popup_no")});
}

Task<> FindMatchLayer::QuitRankRoom() {
    // Cleared before the server is told, so a joining or quitting event that still arrives finds
    // no lobby and changes nothing.
    MultiplayData::SetCurrentLobbyRoomData(nullptr);
    MultiplayEventManager::SendServer_QuitRankRoom();
    StopRoutines();
    co_await NextFrame();
    co_await ShowPVPMenuLayer(PVPSection::Rank);
}

void ShowFindMatchLayer(Action<> onDone) {
    // The car screen offers a search to players who have left the races, too.
    PvpConnection::Start(
        [onDone] {
            // This runs when the connection calls back, so the layer isn't opened before then.
            MessageCover::Hide();
            OpenLayer<FindMatchLayer>(
                ShowLayerData::Build(LayerType::FindMatchLayer, ShowLayerType::PopupFullScreen),
                [](FindMatchLayer& layer) { layer.Init(); }, onDone);
        },
        {});
}

}  // namespace menu
