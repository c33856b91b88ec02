#include "race/hud/screen/setting_in_game_layer.h"

#include "common/events/static_event_broker.h"
#include "common/time/time_system.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "race/audio/audio_manager.h"
#include "race/hud/start/count_down_text_animation.h"
#include "race/session/game_play_manager.h"
#include "race/session/race_names.h"
#include "race/session/session_slots.h"
#include "race/tutorial/game_play_tutorial_manager.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"
#include "services/analytics/value_names.h"
#include "services/cache/menu_entry.h"
#include "services/events/screen_events.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/race/game_static.h"
#include "ui/popups/ok_dialog.h"
#include "ui/settings/version_texts.h"

namespace race {

DESCRIBE(SettingInGameLayer, FIELD(_cancelButton), FIELD(_continueButton), FIELD(_defaulButton), FIELD(_homeButton),
         FIELD(_countDownUI), FIELD(_mapName), FIELD(_dataVersionTxt), FIELD(_gameVersionTxt), FIELD(_poupNotAvailable),
         FIELD(_rectPoupNotAvailable), FIELD(_buttonsNotAvailable), FIELD(_buttonsHidePopupNotAvailable),
         FIELD(_onClosed), METHOD(ResumeHandle), METHOD(LogTrackingHowToPlayClickedIngame));

namespace {

bool IsLocalRace() {
    return GameStatic::Network() == GameMode::PvE;
}

bool IsRacing() {
    const auto car = Player::CurrentCar();
    return car && car->CurrentState == RacerState::Race;
}

std::string RaceTitle() {
    if (!IsLocalRace())
        return RaceNames::GetMapNamePvP(GameStatic::Race().IsFromRoom() ? PVPSection::Lobby : PVPSection::Rank);
    return GamePlayManager::Instance() ? RaceNames::GetMapNameI2() : GamePlayTutorialManager::GetMapNameI2();
}

void LeaveRace() {
    Broker().OnReturnMainMenu.Raise(Player::CurrentCar()->FinishedRace());
}

void CallPopupEndTutorial() {
    Broker().OnShowNotifyOutTut.Raise();
    MultiplayEventManager::Call_Disconnect();
}

void HandlePvEExit() {
    TimeSystem::Resume();
    LeaveRace();
}

void HandlePvPExit() {
    if (GameStatic::Race().IsFromRoom()) {
        MenuEntry::Current().SetLayerToShowOnExit(OutGameLayer::PVPCustomLayer);  // And so the room, too.
        return LeaveRace();
    }
    if (Player::CurrentCar()->FinishedRace()) return LeaveRace();  // It counts, though others still race.

    PopupOkData question;
    question.Title = Terms::Get("ui_utility_noti");
    question.Content = Terms::Get("ui_rank_popup_quitsetting");
    question.OkAction = &LeaveRace;
    question.CancelAction = [] {};
    EventManager::OpenPopupOkLayerInGame(question);
}

}  // namespace

void SettingInGameLayer::ResumeHandle() {
    if (IsRacing() && IsLocalRace()) {
        _countDownUI->StartResumeCountDown(Bind(this, &SettingInGameLayer::FinishCountDown));
    } else {
        FinishCountDown();
    }
    GetObject()->SetActive(false);
}

void SettingInGameLayer::SetdefaultLayout() {
    FirebaseManager::UILogEvent(FirebaseManager::EventName::UI_SETTING, "ui_setting_game_default");
    Broker().DefautSetting.Raise(SessionSlots::Current().IsTutorial());
    _defaulButton->SetInteractable(false);
}

void SettingInGameLayer::HomeButtonClick() {
    if (SessionSlots::Current().IsTutorial()) return CallPopupEndTutorial();
    IsLocalRace() ? HandlePvEExit() : HandlePvPExit();
}

void SettingInGameLayer::OpenPopupNotAvailable() {
    constexpr float OpeningSeconds = 0.4f;
    _poupNotAvailable->SetActive(true);
    Tweens::Scale(_rectPoupNotAvailable, 1, OpeningSeconds).From(0.0f).With(Ease::OutBack).Unscaled();
}

void SettingInGameLayer::LogTrackingHowToPlayClickedIngame() {
    FirebaseManager::UILogEvent(FirebaseManager::EventName::UI_SETTING, "ui_setting_game_howtoplay");
}

void SettingInGameLayer::WhenCreated() {
    using Self = SettingInGameLayer;
    for (const auto& button : _buttonsNotAvailable) button->OnClick += Bind(this, &Self::OpenPopupNotAvailable);
    for (const auto& button : _buttonsHidePopupNotAvailable)
        button->OnClick += Bind(this, &Self::HidePopupNotAvailable);
    _cancelButton->OnClick += Bind(this, &Self::ResumeHandle);
    _continueButton->OnClick += Bind(this, &Self::ResumeHandle);
    _defaulButton->OnClick += Bind(this, &Self::SetdefaultLayout);
    _homeButton->OnClick += Bind(this, &Self::HomeButtonClick);

    auto& broker = Broker();
    broker.OnLayoutSettingChange += Bind(this, &Self::RefreshDefaultButton);
    for (auto* const change : {&broker.OnChangeMainSound, &broker.OnChangeSound, &broker.OnChangeSoundFx,
                               &broker.OnChangeVoiceVolume, &broker.OnChangeSensitivity})
        *change += Bind(this, &Self::RefreshDefaultButton);
}

void SettingInGameLayer::WhenStarted() {
    _mapName->SetText(RaceTitle());
    _dataVersionTxt->SetText(DataVersionText());
    _gameVersionTxt->SetText(GameVersionText());
}

void SettingInGameLayer::WhenEnabled() {
    using namespace FirebaseManager;
    UILogEvent(EventName::UI_INGAME, ValueName::UI_INGAME_SETTING, GameStatic::Stage().Map + 1, RaceNames::StageId());
    if (IsRacing()) _countDownUI->ResetCount();
    SetRaceSoundsActive(false);
    for (const auto& button : _buttonsNotAvailable)
        button->GetObject()->SetActive(SessionSlots::Current().IsTutorial());
    if (IsLocalRace()) TimeSystem::Pause();
    Broker().OnOpenSettingInGame.Raise(true);
    Broker().OnPauseGame.Raise(true);
    RefreshDefaultButton();
}

void SettingInGameLayer::WhenDisabled() {
    Broker().OnChangeMainSound.Raise(1);
    if (IsLocalRace()) Broker().OnOpenSettingInGame.Raise(false);
    _onClosed.Raise();
}

void SettingInGameLayer::FinishCountDown() {
    TimeSystem::Resume();
    SetRaceSoundsActive(true);
    Broker().OnPauseGame.Raise(false);
}

void SettingInGameLayer::RefreshDefaultButton() {
    const auto& isDefault = Broker().IsDefaultSetting;
    _defaulButton->SetInteractable(isDefault && !isDefault());
}

}  // namespace race
