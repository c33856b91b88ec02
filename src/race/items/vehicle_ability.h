#pragma once

#include <string>

#include "engine/core/dictionary.h"
#include "engine/core/list.h"
#include "engine/scene/component.h"
#include "race/items/item_rates.h"

namespace race {

class AbilityVisual;

/// Holds a car's item: takes boxes, rolls the icons, mounts the model and spends the uses. It is driven, and heard,
/// through the car's events.
class VehicleAbility : public Component {
public:
    DESCRIBED(VehicleAbility);

    /// Rolls an item by the odds of the car's rank. It can be used a second later.
    void RecieveBox();
    // What is no item becomes a shield, and a level is clamped, since these may come from a peer.
    void RecieveBoxItem(Shared<Ability> ability);
    /// Gives the item at once, without the roll.
    void QuickReceiveBoxItem(Shared<Ability> ability);

    /// Ends the roll and the cooldown at once, for a use that another device has already allowed.
    void MakeReady();
    /// For whoever drives the car, unless something has locked its buttons. The other devices of an online race hear
    /// only of a use that has happened here, since they perform it in any case.
    void UseOnAllDevices();
    /// Refused after the finish, during a roll or a cooldown, and with no use left.
    void UseAbility();
    /// The same for a scripted use: also after the finish, unrecorded, and shown without its cooldown.
    void UseAbilityWithoutCoolDown();
    /// Closes the model of an item whose last use was still at work.
    void InterruptAbility();

    /// Or is rolling one.
    bool HasItem() const { return _roll || CurrentAbility; }
    int CurrentUsage() const { return _usage; }
    bool CooldownFinish() const { return _cooldown <= 0; }
    /// Replaces the faces that a roll shows.
    void SetAbility(List<Shared<Ability>> abilities) { _abilities = std::move(abilities); }
    /// Where the item's model sits.
    Weak<Transform> AbilityTransform(const Ability& ability) const { return _transformMarkers[ability.Id]; }

    Shared<Ability> CurrentAbility;  ///< Online it is known as soon as the roll begins.
    Dictionary<Ability::Identity, int> Uses = Dictionary<Ability::Identity, int>::New();  ///< In this race, by item.
    Ability::Identity PreviousAbilityID{};  ///< Of the last item that was given and not rolled.
    std::string CurrentInteracableItemID;   ///< Of the last box that the car touched.
    float timeGetCurrentItem = 0;           ///< By the race's clock.

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenStarted() override;
    void WhenDisabled() override;
    void UpdateInteracableObjectID(const std::string& id) { CurrentInteracableItemID = id; }

    Routine CacheOdds();
    List<ItemOdds> CampaignOdds(int carCount) const;
    List<ItemOdds> OnlineOdds(const ItemRatePvp& rates, int carCount) const;

    void BeginReceipt(const Ability& ability);
    void StartRoll(Shared<Ability> ability);
    Routine Roll(Shared<Ability> ability);
    void ChangeAbility(Shared<Ability> ability);
    void HideVisual();
    bool IsReady() const;
    bool MayUse() const;
    void SpendUse(const Ability& ability);
    /// Also takes away an item whose last use this was.
    void AnnounceUse(float spentNoticeDelay, float shownCooldown);
    Routine CountCooldown();
    Routine AnnounceSpent(float delay);
    void TrackReceipt(const Ability& ability);
    void TrackUse(const Ability& ability) const;

    Weak<BaseCarController> _controller;
    Dictionary<Ability::Identity, Weak<Transform>> _transformMarkers;
    List<Shared<Ability>> _abilities;

    Weak<AbilityVisual> _currentAbilityVisual;
    int _usage = 0;
    float _cooldown = 0;
    RoutineHandle _roll;
    RoutineHandle _countdown;
    RoutineHandle _spentNotice;
};

}  // namespace race
