/*
 * Connects a slider with one stored setting. The base class fills the slider when it is created,
 * and each later move passes through OnSliderChanged to SetData, which has the subclass store and
 * broadcast the value. Saving to bytes waits until the slider has rested for a second. Mute and
 * reset move the same slider.
 */
#include "ui/settings/setting_sliders.h"

#include "common/events/static_event_broker.h"
#include "common/time/delays.h"
#include "data/config/profile_queries.h"
#include "engine/core/describe.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"
#include "services/events/settings_events.h"
#include "services/user/user_data.h"

namespace ui {

DESCRIBE(SettingSlideControl, FIELD(_slider), FIELD(_button).Optional(), FIELD(_imageButtonOnOff).Optional(),
         FIELD(_spriteOnOff));
DESCRIBE(SettingSoundControl);
DESCRIBE(SettingSoundFxControl);
DESCRIBE(VoiceChatVolumeControl);
DESCRIBE(SettingSensitivityControl, METHOD(LogTrackingWhenChangeSensitivity));

void SettingSlideControl::SetData(float value) {
    // Set before Apply, so a listener that asks IsDefault during the broadcast gets the answer for
    // the new value.
    _isDefault = Math::Approximately(value, DefaultValue());
    Apply(value);
    if (!_isDefault) EventManager::OnSettingValueChange.Raise();
}

void SettingSlideControl::WhenCreated() {
    const float value = StoredValue();
    // Filled silently and before the listener is added, so creating the control stores nothing.
    _slider->SetValueWithoutNotify(value);
    ShowMute(value);
    _isDefault = Math::Approximately(value, DefaultValue());

    _slider->OnValueChanged += Bind(this, &SettingSlideControl::OnSliderChanged);
    if (_button) _button->OnClick += Bind(this, &SettingSlideControl::ToggleMute);
    EventManager::DefautSetting += Bind(this, &SettingSlideControl::Reset);
    Broker().DefautSetting += Bind(this, &SettingSlideControl::Reset);
}

void SettingSlideControl::OnSliderChanged(float value) {
    constexpr float SaveDelay = 1;
    ShowMute(value);
    SetData(value);
    // Each change restarts the wait: moves at 0, 0.4 and 0.8 seconds give one save, at 1.8.
    _delayedSave.Stop();
    _delayedSave = Helper::Delay(this, SaveDelay, &UserData::SaveSettingToBytes);
}

void SettingSlideControl::ToggleMute() {
    // The earlier level is not kept: from 0.8 one tap gives 0, and the next gives 0.5.
    _slider->SetValue(_slider->Value() > 0 ? 0 : MiddleValue);
    EventManager::OnSettingValueChange.Raise();
}

void SettingSlideControl::Reset() {
    // Called directly, so the default is stored and broadcast even if the slider already stands
    // there and has no change to report.
    SetData(DefaultValue());
    _slider->SetValue(DefaultValue());
}

void SettingSlideControl::ShowMute(float value) const {
    // A value of 0.3 picks sprite 0, and exactly 0 picks sprite 1.
    if (_imageButtonOnOff) _imageButtonOnOff->SetSprite(_spriteOnOff.at(value > 0 ? 0 : 1));
}

float SettingSoundControl::StoredValue() const {
    return UserData::SettingData()->Sound;
}

void SettingSoundControl::Apply(float value) {
    UserData::SetSound(value);
    Broker().OnChangeSound.Raise(value);
}

float SettingSoundFxControl::StoredValue() const {
    return UserData::SettingData()->SoundFx;
}

void SettingSoundFxControl::Apply(float value) {
    UserData::SetSoundFx(value);
    Broker().OnChangeSoundFx.Raise(value);
}

float VoiceChatVolumeControl::StoredValue() const {
    return UserData::SettingData()->VoiceChatVolume;
}

void VoiceChatVolumeControl::Apply(float value) {
    UserData::SetVoiceChatVolume(value);
    Broker().OnChangeVoiceVolume.Raise(value);
}

void SettingSensitivityControl::LogTrackingWhenChangeSensitivity() const {
    if (!IsDefault())
        FirebaseManager::UILogEvent(FirebaseManager::EventName::UI_SETTING, "ui_setting_game_control_aimsensitivity");
}

float SettingSensitivityControl::StoredValue() const {
    return UserData::SettingData()->Sensitivity;
}

float SettingSensitivityControl::DefaultValue() const {
    // Replaces the base's middle value for the default test and for Reset.
    return ConfigData::GetDefaultSettingConfig()->Sensitivity;
}

void SettingSensitivityControl::Apply(float value) {
    UserData::SetSensitivity(value);
    Broker().OnChangeSensitivity.Raise(value);
    EventManager::OnChangeSensitivity.Raise(value);
}

}  // namespace ui
