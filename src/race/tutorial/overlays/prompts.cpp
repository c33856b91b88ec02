#include "race/tutorial/overlays/prompts.h"

#include "common/events/static_event_broker.h"
#include "common/time/delays.h"
#include "data/records/player/player_data.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/platform/screen.h"
#include "net/store/player.h"
#include "race/items/vehicle_ability.h"
#include "race/session/session_slots.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(TutorialPrompt);
DESCRIBE(SwipeHandTutorial, FIELD(_dimObj), FIELD(_swipHandAnimObj));
DESCRIBE(DodgeRocketTut);
DESCRIBE(HighlightPrompt, FIELD(_dim), FIELD(_raw), FIELD(_layerRenderOnDim));
DESCRIBE(GuideLineTutorial);
DESCRIBE(ItemBoxTutorial);
DESCRIBE(NitroTutorial);
DESCRIBE(ButtonFocusPrompt, FIELD(_dimRect), FIELD(_tapHandRect), FIELD(_caption), FIELD(_durationFocus),
         FIELD(_easeFocus));
DESCRIBE(TapUseNitroTutorial);
DESCRIBE(UseItemTutorial);
DESCRIBE(DoubleTapUseNitro, FIELD(_dimRect), FIELD(_animationTapObj));
DESCRIBE(TapHandAnimation);
DESCRIBE(RemindUseItem, FIELD(_tapHandAnimation), FIELD(_lastLevel), FIELD(_patienceSeconds), METHOD(Show),
         METHOD(Hide));
DESCRIBE(AutoDriveTut, METHOD(Show));

namespace {

/// Each frame, since a button may still slide in when it is pointed at.
void CentreOnButton(Weak<Transform> part, Weak<RectTransform> button) {
    if (!button) return;
    const auto corners = button->WorldCorners();
    part->SetPosition((corners[0] + corners[2]) / 2.0f);
}

}  // namespace

void TutorialPrompt::SetShown(bool isShown) {
    if (isShown) {
        GetObject()->SetActive(true);
        return ShowParts();
    }
    HideParts();
    Helper::UnscaledDelay(this, _lingerSeconds, [this] { GetObject()->SetActive(false); });
}

void SwipeHandTutorial::HideParts() {
    _dimObj->SetActive(false);
    _swipHandAnimObj->SetActive(false);
}

void HighlightPrompt::ShowParts() {
    _dim->SetActive(true);
    _raw->SetActive(true);
    Broker().ActiveCameraRaw.Raise(_layerRenderOnDim);
}

void HighlightPrompt::HideParts() {
    _dim->SetActive(false);
    _raw->SetActive(false);
    Broker().DeativeCameraRaw.Raise();
}

void ButtonFocusPrompt::ShowParts() {
    constexpr float OpenScale = 10;
    if (!FocusedButton()) return;

    _dimRect->GetObject()->SetActive(true);
    _dimRect->SetLocalScale(Vectors::One * OpenScale);
    Tweens::Scale(_dimRect, 1, _durationFocus).With(_easeFocus).Unscaled().OnComplete(Bind(this, [this] {
        _tapHandRect->GetObject()->SetActive(true);
    }));
}

void ButtonFocusPrompt::LateInFrame() {
    CentreOnButton(_dimRect, FocusedButton());
    CentreOnButton(_tapHandRect, FocusedButton());
}

void ButtonFocusPrompt::HideParts() {
    Tweens::Kill(_dimRect);  // Or the hand would appear after a very quick tap.
    _dimRect->GetObject()->SetActive(false);
    _tapHandRect->GetObject()->SetActive(false);
    _caption->SetActive(false);
}

Weak<RectTransform> TapUseNitroTutorial::FocusedButton() const {
    return Broker().GetRectButtonNitro();
}

Weak<RectTransform> UseItemTutorial::FocusedButton() const {
    return Broker().GetRectButtonUseAbility();
}

void DoubleTapUseNitro::ShowParts() {
    if (Broker().GetRectButtonNitro()) _dimRect->GetObject()->SetActive(true);
}

void DoubleTapUseNitro::LateInFrame() {
    CentreOnButton(_dimRect, Broker().GetRectButtonNitro());
}

void DoubleTapUseNitro::HideParts() {
    _dimRect->GetObject()->SetActive(false);
    _animationTapObj->SetActive(false);
}

void RemindUseItem::Show() {
    PointAtButton();
    _tapHandAnimation->GetObject()->SetActive(true);
}

void RemindUseItem::WhenStarted() {
    const auto player = DataManagerStatic::PlayerData();
    SetEnabled(player && player->Level <= _lastLevel && !SessionSlots::Current().IsTutorial());
}

void RemindUseItem::EachFrame() {
    const auto car = Player::CurrentCar();
    if (!car) return;

    const auto& item = *car->CarAbilityControl;
    const bool isUnused =
        item.CurrentUsage() > 0 && item.Uses.IsEmpty() && !car->IsLockedButton && !car->FinishedRace();
    const bool wasDue = IsDue();
    _unusedSeconds = isUnused ? _unusedSeconds + Time::Delta() : 0;
    if (IsDue() != wasDue) IsDue() ? Show() : Hide();
}

void RemindUseItem::LateInFrame() {
    if (IsDue()) PointAtButton();
}

void RemindUseItem::PointAtButton() {
    CentreOnButton(_tapHandAnimation->GetTransform(), Broker().GetRectButtonUseAbility());
}

void AutoDriveTut::Show() {
    constexpr float Seconds = 3.7f;
    GetObject()->SetActive(true);
    Helper::UnscaledDelay(this, Seconds, [this] { GetObject()->SetActive(false); });
}

void TapHandAnimation::LateInFrame() {
    constexpr float HandsPart = 0.24f;  // Of the screen's width.
    const bool hasRoom = RectTransform::Of(this)->ScreenRect().x < (1 - HandsPart) * Screen::Size().x;
    GetTransform()->SetLocalScale({hasRoom ? 1 : -1, 1, 1});
}

}  // namespace race
