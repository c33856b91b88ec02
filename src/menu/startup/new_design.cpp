#include "common/loading/loading_helper.h"
#include "common/text/ui_text_content.h"
#include "common/time/growing_pause.h"
#include "data/config/config_store.h"
#include "data/config/game_flags.h"
#include "data/device/config.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/layer.h"
#include "net/api/session.h"
#include "net/api/startup_calls.h"
#include "net/api/tapped_calls.h"
#include "services/user/user_data.h"
#include "ui/layers/layer_manager.h"
#include "ui/popups/popup_ok_layer.h"

namespace menu {
namespace {

/// The menu's start-up installs the server's design.
void StartMenuAnew() {
    ApiManager::TappedCalls::NoteLostChange();  // The server may have charged new prices for the last taps already.
    UserData::ManualReload();
    Config::Current().IsPlayed = false;
    LoadingHelper::LoadSceneAsync("scene_Feature");
}

/// A root screen shows with nothing over it.
bool IsMenuAtRest() {
    const auto menu = LayerManager::Instance();
    if (!menu || menu->IsStackShowing() || ConfigData::Flags().IsInMacth) return false;
    const auto stack = menu->GetShowedLayerStack();
    return !stack.IsEmpty() && stack.First()->ShowType == ShowLayerType::Root;
}

}  // namespace

/// On the persistent root: has a game that is open when the server starts with another design load it, once the menu is
/// at rest. The player would pay other prices than the buttons say.
class NewDesignNotice : public Component {
public:
    DESCRIBED(NewDesignNotice);

private:
    void WhenCreated() override {
        // Start-up asks too, but goes on with the last design when the answer takes long.
        ApiManager::OnNewToken += Bind(this, [this] { _isInDoubt = true; });
    }

    void EachFrame() override {
        if (!(_isInDoubt || _isAnnounced) || !IsMenuAtRest()) return;
        if (!_isAnnounced) {
            Compare();
            return;
        }
        _isInDoubt = _isAnnounced = false;
        CompareLater();
        StartMenuAnew();  // However the player has closed the notice.
    }

    Task<> Compare() {
        _isInDoubt = false;
        const auto reply = co_await ApiManager::GetVersion(ApiManager::MakeVersionRequest());
        if (!reply || reply->isLocal) co_return CompareLater();
        const auto versions = reply->data ? reply->data->versionData : nullptr;
        // As start-up does, which would otherwise find nothing new.
        if (!versions || versions->androidVersion != Config::GameVersion || ConfigData::Flags().LocalConfig) co_return;
        if (versions->dataVersion == ConfigData::GetDataVersion()) co_return;
        // Start-up could not get it, and has asked for a token again: the game goes on with what it has.
        if (versions->dataVersion == _announcedVersion) co_return CompareLater();

        // Something else may have opened meanwhile.
        _isInDoubt = !IsMenuAtRest();
        if (_isInDoubt) co_return;
        ShowPopupOk({.Title = UITextContent::GetI2("Popups/NewDesignTitle"),
                     .Content = UITextContent::GetI2("Popups/NewDesign"),
                     .OkAction = [] {}},
                    Bind(this, [this, version = versions->dataVersion] {
                        _isAnnounced = true;
                        _announcedVersion = version;
                    }));
    }

    void CompareLater() {
        if (_later.IsDone()) _later = DoubtAgain();
    }

    /// The line, or the server, may have failed only for a moment.
    Task<> DoubtAgain() {
        co_await WaitRealSeconds(_pause.Next());
        const bool isMissing = !_announcedVersion.IsNullOrEmpty() && _announcedVersion != ConfigData::GetDataVersion();
        // It is announced again once it can be had.
        if (isMissing && co_await ApiManager::GetShareDataByte(ApiManager::MakeVersionRequest(), {}))
            _announcedVersion = {};
        _isInDoubt = true;
    }

    bool _isInDoubt = false;
    bool _isAnnounced = false;
    String _announcedVersion;
    Task<> _later;
    common::GrowingPause _pause{60, 1800};  ///< Each look on a slow line counts as an outage.
};

DESCRIBE(NewDesignNotice);

}  // namespace menu
