#include "menu/pvp/entry/connection.h"

#include <optional>

#include "common/text/ui_text_content.h"
#include "engine/core/global.h"
#include "engine/text/strings.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "ui/layers/layer_base.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/response_cover.h"

namespace menu::PvpConnection {
namespace {

/// Listens to the matchmaking client until it knows how the attempt has ended.
class Attempt : public Tracked {
public:
    bool IsRunning() const { return _cover.has_value(); }

    void Begin(Action<> onConnected, Action<> onFailed) {
        End();
        _onConnected = std::move(onConnected);
        _onFailed = std::move(onFailed);
        MultiplayEventManager::OnConnectToServerSuccess += Bind(this, &Attempt::Succeed);
        MultiplayEventManager::OnConnectToServerFailed += Bind(this, &Attempt::BeRefused);
        MultiplayEventManager::OnDisconnectedToServer += Bind(this, &Attempt::BeCutOff);

        _cover.emplace();
        MessageCover::Show();
        if (!MultiplayEventManager::Call_StartConnect) return BeCutOff();
        MultiplayEventManager::Call_StartConnect();
    }

private:
    void End() {
        _cover.reset();
        MultiplayEventManager::OnConnectToServerSuccess -= Bind(this, &Attempt::Succeed);
        MultiplayEventManager::OnConnectToServerFailed -= Bind(this, &Attempt::BeRefused);
        MultiplayEventManager::OnDisconnectedToServer -= Bind(this, &Attempt::BeCutOff);
    }
    void Succeed() {
        const bool isWanted = !_cover->IsGivenUp();
        End();
        std::exchange(isWanted ? _onConnected : _onFailed, {})();
    }
    void BeRefused(ConnectSeverFailedReason reason) {
        switch (reason) {
            case ConnectSeverFailedReason::ServerFull: return Fail(&ShowPopupServerFull);
            case ConnectSeverFailedReason::HasLogin: return Fail(&ShowPopupHasLogin);
            case ConnectSeverFailedReason::OldVersion: return Fail([] {});  // The client offers the update.
        }
    }
    void BeCutOff() { Fail(&ShowPopupNoInternet); }
    void Fail(void (*showReason)()) {
        End();
        std::exchange(_onFailed, {})();
        showReason();
    }

    std::optional<ResponseCover> _cover;  ///< While it runs.
    Action<> _onConnected;
    Action<> _onFailed;
};

void Tell(const std::string& title, std::string content) {
    MessageCover::Hide();
    ShowPopupFeedback(Strings::ToUpper(title), std::move(content));
}

}  // namespace

void Start(Action<> onConnected, Action<> onFailed) {
    Global<Attempt>().Begin(std::move(onConnected), std::move(onFailed));
}

bool IsConnecting() {
    return Global<Attempt>().IsRunning();
}

void ShowPopupServerFull() {
    Tell(UITextContent::GetI2("ui_popup_title_serverfull"), UITextContent::GetI2("ui_popup_des_serverfull"));
}

void ShowPopupHasLogin() {
    Tell(UITextContent::GetI2("ui_popup_noti_content_loginonanotherdevice"), {});
}

void ShowPopupNoInternet() {
    Tell(UITextContent::GetI2("ui_popup_title_servermaintenance"),
         UITextContent::GetI2("ui_popup_des_servermaintenance"));
}

}  // namespace menu::PvpConnection
