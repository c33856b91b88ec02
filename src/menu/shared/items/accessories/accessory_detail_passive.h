#pragma once

#include "data/display/passive_effects.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "ui/icons/icon_tables.h"
#include "ui/pools/mono_pool.h"

// The block that lists an accessory's passive effects, and the panels that shrink when it has none.
namespace menu {

struct AccessoryPassiveEffect {
    int CombatItemID = 0;
    float Value = 0;  ///< The roll.
    std::string Description;
    bool IsAdvantage = true;
};

/// A row of the block.
class PassiveItem : public Component {
public:
    DESCRIBED(PassiveItem);

    void LoadData(const AccessoryPassiveEffect& accessoryPassiveEffect);

private:
    Weak<CombatItemIconSO> _combatItemIconSO;
    Weak<Image> _combatItemIcon;
    Weak<Text> _effectText;
    Weak<Image> _arrowIcon;
    // Of an advantage, then of a disadvantage.
    std::vector<Color> _descriptionColors;
    std::vector<Weak<Sprite>> _arrowSprites;
};

class AccessoryDetail_Passive : public Component {
public:
    DESCRIBED(AccessoryDetail_Passive);

    void LoadPassiveItem(const Shared<AccessoryData>& accessoryData, const Shared<Accessory>& accessoryConfig);
    /// The advantages, then the disadvantages. Null when either record lacks one of its lists.
    static List<AccessoryPassiveEffect> LoadItemPassive(const AccessoryData& accessoryData,
                                                        const Accessory& accessoryConfig);

    // In a panel that compares two accessories, which of them this is.
    bool IsCurrent = false;
    bool IsCompare = false;

private:
    Weak<PassiveItem> _passiveItemSource;
    Weak<Transform> _passiveItemContainer;
    std::optional<MonoPool<PassiveItem>> _passiveItemPool;
};

}  // namespace menu
