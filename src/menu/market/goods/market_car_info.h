#pragma once

#include "data/records/market/market_listing.h"
#include "engine/gui/controls/button.h"
#include "menu/shared/items/abilities/upgrade_combat_item_spawner.h"
#include "menu/shared/items/cars/car_info_switch_power_anim.h"
#include "menu/shared/items/cars/car_payload.h"
#include "menu/shared/items/cars/car_sheet.h"
#include "menu/shared/items/cars/car_slot_element.h"
#include "menu/shared/items/cars/car_stat_rows.h"

namespace menu {

/// A car with what goes with it: one on offer, or the player's own beside it. A template shows as much of it as it has
/// room for.
class MarketCarInfo : public Component {
public:
    DESCRIBED(MarketCarInfo);

    /// Begins with the power and the stats.
    void SetupData(Shared<MarketSellData> data);
    /// Colours every figure by whether it beats that of the other car.
    void CompareCarsValues(const MarketCarInfo& other);
    /// From the power and the stats to the skill and the combat items, and back.
    void OnSwitchPowerButtonClick();
    void ShowSkillInfo();

private:
    void WhenCreated() override;

    void SetupTopTitle();
    void SetupIndexUpgrade();
    void SetupSlotCarPart();
    void SwitchPowerSkillViewState(AccessoryViewState state, bool atOnce);
    bool CarriesAccessories() const { return !_sellData->AttachedAccessories.IsEmpty(); }

    Weak<Text> carNameTxt;
    Weak<Text> subNameTxt;  ///< What its owner calls it.
    Weak<CarQualityItem> ranks;
    Weak<Image> carIconImg;
    std::vector<Weak<UpgradeCarIndexElement>> carIndexStats;
    Weak<Text> powerIndexTxt;
    Weak<UpgradeCarPayload> payloadBar;
    Weak<Text> payloadTxt;  ///< Its text, where cars are compared.
    Weak<UpgradeCombatItemSpawner> CombatItemSpawner;
    Weak<CarInfoSwitchPowerAnim> switchPowerAnim;
    Weak<CarCombatSkillItem> carSkill;
    Weak<CarSlotElement> carSlotElement;
    Weak<Transform> slotLeftContainer;
    Weak<Transform> slotRightContainer;

    Shared<MarketSellData> _sellData;
    int _power = 0;
    int _load = 0;
    int _capacity = 0;
    AccessoryViewState CurrentViewState = AccessoryViewState::CombatPower;
    MonoPool<CarSlotElement> _slotPartHolder;
    CancellationSource _iconLoad;
};

/// The car that the player races with, as if it were on offer.
Shared<MarketSellData> OwnCarAsListing();

}  // namespace menu
