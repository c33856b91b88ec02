#pragma once

#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/rules/economy/fusing.h"
#include "engine/core/dictionary.h"
#include "menu/workshop/open.h"

namespace menu {

/// What the player has put on the bench. It is the only record of that: every list and slot of the workshop is drawn
/// from it, so what is shown is what a fusion spends.
class FuseSelection {
public:
    using Accessories = List<Shared<AccessoryData>>;

    /// Also takes the ingredients off.
    void SetMain(Shared<AccessoryData> accessory);
    void Add(const Accessories& ingredients);
    void Remove(const Accessories& ingredients);

    const Shared<AccessoryData>& Main() const { return FuseAccessoryDataSelect; }
    const Shared<Accessory>& MainDesign() const { return _mainDesign; }
    bool HasMain() const { return static_cast<bool>(_mainDesign); }
    /// Whether it has reached the best quality.
    bool IsMainLegendary() const { return HasMain() && _mainDesign->Quality == Quality::Legendary; }

    /// In the order in which they were chosen.
    Accessories Ingredients() const { return IngredientsHolder.Values(); }
    Accessories IngredientByQuality(Quality quality) const;
    WSAccessoryState StateOf(const AccessoryData& accessory) const;

    /// With these ingredients on top of the chosen ones. Nothing without a main accessory.
    Rules::FuseChance Chance(const Accessories& more = {}) const;
    Shared<Price> FusePrice() const;
    /// Whether another ingredient would be wasted.
    bool IsMaxFuseRate() const { return HasMain() && !IsMainLegendary() && Chance().IsFull(); }
    /// The workshop level that the main accessory needs, if the workshop has not reached that; otherwise 0.
    int MissingLevel() const;

private:
    Shared<AccessoryData> FuseAccessoryDataSelect;
    Shared<Accessory> _mainDesign;
    Dictionary<String, Shared<AccessoryData>> IngredientsHolder = Dictionary<String, Shared<AccessoryData>>::New();
};

/// Its design in the configuration.
Shared<Accessory> DesignOfAccessory(const Shared<AccessoryData>& accessory);
/// What a fusion makes of the accessory: the next quality, with the same rolls. Absent for one that has no next.
Shared<AccessoryData> FusedForm(const Shared<AccessoryData>& accessory);

}  // namespace menu
