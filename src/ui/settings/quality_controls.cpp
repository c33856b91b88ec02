/*
 * Lets the player choose the graphics quality through three toggles or a drop-down list. Both ways
 * end in UseQuality, which stores the choice and sets the engine's level at once. The toggles are
 * filled each time the settings layer is shown, while the list applies the stored quality when it
 * starts and a default one on request.
 */
#include "ui/settings/quality_controls.h"

#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"
#include "engine/render/graphics.h"
#include "engine/text/strings.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"
#include "services/events/screen_events.h"
#include "services/events/settings_events.h"
#include "services/user/user_data.h"
#include "ui/layers/layer_base.h"
#include "ui/layers/show_layer_data.h"

namespace ui {

DESCRIBE(GraphicSetting, FIELD(settingLayer), FIELD(lowQuality), FIELD(mediumQuality), FIELD(highQuality));
DESCRIBE(SettingQualityToggle, FIELD(quality), FIELD(toggleEffector), FIELD(graphicSetting).Optional());
DESCRIBE(SettingQualityControl, FIELD(_TitleText), FIELD(_toggleSelect), FIELD(_selectPanel), FIELD(_selectObject),
         FIELD(_selectText), FIELD(_options));

namespace {

// Gives a zero-based index, used for the engine's level as well as for the option buttons: a
// quality with the value 2 gives 1, the second option.
int LevelOf(SettingQuality quality) {
    return static_cast<int>(quality) - 1;
}

SettingQuality QualityOfDevice() {
    const auto quality = UserData::Current().UserDeviceRamQuality;
    return IsEnumMember(quality) ? quality : SettingQuality::Medium;
}

void UseQuality(SettingQuality quality) {
    UserData::SetQuality(quality);
    Graphics::SetQualityLevel(LevelOf(quality));
}

}  // namespace

void GraphicSetting::WhenCreated() {
    settingLayer->OnShowLayer += Bind(this, &GraphicSetting::ShowStoredQuality);
}

void GraphicSetting::ShowStoredQuality() {
    const auto quality = UserData::SettingData()->Quality;
    lowQuality->SetActiveWithoutNotify(quality == SettingQuality::Low);
    mediumQuality->SetActiveWithoutNotify(quality == SettingQuality::Medium);
    highQuality->SetActiveWithoutNotify(quality == SettingQuality::High);
    // Set last, so that changes raised during the first filling are still ignored by
    // SettingQualityToggle.
    _initComplete = true;
}

void SettingQualityToggle::OnToggled(bool isOn) {
    // A switch between qualities can report two toggles. Only the one going on logs and stores.
    if (!isOn || (graphicSetting && !graphicSetting->InitComplete())) return;
    FirebaseManager::UILogEvent(FirebaseManager::EventName::UI_SETTING, "ui_setting_game_graphic_{0}",
                                Strings::ToLower(EnumName(quality)));
    UseQuality(quality);
}

void SettingQualityControl::Select(SettingQuality quality) {
    // Checked before the value becomes an index, because at throws for one outside the list.
    if (!IsEnumMember(quality)) return;
    const auto option = _options.at(LevelOf(quality));
    // Closes the panel through the listener that WhenStarted adds. The first call comes before
    // that listener exists, so WhenStarted hides the panel itself.
    _toggleSelect->SetIsOn(false);
    UseQuality(quality);
    for (const auto& text : {_selectText, _TitleText}) text->SetTerm(option->FindInChildren<Text>()->Term());

    const auto place = option->GetRectTransform();
    _selectObject->SetPivot(place->Pivot());
    _selectObject->SetAnchors(place->AnchorMin(), place->AnchorMax());
}

void SettingQualityControl::WhenStarted() {
    Select(UserData::SettingData()->Quality);
    for (const auto quality : EnumValues<SettingQuality>())
        _options.at(LevelOf(quality))->OnClick += Bind(this, [this, quality] { Select(quality); });
    _selectPanel->SetActive(false);
    _toggleSelect->OnValueChanged += Bind(_selectPanel, &SceneObject::SetActive);

    EventManager::OnPrepareHideLayer += Bind(this, &SettingQualityControl::OnPrepareHideLayer);
    // The two default requests differ: this one takes the device's rating, the broker's takes
    // Medium.
    EventManager::DefautSetting += Bind(this, [this] { Select(QualityOfDevice()); });
    Broker().DefautSetting += Bind(this, [this] { Select(SettingQuality::Medium); });
}

void SettingQualityControl::OnPrepareHideLayer(const Shared<ShowLayerData>& layers) {
    if (layers && layers->LayerTypes.Contains(LayerType::SettingLayer)) _toggleSelect->SetIsOn(false);
}

}  // namespace ui
