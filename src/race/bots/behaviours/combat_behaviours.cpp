/*
 * Runs two countdowns that make a bot use its held item and press its skill button. Each `Tick`
 * takes off the frame time; once the timer has run out and the car's buttons are not locked, it
 * draws the next delay and acts. A blocked timer keeps falling below zero, so the action follows
 * on the first frame that allows it. Between `WakeUp` and `Sleep` the item action can also listen
 * for ability changes, so that its delay starts when an item arrives.
 */
#include "race/bots/behaviours/combat_behaviours.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/items/vehicle_ability.h"
#include "race/vehicle/base_car_controller.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE_ENUM(UseItemAction::RandomLogic, OnStart, OnFirstReceivingItem, OnReceivingItem);
DESCRIBE(UseItemAction, FIELD(Brain), FIELD(DelayUsageRange), FIELD(RandomDelayUsageWhen));
DESCRIBE(CastSkillAction, FIELD(Brain), FIELD(DelayUsageRange));

void UseItemAction::WakeUp() {
    if (RandomDelayUsageWhen == RandomLogic::OnStart) return RandomDelay();

    const bool isEachTime = RandomDelayUsageWhen == RandomLogic::OnReceivingItem;
    Brain->Target()->OnAbilityChange +=
        Bind(this, isEachTime ? &UseItemAction::RandomDelay : &UseItemAction::RandomOnce);
    // Holds the item back until an ability change draws a real delay. Frame times are too small to
    // alter a float of this size, so it does not run down.
    _timer = std::numeric_limits<float>::max();
}

void UseItemAction::Tick() {
    _timer -= Time::Delta();
    if (_timer > 0 || !AllowToUseItem()) return;

    RandomDelay();
    Brain->Target()->CarAbilityControl->UseOnAllDevices();
}

void UseItemAction::Sleep() {
    const auto car = Brain->Target();
    if (!car) return;

    // Both handlers are taken off whatever the mode, so a removal may name one that was not added,
    // or that `RandomOnce` has already removed.
    car->OnAbilityChange -= Bind(this, &UseItemAction::RandomOnce);
    car->OnAbilityChange -= Bind(this, &UseItemAction::RandomDelay);
}

bool UseItemAction::AllowToUseItem() {
    // Comes first so that the magnet and rocket flags read below are up to date.
    Brain->UpdateUseItemsPermission();
    const auto holder = Brain->Target()->CarAbilityControl;
    if (!holder || !holder->CurrentAbility || Brain->Target()->IsLockedButton) return false;

    switch (holder->CurrentAbility->Id) {
        case Ability::Identity::Magnet: return Brain->AllowToUseMagnetAgainstPlayer;
        case Ability::Identity::Rocket: return Brain->AllowToUseRocketAgainstPlayer;
        default: return true;
    }
}

void UseItemAction::RandomDelay() {
    _timer = UtilityAICarSharedAttributes::RandomIn(DelayUsageRange);
}

// Unsubscribes itself after the first change, so later items do not restart a delay that is
// already running.
void UseItemAction::RandomOnce() {
    RandomDelay();
    Brain->Target()->OnAbilityChange -= Bind(this, &UseItemAction::RandomOnce);
}

void CastSkillAction::Tick() {
    _timer -= Time::Delta();
    if (_timer > 0 || Brain->Target()->IsLockedButton) return;

    RandomDelay();
    Brain->Target()->OnUseSkill.Raise();
    if (GameStatic::Network() == GameMode::PvP) Brain->Target()->OnHeraldUseSkill.Raise();
}

void CastSkillAction::RandomDelay() {
    _timer = UtilityAICarSharedAttributes::RandomIn(DelayUsageRange);
}

}  // namespace race
