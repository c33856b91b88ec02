/*
 * Shows the countdown to a race and runs the given callback at its end. Starting goes through
 * Begin, which ends the running routine first, so two countdowns never tick together.
 * _countDownTime mirrors the seconds left, which lets a pause of the app store them and the return
 * carry on with the missed time taken off.
 */
#include "menu/pvp/rooms/start/popup_notify_start_lobby_match.h"

#include "common/text/ui_text_content.h"
#include "data/config/pvp_queries.h"
#include "engine/core/date_time.h"
#include "engine/core/describe.h"
#include "engine/platform/preferences.h"
#include "engine/text/format.h"
#include "engine/text/parse.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/multiplayer/pvp_screens.h"
#include "services/sound/sound_manager.h"
#include "ui/basics/widget_tools.h"
#include "ui/layers/layer_manager.h"

namespace menu {
namespace {

// Together these keep the moment of the pause and the seconds left then. RememberTime writes both,
// and MakeUpForPause reads them.
constexpr std::string_view PauseTimeKey = "pause_time";
constexpr std::string_view CountDownTimeKey = "count_down_time";

bool IsInRoom() {
    const auto layers = LayerManager::Instance();
    return layers && layers->GetShowingLayerType().Contains(LayerType::LobbyRoomLayer);
}

}  // namespace

DESCRIBE(PopupNotifyStartLobbyMatch, FIELD(canvasGroup), FIELD(countDownText), FIELD(soundCountDown),
         FIELD(startPlaySound));

void PopupNotifyStartLobbyMatch::WhenCreated() {
    TUtilitis::SetActive(canvasGroup, false);
    MultiplayEventManager::OnForceReadyCountDown += Bind(this, &PopupNotifyStartLobbyMatch::OnForceReadyCountDown);
}

void PopupNotifyStartLobbyMatch::OnForceReadyCountDown(bool isOn, Action<> callback, int countDownTime) {
    Log::Info("OnForceReadyCountDown: {} - {}", isOn, countDownTime);
    if (!isOn) return Stop();

    const int fixed = ConfigData::GetLobbyRoomSetting()->TimeForceReady;
    _callback = std::move(callback);
    // A configured time wins over the requested one: with 7 configured and 10 requested it counts
    // from 7, and a configured 0 leaves the 10.
    Begin(fixed != 0 ? fixed : countDownTime);
}

void PopupNotifyStartLobbyMatch::Begin(int seconds) {
    // _callback is left alone here, so a countdown resumed after a pause still ends in the same
    // callback.
    StopRoutines();
    StartRoutine(StartCountDown(seconds));
}

void PopupNotifyStartLobbyMatch::Stop() {
    // Cleared so that the next setup of the room can start a countdown again.
    PvPScreens::SetCountDownReady(false);
    TUtilitis::SetActive(canvasGroup, false);
    StopRoutines();
    _countDownTime = 0;
    _callback = {};
}

Routine PopupNotifyStartLobbyMatch::StartCountDown(int seconds) {
    TUtilitis::SetActive(canvasGroup, true);
    // Zero is shown for a second as well: from 5 it shows six numbers and waits six times before
    // the callback.
    for (int left = seconds; left >= 0; --left) {
        _countDownTime = left;
        countDownText->SetText(UITextContent::StringFormat(UITextContent::GetI2("ui_pvp_popup_countdown_top"), left));
        if (left <= startPlaySound) SoundManager::PlaySound({.Clip = soundCountDown});
        co_await WaitSeconds(1);
    }
    // Emptied before the call, so it runs only once, and a countdown started from inside the
    // callback keeps its own.
    std::exchange(_callback, {})();
}

void PopupNotifyStartLobbyMatch::WhenPaused(bool isPaused) {
    // Zero means that no countdown runs or that its last number is showing; neither is adjusted
    // for a pause.
    if (_countDownTime <= 0 || !IsInRoom()) return;
    if (isPaused) {
        RememberTime();
    } else {
        MakeUpForPause();
    }
}

void PopupNotifyStartLobbyMatch::RememberTime() const {
    // UTC keeps a change of time zone during the pause from counting as time passed.
    Preferences::SetString(PauseTimeKey, ToText(DateTime::UtcNow(), "o"));
    Preferences::SetInt(CountDownTimeKey, _countDownTime);
}

void PopupNotifyStartLobbyMatch::MakeUpForPause() {
    const auto pausedAt = ParseDateTime(Preferences::GetString(PauseTimeKey));
    if (!pausedAt) return;
    // Fractions are dropped: with 8 left, a pause of 3.7 seconds takes off 3 and resumes at 5. A
    // pause of 9 seconds gives -1, which is too late to resume.
    const auto passed = static_cast<int>((DateTime::UtcNow() - *pausedAt).TotalSeconds());
    const int left = Preferences::GetInt(CountDownTimeKey, _countDownTime) - passed;
    if (left >= 0) return Begin(left);

    // The others have gone without this player, who would otherwise wait in a room that no longer answers.
    Stop();
    MultiplayEventManager::Call_Disconnect();
    PvPScreens::ReturnToCampaignMenuAndShowPopupNoInternet.CallIfSet();
}

}  // namespace menu
