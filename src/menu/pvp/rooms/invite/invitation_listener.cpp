#include <map>

#include "common/text/ui_text_content.h"
#include "data/config/pvp_queries.h"
#include "data/records/lobby/lobby_requests.h"
#include "data/records/player/player_data.h"
#include "data/records/social/chat.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/tasks/task.h"
#include "menu/pvp/entry/connection.h"
#include "net/store/player.h"
#include "services/cache/game_cache.h"
#include "services/cache/garage_tutorial_data.h"
#include "services/events/chat_events.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/multiplayer/pvp_screens.h"
#include "services/multiplayer/pvp_selection.h"
#include "ui/layers/layer_manager.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/popup_ok_helper.h"
#include "ui/popups/popup_ok_layer.h"

namespace menu {
namespace {

Task<> JoinNextFrame(int roomId) {
    PvPSelection::SetSelectTab(PVPSection::Lobby);
    co_await NextFrame();
    MultiplayEventManager::SendServer_JoinLobbyRoom(New<JoinRoomRequestData>({.RoomId = roomId}));
}

void TellRacesToUnlock(int races) {
    const auto term = UITextContent::GetI2("ui_pvp_popup_feedback_modeunlocked_2");
    ShowPopupFeedback(UITextContent::StringFormat(
        term.empty() ? "Bạn cần chơi {0} trận xếp hạng để mở khoá tính năng này" : term, races));
}

/// Those whose invitations the player has cancelled: until when, by the frame clock, they are not heard.
struct SilencedInviters {
    std::map<std::string, double> Ends;
};

bool IsSilenced(const String& accountId) {
    const auto& ends = Global<SilencedInviters>().Ends;
    const auto found = ends.find(accountId.Str());
    return found != ends.end() && found->second > Time::PreciseUnscaledNow();
}

void Silence(const String& accountId) {
    constexpr double SecondsOfSilence = 120;
    Global<SilencedInviters>().Ends[accountId.Str()] = Time::PreciseUnscaledNow() + SecondsOfSilence;
}

void AcceptedInvitation(int roomId) {
    if (NoInternetHelper::CheckNoInternet()) return;
    const int missing =
        ConfigData::GetMatchesToUnlockCustomMode() - DataManagerStatic::PlayerData()->TotalPvPRaceFinished;
    if (missing > 0) return TellRacesToUnlock(missing);
    PvpConnection::Start([=] { JoinNextFrame(roomId); });
}

}  // namespace

/// Offers the player the rooms that others invite them into, unless they are busy.
class PvPInvitedPopupEventListener : public Component {
public:
    DESCRIBED(PvPInvitedPopupEventListener);

private:
    void WhenCreated() override {
        EventManager::OnReceivedInviteToLobbyRoom.Set(Bind(this, &PvPInvitedPopupEventListener::OnReceivedInvitation));
    }

    /// Waits for its turn while the player has another question to answer, until the inviter can ask again.
    Task<> OnReceivedInvitation(String inviterName, Shared<ChatAccountData> invitation) const {
        const double end = Time::PreciseUnscaledNow() + ConfigData::GetLobbyInviteTimeOut();
        while (!IsPopupOkFree() && Time::PreciseUnscaledNow() < end) co_await NextFrame(DestructionToken());
        if (!IsPopupOkFree() || !CanAskNow() || IsSilenced(invitation->AccountId)) co_return;
        PopupOkHelper::ShowPopupPvPRoomInvite(
            {}, [room = invitation->RoomId] { AcceptedInvitation(room); },
            [inviter = invitation->AccountId] { Silence(inviter); }, inviterName);
    }

    bool CanAskNow() const {
        const auto isBusy = [this](LayerType layer) { return _layerIgnoreInvite.Contains(layer); };
        return !PvPScreens::IsCountDownReady() && !LayerManager::Instance()->GetShowingLayerType().Any(isBusy) &&
               !GarageTutorialData::Current().IsInTutorial && !GameCache::Current().IsInMainMenuTutorial;
    }

    List<LayerType> _layerIgnoreInvite{LayerType::LobbyRoomLayer,      LayerType::FindMatchLayer,
                                       LayerType::OpenChestLayer,      LayerType::PopupRewardTutorialLayer,
                                       LayerType::PopupCarRewardLayer, LayerType::UpgradeCarLayer,
                                       LayerType::LevelUpLayer};  // The way to the room would close it unclaimed.
};

DESCRIBE(PvPInvitedPopupEventListener, FIELD(_layerIgnoreInvite));

}  // namespace menu
