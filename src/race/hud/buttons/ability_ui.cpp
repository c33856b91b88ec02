/*
 * Shows the player's current ability on a button and unlocks it when the cooldown ends. The car's
 * events set the picture, the count and the cooldown, and EachFrame fills the ready image until
 * the button may be used again. A press only asks the car's ability holder to act; the count and
 * cooldown change when the car reports back. WhenCreated has to find the car before WhenEnabled
 * subscribes to it.
 */
#include "race/hud/buttons/ability_ui.h"

#include "common/events/static_event_broker.h"
#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/gui/rect_transform.h"
#include "race/basics/listening.h"
#include "race/items/vehicle_ability.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"
#include "services/analytics/value_names.h"

namespace race {

DESCRIBE(AbilityUI, FIELD(_useAbilityButton), FIELD(_abilityImage), FIELD(_abilityReadyImage),
         FIELD(_abilityCanvasGroup), FIELD(_abilityUsageText), FIELD(_abilityButtonEffect));

void AbilityUI::OnUseAbility() {
    using namespace FirebaseManager;
    constexpr float FlashSeconds = 0.25f;
    _abilityButtonEffect->SetEnabled(true);
    Helper::Delay(this, FlashSeconds, [this] { _abilityButtonEffect->SetEnabled(false); });
    UILogEvent(EventName::UI_INGAME, ValueName::UI_INGAME_ABILITI_ITEM, EnumName(_currentIdentity));

    if (const auto holder = _carController->CarAbilityControl) holder->UseOnAllDevices();
}

void AbilityUI::WhenCreated() {
    _carController = Player::CurrentCar();
    _abilityButtonEffect->SetEnabled(false);
}

void AbilityUI::WhenEnabled() {
    Listen(true);
    Broker().GetRectButtonUseAbility.Set(Bind(this, [this] { return _useAbilityButton->GetRectTransform(); }));
    // True means that all items are spent, so the button starts out hidden and takes no touches.
    SetupCanvasAbilityUI(true);
}

void AbilityUI::WhenDisabled() {
    Listen(false);
    // The function handed out in WhenEnabled refers to this object, so it must not outlive its
    // time on screen.
    Broker().GetRectButtonUseAbility.Clear();
}

void AbilityUI::EachFrame() {
    // The car's lock is a plain value that is looked up here each frame, so a change takes effect
    // without an event.
    RefreshButton();
    const float fill = _abilityReadyImage->FillAmount();
    if (fill >= 1) return;
    // The fill goes from 0 to 1 over the cooldown: with 4 seconds, a frame of 0.02 adds 0.005.
    // Only the frame that completes it unlocks the button.
    _abilityReadyImage->SetFillAmount(fill + Time::Delta() / _fillAmount);
    if (_abilityReadyImage->FillAmount() >= 1) SetInteractableUseAbility(true);
}

void AbilityUI::Listen(bool isListening) {
    // The same list serves to subscribe and to unsubscribe, so both stay matched. Without a car,
    // only the button and the broker are connected.
    const Listening listen(this, isListening);
    listen(_useAbilityButton->OnClick, &AbilityUI::OnUseAbility);
    listen(Broker().SetInteractableUseAbility, &AbilityUI::SetInteractableUseAbility);
    if (!_carController) return;
    listen(_carController->OnRollingAbility, &AbilityUI::SetupAbilityImage);
    listen(_carController->OnReceiveAbility, &AbilityUI::SetupUI);
    listen(_carController->OnChangUsageAbility, &AbilityUI::SetupCooldownAndText);
    listen(_carController->OnPlayerUsedAllItems, &AbilityUI::SetupCanvasAbilityUI);
}

void AbilityUI::SetupAbilityImage(Weak<Sprite> sprite, bool canUseAbility, Ability::Identity ability) {
    _abilityImage->SetSprite(sprite);
    _abilityImage->SetEnabled(static_cast<bool>(sprite));
    _currentIdentity = ability;
    SetInteractableUseAbility(canUseAbility);
    _abilityReadyImage->SetFillAmount(1);  // The cooldown of the item before is over, and must not unlock a roll.
}

void AbilityUI::SetupCooldownAndText(int abilityUsage, float abilityCooldown) {
    _abilityUsageText->GetObject()->SetActive(abilityUsage > 0);
    _abilityUsageText->SetText(std::to_string(abilityUsage));
    // Leaves the button's state and the fill as they are, and keeps zero from becoming the divisor
    // in EachFrame.
    if (abilityCooldown <= 0) return;

    SetInteractableUseAbility(false);
    _fillAmount = abilityCooldown;
    _abilityReadyImage->SetFillAmount(0);
}

void AbilityUI::SetupCanvasAbilityUI(bool areAllSpent) {
    SetupUI(!areAllSpent);
    _abilityCanvasGroup->SetBlocksTouches(!areAllSpent);
}

void AbilityUI::SetInteractableUseAbility(bool interactable) {
    _isReady = interactable;
    RefreshButton();
}

void AbilityUI::RefreshButton() {
    // The lock is combined here and not stored in _isReady, so an ability that was ready is usable
    // again once the lock goes.
    _useAbilityButton->SetInteractable(_isReady && !(_carController && _carController->IsLockedButton));
}

}  // namespace race
