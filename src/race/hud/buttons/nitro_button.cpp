#include "race/hud/buttons/nitro_button.h"

#include <algorithm>

#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/gui/rect_transform.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/driving/control_attachments.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"
#include "race/vehicle/player.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"
#include "services/analytics/value_names.h"

namespace race {

DESCRIBE(NitroButton, FIELD(_button), FIELD(_fullNitroBG), FIELD(_filling), FIELD(_icon));
DESCRIBE(NitroUI, FIELD(_nitroFiller), FIELD(_lerpParam), FIELD(_maxFillAmount), FIELD(nitroCanvas),
         FIELD(nitroCanvasValue), FIELD(_tutorialFocus).Optional(), METHOD(SetCanvasNitro));

namespace {

constexpr float Empty = 0.01f;  ///< A tank with less shows as empty.

}  // namespace

void NitroButton::Init() {
    _car = Player::CurrentCar();
    _fullNitroBG->SetActive(false);
    SetEnabled(_car && _car->NitroTank && _car->FindAttachment<BaseControlAttachment>());
}

void NitroButton::OnClickHandle() {
    using namespace FirebaseManager;
    UILogEvent(EventName::UI_INGAME, ValueName::UI_INGAME_ABILITI_NITRO);
    const auto control = _car->FindAttachment<BaseControlAttachment>();
    if (control && !_car->IsNitroring()) control->UseNitro();
}

void NitroButton::EachFrame() {
    constexpr float FillRate = 8;
    constexpr float DimIcon = 0.5f;
    const float share = _car ? _car->NitroTankAmount() / NitroTankAttachment::Capacity : 0;
    _fullNitroBG->SetActive(share >= 1);
    _filling->SetFillAmount(
        Math::Lerp(_filling->FillAmount(), share, std::min(FillRate * Time::UnscaledDelta(), 1.0f)));
    _icon->SetAlpha(share > Empty ? 1 : DimIcon);
}

void NitroUI::SetCanvasNitro(float nitrovalue) {
    nitroCanvas->SetAlpha(nitrovalue < Empty ? nitroCanvasValue : 1);
}

void NitroUI::WhenEnabled() {
    Broker().GetRectButtonNitro.Set(
        Bind(this, [this] { return _tutorialFocus ? _tutorialFocus : GetRectTransform(); }));
}

void NitroUI::WhenDisabled() {
    Broker().GetRectButtonNitro.Clear();
}

void NitroUI::EachFrame() {
    const auto car = Player::CurrentCar();
    if (!car || !car->NitroTank) return;
    SetCanvasNitro(car->NitroTankAmount());
    const float target = car->NitroTankAmount() / NitroTankAttachment::Capacity * _maxFillAmount;
    _nitroFiller->SetFillAmount(Math::Lerp(_nitroFiller->FillAmount(), target, _lerpParam * Time::UnscaledDelta()));
}

}  // namespace race
